/*
 * Draws a title between two text buttons, for leaving a picker and for taking its choice. Both
 * buttons are built by the same helper from a text, a colour and a handler, and differ only in
 * their alignment. The row decides nothing itself: closing the picker is up to the handlers it is
 * given.
 */
import { StyleSheet, TouchableOpacity, View } from 'react-native'

import type { Translated } from '@/core/translated'
import { fitText } from '@/platform/views/fitText'

import { Text } from '../basics/Text'
import { DIVIDER_COLOR, ONE_PIXEL, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type End = { text: Translated; color: string; onPress: () => void }

type Props = {
  title: Translated
  cancel: End
  confirm: End
  /** Whether the presses count in the analytics. */
  isTracked?: boolean
  titleSize?: number
  /**
   * Of both buttons; the title has its own size.
   */
  fontSize?: number
}

/** The row over the wheels of a picker: leave it, its title, take the choice. */
export function PickerHeader({ title, cancel, confirm, isTracked = true, titleSize = 17, fontSize = 17 }: Props) {
  // Capitalised because JSX takes a lower-case name for a built-in element.
  const Touchable = isTracked ? TrackedTouchable : TouchableOpacity
  // Called as a plain function, not used as a component: a component type created on each render
  // would make React remount the buttons every time.
  const end = ({ text, color, onPress }: End, alignItems: 'flex-start' | 'flex-end') => (
    <Touchable accessibilityRole="button" onPress={onPress} style={[styles.button, { alignItems }]}>
      <Text numberOfLines={1} style={{ color, fontSize }}>
        {text}
      </Text>
    </Touchable>
  )
  return (
    <View style={styles.row}>
      <View style={styles.left}>{end(cancel, 'flex-start')}</View>
      <Text {...fitText} accessibilityRole="header" style={[styles.title, { fontSize: titleSize }]}>
        {title}
      </Text>
      <View style={styles.right}>{end(confirm, 'flex-end')}</View>
    </View>
  )
}

/**
 * `left` and `right` share the remaining width equally, which keeps the title centred even when
 * one button's text is longer. The title takes half the row at most, so each side keeps about a
 * quarter.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: 50, alignItems: 'center', borderBottomWidth: ONE_PIXEL, borderBottomColor: DIVIDER_COLOR },
  left: { flex: 1, alignItems: 'flex-start' },
  right: { flex: 1, alignItems: 'flex-end' },
  title: { maxWidth: '50%', color: TEXT_COLOR, fontWeight: '500', textAlign: 'center' },
  button: { minWidth: 64, height: 50, justifyContent: 'center', paddingHorizontal: 16 },
})
