/*
 * Checks that the two conversions between seconds and canvas heights undo each other, with and
 * without waiting seconds.
 */
import { TYPES } from '@/services/recipes/laneSteps'

import { calculateIndexByTop, calculateTopByIndex, genFixHeightBlockInfo } from './timeAxis'

const waitingAt = (seconds: number[]) =>
  genFixHeightBlockInfo(seconds.map((index) => ({ type: TYPES.DEVICE, index, pointTime: index, block: true }))).blockTimes

// With 5 waiting, second 6 starts at 6 * 10 + 15 + 90 = 165. Height 115 lies 50 into the band,
// which counts as 45, so (115 - 45 - 15) / 10 = 5.5 rounds to 6.
test.each([
  { waiting: [], second: 0, top: 15, from: -40, to: 19 },
  { waiting: [], second: 1, top: 25, from: 20, to: 29 },
  { waiting: [5], second: 5, top: 65, from: 60, to: 114 },
  { waiting: [5, 5], second: 6, top: 165, from: 115, to: 169 },
  { waiting: [6, 5], second: 7, top: 265, from: 215, to: 269 },
])('with $waiting waiting, second $second starts at $top and is meant from $from to $to', ({ waiting, second, top, from, to }) => {
  const blockTimes = waitingAt(waiting)
  expect(calculateTopByIndex(second, blockTimes)).toBe(top)
  expect([from, top, to, to + 1].map((y) => calculateIndexByTop(y, blockTimes))).toEqual([second, second, second, second + 1])
})
