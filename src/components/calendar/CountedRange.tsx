import { StyleSheet, View } from 'react-native'

import { translate } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { HINT_COLOR } from '../basics/theme'
import { Calendar } from './Calendar'
import type { DateRange } from './dateRange'

type Props = { range: DateRange; /** Absent while nobody knows it. */ total?: number; onChange: (range: DateRange) => void }

/** The dates of a list of records, and how many it has found. */
export const CountedRange = ({ range, total, onChange }: Props) => (
  <View style={styles.row}>
    <Calendar start={range.startDate} end={range.endDate} onChange={onChange} />
    <Text style={styles.total}>{total !== undefined && translate('共{{slot0}}条记录', { slot0: total })}</Text>
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  total: { flex: 1, color: HINT_COLOR, fontSize: 12, textAlign: 'right' },
})
