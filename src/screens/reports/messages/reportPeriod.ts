import { type DateRange, wholeDays } from '@/components/calendar/dateRange'
import { type Dayjs, dayjs } from '@/core/dates'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { ReportType } from '@/services/reports'

import { getWeekEnd, getWeekNumber, getWeekStart } from '../periods'

/** From the first moment of one day to the last of another. */
export type ReportPeriod = { periodType: ReportType; startDate: number; endDate: number; displayText: string }

/** From this day a year ago to the end of today. */
export const lastYear = () => wholeDays(dayjs().subtract(1, 'year'), dayjs())

export function defaultPeriod(): ReportPeriod {
  const { startDate, endDate } = lastYear()
  const displayText = [startDate, endDate].map((date) => date.format('YYYY/MM/DD')).join('-')
  return { periodType: 'month', startDate: startDate.valueOf(), endDate: endDate.valueOf(), displayText }
}

const units = {
  week: { word: '周', startOf: getWeekStart, endOf: getWeekEnd, numberOf: getWeekNumber },
  month: {
    word: '月',
    startOf: (date: Dayjs) => date.startOf('month'),
    endOf: (date: Dayjs) => date.endOf('month'),
    numberOf: (date: Dayjs) => date.month() + 1,
  },
}

const inOrder = (one: Dayjs, other: Dayjs): [Dayjs, Dayjs] => (other.isBefore(one) ? [other, one] : [one, other])

/** The whole weeks or months from one date to another, in whichever order they are given. */
const wholeUnits =
  (periodType: ReportType) =>
  (one?: Dayjs, other?: Dayjs): ReportPeriod | undefined => {
    if (!one || !other) return undefined
    const { word, startOf, endOf, numberOf } = units[periodType]
    const [first, last] = inOrder(startOf(one), startOf(other))
    const end = endOf(last)
    const nameOf = (date: Dayjs) => joinPieces(numberOf(date), translate(word))
    const otherYear = last.year() === first.year() ? '' : `${last.year()}/`
    const until = last.isSame(first) ? '' : `~${otherYear}${nameOf(last)}`
    const displayText = `${first.year()}/${nameOf(first)}${until}（${first.format('M/D')}~${end.format('M/D')}）`
    return { periodType, startDate: first.valueOf(), endDate: end.valueOf(), displayText }
  }

export const normalizeWeekSelection = wholeUnits('week')
export const normalizeMonthSelection = wholeUnits('month')

/** A second month ends the range, and a third begins a new one. */
export function withMonthPressed({ startDate, endDate }: Partial<DateRange>, month: Dayjs): Partial<DateRange> {
  if (!startDate || endDate) return { startDate: month }
  const [first, last] = inOrder(startDate, month)
  return { startDate: first, endDate: last }
}
