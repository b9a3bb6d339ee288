/*
 * Pins down the rules for typed amounts, slot limits, shot weights and the pause of the tip. The
 * amount cases send their keys one by one through withKey, starting from '0' like a new line.
 */
import { Storage } from '@/core/storage'

import { gramsOf, isTipDue, noteTipRead } from './calibration'
import { rangeMessageOf, withKey } from './dispenseLines'

// In '1..2.' the second and third points are dropped, since an amount takes one; '123456' loses
// its sixth digit.
test.each([
  ['007', '7'],
  ['0.5', '0.5'],
  ['.05', '0.05'],
  ['123456', '12345'],
  ['1.234', '1.23'],
  ['1..2.', '1.2'],
  ['12.', '12.'],
])('the keys %s give %s', (keys, amount) => expect([...keys].reduce(withKey, '0')).toBe(amount))

// '1.' counts as 1 and so meets a minimum of 1. Limits of null check nothing.
test.each([
  ['0.99', 1, 50, /1\s?g/],
  ['1.', 1, 50, /^$/],
  ['50', 1, 50, /^$/],
  ['50.01', 1, 50, /50\s?g/],
  ['500', null, null, /^$/],
])('%s g from a slot of %s to %s g', (vol, min, max, message) => {
  expect(rangeMessageOf([{ igreCode: 'SALT', slot: 2, vol, min, max }])).toMatch(message)
})

test('weights are numbers of 0 or more', () => {
  expect(gramsOf(['0', '2,5', ' 12. ', '.5'])).toEqual([0, 2.5, 12, 0.5])
  for (const weight of ['', ' ', '.', 'abc', '-5', '1e3', '0x10', '1,2,3']) expect(gramsOf(['1', weight])).toBeUndefined()
})

test('the tip stays away for seven days when the user asks for that', async () => {
  // The real time is read before Date.now is mocked. A record exactly one week old still silences
  // the tip, as the comparison is strict.
  const [start, week] = [Date.now(), 604_800_000]
  const isDueAfter = (time: number) => {
    jest.spyOn(Date, 'now').mockReturnValue(start + time)
    return isTipDue()
  }
  await Storage.remove('TIP_STORAGE_KEY')
  expect(await isDueAfter(0)).toBe(true)
  await noteTipRead(false)
  expect(await isDueAfter(0)).toBe(true)
  await noteTipRead(true)
  expect([await isDueAfter(week), await isDueAfter(week + 1)]).toEqual([false, true])
})
