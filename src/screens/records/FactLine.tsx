/*
 * Lays out a label and its value on one line. The label has a fixed width, 64 in Chinese and 104
 * otherwise, so the values of stacked lines start at the same place and a long value wraps in the
 * remaining width.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { isChinese, translate } from '@/i18n/translate'

/** A value beside its label, which is a source text. */
export const FactLine = ({ label, value }: { label: string; value?: string | number | null }) => (
  <View style={styles.line}>
    <Text style={[styles.label, { width: isChinese() ? 64 : 104 }]}>{translate(label)}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 8, paddingVertical: 3 },
  label: { color: HINT_COLOR, fontSize: 13, lineHeight: 18 },
  value: { flex: 1, color: TEXT_COLOR, fontSize: 13, lineHeight: 18 },
})
