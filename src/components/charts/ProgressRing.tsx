/*
 * Draws a percentage as two circles of the same radius, a track and an accent arc over it, each
 * cut to its length by a dash pattern. Only the circles are rotated to their starting point; the
 * children lie outside that layer and stay upright.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Circle } from 'react-native-svg'

import { ACCENT_COLOR, ACCENT_TINT_COLOR, FILL } from '../basics/theme'

type Props = {
  percent: number
  size: number
  strokeWidth: number
  trackColor?: string
  /** Open at the bottom, as a gauge is: three quarters of a circle make the whole. */
  isOpen?: boolean
  /** Stand in its middle. */
  children?: ReactNode
}

export function ProgressRing({ percent, size, strokeWidth, trackColor = ACCENT_TINT_COLOR, isOpen = false, children }: Props) {
  const r = (size - strokeWidth) / 2
  // With a size of 100 and a stroke of 10, `r` is 45 and `round` about 283. An open ring then has
  // a `whole` of about 212, of which 50 percent fills 106.
  const round = 2 * Math.PI * r
  const whole = isOpen ? round * 0.75 : round
  const arc = { cx: size / 2, cy: size / 2, r, strokeWidth, strokeLinecap: 'round', fill: 'none' } as const
  // At zero the arc is left out, because its round caps could still show as a dot.
  return (
    <View role="progressbar" aria-valuenow={Math.floor(percent)} style={[styles.ring, { width: size, height: size }]}>
      {/* A circle begins at three o'clock. */}
      <View style={[FILL, { transform: [{ rotate: isOpen ? '135deg' : '-90deg' }] }]}>
        <Svg width={size} height={size}>
          <Circle {...arc} stroke={trackColor} strokeDasharray={[whole, round]} />
          {percent > 0 && <Circle {...arc} stroke={ACCENT_COLOR} strokeDasharray={[(whole * percent) / 100, round]} />}
        </Svg>
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ ring: { alignItems: 'center', justifyContent: 'center' } })
