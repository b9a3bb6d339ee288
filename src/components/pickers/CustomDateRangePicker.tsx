/*
 * Lets the user set the begin and end of a date range in turn on one shared wheel. Two tabs switch
 * which end `turn` writes to, and the wheel shows that end's day. Nothing reaches the caller until
 * `confirm` has checked the pair; a failed check shows a tip and leaves the sheet open with the
 * choice intact.
 */
import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { DEEP_ORANGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { type Dayjs, dayjs } from '@/core/dates'
import { type PopupControl, type PopupOptions, tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { isChinese, translate } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { TrackedTouchable } from '../basics/Tracked'
import { countDays, LONGEST_RANGE } from '../calendar/dateRange'
import { PopupSheet } from '../popups/PopupSheet'
import { DateWheel } from './DateWheel'

/** Chooses a range of whole days that ends by now; both ends are set on one wheel. */
export function CustomDateRangePicker({ onConfirm, ...control }: PopupOptions['CustomDateRangePicker'] & PopupControl) {
  // Read once when the picker opens, so the wheel's upper limit stays the same through all later
  // renders.
  const [latest] = useState(() => dayjs())
  // Which end the wheel is turning; it also marks the active tab and picks the wheel's label.
  const [isBegin, setIsBegin] = useState(true)
  const [begin, setBegin] = useState(() => latest.startOf('day'))
  // Undefined until the end tab is first pressed. Meanwhile that tab shows its label in place of a
  // day, and `confirm` refuses.
  const [end, setEnd] = useState<Dayjs>()

  // The first visit fills in the current moment, so the end counts as chosen even if the wheel is
  // never turned. A later visit keeps the day set before.
  const chooseEnd = () => {
    setIsBegin(false)
    setEnd(end ?? dayjs())
  }
  // Widens the chosen day to its outer edge: the 9th becomes 00:00 as a begin and 23:59:59.999 as
  // an end. Choosing the same day for both therefore gives a valid range of that whole day.
  const turn = (day: Dayjs) => (isBegin ? setBegin(day.startOf('day')) : setEnd(day.endOf('day')))
  // Clears the end rather than setting it to today, so the end tab must be pressed again before
  // confirming.
  const reset = () => {
    setIsBegin(true)
    setBegin(dayjs().startOf('day'))
    setEnd(undefined)
  }
  // The order of the checks matters: a missing end has to be ruled out before it is compared, and
  // the length only means something once begin is known not to come after end.
  const confirm = () => {
    if (!end) return tip(translate('请选择结束时间'))
    if (begin.isAfter(end)) return tip(translate('开始时间不能大于结束时间'))
    // A range of exactly `LONGEST_RANGE` days passes. The message and the hint above the wheel
    // spell out 31 days themselves, so they have to change together with the constant.
    if (countDays(begin, end) > LONGEST_RANGE) return tip(translate('选择的时间范围超过了31天，请缩小范围后重试'))
    // The caller gets the range before the sheet is told to hide.
    onConfirm?.(begin, end)
    control.hide()
  }

  return (
    <PopupSheet title={translate('选择日期')} {...control}>
      <View style={styles.content}>
        <View style={styles.header}>
          <View style={styles.left}>
            <TrackedTouchable onPress={reset} style={styles.reset}>
              <Text style={styles.resetText}>{translate('重置')}</Text>
            </TrackedTouchable>
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {translate('选择日期')}
          </Text>
          <View style={styles.right}>
            <TrackedTouchable aria-label={translate('取消')} onPress={control.hide} style={styles.close}>
              <Image source={require('@/assets/pictures/close.png')} style={styles.cross} />
            </TrackedTouchable>
          </View>
        </View>
        <View role="tablist" style={styles.tabs}>
          <Tab label={translate('开始时间')} date={begin} isActive={isBegin} onPress={() => setIsBegin(true)} />
          <Text style={styles.to}>{translate('至')}</Text>
          <Tab label={translate('结束时间')} date={end} isActive={!isBegin} onPress={chooseEnd} />
        </View>
        <Text numberOfLines={2} style={styles.hint}>
          {translate('最长可查找时间跨度31天的记录')}
        </Text>
        <DateWheel
          label={translate(isBegin ? '开始时间' : '结束时间')}
          date={(isBegin ? begin : end) ?? latest}
          latest={latest}
          onChange={turn}
        />
        <TrackedTouchable onPress={confirm} style={styles.confirm}>
          <Text style={styles.confirmText}>{translate('确定')}</Text>
        </TrackedTouchable>
      </View>
    </PopupSheet>
  )
}

/**
 * Without `date` the tab shows its label, greyed, in place of a day.
 */
type TabProps = { label: Translated; date?: Dayjs; isActive: boolean; onPress: () => void }

function Tab({ label, date, isActive, onPress }: TabProps) {
  // Undefined without a date, which the size, the spoken label and the grey colour below all
  // depend on.
  const day = date?.format('YYYY-MM-DD')
  // A day such as 2026-03-09, or a Chinese label, is drawn at 15. Labels in other languages get
  // 12, to fit two lines into a tab 120 wide.
  const size = day || isChinese() ? 15 : 12
  return (
    <TrackedTouchable
      accessibilityRole="tab"
      aria-label={day ? `${label} ${day}` : label}
      aria-selected={isActive}
      onPress={onPress}
      style={styles.tab}
    >
      <Text numberOfLines={2} style={[styles.tabText, { fontSize: size }, isActive && styles.activeText, !day && styles.noDate]}>
        {day ?? label}
      </Text>
      {isActive && <View style={styles.underline} />}
    </TrackedTouchable>
  )
}

/**
 * The minimum height together with the automatic top margin of `confirm` holds that button at the
 * bottom of the sheet.
 */
const styles = StyleSheet.create({
  content: { minHeight: 420, paddingBottom: 12 },
  header: { flexDirection: 'row', height: 50, alignItems: 'center' },
  left: { flex: 1, alignItems: 'flex-start' },
  right: { flex: 1, alignItems: 'flex-end' },
  reset: { minWidth: 64, height: 50, justifyContent: 'center', paddingHorizontal: 16 },
  resetText: { color: SECONDARY_COLOR, fontSize: 15 },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: '500' },
  close: { width: 56, height: 50, alignItems: 'center', justifyContent: 'center' },
  cross: { width: 24, height: 24 },
  tabs: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 16 },
  tab: { width: 120, height: 44, alignItems: 'center', justifyContent: 'center' },
  tabText: { color: SECONDARY_COLOR, textAlign: 'center' },
  activeText: { color: TEXT_COLOR, fontWeight: '500' },
  noDate: { color: '#BBC0C4' },
  underline: { position: 'absolute', bottom: 0, width: 120, height: 3, backgroundColor: DEEP_ORANGE_COLOR },
  to: { color: SECONDARY_COLOR, fontSize: 15 },
  hint: { marginVertical: 10, marginHorizontal: 16, color: DEEP_ORANGE_COLOR, fontSize: 14, textAlign: 'center' },
  confirm: {
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 'auto',
    marginHorizontal: 16,
    borderRadius: 6,
    backgroundColor: DEEP_ORANGE_COLOR,
  },
  confirmText: { color: '#fff', fontSize: 16 },
})
