/*
 * Draws a horizontal bar chart out of plain views: a legend, a bubble that points at the average,
 * a list of stores with two bars each, and an axis. The percentages come ready from
 * storeListChartOption, so bars, grid lines and ticks place themselves. The bubble, its pointer
 * and the dashed line need pixels, hence the measured width and height. Until the first layout
 * both are 0, and the chart is drawn again once they are known.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, BORDER2_COLOR, FILL, HINT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { List } from '@/components/lists/List'
import { clamp } from '@/core/numbers'
import { spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

import type { StoreComparison } from './charts'

const [RUNS_COLOR, PORTIONS_COLOR] = ['#4BC85A', '#FF6F2A']
/**
 * Fixed, so that the bubble can be centered and kept within the chart without being measured
 * itself.
 */
const BUBBLE_WIDTH = 156
/** Kept free at the right end of the rows and the axis. */
const END_GAP = 6
/**
 * Half of it is the negative margin that centers a tick under its grid line.
 */
const TICK_WIDTH = 60
/** A shorter bar, in percent, has no room for its value. */
const LONG_ENOUGH = 12

/** Two bars for each store, against the average of their runs. */
export function StoreChart({ chart: { rows, avgValue, avgPercent, axis } }: { chart: StoreComparison }) {
  // The width of the plot, already without the gap at the right end. Rows, grid and axis leave the
  // same gap, which is why one percentage means the same place in all of them.
  const [width, setWidth] = useState(0)
  const [height, setHeight] = useState(0)
  const average = (avgPercent / 100) * width
  // The bubble is centered on the average but stays within the plot. At a width of 300 and an
  // average of 62.5 percent, the average lies at 187.5 and the bubble starts at 109.5; at 100
  // percent it would start at 222 and is held at 144.
  const bubbleLeft = clamp(average - BUBBLE_WIDTH / 2, 0, Math.max(0, width - BUBBLE_WIDTH))
  // Kept 4 away from the bubble's ends, so that the arrow, 8 wide, doesn't stick out. With the
  // bubble held at 144 and the average at 300, the pointer stops at 296. Before the width is known
  // it sits in the bubble's middle.
  const pointer = bubbleLeft + (width ? clamp(average - bubbleLeft, 4, BUBBLE_WIDTH - 4) : BUBBLE_WIDTH / 2)
  // About one dash for every 10 of height: 200 gives 18. A height still at 0 would give a negative
  // count, which the lower bound turns into one dash.
  const dashes = Math.max(1, Math.floor((height - 12) / 10))
  // The pieces stay apart so that the average alone can take the accent color.
  const [label, colon, shownAverage] = spacePieces(translate('平均烹饪次数'), '：', avgValue)

  return (
    <View role="figure">
      <View style={styles.legend}>
        <Swatch color={RUNS_COLOR} label="烹饪次数" />
        <Swatch color={PORTIONS_COLOR} label="烹饪份数" />
      </View>
      <View onLayout={({ nativeEvent }) => setWidth(Math.max(0, Math.round(nativeEvent.layout.width) - END_GAP))}>
        <View style={[styles.bubble, { marginLeft: bubbleLeft }]}>
          <Text style={styles.bubbleText}>
            {label + colon}
            <Text style={styles.average}>{shownAverage}</Text>
          </Text>
        </View>
        <View style={[styles.arrow, { marginLeft: pointer - 4 }]} />
        <View style={[styles.dot, { marginLeft: pointer - 3 }]} />
        <View onLayout={({ nativeEvent }) => setHeight(Math.round(nativeEvent.layout.height))}>
          <View style={styles.grid}>
            {axis.map(({ label, leftPercent }) => (
              <View key={label} style={[styles.gridLine, { left: `${leftPercent}%` }]} />
            ))}
          </View>
          <View style={[styles.averageLine, { left: pointer - 1 }]}>
            {Array.from({ length: dashes }, (_, index) => (
              <View key={index} style={styles.dash} />
            ))}
          </View>
          <List data={rows} keyExtractor={({ id }) => id} renderItem={({ item }) => <StoreBars row={item} />} style={styles.rows} />
        </View>
        <View style={styles.axis}>
          {axis.map(({ label, leftPercent }) => (
            <Text key={label} style={[styles.tick, tickPlace(leftPercent)]}>
              {label}
            </Text>
          ))}
        </View>
      </View>
    </View>
  )
}

