/*
 * Runs the three ways of filling a selection, and then `toggled`, on rows written as strings in
 * which each character is one recipe id.
 */
import { afterLastPick, fromTop, NOTHING, type Row, type Selection, toggled, topInstead } from './selection'

const rows = (ids: string): Row[] => [...ids].map((recipeId) => ({ recipeId }))
const idsOf = (picked: Row[]) => picked.map(({ recipeId }) => recipeId).join('')

// In the fourth case 9 isn't among the loaded rows, so `findIndex` gives -1, the slice starts at 0
// and the whole list is offered: "391245".
test.each([
  // picked, left out: after the last pick, from the top, the top instead
  ['', '', '12345', '12345', '12345'],
  ['3', '', '345', '31245', '12345'],
  ['31', '', '31245', '31245', '12345'],
  ['39', '', '391245', '391245', '12345'],
  ['12', '3', '1245', '1245', '1245'],
])('the quick selections with "%s" picked and "%s" unticked', (picked, leftOut, ...expected) => {
  const selection = { picked: rows(picked), leftOut: rows(leftOut), isQuick: true }
  expect([afterLastPick, fromTop, topInstead].map((fill) => idsOf(fill(selection, rows('12345'))))).toEqual(expected)
})

test('only a row that was unticked during the quick selection stays out, until it is ticked again', () => {
  const filled = (start: Selection<Row>, presses: string) => idsOf(topInstead(rows(presses).reduce(toggled, start), rows('123')))
  // The id is the number 2 while the loaded rows have '2': ids are compared as strings.
  const quick = { ...NOTHING, isQuick: true, picked: [{ recipeId: 2 }] }
  expect([filled(NOTHING, '22'), filled(quick, '2'), filled(quick, '22')]).toEqual(['123', '13', '123'])
})
