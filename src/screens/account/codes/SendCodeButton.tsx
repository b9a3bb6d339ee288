/*
 * Draws the text button that asks for a code, and leaves the title, the wait and the sending to
 * its owner.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { keyboard } from '@/platform/device/keyboard'

type Props = {
  title: string
  /** Grey while the next code has to wait. */
  isWaiting: boolean
  /**
   * Separate from isWaiting, which changes only the colour: a grey button can still be pressed
   * unless this is set.
   */
  disabled?: boolean
  onPress: () => void
}

/** At the end of a code's row: has the code sent. */
export const SendCodeButton = ({ title, isWaiting, disabled, onPress }: Props) => (
  <TrackedTouchable {...keyboard.keepOpen} disabled={disabled} onPress={onPress} style={styles.button}>
    <Text style={[styles.title, isWaiting && styles.waiting]}>{title}</Text>
  </TrackedTouchable>
)

/**
 * Digits of equal width keep a number in the waiting title from shifting as it counts down.
 */
const styles = StyleSheet.create({
  button: { maxWidth: '45%', height: '100%', justifyContent: 'center', paddingLeft: 6, paddingRight: 16 },
  title: { color: ACCENT_COLOR, fontSize: 14, lineHeight: 18, fontWeight: '500', textAlign: 'right' },
  waiting: { color: HINT_COLOR, fontVariant: ['tabular-nums'] },
})
