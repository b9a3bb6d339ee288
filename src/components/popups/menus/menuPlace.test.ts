/*
 * Pins the edges of the menu arithmetic: where a menu flips, and how many rows fit.
 */
import { windowHeight } from '@/platform/views/windowHeight'

import { placeMenu, rowsThatFit } from './menuPlace'

/**
 * Cases near the lower end count back from the real window height, so they don't depend on one
 * screen size.
 */
const HEIGHT = windowHeight()
const at = (y: number) => ({ x: 300, y })

// Three rows need 20 + 150 + 50 = 220 points; 219 flips the menu to 219 + 20 + 150 = 389 above the
// end.
test.each([
  ['below, with just enough room', { center: at(HEIGHT - 220), count: 3 }, { isAbove: false, top: HEIGHT - 200, height: 150 }],
  ['above, one point lower', { center: at(HEIGHT - 219), count: 3 }, { isAbove: true, top: HEIGHT - 389, height: 150 }],
  ['below in any case', { center: at(HEIGHT - 100), count: 3, autoLimit: true }, { isAbove: false, top: HEIGHT - 80, height: 150 }],
  ['above in any case', { center: at(300), count: 3, forceUp: true }, { isAbove: true, top: 140, height: 150 }],
  ['with more rows than show', { center: at(100), count: 6, heightLimit: 5 }, { isAbove: false, top: 120, height: 275 }],
  ['with as many rows as show', { center: at(100), count: 5, heightLimit: 5 }, { isAbove: false, top: 120, height: 250 }],
])('a menu opens %s', (_case, menu, place) => {
  expect(placeMenu(menu)).toEqual(place)
})

// Room of 200 less 70 holds two rows; a negative room still gives one.
test.each([
  ['below', { center: at(HEIGHT - 200), count: 6 }, 2],
  ['above', { center: at(270), count: 6, forceUp: true }, 4],
  ['where all fit', { center: at(100), count: 3 }, 3],
  ['at the very end of the screen', { center: at(HEIGHT - 10), count: 6 }, 1],
])('counts the rows that fit %s', (_case, menu, rows) => {
  expect(rowsThatFit(menu)).toBe(rows)
})
