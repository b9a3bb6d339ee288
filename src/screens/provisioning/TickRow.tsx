import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'

/** The line of an instruction card that the user ticks. */
export const TickRow = ({ text, isTicked, onChange }: { text: string; isTicked: boolean; onChange: (isTicked: boolean) => void }) => (
  <TrackedTouchable accessibilityRole="checkbox" aria-checked={isTicked} onPress={() => onChange(!isTicked)} style={styles.row}>
    <Checkbox checked={isTicked} size={18} />
    <Text style={styles.text}>{text}</Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 14 },
})
