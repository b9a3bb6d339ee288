import { clamp } from '@/core/numbers'

import { type BlockTimes, calculateIndexByTop, calculateTopByIndex, PADDING_TOP } from '../program/timeAxis'
import { createListeners, type LaneScroll } from './laneScroll'

export type TimerPhase = 'off' | 'paused' | 'running'
export type RecordingTimer = ReturnType<typeof createRecordingTimer>

/** The line walks this far down the view; from there on the canvas moves under it. */
const LOWEST_LINE = 200

/** The timer that a cook records steps against. Each frame moves it on by what the clock says has passed. */
export function createRecordingTimer(scroll: LaneScroll) {
  const { subscribe, notify } = createListeners()
  let blockTimes: BlockTimes = new Map()
  let endTime = Infinity
  let stopsAtEnd = false
  let phase: TimerPhase = 'off'
  let hasBeenOn = false
  let milliseconds = 0
  let frameAt = 0
  /** How far the line lies below its place at the start. */
  let lineOffset = 0
  let frame = 0

  const getSecond = () => Math.round(milliseconds / 1000)
  const moveTo = (second: number) => void (milliseconds = Math.max(0, milliseconds + (second - getSecond()) * 1000))
  const restingScroll = () => calculateTopByIndex(getSecond(), blockTimes) - PADDING_TOP
  const secondUnderLine = () => calculateIndexByTop(scroll.getScrollOffsetY() + lineOffset + PADDING_TOP, blockTimes)

  function enter(next: TimerPhase) {
    cancelAnimationFrame(frame)
    phase = next
    notify()
  }

  function switchOff() {
    milliseconds = lineOffset = 0
    enter('off')
  }

  function tick() {
    const [secondBefore, offsetBefore] = [getSecond(), lineOffset]
    const now = Date.now()
    // The phone's clock may be put back, which must not take back what has run.
    milliseconds += Math.max(0, now - frameAt)
    frameAt = now
    if (stopsAtEnd && getSecond() >= endTime) return switchOff()
    lineOffset = clamp(restingScroll() - scroll.getScrollOffsetY(), 0, LOWEST_LINE)
    const wanted = restingScroll() - lineOffset
    if (Math.abs(wanted - scroll.getScrollOffsetY()) >= 1) scroll.scrollTo(wanted)
    if (getSecond() !== secondBefore || lineOffset !== offsetBefore) notify()
    frame = requestAnimationFrame(tick)
  }

  // While it stands still, the timer is aimed by scrolling.
  scroll.subscribe(() => {
    if (phase === 'running' || !hasBeenOn) return
    moveTo(secondUnderLine())
    notify()
  })

  return {
    subscribe,
    getPhase: () => phase,
    getSecond,
    getLineOffset: () => lineOffset,
    /** Takes the time axis, and the second at which the running timer switches itself off. Once there has been none, it no longer does. */
    follow(axis: BlockTimes, end = Infinity) {
      blockTimes = axis
      endTime = end
      stopsAtEnd &&= end < Infinity
      // After a sleep of the phone the canvas must first grow to the running line, and only now can be scrolled there. And an edit
      // in a pause may have moved the second of the line.
      if (phase === 'off' || (phase === 'paused' && secondUnderLine() === getSecond())) return
      lineOffset = Math.min(lineOffset, restingScroll())
      scroll.scrollTo(restingScroll() - lineOffset)
      notify()
    },
    /** An edit takes the timer's second along. */
    carry(toNewPlace: (second: number) => number) {
      if (phase === 'off') return
      moveTo(toNewPlace(getSecond()))
      notify()
    },
    switchOn() {
      hasBeenOn = true
      stopsAtEnd = endTime < Infinity
      milliseconds = calculateIndexByTop(scroll.getScrollOffsetY(), blockTimes) * 1000
      scroll.scrollTo(restingScroll())
      enter('paused')
    },
    run() {
      frameAt = Date.now()
      enter('running')
      tick()
    },
    pause: () => enter('paused'),
    switchOff,
  }
}
