/*
 * Checks the arithmetic of a released wheel without drawing one: first the speed that a trail of
 * places yields, then the row and the duration that follow from it.
 */
import { follow, landing, speedOf } from './wheelMotion'

// In the flick, the place at 0 has dropped out by 916, so 40 points in 32 ms give 1250. The jump
// would give 900000 and is cut to 8000.
test.each([
  ['a steady pull', [0, 16, 32], [0, 16, 32], 32, 1000],
  ['a flick after a rest', [0, 900, 916, 932], [0, 5, 25, 45], 932, 1250],
  ['a rest before leaving', [0, 16], [0, 40], 300, 0],
  ['a move that a busy phone tells of late', [0, 150], [0, 300], 150, 2000],
  ['a jump', [0, 1], [0, 900], 1, 8000],
])('the speed after %s', (_, times, places, now, speed) => {
  let trail: ReturnType<typeof follow> = []
  times.forEach((at, index) => (trail = follow(trail, { place: places[index]!, at })))
  expect(speedOf(trail, now)).toBeCloseTo(speed)
})

test.each([
  ['let go without speed, the nearest row', 100, 0, 2],
  ['a small flick, the next rows', 0, 600, 2],
  ['a fling, far on', 0, 4000, 29],
  ['past the end, the last row', 4000, 8000, 99],
  ['past the start, the first row', 80, -4000, 0],
])('%s', (_, place, speed, row) => expect(landing(place, speed, 42, 99).row).toBe(row))

// Row 18 lies 756 points away and the duration is held to 750 ms, so the wheel begins at 3024,
// within the 50 that -2 digits allow.
test('a wheel goes on at the speed of the finger', () => {
  const { row, duration } = landing(0, 3000, 42, 99)
  expect((3 * row * 42) / (duration / 1000)).toBeCloseTo(3000, -2)
})
