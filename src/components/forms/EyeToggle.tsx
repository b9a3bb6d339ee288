/*
 * Shows an open or a closed eye and, when pressed, asks the owner for the opposite of
 * `showPassword`. The password field itself belongs to the owner, which has to apply the same
 * state to it.
 */
import { Image, StyleSheet } from 'react-native'

import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { TrackedTouchable } from '../basics/Tracked'

/**
 * The setter receives the state that is wanted, not a request to flip it.
 */
type Props = { showPassword: boolean; setShowPassword: (showPassword: boolean) => void }

/** The eye beside a password: open while the password can be read. */
export const EyeToggle = ({ showPassword, setShowPassword }: Props) => (
  <TrackedTouchable
    {...keyboard.keepOpen}
    accessibilityLabel={translate('查看文本')}
    aria-pressed={showPassword}
    onPress={() => setShowPassword(!showPassword)}
    style={styles.button}
  >
    <Image
      source={showPassword ? require('@/assets/pictures/eye_open.png') : require('@/assets/pictures/eye_closed.png')}
      style={styles.eye}
    />
  </TrackedTouchable>
)

/**
 * The button is twice as wide as the eye and fills the height of its parent, which gives the
 * finger more room.
 */
const styles = StyleSheet.create({
  button: { width: 40, height: '100%', alignItems: 'center', justifyContent: 'center' },
  eye: { width: 20, height: 20 },
})