/**
 * The outer ticks are aligned with the edges, as half of a centered label would stick out there.
 * Comparing with exactly 0 and 100 works because buildAxisConfig gets them from 0 / steps and
 * steps / steps. A tick at 50 percent starts there and is pulled back by 30.
 */
function tickPlace(leftPercent: number) {
  if (leftPercent === 0) return { left: 0 }
  if (leftPercent === 100) return { right: 0, textAlign: 'right' } as const
  return { left: `${leftPercent}%`, marginLeft: -TICK_WIDTH / 2, textAlign: 'center' } as const
}

const Swatch = ({ color, label }: { color: string; label: string }) => (
  <View style={styles.entry}>
    <View style={[styles.swatch, { backgroundColor: color }]} />
    <Text style={styles.entryText}>{translate(label)}</Text>
  </View>
)

const StoreBars = ({ row }: { row: StoreComparison['rows'][number] }) => (
  <View role="listitem" style={styles.row}>
    <Text numberOfLines={1} style={styles.name}>
      {row.name}
    </Text>
    <Bar value={row.primaryValue} percent={row.primaryPercent} color={RUNS_COLOR} />
    <Bar value={row.secondaryValue} percent={row.secondaryPercent} color={PORTIONS_COLOR} />
  </View>
)

/**
 * Expects a percentage from 0 to 100, as toPercent gives it. At 0 there is neither a bar nor a
 * number, only the empty track that keeps the rows equally high.
 */
function Bar({ value, percent, color }: { value: number; percent: number; color: string }) {
  // A bar of 92.5 percent holds its number inside, 7.5 percent from the right. One of 2 percent
  // has it outside, starting at 3.5 percent, in the bar's color and on white, so that the lines
  // behind don't run through the digits.
  const place =
    percent >= LONG_ENOUGH
      ? ([styles.inside, { right: `${100 - percent}%` }] as const)
      : ({ left: `${percent + 1.5}%`, color, backgroundColor: '#fff' } as const)
  return (
    <View style={styles.track}>
      <View style={[styles.bar, { width: `${percent}%`, backgroundColor: color }]} />
      {percent > 0 && <Text style={[styles.value, StyleSheet.flatten(place)]}>{value}</Text>}
    </View>
  )
}

/**
 * The sizes of arrow, dot and dash are tied to the margins in StoreChart, which subtract half of
 * each width: 4, 3 and 1. A row is 58 high, so the list's limit of 280 shows nearly five stores
 * before it has to scroll.
 */
const styles = StyleSheet.create({
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 20, marginBottom: 12 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 14, height: 8, borderRadius: 2 },
  entryText: { color: SECONDARY_COLOR, fontSize: 12 },
  bubble: { width: BUBBLE_WIDTH, padding: 6, borderRadius: 4, backgroundColor: ACCENT_TINT_COLOR },
  bubbleText: { color: SECONDARY_COLOR, fontSize: 12, textAlign: 'center' },
  average: { color: ACCENT_COLOR, fontWeight: 'bold' },
  arrow: { width: 0, borderWidth: 4, borderBottomWidth: 0, borderColor: 'transparent', borderTopColor: ACCENT_TINT_COLOR },
  dot: { width: 6, height: 6, marginTop: 2, borderRadius: 3, backgroundColor: ACCENT_COLOR },
  grid: { ...FILL, right: END_GAP },
  gridLine: { position: 'absolute', top: 0, bottom: 0, width: 1, backgroundColor: BORDER2_COLOR },
  averageLine: { position: 'absolute', top: 10, bottom: 8, justifyContent: 'space-between' },
  dash: { width: 2, height: 4, backgroundColor: ACCENT_COLOR, opacity: 0.6 },
  rows: { maxHeight: 280 },
  row: { gap: 2, marginRight: END_GAP, paddingVertical: 5 },
  name: { height: 20, color: TEXT_COLOR, fontSize: 12, lineHeight: 20 },
  track: { height: 12 },
  bar: { height: 12, borderTopRightRadius: 3, borderBottomRightRadius: 3 },
  value: { position: 'absolute', fontSize: 10, fontWeight: '500', lineHeight: 12 },
  inside: { marginRight: 4, color: '#fff' },
  axis: { height: 16, marginTop: 6, marginRight: END_GAP },
  tick: { position: 'absolute', width: TICK_WIDTH, color: HINT_COLOR, fontSize: 11 },
})
