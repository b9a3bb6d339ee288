/*
 * Shows two independent wheels in a bottom panel that the parent opens and closes through a ref.
 * Turning a wheel changes only the state here; the caller hears of the choice on confirm. The
 * positions outlive closing, so the panel reopens where the wheels were left unless the parent has
 * passed other indices.
 */
import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { DIVIDER_COLOR, FILL, IS_ANDROID, ONE_PIXEL, WIDTH } from '../basics/theme'
import { ModelContainer } from '../popups/ModelContainer'
import { PickerHeader } from './PickerHeader'
import { Wheel } from './Wheel'

/**
 * `selectedIndex` counts from 0, which is also its default.
 */
type Column = { data: string[]; selectedIndex?: number }

/**
 * `hide` counts as cancelling: it calls `onCancel` if the panel is open.
 */
export type DoubleScrollPickerHandle = { show(): void; hide(): void }

type Props = {
  ref?: Ref<DoubleScrollPickerHandle>
  title?: Translated
  leftColumn: Column
  rightColumn: Column
  middleContent?: ReactNode
  bottomContent?: ReactNode
  cancelText?: Translated
  confirmText?: Translated
  onConfirm?: (left: string, right: string, leftIndex: number, rightIndex: number) => void
  onCancel?: () => void
}

const fade = { enter: 'fadeIn', leave: 'fadeOut' } as const

/** Two wheels side by side in a panel at the bottom edge, opened by its handle. */
export function DoubleScrollPicker({
  ref,
  title = translate('请选择'),
  leftColumn,
  rightColumn,
  middleContent,
  bottomContent,
  cancelText = translate('取消'),
  confirmText = translate('确定'),
  onConfirm,
  onCancel,
}: Props) {
  const [isOpen, setOpen] = useState(false)
  const given = [leftColumn.selectedIndex ?? 0, rightColumn.selectedIndex ?? 0] as const
  // The indices last received from the parent, kept apart from where the user has turned the
  // wheels.
  const [seen, setSeen] = useState(given)
  const [left, setLeft] = useState(given[0])
  const [right, setRight] = useState(given[1])
  // Adopts new indices during render, before the old ones are drawn. The entries are compared
  // because `given` is a new array each time, and storing them in `seen` ends the repetition. If
  // the user turned from 2 to 3, another render with 2 keeps 3, while a 5 from the parent moves
  // the wheel to 5.
  if (given[0] !== seen[0] || given[1] !== seen[1]) {
    setSeen(given)
    setLeft(given[0])
    setRight(given[1])
  }

  const cancel = () => {
    // Keeps `onCancel` from being called for a panel that is already closed, for instance by
    // `hide` after a confirm.
    if (!isOpen) return
    setOpen(false)
    onCancel?.()
  }
  const confirm = () => {
    // A position outside the data, as with an empty column, gives an empty text, yet its index is
    // still passed on.
    onConfirm?.(leftColumn.data[left] ?? '', rightColumn.data[right] ?? '', left, right)
    setOpen(false)
  }
  // Without a dependency list the handle is renewed after each render. A handle kept from the
  // first render would hold a `cancel` that sees `isOpen` as false and does nothing.
  useImperativeHandle(ref, () => ({ show: () => setOpen(true), hide: cancel }))

  const { bottom } = useSafeAreaInsets()
  return (
    <ModelContainer visible={isOpen} maskClosable onClose={cancel} maskStyle={styles.layer} wrapAnimationViewProps={fade}>
      <View style={[styles.panel, { paddingBottom: bottom + (IS_ANDROID ? 10 : 0) }]}>
        <PickerHeader
          title={title}
          cancel={{ text: cancelText, color: 'rgba(146, 150, 164, 1)', onPress: cancel }}
          confirm={{ text: confirmText, color: 'rgba(26, 115, 232, 1)', onPress: confirm }}
          isTracked={false}
          titleSize={16}
          fontSize={14}
        />
        <View style={styles.wheels}>
          <Wheel label={title} rows={leftColumn.data} index={left} onChange={setLeft} style={styles.wheel} />
          <Wheel label={title} rows={rightColumn.data} index={right} onChange={setRight} style={styles.wheel} />
          <View style={styles.middle}>{middleContent}</View>
        </View>
        {bottomContent && <View style={styles.bottom}>{bottomContent}</View>}
      </View>
    </ModelContainer>
  )
}

/**
 * `middle` covers both wheels, and `pointerEvents: 'none'` lets touches through to them.
 */
const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-end' },
  panel: { width: WIDTH, borderTopLeftRadius: 12, borderTopRightRadius: 12, backgroundColor: '#fff', overflow: 'hidden' },
  wheels: { flexDirection: 'row' },
  wheel: { flex: 1 },
  middle: { ...FILL, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  bottom: { borderTopWidth: ONE_PIXEL, borderTopColor: DIVIDER_COLOR },
})
