/*
 * Counts down the 15 minutes in which an order can be paid, by the server's clock and not the
 * phone's. An interval refreshes `now` each second, and the render derives the remaining time from
 * it.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { dayjs } from '@/core/dates'
import { spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

import { serverTime } from './serverClock'

const PAY_WINDOW = 15 * 60_000

/**
 * Stops at zero, so a late tick shows 00:00 and no negative time; 90,000 ms left reads 01:30.
 */
const 剩余时间计算 = (end: number, now: number) => dayjs.duration(Math.max(0, end - now)).format('mm:ss')

type Props = {
  addTime?: number | string | null
  /** Called each second once the time is up: only the server can end an order. */
  onOver: () => void
}

/** The time that is left to pay an order. */
export function Countdown({ addTime, onOver }: Props) {
  // Without addTime the end is NaN: `serverTime() > NaN` is false, so onOver isn't called, and the
  // time is left blank.
  const end = addTime ? dayjs(addTime).valueOf() + PAY_WINDOW : NaN
  const [now, setNow] = useState(serverTime)
  // An effect event sees the latest `end` and `onOver`, though the interval below is set up just
  // once.
  const tick = useEffectEvent(() => {
    setNow(serverTime())
    if (serverTime() > end) onOver()
  })
  useEffect(() => {
    const timer = setInterval(() => tick(), 1000)
    return () => clearInterval(timer)
  }, [])

  const [before, time, after] = spacePieces(translate('请在'), end ? 剩余时间计算(end, now) : '', translate('内付款'))
  return (
    <>
      {before}
      <Text style={styles.time}>{time}</Text>
      {after}
    </>
  )
}

const styles = StyleSheet.create({
  time: { color: ACCENT_COLOR, fontWeight: 'bold', fontVariant: ['tabular-nums'] },
})
