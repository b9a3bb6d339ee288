import { useEffect, useState } from 'react'
import { Animated, Easing, StyleSheet, View } from 'react-native'

import { NATIVE_ANIMATIONS } from '@/platform/os'

import { ACCENT_COLOR } from './theme'

const dots = [0, 1, 2, 3]
/** One loop in ninths: a dot rises, drops below the row and comes back in two each, one after its left neighbour. */
const wave = (dot: number) => ({ inputRange: [dot, dot + 2, dot + 4, dot + 6].map((step) => step / 9), outputRange: [0, -5, 5, 0] })

/** Four orange dots through which a wave runs: the app's sign for waiting. */
export function LoadingDots() {
  const [time] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const loop = Animated.loop(
      Animated.timing(time, { toValue: 1, duration: 1500, easing: Easing.linear, useNativeDriver: NATIVE_ANIMATIONS }),
    )
    loop.start()
    return () => loop.stop()
  }, [time])
  return (
    <View style={styles.area}>
      {dots.map((dot) => (
        <Animated.View
          key={dot}
          style={[styles.dot, { transform: [{ translateY: time.interpolate({ ...wave(dot), extrapolate: 'clamp' }) }] }]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  area: { width: 100, height: 80, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: ACCENT_COLOR },
})
