/*
 * Shows the chosen item as a label and, once pressed, a panel below it with a list or the owner's
 * content. Only the open state lives here; the choice goes out through `onChange` and comes back
 * as `selectedItem`. Opening makes `useBarPlace` measure the label, and the measured lower edge
 * places the `DropPanel`. Every way of closing runs through `close`, so `onClose` is told of each.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import { useTranslate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, MUTED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { Checkbox } from '../forms/Checkbox'
import { DropPanel, useBarPlace } from './DropPanel'

/**
 * `key` decides which row is selected and is compared strictly: 1 and '1' are different choices.
 */
type Choice = { key: string | number; name: string }

type Props<C extends Choice> = {
  /**
   * Only its key is compared with the list, so it may be another object than the one in
   * `sourceData`.
   */
  selectedItem?: C
  sourceData?: C[]
  onChange?: (choice: C) => void
  onOpen?: () => void
  onClose?: () => void
  /** A new value closes the open panel. */
  closeSignal?: unknown
  /** The panel's upper edge where the drop-down can't be measured. */
  initTop?: number
  /** A panel of the owner's own in place of the list. */
  renderContent?: (panel: { close: () => void }) => ReactNode
  /**
   * Also called while nothing is selected. Its result is shown as it is, whereas the name of an
   * item is translated.
   */
  renderLabel?: (selectedItem: C | undefined) => ReactNode
  containerStyle?: StyleProp<ViewStyle>
  triggerStyle?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A label that drops down a list to choose one from, such as the order of a list. The owner keeps the choice. */
export function DropDown<C extends Choice>({
  selectedItem,
  sourceData = [],
  onChange,
  onOpen,
  onClose,
  closeSignal,
  initTop,
  renderContent,
  renderLabel,
  containerStyle,
  triggerStyle,
  textStyle,
}: Props<C>) {
  const t = useTranslate()
  const [isOpen, setOpen] = useState(false)
  // `y` and `height` are 0 until the first measurement arrives, and later keep the last one until
  // the next opening.
  const { bar, y, height } = useBarPlace(isOpen)

  const open = () => {
    setOpen(true)
    onOpen?.()
  }
  // Runs after a choice too, so `onClose` doesn't mean that the user left without choosing.
  const close = () => {
    setOpen(false)
    onClose?.()
  }
  // The effect also runs after the first render. The check for an open panel keeps that run, and
  // new signals while it is closed, from calling `onClose`.
  useSignal(closeSignal, () => {
    if (isOpen) close()
  })

  // The upper edge is the first of these that isn't 0: the label's lower edge, `initTop`, 200. A
  // label at 120 with a height of 40 puts the panel at 160.
  return (
    <View ref={bar} collapsable={false} style={containerStyle}>
      <TrackedTouchable aria-expanded={isOpen} onPress={open} style={[styles.trigger, triggerStyle]}>
        <Text numberOfLines={1} style={[styles.label, textStyle]}>
          {renderLabel ? renderLabel(selectedItem) : selectedItem && t(selectedItem.name)}
        </Text>
        <Icon name={isOpen ? 'caret-up' : 'caret-down'} size={12} color={MUTED_COLOR} />
      </TrackedTouchable>
      <DropPanel visible={isOpen} onClose={close} top={y + height || initTop || 200}>
        <View style={styles.panel}>
          {renderContent ? (
            renderContent({ close })
          ) : (
            <ScrollView style={styles.list}>
              {sourceData.map((choice) => (
                <ChoiceRow
                  key={choice.key}
                  name={t(choice.name)}
                  isSelected={choice.key === selectedItem?.key}
                  onPress={() => {
                    // The owner gets the choice before `onClose` is called.
                    onChange?.(choice)
                    close()
                  }}
                />
              ))}
            </ScrollView>
          )}
        </View>
      </DropPanel>
    </View>
  )
}

/**
 * Reacts when the identity of `signal` changes. An object built anew in each render would count as
 * a new signal every time and close the panel at once.
 */
function useSignal(signal: unknown, react: () => void) {
  // Lets `react` see the current `isOpen` although the effect depends on `signal` alone.
  const latest = useEffectEvent(react)
  useEffect(() => {
    latest()
  }, [signal])
}

const ChoiceRow = ({ name, isSelected, onPress }: { name: string; isSelected: boolean; onPress: () => void }) => (
  <TrackedTouchable accessibilityRole="radio" aria-checked={isSelected} onPress={onPress} style={styles.row}>
    <Text numberOfLines={1} style={[styles.name, isSelected && styles.selected]}>
      {name}
    </Text>
    {isSelected && <Checkbox checked size={20} />}
  </TrackedTouchable>
)

/**
 * The list scrolls beyond 200, which is five rows of the least height.
 */
const styles = StyleSheet.create({
  trigger: { flexDirection: 'row', minHeight: 40, alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  label: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 13 },
  panel: { flexShrink: 1, backgroundColor: '#fff' },
  list: { minHeight: 45, maxHeight: 200, marginVertical: 10 },
  row: { flexDirection: 'row', minHeight: 40, alignItems: 'center', justifyContent: 'space-between', gap: 12, paddingHorizontal: 16 },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 14 },
  selected: { color: ACCENT_COLOR },
})
