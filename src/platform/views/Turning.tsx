import { type ReactNode, useEffect, useState } from 'react'
import { Animated, Easing } from 'react-native'

/** Turns its content without end, a full turn every `period` milliseconds, beside the app's own thread. */
export function Turning({ period = 800, children }: { period?: number; children: ReactNode }) {
  const [turn] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const turning = Animated.loop(Animated.timing(turn, { toValue: 1, duration: period, easing: Easing.linear, useNativeDriver: true }))
    turning.start()
    return () => turning.stop()
  }, [turn, period])
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  return (
    <Animated.View accessibilityRole="progressbar" style={{ transform: [{ rotate }] }}>
      {children}
    </Animated.View>
  )
}
