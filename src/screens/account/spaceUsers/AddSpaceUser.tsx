/*
 * Shows up to two tabs, one for users who ask to join and one for searching them, each only to
 * staff with the right for it. The tabs are worked out from the rights at every render, and the
 * selected number is then fitted to them. The history is a mode of the whole screen and not a tab:
 * it is handed to both scenes, changes the title and what going back does, and hides the button
 * that opens it.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SLATE_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { useBackButton } from '@/components/hooks/useBackButton'
import { useRight } from '@/components/hooks/useRight'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { SegmentTabs } from '@/components/page/SegmentTabs'
import { Auth, checkAuthority } from '@/core/auth'
import { goBack } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'

import { QrCodeModal } from './QrCodeModal'
import { ScanUserScene } from './ScanUserScene'
import { SearchUserScene } from './SearchUserScene'

/**
 * historyRight is separate from the right that shows the tab: somebody may use a tab and still be
 * refused its history.
 */
const tabs = {
  add: { key: 'add', title: '审核添加用户', historyRight: Auth.我的空间扫码历史 },
  search: { key: 'search', title: '搜索添加用户', historyRight: Auth.我的空间手动添加历史 },
}

/** Where staff bring users into the current merchant space: those who ask for it, and those whom they look for. */
export function AddSpaceUser() {
  const canScan = useRight(Auth.我的空间扫码审核)
  const canSearch = useRight(Auth.我的空间手动添加)
  // The order is fixed, but a tab's position is not: without the first right, search moves from 1
  // to 0.
  const routes = [...(canScan ? [tabs.add] : []), ...(canSearch ? [tabs.search] : [])]
  const [selected, setSelected] = useState(0)
  // Rights can change while the screen is open. With 1 selected and one tab left, routes[1] is
  // undefined and the first tab is shown instead.
  const index = routes[selected] ? selected : 0
  const [isHistory, setHistory] = useState(false)
  const [showsCode, setShowsCode] = useState(false)

  // Returns whether this press closed the history. setHistory takes effect with the next render,
  // so isHistory still has its old value here.
  useBackButton(() => {
    setHistory(false)
    return isHistory
  })
  // The "!" holds because the button that calls this is rendered only when there is at least one
  // tab.
  const openHistory = () => (checkAuthority(routes[index]!.historyRight) ? setHistory(true) : tip(translate('暂无历史查看权限')))

  return (
    <Page background="#fff">
      <CustomHeader title={translate(isHistory ? '历史添加账号' : '添加空间账号')} onBack={isHistory ? () => setHistory(false) : goBack} />
      {routes.length ? (
        <TabView
          lazy
          navigationState={{ index, routes }}
          onIndexChange={setSelected}
          renderTabBar={() => (
            <SegmentTabs
              look="ofPage"
              track={false}
              tabs={routes.map(({ title }, key) => ({ key, title: translate(title) }))}
              value={index}
              onChange={setSelected}
            />
          )}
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
        <TrackedPressable track={false} onPress={openHistory} style={({ pressed }) => [styles.history, pressed && styles.pressed]}>
          <Text style={styles.historyText}>{translate('历史添加账号')}</Text>
        </TrackedPressable>
      )}
      {showsCode && <QrCodeModal onClose={() => setShowsCode(false)} />}
    </Page>
  )
}

const styles = StyleSheet.create({
  barred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  barredText: { color: SLATE_COLOR, fontSize: 15 },
  history: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  historyText: { color: ACCENT_COLOR, fontSize: 15 },
  pressed: { opacity: 0.6 },
})
