/*
 * Shows the logo beside the app's name, as a Chinese or an English picture, at the top of the
 * sign-in form. The margin shrinks with the window, and nothing is drawn while something covers
 * part of the screen.
 */
import { Image, StyleSheet, View } from 'react-native'

import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { isChinese } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'

/** The app's sign and its name; they make room for the keyboard. */
export function LoginLogo() {
  // A window 800 high gives (800 - 640) / 8 = 20 above and below; at 640 or less the margin is 0.
  // The height is read before the early return, because hooks must run in the same order on each
  // render.
  const marginVertical = Math.max(0, (useWindowHeight() - 640) / 8)
  if (useCoveredHeight() > 0) return null
  return (
    <View style={[styles.row, { marginVertical }]}>
      <Image source={require('@/assets/pictures/login_logo.png')} style={styles.logo} />
      <Image
        accessibilityLabel="Zerapan"
        source={isChinese() ? require('@/assets/pictures/app_name.png') : require('@/assets/pictures/app_name_en.png')}
        style={styles.name}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: { width: 56, height: 56 },
  name: { width: 120, height: 36 },
})
