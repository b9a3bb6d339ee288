/*
 * Draws a text button that shares a row with others by weight. A normal button weighs 1.5 and a
 * quiet one 1, so a pair with 250 to share gets 150 and 100.
 */
import { Pressable, StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'

type Props = {
  title: string
  disabled?: boolean
  /** Stands back behind the button beside it. */
  isQuiet?: boolean
  /**
   * Not called while the button is disabled.
   */
  onPress: () => void
}

/** A button for the user's spaces, whose presses analytics don't count. */
export const PlainButton = ({ title, disabled, isQuiet, onPress }: Props) => (
  <Pressable
    accessibilityRole="button"
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [styles.button, isQuiet && styles.quiet, pressed && styles.pressed, disabled && styles.disabled]}
  >
    <Text numberOfLines={2} style={[styles.title, isQuiet && styles.quietTitle]}>
      {title}
    </Text>
  </Pressable>
)

/**
 * The order in the style array matters: quiet replaces the weight and background of button, and
 * disabled outdoes the opacity of pressed.
 */
const styles = StyleSheet.create({
  button: {
    flex: 1.5,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 8,
    backgroundColor: ACCENT_COLOR,
  },
  quiet: { flex: 1, backgroundColor: '#FFEFE8' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.4 },
  title: { color: '#fff', fontSize: 14, fontWeight: '500', textAlign: 'center' },
  quietTitle: { color: ACCENT_COLOR },
})
