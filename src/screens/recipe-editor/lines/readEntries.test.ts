import { connectStore, type RootState } from '@/core/state'

import { formulas, units } from '../../../../sandbox/recipes/units'
import { idsToKeep, mergeLines } from './draftLines'
import { readServings, readWeight, smartWeight } from './readEntries'

const hold = (app: object) => connectStore({ getState: () => ({ app }) as RootState, dispatch() {} })
beforeEach(() => hold({ units, unitFuns: formulas }))

/**
 * The stored 1.0004 shows as 1, so typing 1 must not overwrite it. Source 1 marks a weight entered
 * by hand.
 */
const spec = { specId: 1, specValue: 1.0004, specValueSource: 1, copiesUnitCode: '2' }
const smart = { ...spec, specValueSource: null }
const hand = (specValue: number | null) => ({ change: { specValue, specValueSource: 1 } })

test.each([
  ['what the field shows of the stored weight', '1', '公制', spec, {}],
  ['the same over a weight that followed the foods', '1', '公制', smart, hand(1)],
  ['another weight', '2.5', '公制', spec, hand(2.5)],
  ['nothing', '', '公制', spec, hand(null)],
  ['the upper bound', '10', '公制', spec, hand(10)],
  ['more than that', '10.001', '公制', spec, { refusal: expect.stringContaining('10') }],
  ['pounds', '1', '英制', spec, hand(0.45359291)],
  ['pounds as shown', '2.206', '英制', spec, {}],
])('a typed weight: %s', (_, text, unitSystem, of, reading) => expect(readWeight({ text, unitSystem }, of, [0.1, 10])).toEqual(reading))

test('a weight without a formula for its unit is refused, never guessed', () => {
  // Replaces the state from `beforeEach`, keeping the units but leaving out the formulas.
  hold({ units })
  expect(readWeight({ text: '1', unitSystem: '英制' }, spec)).toEqual({ refusal: expect.any(String) })
})

test('servings keep the unit of their spec, else take the usual one', () => {
  // The default unit differs from the spec's own '2', so the result tells which of them was taken.
  const options = [
    { name: '份', value: '1', defaultUnit: true },
    { name: '盘', value: '2' },
  ]
  expect(readServings(2.5, spec, options)).toEqual({ change: { specCopies: 2.5, copiesUnitCode: '2' } })
  expect(readServings(2.5, spec, [])).toEqual({ change: { specCopies: 2.5, copiesUnitCode: '2' } })
  expect(readServings(1, { specId: 1 }, options)).toEqual({ change: { specCopies: 1, copiesUnitCode: '1' } })
  expect(readServings(0, spec, options)).toEqual({ refusal: expect.any(String) })
})

test('the weight follows the foods only until it is typed', () => {
  // 1500 grams of one food make a weight of 1.5.
  const recipeIngredients = [{ id: 7, ingredientCode: 'a', ingredientName: '', ingredientType: 0, ingredientQuantity: 1500 }]
  const following = { specValue: 1.5, specValueSource: 2 }
  expect(smartWeight({ ...spec, recipeIngredients }, '公制')).toBeUndefined()
  expect(smartWeight({ ...smart, recipeIngredients }, '公制')).toEqual(following)
  // Value and source both match what is saved, so there is nothing left to send.
  expect(smartWeight({ ...smart, ...following, recipeIngredients }, '公制')).toBeUndefined()
})

// Ids match across number and text: the shown 2 meets the saved '2' and is kept as the number.
test.each([
  ['a new order', [3, 1, 2], [1, 2, 3], [], [3, 1, 2]],
  ['a deletion', [1, 3], [1, 2, 3], [2], [1, 3]],
  ['a deleted line that has not left the screen yet', [1, 2], [1, 2], [2], [1]],
  ['a line that the screen lacks', [2, 1], [1, 2, 9], [], [2, 1, 9]],
  ['a line that is gone from the server', [1, 2], ['2'], [], [2]],
])('what is kept after %s', (_, shown, saved, deleted, kept) => expect(idsToKeep(shown, saved, deleted)).toEqual(kept))

test('lines from the server meet those on the screen', () => {
  const line = (id: number | undefined, ingredientName: string) => ({ id, ingredientCode: ingredientName, ingredientName })
  const [egg, pepper, oil] = [line(1, '鸡蛋'), line(2, '青椒'), line(3, '油')]
  const shown = [
    { ...line(undefined, ''), key: 10 },
    { ...egg, key: 11 },
    { ...oil, key: 12 },
  ]
  // The unsaved line stays first, egg keeps key 11 but takes quantity 5, deleted oil goes, and
  // pepper is appended with a new key.
  const merged = mergeLines(shown, [{ ...egg, ingredientQuantity: 5 }, pepper, oil], [3])
  expect(merged).toMatchObject([{ key: 10 }, { key: 11, ingredientQuantity: 5 }, { id: 2 }])
  // `toBe` matters here: `SpecDraft` compares the arrays by identity and tells its listeners
  // nothing when the same one comes back.
  expect(mergeLines(merged, [{ ...egg, ingredientQuantity: 5 }, pepper, oil], [3])).toBe(merged)
})
