import { clamp } from '@/core/numbers'

import { type BlockTimes, calculateIndexByTop, calculateTopByIndex, PADDING_TOP } from '../program/timeAxis'
import { createListeners, type LaneScroll } from './laneScroll'

export type TimerPhase = 'off' | 'paused' | 'running'
export type RecordingTimer = ReturnType<typeof createRecordingTimer>

/** The line walks this far down the view; from there on the canvas moves under it. */
const LOWEST_LINE = 200

/** The timer that a cook records steps against. It counts by the clock; frames only show it. */
export function createRecordingTimer(scroll: LaneScroll) {
  const { subscribe, notify } = createListeners()
  let blockTimes: BlockTimes = new Map()
  let endTime = Infinity
  let stopsAtEnd = false
  let phase: TimerPhase = 'off'
  let hasBeenOn = false
  let second = 0
  /** How far the line lies below its place at the start. */
  let lineOffset = 0
  /** The second from which the time is counted, the milliseconds that have run, and when they were last counted. */
  let startSecond = 0
  let counted = 0
  let countedAt = 0
  let frame = 0

  const restingScroll = () => calculateTopByIndex(second, blockTimes) - PADDING_TOP
  const secondUnderLine = () => calculateIndexByTop(scroll.getScrollOffsetY() + lineOffset + PADDING_TOP, blockTimes)

  /** The phone's clock may be put back, which must not take back what has run. */
  function count() {
    const now = Date.now()
    if (phase === 'running') counted += Math.max(0, now - countedAt)
    countedAt = now
  }

  function enter(next: TimerPhase) {
    cancelAnimationFrame(frame)
    count()
    phase = next
    notify()
  }

  function switchOff() {
    second = lineOffset = 0
    enter('off')
  }

  function tick() {
    const [secondBefore, offsetBefore] = [second, lineOffset]
    count()
    second = startSecond + Math.round(counted / 1000)
    if (stopsAtEnd && second >= endTime) return switchOff()
    lineOffset = clamp(restingScroll() - scroll.getScrollOffsetY(), 0, LOWEST_LINE)
    const wanted = restingScroll() - lineOffset
    if (Math.abs(wanted - scroll.getScrollOffsetY()) >= 1) scroll.scrollTo(wanted)
    if (second !== secondBefore || lineOffset !== offsetBefore) notify()
    frame = requestAnimationFrame(tick)
  }

  // While it stands still, the timer is aimed by scrolling.
  scroll.subscribe(() => {
    if (phase === 'running' || !hasBeenOn) return
    second = secondUnderLine()
    notify()
  })

  return {
    subscribe,
    getPhase: () => phase,
    getSecond: () => second,
    getLineOffset: () => lineOffset,
    /** The axis, and the second, if there is one, at which the running timer switches itself off; once without one, it goes on. */
    follow(axis: BlockTimes, end = Infinity) {
      blockTimes = axis
      endTime = end
      stopsAtEnd &&= end < Infinity
      // After a sleep of the phone the canvas must first grow to the running line, and only now can be scrolled there. And an edit
      // in a pause may have moved the second of the line.
      if (phase === 'off' || (phase === 'paused' && secondUnderLine() === second)) return
      lineOffset = Math.min(lineOffset, restingScroll())
      scroll.scrollTo(restingScroll() - lineOffset)
      notify()
    },
    /** An edit takes the timer's second along, and from there it counts on. */
    carry(toNewPlace: (second: number) => number) {
      if (phase === 'off') return
      const carried = toNewPlace(second)
      startSecond += carried - second
      second = carried
      notify()
    },
    switchOn() {
      hasBeenOn = true
      stopsAtEnd = endTime < Infinity
      counted = 0
      second = calculateIndexByTop(scroll.getScrollOffsetY(), blockTimes)
      scroll.scrollTo(restingScroll())
      enter('paused')
    },
    run() {
      startSecond = second - Math.round(counted / 1000)
      enter('running')
      tick()
    },
    pause: () => enter('paused'),
    switchOff,
  }
}
