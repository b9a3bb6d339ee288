import { connectStore, type RootState } from '@/core/state'
import type { StepIngredient } from '@/services/recipes/laneSteps'
import type { UnitRecord } from '@/services/recipes/units'

import { formulas, units } from '../../../../sandbox/recipes/units'
import { checkRecipeName, fixIngredientWeight, ingredientWeightRegExp } from './entryChecks'
import { evaluateFormula } from './evaluateFormula'
import { calculateSmartSpecValue, hasLaneFoodUsageChanged } from './smartSpecValue'
import { quantityText, unitDeep, unitTransValue } from './units'

const hold = (app: { units?: UnitRecord[]; unitFuns?: typeof formulas }) =>
  connectStore({ getState: () => ({ app }) as RootState, dispatch() {} })

beforeEach(() => hold({ units, unitFuns: formulas }))

// `2+N*.5e-1` is 2 + 100 * 0.05 = 7, as products bind first, and `-N--1` is -100 - (-1) = -99. `N
// N` leaves a token unread, `(N` lacks its bracket and `N/0` is not finite, so each gives
// undefined.
test.each([
  ['N*9/5+32', 212],
  [' ( N - 10 ) / 3 / 2 ', 15],
  ['2+N*.5e-1', 7],
  ['-N--1', -99],
  ['', undefined],
  ['N N', undefined],
  ['(N', undefined],
  ['N/0', undefined],
  ['process.exit()', undefined],
])('the formula %p gives %p for 100', (formula, value) => expect(evaluateFormula(formula, 100)).toBe(value))

// 999.96 g stays in grams although it rounds to 1000, so the unit is chosen before rounding. 200
// kg shows as 99kg, the upper limit.
test.each([
  [999.96, '公制', '1000g'],
  [1000, '公制', '1kg'],
  [1005, '公制', '1.01kg'],
  [200_000, '公制', '99kg'],
  [null, '', '0g'],
  [300, '英制', '10.58oz'],
  [0.5, '英制', '0.02oz'],
  [453.592, '英制', '1lb'],
])('%p g show in %p as %p', (grams, system, text) => expect(quantityText(grams, system, 'unitSymbol')).toBe(text))

test('a formula serves one direction, and a climb ends at a unit that it has passed', () => {
  hold({ unitFuns: formulas.filter(({ srcUnitSymbol }) => srcUnitSymbol === '°F') })
  // The target unit comes first: this asks for °C to °F, while the formulas held start from °F.
  // Grams to grams needs no formula.
  expect([unitTransValue('°F', '°C', 20), unitTransValue('g', 'g', 250)]).toEqual([undefined, 250])

  // The second unit now leads back to g, which closes a circle. The climb from 2500 g has to stop
  // at 2.5 kg.
  hold({ unitFuns: formulas, units: [units[0]!, { ...units[1]!, largerThreshold: 1, largerUnitSymbol: 'g' }] })
  expect(unitDeep('g', 2500)).toMatchObject({ value: 2.5, unitSymbol: 'kg' })
})

describe('the smart weight', () => {
  const food = (ingredientCode: string, ingredientQuantity: number, ingredientType = 0) => ({
    ingredientCode,
    ingredientQuantity,
    ingredientType,
  })
  const lanes = (byHand: StepIngredient[], boxed: StepIngredient[] = []) => ({
    ingredientSteps: [{ data: { ingredients: byHand } }],
    feedBoxSteps: [{ data: { feedBoxs: [{ feedBoxId: 1, feedBoxName: '', ingredients: boxed }] } }],
  })
  const recipeIngredients = [food('a', 300), food('b', 450), food('salt', 9, 1)]

  // The plan gives 300 + 450 = 750 g, without the salt, whose type is not 0. The steps give 100 +
  // 70 + 50 = 220 g, including a food without a code. In pounds, 0.75 kg is rounded to 1.653 lb
  // and then turned back into kg, hence the odd digits.
  test.each<[string, Parameters<typeof calculateSmartSpecValue>[0], number | null]>([
    ['sums the foods', { recipeIngredients }, 0.75],
    ['is none without a quantity', { recipeIngredients: [food('a', 0)] }, null],
    [
      'prefers all that the steps use',
      { recipeIngredients, recipeLaneSteps: lanes([food('a', 100), food('', 70)], [food('b', 50)]) },
      0.22,
    ],
    [
      'reads texts, and takes a unit that it does not know for grams',
      { recipeIngredients: [{ ...food('a', 0), ingredientQuantity: '300', ingredientType: '0', ingredientUnit: '克' } as never] },
      0.3,
    ],
    ['rounds by the digits', { recipeIngredients: [food('a', 500.5)] }, 0.501],
    ['keeps within the range', { recipeIngredients, specValueScope: [1, 5] }, 1],
    ['is rounded in pounds', { recipeIngredients, unitSystem: '英制' }, 0.74978908],
  ])('%s', (_, spec, kg) => expect(calculateSmartSpecValue(spec)).toBe(kg))

  test('changes only with the totals of the foods', () => {
    const before = lanes([food('a', 300)])
    // 100 g by hand and 200 g from a box make the same 300 g of `a`, and the salt is left out. The
    // next case keeps the 300 g but under another code, which counts as a change.
    expect(hasLaneFoodUsageChanged(before, lanes([food('a', 100), food('salt', 2, 1)], [food('a', 200)]))).toBe(false)
    expect(hasLaneFoodUsageChanged(before, lanes([food('b', 300)]))).toBe(true)
  })
})

test('typed weights and names', () => {
  // The first three are the ones that pass. The others fail for a leading zero, seven digits, no
  // digit before the separator, five decimals and no text at all.
  const typed = ['0,', '12.', '999999.1234', '01', '1234567', '.5', '1.23456', '']
  expect(typed.filter((text) => ingredientWeightRegExp.test(text))).toEqual(typed.slice(0, 3))
  expect(['x', '100000', '12', '12.34'].map(fixIngredientWeight)).toEqual([0, 99999.9, 12, '12.3'])
  expect(['辣，香', '辣,香'].map(checkRecipeName)).toEqual([false, true])
})
