/*
 * Draws a slider for a numeric range and reports a new value on drag, tap or accessibility action.
 * The value belongs to the parent: the thumb's place is computed from the value prop on each
 * render, and only the measured width is state. All three kinds of input pass through choose,
 * which snaps to the step and drops repeats.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import { useSharedValue } from 'react-native-reanimated'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SUBTITLE_COLOR } from '@/components/basics/theme'
import { clamp, roundTo } from '@/core/numbers'
import { holdScrolling } from '@/platform/views/holdScrolling'

import { potStyles } from './PotSection'

type Props = {
  label: string
  /** In the stored unit, as the value and the step are. */
  range: [number, number]
  /**
   * A text, while onValueChange reports a number. If it is missing or not numeric, the slider
   * stands at the nearest allowed value to 0.
   */
  value?: string | null
  /**
   * Null, undefined and 0 all count as a step of 1, which avoids a division by zero.
   */
  step?: number | null
  /** A value as the user reads it. */
  textOf: (value: number) => string
  onValueChange: (value: number) => void
}

const THUMB = 24
/** Around the track, so that the thumb can be held at both ends. */
const INSET = 28
const THUMB_LABEL_WIDTH = 80
/** How far a finger goes before its direction counts. */
const SLOP = 8

export function PotSlider({ label, range: [min, max], value, step, textOf, onValueChange }: Props) {
  const [width, setWidth] = useState(0)
  // The width is 0 until the first layout; a minimum of 1 keeps slideTo from dividing by zero or a
  // negative length.
  const length = Math.max(1, width - 2 * INSET)
  const stepSize = step || 1
  const within = (number: number) => clamp(number, min, max)
  const current = within(Number(value) || 0)
  // With a width of 356 the track is 300 long. For a range of 30 to 230, a value of 80 is a
  // quarter of the way, so left is 28 + 75 = 103. An empty range puts the thumb at the start.
  const left = INSET + (max > min ? (current - min) / (max - min) : 0) * length

  function choose(wanted: number) {
    // Steps count from min, not from 0, and max can be reached even off that grid. With 35 to 100
    // in steps of 10, 98 snaps to 95 but 100 stays 100.
    const next = wanted >= max ? max : within(roundTo(min + Math.round((wanted - min) / stepSize) * stepSize, 4))
    // A drag fires many events within one step; just those that alter the value are passed on.
    // With no value set, choosing min still reports it.
    if (String(next) !== value) onValueChange(next)
  }
  // The inverse of left: in the same example, x = 103 gives 80 again.
  const slideTo = ({ x }: { x: number }) => choose(min + ((x - INSET) / length) * (max - min))
  // A shared value can be set and read during a drag without rendering again.
  const isSliding = useSharedValue(false)
  // Whatever holdScrolling returns serves as the cleanup of this effect.
  useEffect(() => holdScrolling(() => isSliding.get()), [isSliding])
  // A finger that sets out more up or down than sideways scrolls the page and must not touch the heat.
  const slide = Gesture.Pan()
    .runOnJS(true)
    .maxPointers(1)
    .activeOffsetX([-SLOP, SLOP])
    .failOffsetY([-SLOP, SLOP])
    .onStart((event) => {
      isSliding.set(true)
      slideTo(event)
    })
    .onUpdate(slideTo)
    .onFinalize(() => isSliding.set(false))
  // A touch that stays within SLOP moves the value to where it landed. In the race below, the
  // first gesture to activate cancels the other, so one touch can't count as both.
  const tap = Gesture.Tap()
    .runOnJS(true)
    .maxDistance(SLOP)
    .onEnd((event, isTap) => isTap && slideTo(event))

  // Accessibility actions move one step and snap too: down from 100 in the example above, 90 lies
  // midway and rounds to 95. At either end the label under the thumb gives way to the highlighted
  // end label.
  return (
    <View style={[potStyles.parted, styles.row]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View style={styles.ends}>
        {[min, max].map((end, index) => (
          <Text key={index} style={[styles.end, current === end && styles.reached]}>
            {textOf(end)}
          </Text>
        ))}
      </View>
      <GestureDetector gesture={Gesture.Race(slide, tap)} touchAction="manipulation">
        <View
          accessible
          role="slider"
          aria-label={label}
          aria-valuemin={min}
          aria-valuemax={max}
          aria-valuenow={current}
          aria-valuetext={textOf(current)}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={({ nativeEvent }) => choose(current + (nativeEvent.actionName === 'increment' ? stepSize : -stepSize))}
          style={styles.area}
        >
          <View style={styles.track}>
            <View style={[styles.filled, { width: left - INSET }]} />
          </View>
          <View style={[styles.thumb, { left: left - THUMB / 2 }]} />
        </View>
      </GestureDetector>
      {current !== min && current !== max && (
        <Text style={[styles.thumbLabel, { left: left - THUMB_LABEL_WIDTH / 2 }]}>{textOf(current)}</Text>
      )}
    </View>
  )
}

/**
 * The thumb label is placed by hand: the end labels take 29 and the touch area 36, so a top of 64
 * puts it right below them.
 */
const styles = StyleSheet.create({
  row: { height: 90, overflow: 'hidden' },
  ends: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 11, marginHorizontal: 16 },
  end: { color: SUBTITLE_COLOR, fontSize: 13, lineHeight: 18 },
  reached: { color: ACCENT_COLOR },
  area: { height: 36, justifyContent: 'center' },
  track: { height: 5, marginHorizontal: INSET, borderRadius: 5, backgroundColor: 'rgba(93, 110, 127, 0.1)' },
  filled: { height: 5, borderRadius: 5, backgroundColor: ACCENT_COLOR },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderWidth: 6,
    borderRadius: THUMB / 2,
    borderColor: '#fff',
    backgroundColor: ACCENT_COLOR,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
  thumbLabel: { position: 'absolute', top: 64, width: THUMB_LABEL_WIDTH, color: ACCENT_COLOR, fontSize: 13, textAlign: 'center' },
})
