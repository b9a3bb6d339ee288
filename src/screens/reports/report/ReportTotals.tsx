/*
 * Shows the totals of a report on one card, in two rows of four. Each cell stacks a label, the
 * figure and its change since the period before, and a monthly report adds the change since a year
 * ago. Keys drive everything: the same metric key reads the figure and, with a suffix, its ratios.
 * Without totals the grid keeps its shape, dimmed and with dashes, and a retry line stands below
 * when a handler is given.
 */
import { StyleSheet, View } from 'react-native'

import { fitWords } from '@/components/basics/fitWords'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, CARD, LOSS_COLOR, SECONDARY_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'
import type { DataReportDetail } from '@/services/reports'

import { totalMetrics } from './metrics'
import { Trend } from './Trend'

type Props = {
  totals?: DataReportDetail | null
  isMonthly: boolean
  /** Given when the totals have failed to load. */
  onRetry?: () => void
}

const colors = { rise: '#53CA57', fall: LOSS_COLOR }
/**
 * The split relies on the order of the metrics: the first four make the upper row and the
 * remainder the lower one, so moving an entry there moves its cell here.
 */
const rows = [totalMetrics.slice(0, 4), totalMetrics.slice(4)]

/** The eight totals of a report; there are none until the server has said them. */
export const ReportTotals = ({ totals, isMonthly, onRetry }: Props) => (
  <View style={styles.card}>
    {rows.map((metrics, index) => (
      <View key={index} style={[styles.row, index > 0 && styles.secondRow, !totals && styles.unknown]}>
        {metrics.map(({ key, label }) => (
          <View key={key} role="group" aria-label={translate(label)} style={styles.total}>
            <View style={styles.labelRoom}>
              <Text {...fitWords(translate(label), 3)} style={styles.label}>
                {translate(label)}
              </Text>
            </View>
            <Text {...fitText} style={styles.value}>
              {totals ? totals[key] || 0 : '--'}
            </Text>
            <Trend against="Seq" ratio={totals ? totals[`${key}SeqComparison`] : null} colors={colors} />
            {isMonthly && <Trend against="Yoy" ratio={totals ? totals[`${key}YoyComparison`] : null} colors={colors} />}
          </View>
        ))}
      </View>
    ))}
    {onRetry && (
      <TrackedTouchable onPress={onRetry}>
        <Text style={styles.retry}>{translate('加载失败,点击重新加载')}</Text>
      </TrackedTouchable>
    )}
  </View>
)

/**
 * The label's room takes up the spare height of a cell. When one label of a row wraps onto a
 * second line, the shorter ones are centered in the same height, so the figures below still stand
 * on one line.
 */
const styles = StyleSheet.create({
  card: { ...CARD, margin: 12, paddingHorizontal: 4 },
  row: { flexDirection: 'row', paddingVertical: 14 },
  secondRow: { borderTopWidth: 1, borderTopColor: BORDER2_COLOR },
  unknown: { opacity: 0.35 },
  total: { flex: 1, gap: 2, paddingHorizontal: 1 },
  labelRoom: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 2 },
  label: { color: SECONDARY_COLOR, fontSize: 12, textAlign: 'center' },
  value: { height: 28, marginHorizontal: 3, color: TEXT_COLOR, fontSize: 18, fontWeight: 'bold', lineHeight: 28, textAlign: 'center' },
  retry: { paddingBottom: 14, color: SLATE_COLOR, fontSize: 14, textAlign: 'center' },
})
