import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { EmptyView } from '@/components/page/EmptyView'
import { Icon } from '@/components/basics/Icon'
import { LoadingDots } from '@/components/basics/LoadingDots'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { Text } from '@/components/basics/Text'
import { HEIGHT, StatusBarHeight, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

import { type OrgSelectorOptions, OrgSelectorView } from './OrgSelectorView'

/** How the picker's tree is doing. */
export type TreeLoad = {
  loading?: boolean
  /** Offered when there is no tree. */
  onReload?: () => void
}

type Props = OrgSelectorOptions &
  TreeLoad & {
    visible: boolean
    onCancel: () => void
    /** This node and all below it can't be chosen. */
    currentKey?: string
    fullScreen?: boolean
  }

/** The drill-down picker on a panel from the top of the screen. Its owner closes it, also once a choice is made. */
export function OrgSelectModal({ visible, onCancel, fullScreen = false, loading = false, onReload, ...options }: Props) {
  const { bottom } = useSafeAreaInsets()
  return (
    <ModelContainer
      visible={visible}
      maskClosable
      onClose={onCancel}
      maskStyle={styles.layer}
      wrapAnimationViewProps={{ enter: slide(-HEIGHT, 0), leave: slide(0, -HEIGHT) }}
    >
      <View style={[styles.panel, fullScreen ? { height: HEIGHT, paddingBottom: bottom } : { height: HEIGHT * 0.8 }]}>
        <View style={styles.header}>
          <TrackedTouchable accessibilityLabel={translate('关闭')} onPress={onCancel} style={styles.close}>
            <Icon name="times" size={18} />
          </TrackedTouchable>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {translate('选择组织')}
          </Text>
        </View>
        {loading ? (
          <View style={styles.loading}>
            <LoadingDots />
          </View>
        ) : options.treeHandler || !onReload ? (
          <OrgSelectorView {...options} />
        ) : (
          <EmptyView type="reload" onReloadPress={onReload} />
        )}
      </View>
    </ModelContainer>
  )
}

const slide = (from: number, to: number) => ({ animation: { 0: { translateY: from }, 1: { translateY: to } }, duration: 300 })

const styles = StyleSheet.create({
  layer: { alignItems: 'stretch', justifyContent: 'flex-start' },
  panel: { paddingTop: StatusBarHeight, backgroundColor: '#fff' },
  header: { height: 48, justifyContent: 'center' },
  close: { position: 'absolute', left: 0, width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  title: { marginHorizontal: 60, color: TEXT_COLOR, fontSize: 17, fontWeight: '500', textAlign: 'center' },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
