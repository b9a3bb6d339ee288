/*
 * Lets the user pick a range by a quick choice or by pressing days, and hands it out only on
 * confirmation. The days live in local state, where either end may be missing; the quick choices
 * and the month calendar both write to it. Cancelling and confirming both hide the popup, but only
 * confirming checks the length and reports a range.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { type PopupControl, tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'

import { Text } from '../basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { Button } from '../buttons/Button'
import { PopupSheet } from '../popups/PopupSheet'
import { countDays, type DateRange, LONGEST_RANGE, thisDay, thisMonth, thisWeek, wholeDays } from './dateRange'
import { MonthCalendar } from './MonthCalendar'

export type CalendarSheetOptions = { preset: Partial<DateRange>; onConfirm: (range: DateRange) => void; onCancel?: () => void }

/**
 * The ranges are functions, not values, so that they are worked out from the current day at each
 * render and press, not once when the module loads.
 */
const quickChoices = [
  { label: '本日', range: thisDay },
  { label: '本周', range: thisWeek },
  { label: '本月', range: thisMonth },
]

export function CalendarSheet({ preset, onConfirm, onCancel, ...control }: CalendarSheetOptions & PopupControl) {
  // The preset counts only for the first render; afterwards this state alone holds the choice.
  const [{ startDate, endDate }, setDays] = useState(preset)
  // The calendar turns to the month of its start only when it is built.
  const [jumps, setJumps] = useState(0)

  // A new `jumps` value changes the calendar's key, which builds it again on the month of the new
  // start. Days pressed in the calendar go straight to `setDays`, so the month on view stays put
  // while a range is being picked.
  const jumpTo = (range: DateRange) => {
    setDays(range)
    setJumps(jumps + 1)
  }
  // Compares days and ignores times. While either end is missing the result is false, so no quick
  // choice is lit halfway through a selection.
  const isChosen = (range: DateRange) => Boolean(startDate?.isSame(range.startDate, 'day') && endDate?.isSame(range.endDate, 'day'))
  const cancel = () => {
    control.hide()
    onCancel?.()
  }
  const confirm = () => {
    if (!startDate || !endDate) return
    // Both ends count: 1 to 31 January makes 31 and passes, 1 January to 1 February makes 32 and
    // is turned down. The sheet then stays open with the choice kept.
    if (countDays(startDate, endDate) > LONGEST_RANGE) return tipTop(translate('最多31天'))
    // Stretches the range to whole days, whatever times of day the preset carried.
    onConfirm(wholeDays(startDate, endDate))
    control.hide()
  }

  return (
    <PopupSheet title={translate('选择日期')} style={styles.sheet} {...control}>
      <View style={styles.header}>
        <View style={styles.side}>
          <TrackedTouchable onPress={cancel} style={styles.cancel}>
            <Text style={styles.cancelText}>{translate('取消')}</Text>
          </TrackedTouchable>
        </View>
        <View style={styles.titles}>
          <Text accessibilityRole="header" style={styles.title}>
            {translate('选择日期')}
          </Text>
          <Text style={styles.note}>（{translate('最多31天')}）</Text>
        </View>
        <View style={styles.side} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.choices}>
          {quickChoices.map(({ label, range }) => (
            <TrackedTouchable key={label} onPress={() => jumpTo(range())} style={[styles.choice, isChosen(range()) && styles.chosen]}>
              <Text {...fitText} style={[styles.choiceText, isChosen(range()) && styles.chosenText]}>
                {translate(label)}
              </Text>
            </TrackedTouchable>
          ))}
        </View>
        <MonthCalendar key={jumps} startDate={startDate} endDate={endDate} onChange={setDays} />
      </ScrollView>
      <Button type="confirm" title={translate('确定')} disabled={!startDate || !endDate} onPress={confirm} wrapperStyle={styles.confirm} />
    </PopupSheet>
  )
}

/**
 * The two `side` boxes take equal shares of the header, the right one being empty, which keeps the
 * titles centred beside the cancel word.
 */
const styles = StyleSheet.create({
  sheet: { maxHeight: '94%' },
  header: { flexDirection: 'row', height: 60, alignItems: 'center' },
  side: { flex: 1, alignItems: 'flex-start' },
  cancel: { height: 60, justifyContent: 'center', paddingHorizontal: 16 },
  cancelText: { color: SECONDARY_COLOR, fontSize: 15 },
  titles: { alignItems: 'center', gap: 2 },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: '500' },
  note: { color: HINT_COLOR, fontSize: 12 },
  content: { paddingHorizontal: 16 },
  choices: { flexDirection: 'row', gap: 10, marginTop: 4 },
  choice: { flex: 1, height: 36, justifyContent: 'center', paddingHorizontal: 6, borderRadius: 8, backgroundColor: PAGE_COLOR },
  chosen: { backgroundColor: ACCENT_TINT_COLOR },
  choiceText: { color: TEXT_COLOR, fontSize: 14, textAlign: 'center' },
  chosenText: { color: ACCENT_COLOR, fontWeight: '500' },
  confirm: { marginHorizontal: 16, marginTop: 4, marginBottom: 12 },
})
