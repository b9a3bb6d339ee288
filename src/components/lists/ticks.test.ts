import { filled, hasLeft, NO_TICKS, type Tickable, tickedOf, type Ticks, toggled } from './ticks'

const rows = (ids: string) => [...ids].map((id) => ({ id }))
const idsOf = (ticked: Tickable[]) => ticked.map(({ id }) => id).join('')

test.each([
  // Ticked before, unticked since: what is ticked from below the last tick, and from the top.
  ['', '', '12345', '12345'],
  ['3', '', '345', '31245'],
  ['31', '', '31245', '31245'],
  ['39', '', '391245', '391245'],
  ['12', '3', '1245', '1245'],
])('the quick selections with "%s" ticked and "%s" unticked', (byHand, leftOut, ...expected) => {
  const ticks = { byHand: rows(byHand), byItself: [], isQuick: true, leftOut: rows(leftOut) }
  expect((['below', 'top'] as const).map((start) => idsOf(tickedOf(filled(ticks, rows('12345'), start, 50))))).toEqual(expected)
})

test('only a row that was unticked during the quick selection stays out, until it is ticked again', () => {
  const filledAfter = (before: Ticks<Tickable>, presses: string) =>
    idsOf(tickedOf(filled(rows(presses).reduce(toggled, before), rows('123'), 'top', 50)))
  const quick = { ...NO_TICKS, isQuick: true, byItself: rows('2') }
  expect([filledAfter(NO_TICKS, '22'), filledAfter(quick, '2'), filledAfter(quick, '22')]).toEqual(['123', '13', '213'])
})

test.each([
  ['one that is missing where it stood', 3, 40, { length: 20, total: 39 }, true],
  ['the last of a page, pushed on by a new one', 19, 40, { length: 20, total: 41 }, false],
  ['the last of a page, pushed on by one that was moved up', 19, 40, { length: 20, total: 40 }, false],
  ['one of a later page, when only the first is read', 25, 40, { length: 20, total: 40 }, false],
  ['one that a complete list lacks', 25, 40, { length: 20, total: 20 }, true],
])('of the rows that the same question no longer brings, %s', (_, at, total, read, isGone) => {
  expect(hasLeft({ asked: '', at, total }, read)).toBe(isGone)
})
