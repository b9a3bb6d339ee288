/*
 * Checks lengths of time on a clock, whose minutes run past 59, and in Chinese words, which drop
 * the sign and fractions.
 */
import { getTimeBySecond, getTimeBySecondCN } from './timeText'
import { setLanguage } from './translate'

test.each([
  [0, '00:00'],
  [65, '01:05'],
  [6000, '100:00'],
])('%p seconds on a clock', (seconds, text) => expect(getTimeBySecond(seconds)).toBe(text))

test.each([
  [-75, '1分15秒'],
  [59.9, '59秒'],
])('%p seconds in words', async (seconds, text) => {
  await setLanguage('zh')
  expect(getTimeBySecondCN(seconds)).toBe(text)
})
