/*
 * Draws a ring that fills with the time since mounting, with the same percentage as text in its
 * middle. It takes no props and hears nothing of the real progress, so its parent decides when it
 * goes.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Circle } from 'react-native-svg'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, FILL, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

const USUAL_TIME = 24_000
const ALMOST = 99

const [SIZE, STROKE] = [200, 10]
/**
 * Half of the stroke lies outside the radius. With 95 + 5 = 100 the ring just touches the edge of
 * the picture and isn't cut off.
 */
const RADIUS = (SIZE - STROKE) / 2
/**
 * The circumference, about 597. At 50 percent the dash is about 298 long, and the gap of a full
 * LENGTH after it keeps a second dash from showing.
 */
const LENGTH = 2 * Math.PI * RADIUS
/**
 * An SVG circle starts at three o'clock; the turn by -90 degrees about the centre moves the start
 * to the top.
 */
const ring = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: STROKE, fill: 'none', transform: `rotate(-90 ${SIZE / 2} ${SIZE / 2})` }

/** Fills in the time that a stove usually takes to join a network, all but the last percent. */
export function ProgressRing() {
  const [percent, setPercent] = useState(0)
  useEffect(() => {
    const start = Date.now()
    // After 6 s this gives 99 * 0.25 = 24.75, shown as 24%. Math.min holds it at 99 once the usual
    // time is over.
    const timer = setInterval(() => setPercent(ALMOST * Math.min(1, (Date.now() - start) / USUAL_TIME)), 80)
    return () => clearInterval(timer)
  }, [])

  return (
    <View role="progressbar" aria-valuenow={Math.floor(percent)}>
      <Svg width={SIZE} height={SIZE}>
        <Circle {...ring} stroke={ACCENT_TINT_COLOR} />
        <Circle {...ring} stroke={ACCENT_COLOR} strokeLinecap="round" strokeDasharray={[(LENGTH * percent) / 100, LENGTH]} />
      </Svg>
      <View style={styles.middle}>
        <Text style={styles.percent}>{`${Math.floor(percent)}%`}</Text>
        <Text style={styles.note}>{translate('大概需时24s')}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  middle: { ...FILL, alignItems: 'center', justifyContent: 'center', padding: 24 },
  percent: { color: TEXT_COLOR, fontSize: 40, fontWeight: '600', fontVariant: ['tabular-nums'] },
  note: { color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
})
