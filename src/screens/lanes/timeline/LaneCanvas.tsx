/*
 * Draws the scrollable timeline and lets steps, new blocks and the cooking end be dragged on it. A
 * touch first tells the shared drag object what lies under the finger; DragArea's long press then
 * takes hold of it, and the release drops it or cancels. Each render hands the drag object the
 * current program and handlers, so a drop is judged by what is on screen. Parts that change with
 * scrolling or dragging subscribe by themselves in small components, which spares the whole canvas
 * a redraw. Measured block heights flow back up to push the end bar below the last steps.
 */
import { type ReactNode, useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector, State } from 'react-native-gesture-handler'
import { useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { FILL } from '@/components/basics/theme'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { holdScrolling } from '@/platform/views/holdScrolling'
import { useWindowHeight } from '@/platform/views/windowHeight'
import { type LaneStep, type RecipeLaneSteps, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { getLimitIndex } from '../program/availability'
import { slotOf } from '../program/spaceProgram'
import { getColorByType } from '../program/stepLook'
import { type BlockTimes, calculateIndexByTop, calculateTopByIndex } from '../program/timeAxis'
import { laneStepsOf, stepKey } from '../shared/laneProgram'
import { Block, Ghost, GhostBar, LANES, type Span, spans } from './Block'
import { EndMask } from './EndMask'
import { FixedCurrentTimeLine, TIME_COLUMN } from './FixedCurrentTimeLine'
import { createLaneDrag, type Grip, type LaneDrag } from './laneDrag'
import { createListeners, type LaneScroll } from './laneScroll'
import type { TimerPhase } from './recordingTimer'
import { TimeAxis } from './TimeAxis'

/**
 * Milliseconds a finger must rest before the drag starts.
 */
const HOLD_TIME = 500
/** What lies further than this from the view isn't mounted; that is looked at anew after each `WINDOW_STEP` of scrolling. */
const OVERSCAN = 700
const WINDOW_STEP = 200

type Props = {
  program: RecipeLaneSteps
  blockTimes: BlockTimes
  /**
   * The least height of the canvas, before the shift of the end bar is added.
   */
  height: number
  scroll: LaneScroll
  viewOnly: boolean
  timerPhase: TimerPhase
  isSyncAdjustMode: boolean
  /** The first second of a group that waits for the step editor. */
  editedGroup?: number
  isImperial: boolean
  onPressStep: (step: LaneStep) => void
  onPressLane: (lane: StepKind, second: number) => void
  /**
   * A grip without a step stands for a new block, and its type then names the lane.
   */
  onDrop: (grip: Grip, second: number) => void
}

/** The time axis and the three lanes. */
export function LaneCanvas(props: Props) {
  const { program, blockTimes, height, scroll, viewOnly, timerPhase, isSyncAdjustMode, editedGroup, onPressLane, onDrop } = props
  // Made once and kept for the life of the canvas, since a drag in progress must survive redraws.
  const [drag] = useState(() => createLaneDrag(scroll))
  const held = useSyncExternalStore(drag.subscribe, drag.getHeld, drag.getHeld)
  const isInFront = useIsInFront()
  // Blocks can still be moved while the timer is on but not running, whereas the end can be moved
  // only when the timer is off.
  const isLocked = viewOnly || timerPhase === 'running'
  const isEndLocked = viewOnly || timerPhase !== 'off'

  // Without a dependency list this runs after each render, so the drag object never works with an
  // older program or older locks. As a layout effect it does so before the new picture is painted.
  useLayoutEffect(() => {
    const mayHold = ({ type }: Grip) => isInFront && !(type === TYPES.COMPLETE ? isEndLocked : isLocked)
    drag.follow({ program, blockTimes, isSyncAdjustMode, mayHold, onDrop })
  })
  // Passes a function, so whether something is held is read at the moment of asking and the effect
  // needn't run again for each drag.
  useEffect(() => holdScrolling(() => Boolean(drag.getHeld())), [drag])
  // The effect only returns cancel as its cleanup, so a drag still under way ends when the canvas
  // is unmounted.
  useEffect(() => drag.cancel, [drag])

  // The end is left out here: it has its own bar, and holding it must not start a group or mark a
  // block as held.
  const heldStep = held?.type === TYPES.COMPLETE ? undefined : held?.step
  // In adjust mode a held step starts the group at its own second. With none held, the group that
  // waits for the editor stays marked. In the other mode there is no group.
  const groupStart = isSyncAdjustMode ? (heldStep?.index ?? editedGroup) : undefined
  // Zero means no dividing line, as the line is drawn only for a second above zero.
  const division = groupStart === undefined ? 0 : getLimitIndex(program, groupStart)
  const [firstPotStep] = program.deviceSteps
  const [end] = program.completeSteps
  const windowHeight = useWindowHeight()
  const placed = placeSteps(program, blockTimes)
  // Without an end, Infinity makes each overlap negative, so the shift comes out as 0.
  const endTop = end ? calculateTopByIndex(end.index, blockTimes) : Infinity
  const { endShift, onHeight } = useRoomForLastSteps(placed, endTop)

  return (
    <ScrollView
      ref={(view) => scroll.attach(view)}
      role="region"
      aria-label={translate('步骤')}
      bounces={false}
      overScrollMode="never"
      scrollEnabled={timerPhase !== 'running'}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => scroll.setScrollOffsetY(nativeEvent.contentOffset.y)}
      onLayout={({ nativeEvent }) => scroll.setScrollHeight(nativeEvent.layout.height)}
      contentContainerStyle={styles.content}
    >
      <DragArea drag={drag} enabled={!isLocked} height={height + endShift}>
        <NearAxis scroll={scroll} blockTimes={blockTimes} />
        <View style={styles.lanes}>
          {firstPotStep && <DeviceExtend top={calculateTopByIndex(firstPotStep.index, blockTimes)} />}
          {!viewOnly &&
            LANES.map((lane) => (
              <Ghost key={lane} lane={lane} drag={drag} onPress={(kind, y) => onPressLane(kind, calculateIndexByTop(y, blockTimes))} />
            ))}
          <NearBlocks
            placed={placed}
            scroll={scroll}
            drag={drag}
            held={heldStep && held}
            groupStart={groupStart ?? Infinity}
            isImperial={props.isImperial}
            onPress={props.onPressStep}
            onHeight={onHeight}
          />
          {held && !held.step && <GhostBar lane={held.type} top={held.top} drag={drag} />}
        </View>
        {end && (
          <EndMask
            end={end}
            top={endTop}
            shift={endShift}
            canvasHeight={height + windowHeight}
            drag={drag}
            leader={isSyncAdjustMode || held?.type === TYPES.COMPLETE ? held?.step : undefined}
            dragDisabled={isEndLocked}
          />
        )}
        {division > 0 && <FixedCurrentTimeLine isWord text={translate('分割线')} timerTop={calculateTopByIndex(division, blockTimes)} />}
        {held && <LandingLine drag={drag} blockTimes={blockTimes} />}
      </DragArea>
    </ScrollView>
  )
}

/** One gesture serves all that can be dragged: a finger that moves at once scrolls, one that rests takes hold of what it came down on. */
function DragArea({ drag, enabled, height, children }: { drag: LaneDrag; enabled: boolean; height: number; children: ReactNode }) {
  // The three values written in the gesture callbacks are shared values, so a moving finger needs
  // no React render. The functions that touch React state go through scheduleOnRN, because gesture
  // callbacks run on the UI thread.
  const { travel, scrolled, hold, drop, cancel } = drag
  /** Where the first finger is, and where it took hold. No other one moves what it holds. */
  const place = useSharedValue(0)
  const start = useSharedValue(0)
  const windowHeight = useWindowHeight()
  const pan = Gesture.Pan()
    .enabled(enabled)
    .activateAfterLongPress(HOLD_TIME)
    // Only resting starts the drag, never the distance that the finger has moved.
    .minDistance(windowHeight)
    .onTouchesDown(({ allTouches: [first] }) => place.set(first!.absoluteY))
    .onStart(() => {
      // The finger may have moved slightly while it rested, so the travel counts from where it is
      // now. Both distances are set to zero before hold is scheduled, or the new drag would begin
      // with the offset of the last one.
      start.set(place.get())
      travel.set(0)
      scrolled.set(0)
      scheduleOnRN(hold)
    })
    .onTouchesMove(({ allTouches: [first] }) => {
      // Also runs before the drag is active, which keeps place up to date for onStart. For
      // example, a hold at 300 and a finger now at 340 give a travel of 40.
      place.set(first!.absoluteY)
      travel.set(place.get() - start.get())
    })
    .onTouchesUp(({ state, changedTouches: [lifted] }, gesture) => {
      // Lifting the first finger ends the drag even if others still rest on the screen; lifting
      // another one changes nothing.
      if (state === State.ACTIVE && lifted!.id === 0) gesture.end()
    })
    .onEnd((_, isLifted) => {
      // Only a gesture that ended normally drops. One that the system or another gesture broke off
      // puts everything back through cancel.
      if (isLifted) scheduleOnRN(drop, travel.get())
      else scheduleOnRN(cancel)
    })
  return (
    <GestureDetector gesture={pan} touchAction="manipulation">
      <View collapsable={false} onStartShouldSetResponderCapture={() => drag.touch()} style={[styles.canvas, { minHeight: height }]}>
        {children}
      </View>
    </GestureDetector>
  )
}

/** Tints the pot's lane from its first step on. */
const DeviceExtend = ({ top }: { top: number }) => <View style={[styles.deviceExtend, spans.deviceSteps, { top }]} />

function useWindow(scroll: LaneScroll) {
  // Rounded down to a whole step, so subscribers redraw only when a boundary is crossed. An offset
  // of 530 reads as 400, and so does each offset up to 599; the window then spans from -300 to
  // 1100 plus the window height.
  const read = () => Math.floor(scroll.getScrollOffsetY() / WINDOW_STEP) * WINDOW_STEP
  const top = useSyncExternalStore(scroll.subscribe, read, read)
  return { from: top - OVERSCAN, to: top + useWindowHeight() + OVERSCAN }
}

/**
 * Keeps the scroll subscription here, so crossing a boundary redraws the axis and not the canvas
 * around it.
 */
const NearAxis = ({ scroll, blockTimes }: { scroll: LaneScroll; blockTimes: BlockTimes }) => (
  <TimeAxis {...useWindow(scroll)} blockTimes={blockTimes} />
)

type Placed = { step: LaneStep; top: number; span: Span }

/**
 * Works out the place and width of each block. Two steps at second 30, a prompt and an ingredient,
 * each keep to their own lane, while a prompt alone at second 60 becomes wide. Device steps stay
 * in their lane in either case.
 */
function placeSteps(program: RecipeLaneSteps, blockTimes: BlockTimes): Placed[] {
  const prompts = new Set(program.promptSteps.map(({ index }) => index))
  // Seconds at which a prompt meets an ingredient or feed box step.
  const shared = new Set(
    [...program.ingredientSteps, ...program.feedBoxSteps].map(({ index }) => index).filter((index) => prompts.has(index)),
  )
  const calculateExpansion = ({ type, index }: LaneStep) => (type === TYPES.DEVICE || shared.has(index) ? (slotOf(type) as Span) : 'wide')
  return laneStepsOf(program).map((step) => ({ step, top: calculateTopByIndex(step.index, blockTimes), span: calculateExpansion(step) }))
}

/** The end often comes a gap after the last step, but its bar lies below whatever reaches beyond that second. */
function useRoomForLastSteps(placed: Placed[], endTop: number) {
  const [{ subscribe, heightOf, onHeight }] = useState(createHeights)
  // With the end at 500 and a block at 460 that is 90 high, the shift is 460 + 90 - 500 = 50. The
  // leading 0 keeps the bar from moving up and covers an empty program. The result is a plain
  // number, so a new height that leaves it the same causes no redraw.
  const overlap = () => Math.max(0, ...placed.map(({ step, top }) => top + heightOf(step) - endTop))
  return { endShift: useSyncExternalStore(subscribe, overlap, overlap), onHeight }
}

/** Any step may become the last one, so each is measured when it is first drawn; that alone redraws nothing. */
function createHeights() {
  const { subscribe, notify } = createListeners()
  // Kept by step key and not dropped when a block is unmounted, so a step scrolled out of view
  // still counts with its last height. One that was never drawn counts as 0.
  const heights = new Map<string, number>()
  return {
    subscribe,
    heightOf: (step: LaneStep) => heights.get(stepKey(step)) ?? 0,
    onHeight(step: LaneStep, height: number) {
      // Stored before notifying, because the listeners read the heights at once.
      heights.set(stepKey(step), height)
      notify()
    },
  }
}

type BlocksProps = {
  placed: Placed[]
  scroll: LaneScroll
  drag: LaneDrag
  held?: Grip
  groupStart: number
  isImperial: boolean
  onPress: (step: LaneStep) => void
  onHeight: (step: LaneStep, height: number) => void
}

function NearBlocks({ placed, scroll, drag, held, groupStart, isImperial, onPress, onHeight }: BlocksProps) {
  const { from, to } = useWindow(scroll)
  const windowHeight = useWindowHeight()
  return placed.map(({ step, top, span }) => {
    // Compared by identity, so the held step must be the very object in the current program.
    const isHeld = step === held?.step
    const isInGroup = step.index >= groupStart
    // Outside adjust mode groupStart is Infinity, so only the held step itself moves. In a group,
    // the later steps move along and are mounted as far as one window height below the held one.
    const moves = held !== undefined && (isHeld || isInGroup)
    // What moves keeps its distance from the finger, wherever the canvas scrolls.
    const isNear = moves ? top <= held.top + windowHeight : top >= from && top <= to
    return isNear && <Block key={stepKey(step)} {...{ step, top, span, drag, isHeld, isInGroup, moves, isImperial, onPress, onHeight }} />
  })
}

/**
 * Follows the second under the drag by itself, since that changes far more often than what is
 * held.
 */
function LandingLine({ drag, blockTimes }: { drag: LaneDrag; blockTimes: BlockTimes }) {
  const second = useSyncExternalStore(drag.subscribe, drag.getSecond, drag.getSecond)
  return <FixedCurrentTimeLine text={getTimeBySecond(second)} timerTop={calculateTopByIndex(second, blockTimes)} />
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  canvas: { flexGrow: 1, overflow: 'hidden' },
  lanes: { ...FILL, left: TIME_COLUMN, zIndex: 0 },
  deviceExtend: { position: 'absolute', bottom: 0, backgroundColor: getColorByType(TYPES.DEVICE)[1], opacity: 0.15, pointerEvents: 'none' },
})
