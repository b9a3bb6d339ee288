import { filled, NO_TICKS, type Tickable, tickedOf, type Ticks, toggled } from './ticks'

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
  // What a search has left ticked of 5678, what is loaded then, and what is ticked by itself.
  ['5678', '1234', '5678'],
  ['', '1234', ''],
  ['', '12345678', '5678'],
  ['7', '2479', '79'],
  ['5678', '81234', '5678'],
])('a quick selection that began at the 5th row, with "%s" ticked, goes on in %s to "%s"', (byItself, loaded, ticked) => {
  const ticks = { ...NO_TICKS, isQuick: true, above: rows('1234'), byItself: rows(byItself) }
  expect(idsOf(tickedOf(filled(ticks, rows(loaded), 'below', 50)))).toBe(ticked)
})
