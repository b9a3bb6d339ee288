/*
 * Shows the twelve months of one year and lets a range of months be built up by pressing them. The
 * range belongs to the parent: a press goes through `withMonthPressed` and the result is passed to
 * `onChange`, to come back as `months`. Just the year on show is state of the grid, and the arrows
 * move it within the years of `earliest` and `latest`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import type { DateRange } from '@/components/calendar/dateRange'
import { type Dayjs, dayjs } from '@/core/dates'
import { translate } from '@/i18n/translate'

import { withMonthPressed } from './reportPeriod'

type Props = {
  /** The first days of the first and the last month. */
  months: Partial<DateRange>
  /**
   * The bounds may fall in the middle of a month; that month can still be chosen.
   */
  earliest: Dayjs
  latest: Dayjs
  onChange: (months: Partial<DateRange>) => void
}

/**
 * Months count from 0, as `Date` has them: [0, 1, 2], [3, 4, 5] and so on, one row each. The cell
 * adds 1 for its label.
 */
const quarters = [0, 3, 6, 9].map((first) => [first, first + 1, first + 2])

/** A year in which a range of months is chosen. It opens on the year of the start. */
export function MonthGrid({ months, earliest, latest, onChange }: Props) {
  const { startDate, endDate } = months
  // Read at mounting only, so a later change of the range doesn't turn the page. Without a start
  // it is the year of `latest`.
  const [year, setYear] = useState((startDate ?? latest).year())

  const cell = (month: Dayjs) => {
    // Compared by month and not by day: with `earliest` on 15 March, March itself stays open and
    // February is out.
    const isOut = month.isBefore(earliest, 'month') || month.isAfter(latest, 'month')
    // A range of a single month has both its ends in one cell. A month outside the bounds is not
    // marked as an end.
    const isEnd = !isOut && [startDate, endDate].some((end) => end?.isSame(month, 'month'))
    // Both ends are left out: from March to June, April and May lie between. With one end missing,
    // nothing does.
    const isBetween = Boolean(startDate && endDate && month.isAfter(startDate, 'month') && month.isBefore(endDate, 'month'))
    return (
      <TrackedPressable
        key={month.month()}
        aria-selected={isEnd || isBetween}
        disabled={isOut}
        onPress={() => onChange(withMonthPressed(months, month))}
        style={[styles.month, isBetween && styles.between, isEnd && styles.end, isOut && styles.out]}
      >
        <Text style={[styles.name, isBetween && styles.betweenName, isEnd && styles.endName]}>{month.month() + 1 + translate('月')}</Text>
      </TrackedPressable>
    )
  }
  // `to` is the year the arrow leads to, and also its spoken label.
  const arrow = (icon: 'chevron-left' | 'chevron-right', to: number) => {
    // With bounds in two neighbouring years, one arrow is disabled on either page, so the grid
    // can't leave them.
    const isOut = to < earliest.year() || to > latest.year()
    return (
      <TrackedPressable
        accessibilityLabel={String(to)}
        disabled={isOut}
        onPress={() => setYear(to)}
        style={[styles.arrow, isOut && styles.out]}
      >
        <Icon name={icon} size={16} color={SECONDARY_COLOR} />
      </TrackedPressable>
    )
  }
  return (
    <View style={styles.grid}>
      <View style={styles.years}>
        {arrow('chevron-left', year - 1)}
        <Text style={styles.year}>{translate('{{year}}年', { year })}</Text>
        {arrow('chevron-right', year + 1)}
      </View>
      {quarters.map((quarter) => (
        <View key={quarter[0]} style={styles.quarter}>
          {quarter.map((month) => cell(dayjs(new Date(year, month))))}
        </View>
      ))}
    </View>
  )
}

/**
 * `between` and `end` never meet on one cell, while `out` just fades whatever it lies on.
 */
const styles = StyleSheet.create({
  grid: { flex: 1, gap: 12, paddingBottom: 12 },
  years: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { padding: 14 },
  year: { color: TEXT_COLOR, fontSize: 16, fontWeight: '500' },
  quarter: { flex: 1, flexDirection: 'row', gap: 12 },
  month: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: PAGE_COLOR },
  between: { backgroundColor: ACCENT_TINT_COLOR },
  end: { backgroundColor: ACCENT_COLOR },
  out: { opacity: 0.3 },
  name: { color: TEXT_COLOR, fontSize: 15 },
  betweenName: { color: ACCENT_COLOR },
  endName: { color: '#fff', fontWeight: '500' },
})
