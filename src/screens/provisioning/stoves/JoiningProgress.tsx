/*
 * Turns the time since mounting into a percentage for a ring. Nothing here hears from the stove,
 * so the parent has to replace this component once the outcome is known.
 */
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { ProgressRing } from '@/components/charts/ProgressRing'
import { translate } from '@/i18n/translate'

const USUAL_TIME = 24_000
const ALMOST = 99

/** Fills in the time that a stove usually takes to join a network, all but the last percent. */
export function JoiningProgress() {
  const [percent, setPercent] = useState(0)
  useEffect(() => {
    const start = Date.now()
    // Reckoned from the clock and not by counting ticks, so late ticks don't slow it down. After
    // 12 s it is 99 * 0.5 = 49.5, shown as 49%; from 24 s on it stays at 99.
    const timer = setInterval(() => setPercent(ALMOST * Math.min(1, (Date.now() - start) / USUAL_TIME)), 80)
    return () => clearInterval(timer)
  }, [])

  return (
    <ProgressRing percent={percent} size={200} strokeWidth={10}>
      <Text style={styles.percent}>{`${Math.floor(percent)}%`}</Text>
      <Text style={styles.note}>{translate('大概需时24s')}</Text>
    </ProgressRing>
  )
}

const styles = StyleSheet.create({
  percent: { color: TEXT_COLOR, fontSize: 40, fontWeight: '600', fontVariant: ['tabular-nums'] },
  note: { paddingHorizontal: 24, color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
})
