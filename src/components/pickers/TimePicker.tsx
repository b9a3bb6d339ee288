/*
 * Lets the user pick a time on two wheels, one for minutes and one for seconds, and hands it to
 * `onConfirm` as one count of seconds. The initial time is split into `minute` and `second` once,
 * the wheels change these two through their `onChange`, and `confirm` joins them again. The last
 * minute is a full stop: there the seconds wheel shrinks to a single 0.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { clamp } from '@/core/numbers'
import type { PopupControl, PopupOptions } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { PopupSheet } from '../popups/PopupSheet'
import { PickerHeader } from './PickerHeader'
import { Wheel } from './Wheel'

const BUTTON_COLOR = 'rgb(26, 115, 232)'
const seconds = numbersTo(59)

/** Chooses a length of time, or a point in it, as minutes and seconds. */
export function TimePicker({
  initTime = 0,
  page = 1,
  title = translate('添加时间'),
  onConfirm,
  ...control
}: PopupOptions['TimePicker'] & PopupControl) {
  // Ten minutes for a `page` of 1. A fraction is rounded to whole minutes, so 0.75 gives 8.
  const lastMinute = Math.round(page * 10)
  const minutes = numbersTo(lastMinute)
  // Read on the first render only; a later `initTime` changes nothing. With a `page` of 2, 754.6
  // becomes 754, thus minute 12 and second 34; with a `page` of 1 it is cut to 600, minute 10 and
  // second 0.
  const [start] = useState(() => clamp(Math.floor(initTime), 0, lastMinute * 60))
  const [minute, setMinute] = useState(Math.floor(start / 60))
  // Kept while the last minute shows, which has no seconds.
  const [second, setSecond] = useState(start % 60)
  // The seconds wheel then obeys index 0 without calling `onChange`, so `second` survives and
  // comes back with a lower minute.
  const isFull = minute === lastMinute

  const confirm = () => {
    onConfirm?.(minute * 60 + (isFull ? 0 : second))
    control.hide()
  }
  const minuteUnit = translate('分钟')
  // The unit by itself has no text of its own.
  const secondUnit = asIs(translate('{{second}}秒', { second: '' }).trim())
  return (
    <PopupSheet isQuick title={title} {...control}>
      <PickerHeader
        title={title}
        cancel={{ text: translate('取消'), color: BUTTON_COLOR, onPress: control.hide }}
        confirm={{ text: translate('确定'), color: BUTTON_COLOR, onPress: confirm }}
      />
      <View style={styles.wheels}>
        <View style={styles.column}>
          <Text style={styles.unit}>{minuteUnit}</Text>
          <Wheel label={minuteUnit} rows={minutes} index={minute} onChange={setMinute} color={TEXT_COLOR} />
        </View>
        <View style={styles.column}>
          <Text style={styles.unit}>{secondUnit}</Text>
          <Wheel label={secondUnit} rows={isFull ? ['0'] : seconds} index={isFull ? 0 : second} onChange={setSecond} color={TEXT_COLOR} />
        </View>
      </View>
    </PopupSheet>
  )
}

/**
 * Includes `last`, so that a row's index is also its number: `numbersTo(59)` has 60 rows.
 */
function numbersTo(last: number) {
  return Array.from({ length: last + 1 }, (_, number) => String(number))
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
  column: { flex: 1 },
  unit: { paddingVertical: 8, color: SECONDARY_COLOR, fontSize: 12, textAlign: 'center' },
})
