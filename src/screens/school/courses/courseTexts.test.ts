/*
 * Pins `formatNumber` around its thresholds, and the "0" that stands for null and NaN.
 */
import { formatNumber } from './courseTexts'

test.each([
  [null, '0'],
  [NaN, '0'],
  [99_999, '99999'],
  [100_000, '10万'],
  [109_999, '10万'],
  [110_000, '10万+'],
  [999_999, '90万+'],
  [1_000_000, '1百万+'],
  [9_999_999, '9百万+'],
  [10_000_000, '1千万+'],
  [100_000_000, '1亿+'],
])('%s reads "%s"', (count, text) => expect(formatNumber(count)).toBe(text))
