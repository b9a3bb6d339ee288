/*
 * Turns the status number of a cook task into a coloured word, and adds a note to a run that its
 * user cancelled. The number is an index into `runStatuses`, so the order of that table is part of
 * its meaning.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ALERT_COLOR, HINT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import type { CookTask } from '@/services/cookRecords'

/** A status is the place of its entry. */
export const runStatuses = [
  { label: '未开始', color: '#3CBC5B' },
  { label: '烹饪中', color: ACCENT_COLOR },
  { label: '烹饪完成', color: SECONDARY_COLOR },
  { label: '烹饪终止', color: ALERT_COLOR },
  { label: '已取消', color: '#288BFD' },
  { label: '手动结束', color: '#288BFD' },
]

/**
 * The index of 烹饪终止 above; it must move along with that entry.
 */
const TERMINATED = 3

export function RunStatus({ task }: { task: CookTask }) {
  // A missing status becomes -1, which finds no entry, so nothing is drawn; 0 still finds 未开始.
  const status = runStatuses[task.status ?? -1]
  return status && <Text style={[styles.status, { color: status.color }]}>{translate(status.label)}</Text>
}

/** Says of a terminated run that it was the cook's wish. */
export const CancelNote = ({ task }: { task: CookTask }) =>
  task.status === TERMINATED && task.failReason === 'COOKTASK_USERCANCEL' && <Text style={styles.note}>（{translate('用户取消')}）</Text>

const styles = StyleSheet.create({
  status: { fontSize: 13, fontWeight: '500', lineHeight: 22 },
  note: { color: HINT_COLOR, fontSize: 12, lineHeight: 20 },
})
