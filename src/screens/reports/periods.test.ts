/*
 * Checks the texts that name report periods, and how chosen dates or pressed months turn into
 * whole, ordered ranges. The expected texts are Chinese, so the language is set before the cases
 * run.
 */
import { dayjs } from '@/core/dates'
import { setLanguage } from '@/i18n/translate'

import { normalizeMonthSelection, normalizeWeekSelection, withMonthPressed } from './messages/reportPeriod'
import { formatDisplayTime } from './periods'

beforeAll(() => setLanguage('zh'))

// Week 1 holds 1 January, a Sunday in 2012, so it began on 26 December 2011 and 31 December 2012
// opens week 54.
test.each([
  ['week', '2024-12-30', '2024/53周（12/30-01/05）'],
  ['week', '2025-01-06', '2025/2周（01/06-01/12）'],
  ['week', '2024-01-01', '2024/1周（01/01-01/07）'],
  ['week', '2012-12-31', '2012/54周（12/31-01/06）'],
  ['month', '2025-03-01', '2025/03月'],
] as const)('the %s that begins on %s reads %s', (kind, start, text) => {
  expect(formatDisplayTime(kind, dayjs(start), dayjs(start).add(6, 'day'))).toBe(text)
})

// The second case gives its dates in reverse and still expects the earlier week first.
test.each([
  [normalizeWeekSelection, '2025-12-31', '2026-01-04', '2025/53周（12/29~1/4）', '2025-12-29', '2026-01-04'],
  [normalizeWeekSelection, '2026-01-07', '2025-12-24', '2025/52周~2026/2周（12/22~1/11）', '2025-12-22', '2026-01-11'],
  [normalizeWeekSelection, '2026-03-04', '2026-03-18', '2026/10周~12周（3/2~3/22）', '2026-03-02', '2026-03-22'],
  [normalizeMonthSelection, '2025-11-20', '2026-02-01', '2025/11月~2026/2月（11/1~2/28）', '2025-11-01', '2026-02-28'],
  [normalizeMonthSelection, '2026-03-01', '2026-03-01', '2026/3月（3/1~3/31）', '2026-03-01', '2026-03-31'],
])('a chosen range is made whole: %#', (normalize, one, other, displayText, first, last) => {
  const [startDate, endDate] = [dayjs(first).valueOf(), dayjs(last).endOf('day').valueOf()]
  expect(normalize(dayjs(one), dayjs(other))).toMatchObject({ displayText, startDate, endDate })
})

test.each([
  [
    [3, 1],
    [1, 3],
  ],
  [
    [3, 3],
    [3, 3],
  ],
  [
    [1, 3, 5],
    [5, undefined],
  ],
])('presses on the months %j choose %j', (presses, chosen) => {
  // Months count from 0 here. Each press is folded into the range so far: 3 then 1 gives 1 to 3,
  // and a third press on 5 leaves a start without an end.
  const { startDate, endDate } = presses.map((month) => dayjs(new Date(2026, month))).reduce(withMonthPressed, {})
  expect([startDate?.month(), endDate?.month()]).toEqual(chosen)
})
