import { makeMutable } from 'react-native-reanimated'

import { heavyImpact, lightImpact } from '@/components/basics/haptics'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { type LaneStep, type RecipeLaneSteps, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { calculateAvailable, calculateEndAvailable, calculateSyncAdjustModeAvailable } from '../program/availability'
import { BLOCK_SHADOW_HEIGHT, type BlockTimes, calculateIndexByTop } from '../program/timeAxis'
import { createListeners, type LaneScroll } from './laneScroll'

/** What a finger has come down on: a step, the end among them, or the empty part of a lane. `top` is its place on the canvas. */
export type Grip = { type: StepKind; step?: LaneStep; top: number }

type DragSetting = {
  program: RecipeLaneSteps
  blockTimes: BlockTimes
  isSyncAdjustMode: boolean
  mayHold: (grip: Grip) => boolean
  onDrop: (grip: Grip, second: number) => void
}

export type LaneDrag = ReturnType<typeof createLaneDrag>

/** The canvas scrolls by `DISTANCE` with each frame while what is held is this near to an edge of the view. */
const PAN_THROTTLE = 50
const BLOCK_EDGES = { top: PAN_THROTTLE, bottom: PAN_THROTTLE + BLOCK_SHADOW_HEIGHT }
const END_EDGES = { top: 100, bottom: 100 }
const DISTANCE = 5
/** A finger that is no further than this from where it took hold only trembles. */
const TREMBLE = 10
const steady = (travel: number) => (Math.abs(travel) < TREMBLE ? 0 : travel)
/** Milliseconds between two ticks under the finger. */
const FEEDBACK_PAUSE = 60

/**
 * The one drag of the canvas. What is held follows `travel` and `scrolled` on the thread that draws, so nothing is redrawn for
 * it; here the second on which it would land is worked out.
 */
export function createLaneDrag(scroll: LaneScroll) {
  const { subscribe, notify } = createListeners()
  const travel = makeMutable(0)
  const scrolled = makeMutable(0)
  let setting: DragSetting
  let touched: Grip | undefined
  let held: Grip | undefined
  let hasHeld = false
  let second = 0
  /** The second under the finger for which `second` was last worked out. */
  let wanted = -1
  let startScroll = 0
  let scrollDelta = 0
  let lastFeedback = 0
  let frame = 0

  function landingOf({ type, step, top }: Grip, fingerTravel: number): number {
    const { program, blockTimes, isSyncAdjustMode } = setting
    const under = calculateIndexByTop(top + fingerTravel + scrollDelta, blockTimes)
    if (under === wanted) return second
    wanted = under
    if (type === TYPES.COMPLETE) return calculateEndAvailable(program, wanted)
    return step && isSyncAdjustMode ? calculateSyncAdjustModeAvailable(program, wanted, step) : calculateAvailable(program, wanted, step)
  }

  function checkingBoundary(grip: Grip) {
    const fingerTravel = steady(travel.get())
    const inView = grip.top + fingerTravel - startScroll
    const edges = grip.type === TYPES.COMPLETE ? END_EDGES : BLOCK_EDGES
    const isAtBottom = scroll.getScrollHeight() - inView < edges.bottom
    // What was near an edge from the start is scrolled only by a finger that pulls it there.
    const direction = fingerTravel < 0 && inView < edges.top ? -1 : fingerTravel > 0 && isAtBottom ? 1 : 0
    const nextDelta = Math.max(-startScroll, scrollDelta + direction * DISTANCE)
    if (nextDelta !== scrollDelta) {
      scrollDelta = nextDelta
      scroll.scrollTo(startScroll + scrollDelta)
      scrolled.set(scrollDelta)
    }
    const landing = landingOf(grip, fingerTravel)
    if (landing !== second) {
      second = landing
      notify()
      if (Date.now() - lastFeedback >= FEEDBACK_PAUSE) {
        lastFeedback = Date.now()
        lightImpact()
      }
    }
    frame = requestAnimationFrame(() => checkingBoundary(grip))
  }

  function cancel() {
    cancelAnimationFrame(frame)
    held = touched = undefined
    notify()
  }

  return {
    travel,
    scrolled,
    subscribe,
    getHeld: () => held,
    getSecond: () => second,
    /** False for a touch that has become a drag, whose end is no press. */
    isTap: () => !hasHeld,
    follow(next: DragSetting) {
      // A change of the program ends the drag, as the held step may be gone or elsewhere.
      const isOutdated = held && (next.program !== setting.program || !next.mayHold(held))
      setting = next
      if (isOutdated) cancel()
    },
    /**
     * Called for each view under the finger, the innermost last, so that its `grip` counts. Returns `false`, so that no view claims the
     * touch.
     */
    touch(grip?: Grip): false {
      if (held) return false
      touched = grip
      hasHeld = false
      return false
    },
    hold() {
      if (!touched || !setting.mayHold(touched)) return
      held = touched
      hasHeld = true
      startScroll = scroll.getScrollOffsetY()
      scrollDelta = 0
      wanted = -1
      second = landingOf(held, 0)
      heavyImpact()
      if (held.type === TYPES.COMPLETE) track({ eventName: translate('烹饪结束时间修改'), pressType: 'longPress' })
      notify()
      checkingBoundary(held)
    },
    drop(fingerTravel: number) {
      const grip = held
      cancel()
      if (grip) setting.onDrop(grip, landingOf(grip, steady(fingerTravel)))
    },
    cancel,
  }
}
