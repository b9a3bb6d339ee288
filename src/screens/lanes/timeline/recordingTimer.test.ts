/*
 * Drives the recording timer and a real lane scroll with fake timers, so that clock and frames can
 * be moved apart. Setting the system time lets time pass without a frame, while advancing the
 * timers also runs the frames.
 */
import type { ScrollView } from 'react-native'

import { TYPES } from '@/services/recipes/laneSteps'

import { calculateTopByIndex, genFixHeightBlockInfo, PADDING_TOP } from '../program/timeAxis'
import { createLaneScroll } from './laneScroll'
import { createRecordingTimer } from './recordingTimer'

/**
 * One waiting step at 15 makes the axis uneven there, so heights cannot be had by a plain
 * multiplication.
 */
const { blockTimes } = genFixHeightBlockInfo([{ type: TYPES.DEVICE, index: 15, pointTime: 15, block: true }])

function started() {
  const scroll = createLaneScroll()
  const timer = createRecordingTimer(scroll)
  // The axis and the end must be known before switching on, which reads both.
  timer.follow(blockTimes, 90)
  timer.switchOn()
  timer.run()
  return { scroll, timer }
}

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

// The line goes down 10 px a second until it reaches 200; from there the canvas scrolls instead.
test.each([
  { elapsed: 400, second: 0, line: 0 },
  { elapsed: 10_000, second: 10, line: 100 },
  { elapsed: 16_000, second: 16, line: 200 },
  { elapsed: 20_600, second: 21, line: 200 },
])('after $elapsed ms without a frame the line stands on second $second, $line px down', ({ elapsed, second, line }) => {
  const { scroll, timer } = started()
  jest.setSystemTime(Date.now() + elapsed)
  jest.advanceTimersByTime(20)
  expect([timer.getSecond(), timer.getLineOffset()]).toEqual([second, line])
  expect(scroll.getScrollOffsetY() + line + PADDING_TOP).toBe(calculateTopByIndex(second, blockTimes))
})

test('a pause counts nothing, scrolling aims the paused timer, and the end switches it off', () => {
  const { scroll, timer } = started()
  jest.advanceTimersByTime(30_300)
  timer.pause()
  jest.advanceTimersByTime(5000)
  // Another 100 px are 10 seconds here, so 30 becomes 40. The fraction of about 0.3 seconds is
  // kept, which is why 300 ms more already round to 41.
  scroll.setScrollOffsetY(scroll.getScrollOffsetY() + 100)
  expect(timer.getSecond()).toBe(40)

  timer.run()
  jest.advanceTimersByTime(300)
  expect(timer.getSecond()).toBe(41)
  jest.advanceTimersByTime(49_000)
  expect([timer.getPhase(), timer.getSecond()]).toEqual(['off', 0])
})

test('a pause that comes between two frames loses no second', () => {
  const { timer } = started()
  jest.advanceTimersByTime(30_490)
  jest.setSystemTime(Date.now() + 20)
  timer.pause()
  timer.run()
  jest.advanceTimersByTime(900)
  expect(timer.getSecond()).toBe(31)
})

test('a phone whose clock is put back takes back nothing that has run', () => {
  const { timer } = started()
  jest.advanceTimersByTime(10_000)
  // The frame after the jump counts as nothing instead of minus 650 seconds.
  jest.setSystemTime(Date.now() - 650_000)
  jest.advanceTimersByTime(5000)
  expect(timer.getSecond()).toBe(15)
})

test('the line shows at once where an edit takes it', () => {
  const { timer } = started()
  timer.pause()
  let shown = timer.getSecond()
  timer.subscribe(() => (shown = timer.getSecond()))
  timer.carry(() => 7)
  expect(shown).toBe(7)
})

test('a recording without an end keeps its second, though the canvas has yet to grow to it', () => {
  const { scroll, timer } = started()
  timer.follow(blockTimes)
  // The fake view stops at the end of its canvas. Second 754 lies beyond 6000 px, so only the
  // follow after the growth can bring the view there.
  let [canvas, shown] = [6000, 0]
  scroll.attach({ scrollTo: ({ y }: { y: number }) => (shown = Math.min(y, canvas)) } as unknown as ScrollView)
  jest.setSystemTime(Date.now() + 754_000)
  jest.advanceTimersByTime(20)
  canvas = 12_000
  timer.follow(blockTimes)
  timer.pause()
  scroll.setScrollOffsetY(shown)
  expect([timer.getPhase(), timer.getSecond()]).toEqual(['paused', 754])
})
