/*
 * Checks how a pressed chip or a library pick changes the ingredient rows of a step, and which tip
 * the user gets. Rows are written as short texts, which rowsOf parses and textOf prints again, so
 * a case reads as before, pick and after. The rules come from rowRulesOf for a real machine code
 * with a small set of seasonings. The language is set first because the tips are compared as
 * Chinese text.
 */
import { setLanguage } from '@/i18n/translate'
import type { StepIngredient } from '@/services/recipes/laneSteps'

import { combinations } from '../../../../sandbox/recipes/combinations'
import { getFinalPreset } from '../program/getFinalPreset'
import { pickFromLibrary, pickPreset, presetChipsOf, rowRulesOf } from './rowRules'

/** "盐5" is five grams of salt, "-" an empty row. */
const rowsOf = (text: string): StepIngredient[] =>
  text.split(' ').map((row) => {
    // The name runs up to the first digit and the rest is the amount. The name doubles as the
    // code, so rows made here match by code.
    const [, name, grams] = /^(\D+)(.*)$/.exec(row)!
    return name === '-' ? {} : { ingredientCode: name, ingredientName: name, ingredientQuantity: Number(grams) }
  })
/**
 * An amount of 0 is printed, because ?? replaces just null and undefined; a filled row of 0 grams
 * thus differs from an empty one.
 */
const textOf = (rows: StepIngredient[]) => rows.map((row) => (row.ingredientName ?? '-') + (row.ingredientQuantity ?? '')).join(' ')

const deviceSeasoning = Object.entries({ liquid: '生抽', water: '水', waterstarch: '水淀粉' }).map(([groupName, name]) => ({
  groupName,
  ingredientList: [{ ingredientCode: name, ingredientName: name }],
}))
const rulesOf = (machine: keyof typeof combinations) =>
  rowRulesOf({ combinationCode: combinations[machine].code, deviceSeasoning } as Parameters<typeof rowRulesOf>[0], rowsOf('盐10'))

const APART = '水淀粉和液体调料不可同时投放'

beforeAll(() => setLanguage('zh'))

// A chip of several items is picked as a group. In the drum case with x1 y1 z1, x1 fills the empty
// row, y1 becomes the seventh and z1 finds no place. Water conflicts with starch on the drum but
// not on the dispenserStove.
test.each([
  ['stove', '蒜1 - -', '盐3.456', '蒜1 盐3.46 -', undefined],
  ['stove', '盐1', '盐2', '盐3', undefined],
  ['stove', 'a1 b1 c1 d1', '盐5', 'a1 b1 c1 d1', '该机型一次最多只能添加4个用料'],
  ['r28', 'a1 b1 c1 生抽1', '水淀粉5', 'a1 b1 c1 生抽1 水淀粉5', undefined],
  ['dispenserStove', '生抽5', '水淀粉5', '生抽5', APART],
  ['dispenserStove', '水5', '水淀粉5', '水5 水淀粉5', undefined],
  ['drum', '水5', '水淀粉5', '水5', APART],
  ['drum', '水淀粉5 盐1 -', '生抽5 盐4 糖2', '水淀粉5 盐5 糖2', APART],
  ['drum', 'a1 b1 c1 d1 e1 -', 'x1 y1 z1', 'a1 b1 c1 d1 e1 x1 y1', undefined],
  ['drum', '盐9 糖1', '盐4 糖2', '盐13 糖3', '用料已存在'],
] as const)('on %s, the rows %s and the chip %s give %s', (machine, rows, chip, after, tip) => {
  const change = pickPreset(rowsOf(rows), rowsOf(chip), rulesOf(machine))
  expect([textOf(change.rows), change.tip]).toEqual([after, tip])
})

test('a food and a seasoning of one name each have their row', () => {
  // The index serves as type and as part of the code, so the two share a name but not a code.
  const [food, seasoning] = [150, 10].map((ingredientQuantity, type) => ({
    ...{ ingredientCode: `code${type}`, ingredientName: '大葱', ingredientType: type, ingredientQuantity },
  })) as [StepIngredient, StepIngredient]
  const rows = [{ ...food, ingredientQuantity: 5 }]
  const rules = { ...rulesOf('drum'), flatPreset: [food, seasoning] }
  expect(pickPreset(rows, [seasoning], rules).rows).toEqual([...rows, seasoning])
  // The row holds 5 of the planned 150, and adding the remaining 145 gives the full plan again.
  const rest = { ...food, ingredientQuantity: 145 }
  expect(pickPreset(rows, [rest], rules).rows).toEqual([food])
  expect(pickPreset(rows, [seasoning, rest], rules).rows).toEqual([food, seasoning])
})

// The replaced row is left out of the conflict check: starch may take the place of 生抽, but not
// stand beside it. The old amount of 5 stays.
test.each([
  ['生抽5 盐1', '水淀粉0', '水淀粉5 盐1', undefined],
  ['盐1 生抽5', '水淀粉0', '盐1 生抽5', APART],
  ['- 盐1', '盐0', '- 盐1', '用料已存在'],
  ['-', '糖0', '糖0', undefined],
])('the first of %s replaced by %s from the library gives %s', (rows, picked, after, tip) => {
  const change = pickFromLibrary(rowsOf(rows), 0, rowsOf(picked)[0]!, rulesOf('dispenserStove'))
  expect([textOf(change.rows), change.tip]).toEqual([after, tip])
})

test('chips offer what steps and boxes together leave, and groups only where the device feeds them whole', () => {
  const preset = [
    { groupName: 'liquid', ingredientList: rowsOf('生抽20 料酒8') },
    { groupName: 'others', ingredientList: rowsOf('盐10 糖10 葱5') },
  ]
  const box = { feedBoxId: 1, feedBoxName: '', ingredients: rowsOf('盐4.8 糖9.9') }
  // Salt has 10 - 5 - 4.8 = 0.2 left and keeps a chip, while the 0.1 left of the sugar gets none.
  const remaining = getFinalPreset(preset, [{ data: { ingredients: rowsOf('盐5') } }], [{ data: { feedBoxs: [box] } }])
  expect(presetChipsOf(remaining, rulesOf('drum')).map(textOf)).toEqual(['生抽20 料酒8', '盐0.2', '葱5'])
  expect(presetChipsOf(remaining, rulesOf('r28')).map(textOf)).toEqual(['生抽20', '料酒8', '盐0.2', '葱5'])
})
