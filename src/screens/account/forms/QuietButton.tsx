/*
 * Shows one centred text as a touchable. The text line is 20 high, and the minimum height of 44
 * gives a finger more room; a title that wraps can still make it taller.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'

/** Another way, for which a form has only a line. */
export const QuietButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.button}>
    <Text style={styles.title}>{title}</Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  button: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  title: { color: '#5D6E7F', fontSize: 14, lineHeight: 20, textAlign: 'center' },
})
