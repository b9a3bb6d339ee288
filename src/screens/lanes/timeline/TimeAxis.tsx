/*
 * Draws the left-hand time column and the band pictures of waiting seconds for the stretch of
 * canvas between two heights. TimeAxis turns the heights into whole strips of seconds and mounts
 * one Ticks for each. A strip is keyed by its number and memoized, so while the stretch moves, the
 * strips that stay in it are not rendered again as long as blockTimes is the same object.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { DIVIDER_COLOR, FILL, MUTED_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { getTimeBySecond } from '@/i18n/timeText'

import { BLOCK_SHADOW_HEIGHT, type BlockTimes, calculateIndexByTop, calculateTopByIndex } from '../program/timeAxis'
import { TIME_COLUMN, TIME_FONT_SIZE } from './FixedCurrentTimeLine'

/** Ticks are mounted in strips of this many seconds. */
const STRIP = 20
const LABEL_EVERY = 5

const numbers = (from: number, count: number) => Array.from({ length: count }, (_, offset) => from + offset)

/** The ticks, and the bands of the seconds that wait, between two places on the canvas. */
export function TimeAxis({ from, to, blockTimes }: { from: number; to: number; blockTimes: BlockTimes }) {
  // Rounding down to whole strips makes the mounted range a little larger than asked: seconds 47
  // to 85 give strips 2 to 4, thus ticks 40 to 99.
  const first = Math.floor(calculateIndexByTop(from, blockTimes) / STRIP)
  const last = Math.floor(calculateIndexByTop(to, blockTimes) / STRIP)
  const bands = [...blockTimes].filter(([, { top }]) => top >= from && top <= to)
  return (
    <View aria-hidden style={styles.axis}>
      {bands.map(([second, { top }]) => (
        <Picture key={second} source={require('@/assets/pictures/block.png')} style={[styles.band, { top }]} />
      ))}
      <View style={styles.column}>
        {numbers(first, last - first + 1).map((strip) => (
          <Ticks key={strip} start={strip * STRIP} blockTimes={blockTimes} />
        ))}
      </View>
    </View>
  )
}

const Ticks = memo(function Ticks({ start, blockTimes }: { start: number; blockTimes: BlockTimes }) {
  // Ticks and labels end up in one flat array, so the label's key carries a prefix to differ from
  // the tick of the same second.
  return numbers(start, STRIP).flatMap((second) => {
    const top = calculateTopByIndex(second, blockTimes)
    // A label is as high as its font size, so lifting it by half of that centres it on its tick.
    const isLabelled = second % LABEL_EVERY === 0
    return [
      <View key={second} style={[styles.tick, { top, width: isLabelled ? 5 : 3 }]} />,
      isLabelled && (
        <Text key={`label ${second}`} style={[styles.label, { top: top - TIME_FONT_SIZE / 2 }]}>
          {getTimeBySecond(second)}
        </Text>
      ),
    ]
  })
})

const styles = StyleSheet.create({
  axis: { ...FILL, pointerEvents: 'none' },
  band: { position: 'absolute', left: 0, width: '100%', height: BLOCK_SHADOW_HEIGHT },
  column: { width: TIME_COLUMN, height: '100%', borderRightWidth: ONE_PIXEL, borderRightColor: DIVIDER_COLOR },
  tick: { position: 'absolute', right: 0, height: ONE_PIXEL, backgroundColor: '#BFC1C2' },
  label: {
    position: 'absolute',
    left: 0,
    right: 0,
    color: MUTED_COLOR,
    fontSize: TIME_FONT_SIZE,
    lineHeight: TIME_FONT_SIZE,
    textAlign: 'center',
  },
})
