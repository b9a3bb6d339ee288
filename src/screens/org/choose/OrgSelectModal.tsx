import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { LoadingDots } from '@/components/basics/LoadingDots'
import { EmptyView } from '@/components/page/EmptyView'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { PanelHeader } from '@/components/popups/PanelHeader'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'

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
  const { top, bottom } = useSafeAreaInsets()
  const height = useWindowHeight()
  return (
    <ModelContainer
      visible={visible}
      maskClosable
      onClose={onCancel}
      maskStyle={styles.layer}
      wrapAnimationViewProps={{ enter: slide(-height, 0), leave: slide(0, -height) }}
    >
      <View style={[styles.panel, { paddingTop: top }, fullScreen ? { height, paddingBottom: bottom } : { height: height * 0.8 }]}>
        <PanelHeader title={translate('选择组织')} onClose={onCancel} />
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
  panel: { backgroundColor: '#fff' },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
