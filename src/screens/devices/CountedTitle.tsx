import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'

/** The title of a list, with the number of its rows raised beside it. */
export const CountedTitle = ({ title, total }: { title: string; total?: number }) => (
  <View role="heading" style={styles.line}>
    <Text style={styles.title}>{title}</Text>
    <Text style={styles.total}>{total}</Text>
  </View>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 2, paddingTop: 12, paddingBottom: 2, paddingHorizontal: 16 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  total: { color: SECONDARY_COLOR, fontSize: 11 },
})
