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
  let phase: TimerPhase = 'off'
  let hasBeenOn = false
  let second = 0
  /** How far the line lies below its place at the start. */
  let lineOffset = 0
  /** The second from which the time is counted, and the milliseconds that had run before the last pause. */
  let startSecond = 0
  let counted = 0
  let frame = 0
  let countNow = () => counted

  const restingScroll = () => calculateTopByIndex(second, blockTimes) - PADDING_TOP

  function enter(next: TimerPhase) {
    cancelAnimationFrame(frame)
    counted = countNow()
    const since = Date.now()
    countNow = next === 'running' ? () => counted + Date.now() - since : () => counted
    phase = next
    notify()
  }

  function switchOff() {
    second = lineOffset = 0
    enter('off')
  }

  function tick(startScroll: number) {
    const [secondBefore, offsetBefore] = [second, lineOffset]
    second = startSecond + Math.round(countNow() / 1000)
    if (second >= endTime) return switchOff()
    lineOffset = Math.max(0, Math.min(LOWEST_LINE, restingScroll() - startScroll))
    const wanted = restingScroll() - lineOffset
    if (Math.abs(wanted - scroll.getScrollOffsetY()) >= 1) scroll.scrollTo(wanted)
    if (second !== secondBefore || lineOffset !== offsetBefore) notify()
    frame = requestAnimationFrame(() => tick(startScroll))
  }

  // While it stands still, the timer is aimed by scrolling.
  scroll.subscribe(() => {
    if (phase === 'running' || !hasBeenOn) return
    second = calculateIndexByTop(scroll.getScrollOffsetY() + lineOffset + PADDING_TOP, blockTimes)
    notify()
  })

  return {
    subscribe,
    getPhase: () => phase,
    getSecond: () => second,
    getLineOffset: () => lineOffset,
    /** The axis, and the second, if there is one, at which the running timer switches itself off. */
    follow(axis: BlockTimes, end = Infinity) {
      // A mark has stretched or closed the axis above the line, which keeps its second.
      const hasMoved = calculateTopByIndex(second, axis) !== calculateTopByIndex(second, blockTimes)
      blockTimes = axis
      endTime = end
      // After a sleep of the phone the canvas must first grow to the running line, and only now can be scrolled there.
      if (phase === 'running' || (phase === 'paused' && hasMoved)) scroll.scrollTo(Math.max(0, restingScroll() - lineOffset))
    },
    switchOn() {
      hasBeenOn = true
      counted = 0
      second = calculateIndexByTop(scroll.getScrollOffsetY(), blockTimes)
      scroll.scrollTo(restingScroll())
      enter('paused')
    },
    run() {
      startSecond = second - Math.round(counted / 1000)
      enter('running')
      tick(restingScroll() - lineOffset)
    },
    pause: () => enter('paused'),
    switchOff,
  }
}
