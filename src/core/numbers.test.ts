/*
 * Tables pin rounding to two decimals, tiny values down to plain zero included, and the empty list
 * for a zero or absent price.
 */
import { saveOneDecimal, splitPrice } from './numbers'

test.each([
  [2.345, 2.35],
  [1.005, 1.01],
  [-2.345, -2.35],
  [1.5, 1.5],
  [3, 3],
  [1e-7, 0],
])('%p is shown as %p', (value, rounded) => expect(saveOneDecimal(value)).toBe(rounded))

test.each([
  [12.5, ['12', '5']],
  ['12', ['12']],
  [0, []],
  ['', []],
  [undefined, []],
])('the price %p has the parts %p', (price, parts) => expect(splitPrice(price)).toEqual(parts))
