import { useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { CustomHeader } from '@/components/page/CustomHeader'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { useBackButton } from '@/components/hooks/useBackButton'
import { Auth, checkAuthority } from '@/core/auth'
import { goBack } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'
import { TabView } from '@/platform/views/TabView'

import { QrCodeModal } from '../spaces/QrCodeModal'
import { ScanUserScene } from './ScanUserScene'
import { SearchUserScene } from './SearchUserScene'
import { useRight } from '@/components/hooks/useRight'

const tabs = {
  add: { key: 'add', title: '审核添加用户', historyRight: Auth.我的空间扫码历史 },
  search: { key: 'search', title: '搜索添加用户', historyRight: Auth.我的空间手动添加历史 },
}
type Tab = (typeof tabs)[keyof typeof tabs]

/** Where staff bring users into the current merchant space: those who ask for it, and those whom they look for. */
export function AddSpaceUser() {
  const canScan = useRight(Auth.我的空间扫码审核)
  const canSearch = useRight(Auth.我的空间手动添加)
  const routes = [...(canScan ? [tabs.add] : []), ...(canSearch ? [tabs.search] : [])]
  const [selected, setSelected] = useState(0)
  const index = routes[selected] ? selected : 0
  const [isHistory, setHistory] = useState(false)
  const [showsCode, setShowsCode] = useState(false)
  const { bottom } = useSafeAreaInsets()

  useBackButton(() => {
    setHistory(false)
    return isHistory
  })
  const openHistory = () => (checkAuthority(routes[index]!.historyRight) ? setHistory(true) : tip(translate('暂无历史查看权限')))

  return (
    <View style={styles.page}>
      <CustomHeader title={translate(isHistory ? '历史添加账号' : '添加空间账号')} onBack={isHistory ? () => setHistory(false) : goBack} />
      {routes.length ? (
        <TabView
          lazy
          navigationState={{ index, routes }}
          onIndexChange={setSelected}
          renderTabBar={() => <Segments tabs={routes} index={index} onSelect={setSelected} />}
          renderScene={({ route }) =>
            route.key === 'add' ? (
              <ScanUserScene isHistory={isHistory} onOpenQr={() => setShowsCode(true)} />
            ) : (
              <SearchUserScene isHistory={isHistory} />
            )
          }
        />
      ) : (
        <View style={styles.barred}>
          <Text style={styles.barredText}>{translate('暂无权限')}</Text>
        </View>
      )}
      {routes.length > 0 && !isHistory && (
        <Pressable
          accessibilityRole="button"
          onPress={openHistory}
          style={({ pressed }) => [styles.history, { marginBottom: bottom }, pressed && styles.pressed]}
        >
          <Text style={styles.historyText}>{translate('历史添加账号')}</Text>
        </Pressable>
      )}
      {showsCode && <QrCodeModal onClose={() => setShowsCode(false)} />}
    </View>
  )
}

type SegmentsProps = { tabs: Tab[]; index: number; onSelect: (index: number) => void }

const Segments = ({ tabs: shown, index, onSelect }: SegmentsProps) => (
  <View role="tablist" style={styles.segments}>
    {shown.map(({ key, title }, at) => (
      <Pressable
        key={key}
        role="tab"
        aria-selected={at === index}
        onPress={() => onSelect(at)}
        style={[styles.segment, at === index && styles.selected]}
      >
        <Text {...fitText} style={[styles.segmentText, at === index && styles.selectedText]}>
          {translate(title)}
        </Text>
      </Pressable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  segments: { flexDirection: 'row', margin: 12, marginTop: 4, padding: 3, borderRadius: 10, backgroundColor: '#EEF0F3' },
  segment: { flex: 1, minHeight: 40, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6, borderRadius: 8 },
  selected: { backgroundColor: '#fff' },
  segmentText: { maxWidth: '100%', color: '#65768E', fontSize: 15 },
  selectedText: { color: '#2C2F34', fontWeight: 'bold' },
  barred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  barredText: { color: '#65768E', fontSize: 15 },
  history: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  historyText: { color: ACCENT_COLOR, fontSize: 15 },
  pressed: { opacity: 0.6 },
})
