/*
 * Shows a list of texts as one wheel in a bottom panel and hands over the chosen row when the user
 * confirms. The turned row lives in the state of Panel, so the owner hears nothing while the wheel
 * moves. The cancel button and the container's onClose both end in onCancel, and the owner then
 * changes `visible`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IS_ANDROID, LINK_COLOR, MUTED_COLOR } from '@/components/basics/theme'
import { PickerHeader } from '@/components/pickers/PickerHeader'
import { Wheel } from '@/components/pickers/Wheel'
import { ModelContainer } from '@/components/popups/ModelContainer'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

type Props = {
  /** Its owner closes it, also after `onConfirm`. */
  visible: boolean
  title?: Translated
  dataSource: string[]
  selectedIndex?: number
  onConfirm?: (entry: string, index: number) => void
  onCancel?: () => void
  cancelText?: Translated
  confirmText?: Translated
  pickerHeight?: number
  itemHeight?: number
}

const fade = { enter: 'fadeIn', leave: 'fadeOut' } as const

/** One wheel in a panel at the bottom edge. */
export const SingleScrollPicker = ({ visible, ...panel }: Props) => (
  <ModelContainer visible={visible} maskClosable onClose={panel.onCancel} maskStyle={styles.layer} wrapAnimationViewProps={fade}>
    <Panel key={panel.selectedIndex} {...panel} />
  </ModelContainer>
)

/**
 * `texts` gathers what is left of the props: the title and the two button texts, each with a
 * translated default.
 */
function Panel({ dataSource, selectedIndex = 0, onConfirm, onCancel, pickerHeight, itemHeight, ...texts }: Omit<Props, 'visible'>) {
  // selectedIndex is only the starting value of this state. SingleScrollPicker also uses it as the
  // panel's key, so a new selectedIndex mounts a new panel that starts there; without the key the
  // old row would stay.
  const [index, setIndex] = useState(selectedIndex)
  const { bottom } = useSafeAreaInsets()
  const title = texts.title ?? translate('请选择')
  return (
    <View style={[styles.panel, { paddingBottom: bottom + (IS_ANDROID ? 10 : 0) }]}>
      <PickerHeader
        title={title}
        cancel={{ text: texts.cancelText ?? translate('取消'), color: MUTED_COLOR, onPress: () => onCancel?.() }}
        confirm={{
          text: texts.confirmText ?? translate('确定'),
          color: LINK_COLOR,
          // The text is looked up at the moment of confirming. With an empty dataSource there is
          // no such row, and the owner gets '' with index 0 by default.
          onPress: () => onConfirm?.(dataSource[index] ?? '', index),
        }}
        titleSize={16}
        fontSize={14}
      />
      <Wheel label={title} rows={dataSource} index={index} onChange={setIndex} height={pickerHeight} rowHeight={itemHeight} />
    </View>
  )
}

const styles = StyleSheet.create({
  layer: { alignItems: 'stretch', justifyContent: 'flex-end' },
  panel: { borderTopLeftRadius: 12, borderTopRightRadius: 12, backgroundColor: '#fff' },
})
