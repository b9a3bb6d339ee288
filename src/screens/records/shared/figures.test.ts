/*
 * Checks that hours round up at the second decimal, without fraction errors, and which values
 * count as figures.
 */
import { figureOf, hoursOf } from './figures'

test.each([
  [undefined, 0],
  [1, 0.01],
  [3_960_000, 1.1],
  [3_960_001, 1.11],
  [36_000_000, 10],
])('%s ms are %d hours', (milliseconds, hours) => {
  expect(hoursOf(milliseconds)).toBe(hours)
})

test('a zero is a figure; what is missing or below zero is none', () => {
  expect([0, 2.5, null, undefined, -1].map(figureOf)).toEqual([0, 2.5, '--', '--', '--'])
})
