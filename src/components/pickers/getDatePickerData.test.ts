/*
 * Checks the year wheels in both languages against a fixed clock, so the expected years don't
 * depend on the day of the run.
 */
import { setLanguage } from '@/i18n/translate'

import { getDatePickerData } from './getDatePickerData'

beforeAll(() => jest.useFakeTimers({ now: new Date(2025, 1, 14) }))
afterAll(() => jest.useRealTimers())

// The last case starts after the current year, which gives no wheels and hence no month.
test.each([
  ['zh', undefined, ['2021年', '2022年', '2023年', '2024年', '2025年'], '12月'],
  ['en', 2024, ['2024', '2025'], '12'],
  ['en', 2030, [], undefined],
])('in %s from %s', async (language, startYear, years, lastMonth) => {
  await setLanguage(language)
  const data = getDatePickerData(startYear)
  expect(data.flatMap(Object.keys)).toEqual(years)
  expect(Object.values(data.at(-1) ?? {})[0]?.[11]).toBe(lastMonth)
})
