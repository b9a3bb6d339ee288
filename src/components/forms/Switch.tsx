/*
 * Turns a press into a request for the other state and animates to whatever `checked` says. The
 * two are linked only through the owner: `press` moves nothing, and the effect starts the springs
 * when `checked` changes. Both share `moving`, which blocks presses until the springs have come to
 * rest.
 */
import { useEffect, useRef, useState } from 'react'
import { Animated, StyleSheet } from 'react-native'

import { NATIVE_ANIMATIONS } from '@/platform/device/os'

import { LoadingIcon } from '../basics/LoadingIcon'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'

/**
 * `onChange` receives the state that is asked for; if the owner doesn't adopt it, the switch stays
 * where it is.
 */
type Props = { checked: boolean; onChange?: (checked: boolean) => unknown; disabled?: boolean; loading?: boolean }

/** An on/off switch; it moves when its owner passes the new state. */
export function Switch({ checked, onChange, disabled = false, loading = false }: Props) {
  const { run } = useAction()
  // The colour can't be animated beside the app's own thread, the knob can.
  const [colour] = useState(() => new Animated.Value(1))
  const [knob] = useState(() => new Animated.Value(0))
  // A ref, because a press has to see the present state and a change needs no new render.
  const moving = useRef(false)
  useEffect(() => {
    const spring = { toValue: checked ? 1 : 0, speed: 100 }
    const move = Animated.parallel([
      Animated.spring(colour, { ...spring, useNativeDriver: false }),
      Animated.spring(knob, { ...spring, useNativeDriver: NATIVE_ANIMATIONS }),
    ])
    moving.current = true
    // A move that is stopped ends with `finished` false. It must not release the switch, since the
    // move that replaces it may already be running.
    move.start(({ finished }) => {
      if (finished) moving.current = false
    })
    return () => move.stop()
  }, [checked, colour, knob])

  // The touchable itself stays enabled; presses that don't count are dropped here.
  const press = () => {
    if (!disabled && !loading && !moving.current) run(() => onChange?.(!checked))
  }
  // A spring can swing past its end. The colour is clamped to its two ends, while the knob may
  // overshoot a little.
  const backgroundColor = colour.interpolate({
    inputRange: [0, 1],
    outputRange: ['rgba(205, 205, 209, 1)', 'rgba(73, 199, 133, 1)'],
    extrapolate: 'clamp',
  })
  // The track is 50 wide and the knob's place 30, which leaves 20 to travel.
  const translateX = knob.interpolate({ inputRange: [0, 1], outputRange: [0, 20] })
  return (
    <TrackedTouchable
      accessibilityRole="switch"
      aria-checked={checked}
      aria-busy={loading}
      activeOpacity={1}
      onPress={press}
      style={disabled && styles.disabled}
    >
      <Animated.View style={[styles.track, { backgroundColor }]}>
        <Animated.View style={[styles.place, { transform: [{ translateX }] }]}>
          <Animated.View style={styles.knob}>{loading && <LoadingIcon />}</Animated.View>
        </Animated.View>
      </Animated.View>
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  disabled: { opacity: 0.4 },
  track: { width: 50, height: 30, borderRadius: 15 },
  place: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  knob: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 14, backgroundColor: '#fff' },
})
