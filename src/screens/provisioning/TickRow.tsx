/*
 * Wraps CheckLabel as a controlled line: a press hands the caller the opposite of isTicked, and
 * the tick changes when the caller passes the new value back.
 */
import { StyleSheet } from 'react-native'

import { SECONDARY_COLOR } from '@/components/basics/theme'
import { CheckLabel } from '@/components/forms/CheckLabel'
import type { Translated } from '@/core/translated'

/** The line of an instruction card that the user ticks. */
export const TickRow = ({ text, isTicked, onChange }: { text: Translated; isTicked: boolean; onChange: (isTicked: boolean) => void }) => (
  <CheckLabel label={text} checked={isTicked} size={18} onPress={() => onChange(!isTicked)} style={styles.row} labelStyle={styles.text} />
)

/**
 * A minimum and not a fixed height, so a longer text can make the line grow.
 */
const styles = StyleSheet.create({
  row: { minHeight: 44, justifyContent: 'center', gap: 8 },
  text: { color: SECONDARY_COLOR, fontSize: 14 },
})
