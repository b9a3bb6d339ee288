import { useEffect, useState } from 'react'
import { Animated, Easing, StyleSheet, View } from 'react-native'

import { NATIVE_ANIMATIONS } from '@/platform/os'

import { ACCENT_COLOR } from './theme'

const dots = [0, 1, 2, 3]
/** The wave of one loop in twelfths: each dot rises, drops and rests, a little after its left neighbour. */
const rise = (dot: number) => [0, dot + 0.01, dot + 2, dot + 4, dot + 6, 12].map((step) => step / 12)

/** Four orange dots through which a wave runs: the app's sign for waiting. */
export function LoadingDots() {
  const [time] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const wave = Animated.loop(
      Animated.timing(time, { toValue: 1, duration: 1500, easing: Easing.linear, useNativeDriver: NATIVE_ANIMATIONS }),
    )
    wave.start()
    return () => wave.stop()
  }, [time])
  return (
    <View style={styles.area}>
      {dots.map((dot) => (
        <Animated.View
          key={dot}
          style={[
            styles.dot,
            { transform: [{ translateY: time.interpolate({ inputRange: rise(dot), outputRange: [0, 0, -5, 5, 0, 0] }) }] },
          ]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  area: { width: 100, height: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: ACCENT_COLOR },
})
