/*
 * Draws a word in the accent colour and gives `onPress` straight to the touchable, without the
 * `useAction` wrapper that `HeaderRightButton` puts around its own.
 */
import { StyleSheet } from 'react-native'

import { Text } from '../basics/Text'
import { ACCENT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

/** A word at the right of a header, such as "完成". */
export const HeaderTextButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.button}>
    <Text style={styles.title}>{title}</Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  button: { height: 42, justifyContent: 'center', paddingHorizontal: 16 },
  title: { color: ACCENT_COLOR, fontSize: 15 },
})
