import { useId } from 'react'
import { Gesture } from 'react-native-gesture-handler'
import { clamp, type SharedValue, useAnimatedStyle, useSharedValue, withDecay, withTiming } from 'react-native-reanimated'

import { isStrayTap } from '../basics/doubleTap'
import type { Size } from './fitInto'

type Options = {
  /** What takes the fingers. */
  area: Size
  /** Stands in the middle of the area; the content can't be dragged off it. */
  frame: Size
  /** In the middle as well, until it is moved. */
  content: Size
  onTap?: () => void
  /** A worklet: how far a finger has dragged beyond the content's edge. */
  onBeyond?: (x: number, y: number, isZoomed: boolean) => void
  /** A worklet: the finger has let go, at a speed in points a second. */
  onRelease?: (speed: number) => void
}

const mostZoom = 5
const doubleTapZoom = 2.5

/** Moves content with one finger and zooms it with two, with a double tap or with the mouse wheel. */
export function useZoom({ area, frame, content, onTap, onBeyond, onRelease }: Options) {
  const scale = useSharedValue(1)
  const x = useSharedValue(0)
  const y = useSharedValue(0)
  const start = useSharedValue({ scale: 1, x: 0, y: 0, fingerX: 0, fingerY: 0 })

  /** How far the content may be moved to either side at a scale. */
  const room = (side: keyof Size, by: number) => {
    'worklet'
    return Math.max(0, content[side] * by - frame[side]) / 2
  }
  /** Zooms around a point of the area. */
  const zoom = (to: number, point: { x: number; y: number }, isSmooth: boolean) => {
    'worklet'
    const next = clamp(to, 1, mostZoom)
    const by = next / scale.get()
    const move = (value: SharedValue<number>, side: keyof Size, from: number) => {
      const target = clamp(from - (from - value.get()) * by, -room(side, next), room(side, next))
      value.set(isSmooth ? withTiming(target) : target)
    }
    move(x, 'width', point.x - area.width / 2)
    move(y, 'height', point.y - area.height / 2)
    scale.set(isSmooth ? withTiming(next) : next)
  }

  const pan = Gesture.Pan()
    .maxPointers(1)
    .onStart(() => start.set({ ...start.get(), x: x.get(), y: y.get() }))
    .onUpdate(({ translationX, translationY }) => {
      const by = scale.get()
      const [wantedX, wantedY] = [start.get().x + translationX, start.get().y + translationY]
      x.set(clamp(wantedX, -room('width', by), room('width', by)))
      y.set(clamp(wantedY, -room('height', by), room('height', by)))
      onBeyond?.(wantedX - x.get(), wantedY - y.get(), by > 1)
    })
    .onEnd(({ velocityX, velocityY }) => {
      const by = scale.get()
      x.set(withDecay({ velocity: velocityX, clamp: [-room('width', by), room('width', by)] }))
      y.set(withDecay({ velocity: velocityY, clamp: [-room('height', by), room('height', by)] }))
      onRelease?.(velocityX)
    })
  const pinch = Gesture.Pinch()
    .onStart(({ focalX, focalY }) =>
      start.set({
        scale: scale.get(),
        x: x.get(),
        y: y.get(),
        fingerX: focalX - area.width / 2,
        fingerY: focalY - area.height / 2,
      }),
    )
    .onUpdate(({ focalX, focalY, numberOfPointers, scale: spread }) => {
      // Of the last finger to leave, the middle of the fingers means nothing.
      if (numberOfPointers < 2) return
      const from = start.get()
      const next = clamp(from.scale * spread, 0.7, mostZoom)
      const by = next / from.scale
      scale.set(next)
      x.set(focalX - area.width / 2 - (from.fingerX - from.x) * by)
      y.set(focalY - area.height / 2 - (from.fingerY - from.y) * by)
    })
    .onEnd(() => zoom(scale.get(), { x: area.width / 2, y: area.height / 2 }, true))
  const control = useId()
  const isStray = useSharedValue(false)
  const tap = Gesture.Tap()
    .maxDistance(10)
    .runOnJS(true)
    // A tap ends only when no second one has followed.
    .onBegin(({ absoluteX: pageX, absoluteY: pageY }) => isStray.set(isStrayTap(control, { nativeEvent: { pageX, pageY } })))
    .onEnd((_, isDone) => {
      if (isDone && !isStray.get()) onTap?.()
    })
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDelay(250)
    .maxDistance(30)
    .onEnd((event, isDone) => {
      if (isDone) zoom(scale.get() > 1 ? 1 : doubleTapZoom, event, true)
    })

  return {
    gesture: Gesture.Race(Gesture.Simultaneous(pan, pinch), Gesture.Exclusive(doubleTap, tap)),
    style: useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }] })),
    /** For the view that holds the gesture: phones have no wheel. */
    wheel: {
      onWheel({ deltaY, clientX, clientY, currentTarget }: WheelEvent) {
        const { left, top } = (currentTarget as Element).getBoundingClientRect()
        zoom(scale.get() * Math.exp(-deltaY / 500), { x: clientX - left, y: clientY - top }, false)
      },
    } as object,
    /** Where the content is now: its scale, and how far its middle is from the frame's. */
    read: () => ({ scale: scale.get(), x: x.get(), y: y.get() }),
    reset() {
      scale.set(1)
      x.set(0)
      y.set(0)
    },
  }
}
