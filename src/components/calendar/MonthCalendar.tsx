import 'dayjs/locale/zh-tw'

import { type ComponentProps, useState } from 'react'
import { Pressable, StyleSheet } from 'react-native'
import DateTimePicker, { type CalendarComponents, type DateType } from 'react-native-ui-datepicker'

import { type Dayjs, dayjs } from '@/core/dates'
import { getLanguage, isChinese, translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, CHEVRON_COLOR, HINT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import type { DateRange } from './dateRange'

type Props = Partial<DateRange> & {
  /** The end is missing until a second day is pressed; a third begins anew. */
  onChange: (days: Partial<DateRange>) => void
  earliest?: Dayjs
  latest?: Dayjs
  /** Days of the months before and after fill the first and the last row. */
  showOutsideDays?: boolean
}

/** A month in which a range of days is chosen. It opens on the month of the start. Its library is heavy: load it with its sheet. */
export function MonthCalendar({ startDate, endDate, onChange, earliest, latest, showOutsideDays }: Props) {
  const [locale] = useState(() => (getLanguage() === 'zhTW' ? 'zh-tw' : getLanguage()))
  const change = (days: { startDate: DateType; endDate: DateType }) => {
    // The library takes a second press on the start for taking it back; here it chooses that one day.
    const [first, last] = days.startDate ? [days.startDate, days.endDate] : [startDate, startDate]
    onChange({ startDate: first ? dayjs(first).startOf('day') : undefined, endDate: last ? dayjs(last).endOf('day') : undefined })
  }
  return (
    <DateTimePicker
      mode="range"
      allowRangeReset
      locale={locale}
      firstDayOfWeek={1}
      startDate={startDate}
      endDate={endDate}
      minDate={earliest}
      maxDate={latest}
      showOutsideDays={showOutsideDays}
      onChange={change}
      containerHeight={294}
      weekdaysHeight={30}
      monthCaptionFormat={isChinese() ? 'short' : 'full'}
      components={isChinese() ? { ...arrows, ...yearFirst } : arrows}
      styles={styles}
    />
  )
}

const arrows: CalendarComponents = {
  IconPrev: <Icon name="chevron-left" size={16} color={SECONDARY_COLOR} />,
  IconNext: <Icon name="chevron-right" size={16} color={SECONDARY_COLOR} />,
}

/** The library sets the month before the year, which in Chinese is the wrong way round. */
const yearFirst: CalendarComponents = {
  MonthSelector: ({ text, onPress }) => (
    <Pressable testID="btn-month" accessibilityRole="button" onPress={onPress} style={monthPlace}>
      <Text style={heading}>{text}</Text>
    </Pressable>
  ),
  YearSelector: ({ year, yearRange, isOpen, onPress }) => (
    <Pressable testID="btn-year" accessibilityRole="button" onPress={onPress} style={!isOpen && yearPlace}>
      <Text style={heading}>{isOpen ? yearRange : translate('{{year}}年', { year })}</Text>
    </Pressable>
  ),
}

const monthPlace = { marginLeft: 56 } as const
const yearPlace = { position: 'absolute', left: 0, width: 56, alignItems: 'flex-end' } as const

const heading = { color: TEXT_COLOR, fontSize: 16, fontWeight: '500' } as const
const label = { color: TEXT_COLOR, fontSize: 15 }
const chosen = { borderRadius: 8, backgroundColor: ACCENT_COLOR }
const chosenLabel = { color: '#fff', fontWeight: '500' } as const

const styles: ComponentProps<typeof DateTimePicker>['styles'] = StyleSheet.create({
  button_prev: { padding: 12 },
  button_next: { padding: 12 },
  month_selector_label: heading,
  year_selector_label: heading,
  weekday_label: { color: HINT_COLOR, fontSize: 12 },
  day_cell: { paddingVertical: 2 },
  day_label: label,
  today_label: { color: ACCENT_COLOR, fontWeight: 'bold' },
  outside_label: { color: HINT_COLOR },
  disabled_label: { color: CHEVRON_COLOR, opacity: 0.6 },
  selected: chosen,
  selected_label: chosenLabel,
  range_fill: { top: 2, bottom: 2, backgroundColor: ACCENT_TINT_COLOR },
  range_middle: { backgroundColor: 'transparent' },
  range_middle_label: { color: TEXT_COLOR, fontWeight: 'normal' },
  range_start_label: chosenLabel,
  range_end_label: chosenLabel,
  month_label: label,
  year_label: label,
  selected_month: chosen,
  selected_month_label: chosenLabel,
  selected_year: chosen,
  selected_year_label: chosenLabel,
})
