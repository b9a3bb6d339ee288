import { countDays } from '@/components/calendar/dateRange'
import type { Dayjs } from '@/core/dates'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { ReportType } from '@/services/reports'

export const toPeriodName = (reportType?: ReportType) => translate(reportType === 'month' ? '月数据报告' : '周数据报告')

/** The Monday on or before a date. */
export const getWeekStart = (date: Dayjs) => date.subtract((date.day() + 6) % 7, 'day').startOf('day')

export const getWeekEnd = (date: Dayjs) => getWeekStart(date).add(6, 'day').endOf('day')

/** Week 1 is the one that holds 1 January of the date's own year, so week 53 can be followed by week 2. */
export const getWeekNumber = (date: Dayjs) => Math.ceil(countDays(getWeekStart(date.startOf('year')), date) / 7)

/** "2025/3周（01/13-01/19）" or "2025/03月". */
export function formatDisplayTime(reportType: ReportType, start?: Dayjs, end?: Dayjs): string {
  if (!start) return ''
  if (reportType === 'month') return start.format('YYYY/MM') + translate('月')
  const days = end ? `（${start.format('MM/DD')}-${end.format('MM/DD')}）` : ''
  return joinPieces(`${start.year()}/${getWeekNumber(start)}`, translate('周')) + days
}
