/*
 * Supplies the three cards of recent counts, along with the loader and the day tracking that go
 * with them. A screen puts the value of useToday among the arguments of its load, gives
 * loadWindowCounts the request to make, and hands the outcome to RecentCounts. Labels, windows and
 * counts are matched by position alone, so a change in the order of one must be made in the
 * others.
 */
import { type ComponentProps, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { EmptyView } from '@/components/page/EmptyView'
import { dayjs } from '@/core/dates'
import { useAppStateChange } from '@/core/useAppStateChange'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'
import type { getStoreCookStatistic, TimeSpan } from '@/services/cookRecords'
import { dataOf } from '@/services/http/dataOf'

/**
 * These texts serve as React keys and as translation keys too, so no two may be alike.
 */
const labels = ['今天烹饪数', '近15天烹饪数', '近30天烹饪数']

/**
 * A plain number, so coming back on the same day sets an equal value and React keeps the state. On
 * the next day the number differs, and with it the arguments of the loads that use it.
 */
const startOfToday = () => dayjs().startOf('day').valueOf()

/** The day for which the counts stand: who comes back to the app on another one has them counted anew. */
export function useToday() {
  const [today, setToday] = useState(startOfToday)
  useAppStateChange({ onActive: () => setToday(startOfToday()) })
  return today
}

/** The runs of today, of the last 15 days and of the last 30. */
export type WindowCounts = (number | null | undefined)[]

/** The server names each window by its start. Null when it has answered for none. */
export async function loadWindowCounts(
  ask: (timeList: TimeSpan[]) => ReturnType<typeof getStoreCookStatistic>,
): Promise<WindowCounts | null> {
  // One `now` serves all the windows, so they end at the same moment. On 31 May at 14:00 they
  // start on 31 May 00:00, 16 May 14:00 and 1 May 14:00: only the first is cut to the start of its
  // day.
  const now = dayjs()
  const windows = [now.startOf('day'), now.subtract(15, 'day'), now.subtract(30, 'day')].map((start) => ({
    from: start.valueOf(),
    to: now.valueOf(),
  }))
  const rows = dataOf(await ask(windows))
  // Rows are matched by their exact start in milliseconds, so the order of the answer does not
  // matter. If only the first and last windows come back, with 5 and 80, the result is [5,
  // undefined, 80].
  return rows?.length ? windows.map(({ from }) => rows.find((row) => row.from === from)?.cookTimes) : null
}

type Props = {
  title: string
  counts?: WindowCounts | null
  /** Given when the counts have failed to load. */
  onRetry?: () => void
}

/**
 * Undefined `counts` shows '--' on all the cards, whereas null or a single missing window leaves
 * the number blank before the unit.
 */
export const RecentCounts = ({ title, counts, onRetry }: Props) => (
  <View style={styles.section}>
    <SectionTitle icon="pot" title={title} />
    <View role="list" style={styles.cards}>
      {labels.map((label, index) => (
        <View key={label} role="listitem" aria-label={translate(label)} style={styles.card}>
          <Text style={styles.label}>{translate(label)}</Text>
          <Text {...fitText} style={styles.unit}>
            <Text style={[styles.count, index === 0 && styles.today]}>{counts === undefined ? '--' : counts?.[index]} </Text>
            {translate('次').trim()}
          </Text>
        </View>
      ))}
    </View>
    {onRetry && <EmptyView type="reload" onReloadPress={onRetry} style={styles.retry} />}
  </View>
)

export const SectionTitle = ({ icon, title }: { icon: ComponentProps<typeof IconFont>['name']; title: string }) => (
  <View style={styles.titleRow}>
    <IconFont name={icon} size={18} color={ACCENT_COLOR} />
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
  </View>
)

/**
 * `retry` neither grows nor shrinks, which keeps the empty view to its own height under the cards.
 */
const styles = StyleSheet.create({
  section: { paddingBottom: 16, backgroundColor: '#fff' },
  titleRow: { flexDirection: 'row', height: 48, alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  title: { color: TEXT_COLOR, fontSize: 16, fontWeight: '500' },
  cards: { flexDirection: 'row', gap: 8, paddingHorizontal: 16 },
  card: { flex: 1, justifyContent: 'space-between', gap: 6, padding: 10, borderRadius: 8, backgroundColor: ACCENT_TINT_COLOR },
  label: { color: SECONDARY_COLOR, fontSize: 12 },
  unit: { color: SECONDARY_COLOR, fontSize: 12, lineHeight: 30 },
  count: { color: TEXT_COLOR, fontSize: 18, fontWeight: 'bold' },
  retry: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', paddingTop: 16, paddingBottom: 0 },
  today: { color: ACCENT_COLOR, fontSize: 24 },
})
