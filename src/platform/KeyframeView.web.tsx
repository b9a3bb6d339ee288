/*
 * Turns a preset into keyframes for the Web Animations API and starts them before the browser
 * paints. A new `run` or `loop` cancels the motion and starts another; a changed `preset` or
 * `onEnd` alone restarts nothing, because both are read through effect events.
 */
import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'

import type { AnimationPreset, KeyframeViewProps } from './contracts'

/** Played by the browser itself: it goes on while the page is busy, and the start needs no library of animations. */
export function KeyframeView({ preset, run, loop = false, onEnd, ...rest }: KeyframeViewProps) {
  const view = useRef<HTMLElement>(null)
  const ended = useEffectEvent(() => onEnd?.())
  const current = useEffectEvent(() => preset)

  useLayoutEffect(() => {
    const { animation, duration, delay } = current()
    const pace = loop ? { iterations: Infinity } : { easing: 'ease-in-out' }
    const motion = view.current!.animate(keyframesOf(animation), { duration, delay, fill: 'both', ...pace })
    motion.onfinish = () => ended()
    return () => {
      motion.onfinish = null
      motion.cancel()
    }
  }, [run, loop])

  return <View {...rest} ref={view as never} />
}

/**
 * `Object.entries` puts the keys 0 and 1 before 0.5, and the browser refuses offsets that go down,
 * hence the sorting.
 */
const keyframesOf = (animation: AnimationPreset['animation']) =>
  Object.entries(animation)
    .map(([fraction, { translateX, translateY, ...others }]) => ({
      offset: Number(fraction),
      ...others,
      ...((translateX ?? translateY) !== undefined && { translate: `${translateX ?? 0}px ${translateY ?? 0}px` }),
    }))
    .sort((one, other) => one.offset - other.offset)
