/*
 * Plays keyframe presets on a container. A preset maps fractions of the run to frames; one
 * animated value goes from 0 to 1, and `animatedStyle` interpolates each property from it.
 * `showing` picks both the preset and the value, and an effect starts the run, stops it when
 * `showing` changes, and tells the parent when it has finished. Popups rely on that last call to
 * know when they can be removed.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { Animated, type StyleProp, type ViewProps, type ViewStyle } from 'react-native'

import { NATIVE_ANIMATIONS } from '@/platform/os'

type Frame = { opacity?: number; scale?: number; translateX?: number; translateY?: number }

/** Keyframes at fractions of the run, and its times in milliseconds. */
export type AnimationPreset = { animation: Record<number, Frame>; duration: number; delay?: number }

/**
 * `from` is spread last, so it can replace the opacity and scale of the first frame. A box 120
 * high that enters from below starts 20 lower at scale 0.75 and ends in place at full size.
 */
const zoomFrom = (from: Frame): AnimationPreset => ({
  animation: { 0: { opacity: 0, scale: 0.75, ...from }, 1: { opacity: 1, scale: 1, translateY: 0 } },
  duration: 300,
})

export const CONSTANTS = {
  FADE_IN: { animation: { 0: { opacity: 0 }, 1: { opacity: 1 } }, duration: 200 },
  FADE_OUT: { animation: { 0: { opacity: 1 }, 1: { opacity: 0 } }, duration: 100 },
  SLIDE_IN_UP_ALL: { animation: { 0: { opacity: 0, translateY: 100 }, 1: { opacity: 1, translateY: 0 } }, duration: 300 },
  SLIDE_OUT_DOWN_ALL: { animation: { 0: { opacity: 1, translateY: 0 }, 1: { opacity: 0, translateY: 100 } }, duration: 300 },
  ZOOM_IN: { animation: { 0: { opacity: 0, scale: 0.95 }, 1: { opacity: 1, scale: 1 } }, duration: 200 },
  ZOOM_OUT: { animation: { 0: { opacity: 1, scale: 1 }, 1: { opacity: 0, scale: 1.05 } }, duration: 200 },
  /** For a box of the height h that enters from below, and from above. */
  ZOOM_IN_UP_RIGHT: (h: number) => zoomFrom({ translateY: h / 6 }),
  ZOOM_IN_DOWN_RIGHT: (h: number) => zoomFrom({ translateY: -h / 6 }),
  BOUNCE_IN: {
    animation: {
      0: { opacity: 0, scale: 0.3 },
      0.2: { scale: 1.1 },
      0.4: { scale: 0.9 },
      0.6: { opacity: 1, scale: 1.03 },
      0.8: { scale: 0.97 },
      1: { opacity: 1, scale: 1 },
    },
    duration: 600,
  },
} satisfies Record<string, AnimationPreset | ((h: number) => AnimationPreset)>

type AnimationProps = Pick<ViewProps, 'pointerEvents' | 'onLayout' | 'testID'> & {
  showing?: boolean
  enter?: AnimationPreset
  leave?: AnimationPreset
  /** Called at the end of every run, the entering one included. */
  onAnimationEnd?: () => void
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A container that plays `enter` when it first shows and `leave` when `showing` turns false. */
export function Animation({
  showing = true,
  enter = CONSTANTS.FADE_IN,
  leave = CONSTANTS.FADE_OUT,
  onAnimationEnd,
  style,
  ...rest
}: AnimationProps) {
  // A value for each way, so that neither begins where the other ended.
  const [entering] = useState(() => new Animated.Value(0))
  const [leaving] = useState(() => new Animated.Value(0))
  const progress = showing ? entering : leaving
  const preset = showing ? enter : leave
  // As effect events, the callback and the times are read fresh without being dependencies: a
  // parent that passes a new function or preset on a render does not restart the run.
  const ended = useEffectEvent(() => onAnimationEnd?.())
  const timing = useEffectEvent(() => ({ duration: preset.duration, delay: preset.delay }))

  // Stopping a run reports `finished` as false, so an interrupted one does not call
  // `onAnimationEnd`. The cleanup still sees the old `showing` and rewinds the opposite value:
  // when a shown box begins to leave, `leaving` is put to 0 just before its run starts.
  useEffect(() => {
    const run = Animated.timing(showing ? entering : leaving, { toValue: 1, ...timing(), useNativeDriver: NATIVE_ANIMATIONS })
    run.start(({ finished }) => finished && ended())
    return () => {
      run.stop()
      ;(showing ? leaving : entering).setValue(0)
    }
  }, [showing, entering, leaving])

  return <Animated.View {...rest} style={[style, animatedStyle(preset, progress)]} />
}

function animatedStyle({ animation }: AnimationPreset, progress: Animated.Value) {
  // `interpolate` needs ascending input, but object keys list whole numbers first: `BOUNCE_IN`
  // gives 0, 1, 0.2 and so on until sorted.
  const fractions = Object.keys(animation).map(Number).sort()
  // A property follows just the frames that name it: the opacity of `BOUNCE_IN` runs over 0, 0.6
  // and 1, its scale over all six fractions.
  const follow = (property: keyof Frame) => {
    const points = fractions.filter((fraction) => animation[fraction]?.[property] !== undefined)
    // One point gives no range to interpolate, so such a property is left out of the style.
    if (points.length < 2) return undefined
    return progress.interpolate({ inputRange: points, outputRange: points.map((fraction) => animation[fraction]![property]!) })
  }
  const opacity = follow('opacity')
  // The shifts stand before the scale, so distances are not scaled along with the box.
  const transform = (['translateX', 'translateY', 'scale'] as const).flatMap((property) => {
    const value = follow(property)
    return value ? [{ [property]: value }] : []
  })
  // Without an animated opacity the one in the caller's `style` stays in force; the transform is
  // set even when empty and replaces the caller's.
  return { ...(opacity && { opacity }), transform: transform as never }
}
