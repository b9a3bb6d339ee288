import { type Dayjs, dayjs } from '@/core/dates'

/** From the first moment of one day to the last of another. */
export type DateRange = { startDate: Dayjs; endDate: Dayjs }

export const LONGEST_RANGE = 31

export const wholeDays = (first: Dayjs, last: Dayjs): DateRange => ({ startDate: first.startOf('day'), endDate: last.endOf('day') })

export const thisDay = () => wholeDays(dayjs(), dayjs())

/** From Monday to Sunday. The date library's own weeks begin as its last locale has it. */
export function thisWeek(): DateRange {
  const monday = dayjs().subtract((dayjs().day() + 6) % 7, 'day')
  return wholeDays(monday, monday.add(6, 'day'))
}

export const thisMonth = () => wholeDays(dayjs().startOf('month'), dayjs().endOf('month'))

/** The calendar days of a range, its first and last included; days on which the clocks change count like any other. */
export const countDays = (first: Dayjs, last: Dayjs) => Math.round(last.startOf('day').diff(first.startOf('day'), 'day', true)) + 1

/** For a screen that may be opened with a range. */
export const rangeOrThisMonth = (start?: Dayjs, end?: Dayjs): DateRange => ({
  startDate: start ?? thisMonth().startDate,
  endDate: end ?? thisMonth().endDate,
})
