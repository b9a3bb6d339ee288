/*
 * Draws what stands at the end of a user's row: a button where something can be done, otherwise a
 * coloured note.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, RED_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

/**
 * The title has to come translated, whereas UserNote translates its text itself and takes the
 * plain key.
 */
type Props = { title: string; isQuiet?: boolean; disabled?: boolean; onPress: () => void }

/** A small button at the end of a user's row. */
export const UserAction = ({ title, isQuiet, disabled, onPress }: Props) => (
  <TrackedPressable
    track={false}
    disabled={disabled}
    hitSlop={6}
    onPress={onPress}
    style={({ pressed }) => [styles.button, isQuiet && styles.quiet, pressed && styles.pressed, disabled && styles.disabled]}
  >
    <Text style={[styles.title, isQuiet && styles.quietTitle]}>{title}</Text>
  </TrackedPressable>
)

/** In its place, what became of the user, or why there is no button. */
export const UserNote = ({ text, isBad }: { text: string; isBad?: boolean }) => (
  <Text style={[styles.note, isBad && styles.bad]}>{translate(text)}</Text>
)

/**
 * Later styles win in the arrays above, so a disabled button has an opacity of 0.5 even while
 * pressed. The hitSlop of 6 widens the touch area of a button 34 high to 34 + 2 × 6 = 46.
 */
const styles = StyleSheet.create({
  button: { minHeight: 34, justifyContent: 'center', paddingHorizontal: 11, borderRadius: 17, backgroundColor: ACCENT_COLOR },
  quiet: { backgroundColor: '#EEF0F3' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.5 },
  title: { color: '#fff', fontSize: 14, fontWeight: '500' },
  quietTitle: { color: TEXT_COLOR },
  note: { color: SLATE_COLOR, fontSize: 14 },
  bad: { color: RED_COLOR },
})
