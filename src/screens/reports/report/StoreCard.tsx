/*
 * Draws one store as a card, with its name above a band of figures, one cell for each metric it is
 * handed. The metric's key reads the figure from the row and, with a suffix, the ratio that Trend
 * shows beneath it. The card keeps no state, so the caller decides through the metrics which tab
 * it serves. A figure that is undefined shows as a dash, while a zero shows as 0.
 */
import { StyleSheet, View } from 'react-native'

import { fitWords } from '@/components/basics/fitWords'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CARD, DIVIDER_COLOR, ONE_PIXEL, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { isChinese, translate } from '@/i18n/translate'
import type { DataReportDetailRow } from '@/services/reports'

import type { DetailMetric } from './metrics'
import { Trend } from './Trend'

/** The same in every language. */
const NAMELESS = '门店名称'

/**
 * Handed to Trend, which takes the fall color for a ratio below zero and the rise color for
 * anything else, a missing ratio included.
 */
const colors = { rise: '#22B24B', fall: '#FF4C38' }

/** Chinese labels always fit, which spares measuring them on each of thousands of cards. */
const fitLabel = (label: string) => (isChinese() ? undefined : fitWords(translate(label), 3))

/** A store's figures of one tab. */
export const StoreCard = ({ row, metrics }: { row: DataReportDetailRow; metrics: DetailMetric[] }) => (
  <View role="listitem" style={styles.card}>
    <View style={styles.heading}>
      <Icon name="store" size={14} color={ACCENT_COLOR} />
      <Text numberOfLines={1} style={styles.name}>
        {row.storeName || NAMELESS}
      </Text>
    </View>
    <View style={styles.band}>
      {metrics.map(({ key, label }, index) => (
        <View key={key} style={[styles.cell, index > 0 && styles.divided]}>
          <View style={styles.labelRoom}>
            <Text {...fitLabel(label)} style={styles.label}>
              {translate(label)}
            </Text>
          </View>
          <Text style={styles.value}>{row[key] === undefined ? '-' : row[key]}</Text>
          <Trend against="Seq" ratio={row[`${key}SeqComparison`]} colors={colors} />
        </View>
      ))}
    </View>
  </View>
)

/**
 * The label's room grows to fill the cell, which keeps the figures level when a neighboring label
 * needs more lines. The divider belongs to the cell on its right, so the first cell has none.
 */
const styles = StyleSheet.create({
  card: { ...CARD, gap: 10, marginTop: 10, marginHorizontal: 12, padding: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  band: { flexDirection: 'row', paddingVertical: 10, borderRadius: 8, backgroundColor: PAGE_COLOR },
  cell: { flex: 1, paddingHorizontal: 3 },
  divided: { borderLeftWidth: ONE_PIXEL, borderLeftColor: DIVIDER_COLOR },
  labelRoom: { flexGrow: 1, justifyContent: 'center' },
  label: { color: SECONDARY_COLOR, fontSize: 12, textAlign: 'center' },
  value: { minHeight: 28, color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold', lineHeight: 28, textAlign: 'center' },
})
