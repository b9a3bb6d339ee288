/*
 * Checks the wording of the remaining time at its borders: no end, just past, exactly now, and
 * either side of a full day.
 */
import { setLanguage } from '@/i18n/translate'

import { getRemainingTimeString } from './getRemainingTimeString'

/**
 * Months count from 0 in `Date.UTC`, so 2 is March.
 */
const [NOW, MINUTE, DAY] = [Date.UTC(2026, 2, 1), 60_000, 86_400_000]

test.each([
  [null, '无'],
  [0, '无'],
  [NOW - 1, '已过期'],
  [NOW, '剩余0时0分'],
  [NOW + DAY - 1, '剩余23时59分'],
  [NOW + DAY, '剩余1天0时0分'],
  [NOW + 3 * DAY + 5 * MINUTE, '剩余3天0时5分'],
])('a duration that ends at %s reads %s', async (end, text) => {
  await setLanguage('zh')
  jest.spyOn(Date, 'now').mockReturnValue(NOW)
  expect(getRemainingTimeString(end)).toBe(text)
})
