/*
 * Plays a preset by driving one value from 0 to 1 and deriving each animated style from it. A
 * change of `run` or `loop` starts the motion again; a new `preset` object alone does not, since
 * the effect reads it through `timing`.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { Animated, Easing } from 'react-native'

import type { AnimationPreset, Keyframe, KeyframeViewProps } from '@/platform/contracts'

export function KeyframeView({ preset, run, loop = false, onEnd, style, ...rest }: KeyframeViewProps) {
  // A value for each run, so that none begins where the last ended.
  const [played, setPlayed] = useState(() => ({ run, progress: new Animated.Value(0) }))
  if (played.run !== run) setPlayed({ run, progress: new Animated.Value(0) })
  const { progress } = played
  const ended = useEffectEvent(() => onEnd?.())
  const timing = useEffectEvent(() => ({ toValue: 1, duration: preset.duration, delay: preset.delay, useNativeDriver: true }))

  useEffect(() => {
    const motion = loop
      ? Animated.loop(Animated.timing(progress, { ...timing(), easing: Easing.linear }))
      : Animated.timing(progress, timing())
    // Stopping reports `finished` as false, so `onEnd` is not called for a run that was cut off.
    motion.start(({ finished }) => finished && ended())
    return () => motion.stop()
  }, [progress, loop])

  return <Animated.View {...rest} style={[style, animatedStyle(preset, progress)]} />
}

function animatedStyle({ animation }: AnimationPreset, progress: Animated.Value) {
  // Object keys list 0 and 1 before fractions such as 0.2, but `interpolate` needs its input range
  // ascending.
  const fractions = Object.keys(animation).map(Number).sort()
  const follow = (property: keyof Keyframe) => {
    const points = fractions.filter((fraction) => animation[fraction]?.[property] !== undefined)
    // A property may skip keyframes, but needs two to move between: opacity given at 0, 0.6 and 1
    // is interpolated over just those three.
    if (points.length < 2) return undefined
    return progress.interpolate({ inputRange: points, outputRange: points.map((fraction) => animation[fraction]![property]!) })
  }
  const opacity = follow('opacity')
  const transform = (['translateX', 'translateY', 'scale'] as const).flatMap((property) => {
    const value = follow(property)
    return value ? [{ [property]: value }] : []
  })
  return { ...(opacity && { opacity }), transform: transform as never }
}
