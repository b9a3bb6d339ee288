import { memo, useRef } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

import { ALERT_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { getTimeBySecond } from '@/i18n/timeText'
import { type LaneStep, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { getColorByType } from '../program/stepLook'
import { BlockContent } from './BlockContent'
import type { LaneDrag } from './laneDrag'

export const LANES = [TYPES.PROMPT, TYPES.ING, TYPES.DEVICE]

const THIRD = '33.333333%'
const TWO_THIRDS = '66.666666%'
export const spans = StyleSheet.create({
  promptSteps: { left: 0, right: TWO_THIRDS },
  ingredientSteps: { left: THIRD, right: THIRD },
  deviceSteps: { left: TWO_THIRDS, right: 0 },
  /** A prompt or an ingredient step that has its second to itself. */
  wide: { left: 0, right: THIRD },
})
export type Span = keyof typeof spans

/** A z-index above that of every block at rest, which is its second. */
const RAISED = 1_000_000

/** The whole place is one translation, so that a drop changes the resting place and ends the drag in the same frame. */
export function usePlace(drag: LaneDrag, top: number, moves: boolean) {
  // A style is worked out anew whenever a value that it holds changes, so what rests holds none.
  const { travel, scrolled } = moves ? drag : { travel: undefined, scrolled: undefined }
  return useAnimatedStyle(() => ({ transform: [{ translateY: top + (travel?.get() ?? 0) + (scrolled?.get() ?? 0) }] }), [top, moves])
}

type Props = {
  step: LaneStep
  top: number
  span: Span
  drag: LaneDrag
  /** Under the finger. */
  isHeld: boolean
  /** One of the steps that are moved together. */
  isInGroup: boolean
  moves: boolean
  isImperial: boolean
  onPress: (step: LaneStep) => void
  onHeight: (step: LaneStep, height: number) => void
}

export const Block = memo(function Block({ step, top, span, drag, isHeld, isInGroup, moves, isImperial, onPress, onHeight }: Props) {
  const place = usePlace(drag, top, moves)
  const [backgroundColor, accent] = getColorByType(step.type)
  const zIndex = step.index + (step.type === TYPES.DEVICE ? 1 : 0) + (isInGroup ? RAISED : 0) + (isHeld ? 2 * RAISED : 0)
  return (
    <Animated.View
      onStartShouldSetResponderCapture={() => drag.touch({ type: step.type, step, top })}
      onLayout={({ nativeEvent }) => onHeight(step, nativeEvent.layout.height)}
      style={[styles.place, spans[span], { zIndex }, isHeld && styles.lifted, place]}
    >
      <TrackedPressable
        track={false}
        aria-valuetext={getTimeBySecond(step.index)}
        onPress={() => drag.isTap() && onPress(step)}
        style={[styles.card, { backgroundColor, borderColor: isInGroup ? ALERT_COLOR : isHeld ? accent : `${accent}55` }]}
      >
        <View style={[styles.strip, { backgroundColor: accent }]} />
        <BlockContent step={step} isImperial={isImperial} />
      </TrackedPressable>
    </Animated.View>
  )
})

type GhostProps = { lane: (typeof LANES)[number]; drag: LaneDrag; onPress: (lane: StepKind, y: number) => void }

/** Takes the touches on the empty part of a lane. */
export function Ghost({ lane, drag, onPress }: GhostProps) {
  const touchedAt = useRef(0)
  function touch({ nativeEvent }: GestureResponderEvent) {
    touchedAt.current = nativeEvent.locationY
    return drag.touch({ type: lane, top: nativeEvent.locationY })
  }
  return (
    <View aria-hidden onStartShouldSetResponderCapture={touch} style={[styles.ghost, spans[lane]]}>
      <TrackedPressable
        track={false}
        focusable={false}
        onPress={() => drag.isTap() && onPress(lane, touchedAt.current)}
        style={styles.fill}
      />
    </View>
  )
}

/** Stands for the step to come while it is dragged out of an empty lane. */
export function GhostBar({ lane, top, drag }: { lane: StepKind; top: number; drag: LaneDrag }) {
  const place = usePlace(drag, top, true)
  const bar = { zIndex: RAISED, backgroundColor: getColorByType(lane)[1] }
  return <Animated.View style={[styles.place, spans[lane as Span], styles.strip, styles.lifted, bar, place]} />
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, borderRadius: 3 },
  lifted: { boxShadow: '0 1px 12px rgba(0, 0, 0, 0.2)' },
  card: { borderWidth: ONE_PIXEL, borderTopWidth: 0, borderRadius: 3, overflow: 'hidden' },
  strip: { height: 3 },
  ghost: { position: 'absolute', top: 0, bottom: 0 },
  fill: { flex: 1 },
})
