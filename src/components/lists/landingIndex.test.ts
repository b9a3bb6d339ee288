/*
 * Tries the landing rule just before and just after the points where a neighbour gives way or
 * comes back, in both directions, and the travel over rows of unequal height.
 */
import { landingIndex, landingTravel } from './landingIndex'

const rows = [60, 60, 60, 60, 60].map((height, index) => ({ height, y: index * 60 }))

test.each([
  // from, travel, last landing, landing
  [1, 39, 1, 1],
  [1, 41, 1, 2],
  [1, 31, 2, 2],
  [1, 29, 2, 1],
  [0, 240, 0, 4],
  [4, -240, 4, 0],
  [3, -39, 3, 3],
  [3, -41, 3, 2],
  [3, -31, 2, 2],
  [3, -29, 2, 3],
  [1, -50, 3, 0],
])('row %i, dragged by %i after it would have landed at %i, lands at %i', (from, travel, last, landing) => {
  expect(landingIndex(rows, from, travel, last)).toBe(landing)
})

test('a row travels by the heights of those it passes', () => {
  const mixed = [50, 100, 30].map((height, index, heights) => ({
    height,
    y: heights.slice(0, index).reduce((sum, other) => sum + other, 0),
  }))
  // Going down from 0 passes 100 and 30; going up from 2 passes 100 and 50, hence the minus.
  expect([landingTravel(mixed, 0, 2), landingTravel(mixed, 2, 0), landingTravel(mixed, 1, 1)]).toEqual([130, -150, 0])
})
