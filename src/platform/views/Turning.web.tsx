import type { ReactNode } from 'react'
import { View } from 'react-native'

/** Turned by the browser itself, so it goes on while the page is busy. */
export const Turning = ({ period = 800, children }: { period?: number; children: ReactNode }) => (
  <View accessibilityRole="progressbar" style={[turning, { animationDuration: `${period}ms` }] as object}>
    {children}
  </View>
)

const turning = {
  animationKeyframes: { '0%': { transform: 'rotate(0deg)' }, '100%': { transform: 'rotate(360deg)' } },
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
}
