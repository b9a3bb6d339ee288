/*
 * Tests the checks of spec fields together with the toasts they show, the conversion to kg, and
 * the search for the first missing required value. The conversion formulas come from the connected
 * store, so each test starts with the full set and no toast.
 */
import { hidePopup, popups } from '@/core/popup'
import { connectStore, type RootState } from '@/core/state'
import { setLanguage } from '@/i18n/translate'

import { formulas } from '../../../../sandbox/recipes/units'
import { findMissingRecipeSpecRequiredValue } from '../edit/findMissingRecipeSpecRequiredValue'
import { checkSpecCopy, checkSpecName, checkSpecValue, checkStepConvCoeff, transValue } from './specChecks'

/**
 * A bare store with just the formulas. Connecting another one replaces them, which is how a test
 * takes them away.
 */
const holdFormulas = (unitFuns: typeof formulas) => connectStore({ getState: () => ({ app: { unitFuns } }) as RootState, dispatch() {} })

beforeAll(() => setLanguage('zh'))
beforeEach(() => {
  holdFormulas(formulas)
  hidePopup('ToastGhost')
})

// A case with a text must fail with exactly that toast; one without must pass and show none. In
// the pound case 0.5 to 5 kg becomes 1.1 to 11.02, so "1" is too little.
test.each<[() => boolean, string?]>([
  [() => checkSpecName('  ', []), '请输入新规格名称'],
  [() => checkSpecName('大份 ', [{ specName: '大份' }]), '菜谱规格不允许同名'],
  [() => checkSpecName('份'.repeat(13), []), '菜谱规格名称最多12个字'],
  [() => checkSpecName('份'.repeat(12), [])],
  [() => checkSpecCopy('')],
  [() => checkSpecCopy(20.5, true)],
  [() => checkSpecCopy(0), '请输入出品份数，取值范围：0.5～20.5'],
  [() => checkSpecValue('0.01', '公制', true)],
  [() => checkSpecValue('', '公制', true, '请输入原规格出品量'), '请输入原规格出品量，取值范围：0.01～99.99'],
  [() => checkSpecValue('1', '英制', true, undefined, [0.5, 5]), '请输入出品量，取值范围：1.1～11.02'],
  [() => checkSpecValue('100', '公制', true, undefined, [0.5, null] as never), '请输入出品量，取值范围：0.5～99.99'],
  [() => checkStepConvCoeff('1.01'), '请输入烹饪步骤时长系数,取值范围：0.1～1'],
])('case %#', (...[check, told]) => {
  expect(check()).toBe(!told)
  expect(popups.open()[0]?.options).toEqual(told && { title: told, duration: 2 })
})

test('a weight is sent in kg, and never without its formula', () => {
  expect([transValue('1.0005', '公制'), transValue('2', '英制'), transValue('', '英制')]).toEqual([1.001, 0.907, ''])
  holdFormulas([])
  expect(() => transValue('2', '英制')).toThrow('保存失败')
})

test('all specs are tested for servings before any for its weight, with what is being entered', () => {
  const specs = [
    { specId: 1, specCopies: 0, specValue: null },
    { specId: 2, specCopies: 1, specValue: 1 },
  ]
  // The blank entry replaces the 1 that spec 2 holds. Spec 1 comes earlier and lacks a weight, yet
  // the servings of spec 2 are reported first; its own servings of 0 don't count as missing.
  expect(findMissingRecipeSpecRequiredValue(specs, { specId: 2, specCopies: ' ' })).toMatchObject({
    field: 'specCopies',
    spec: { specId: 2 },
  })
  expect(findMissingRecipeSpecRequiredValue(specs)).toMatchObject({ field: 'specValue', spec: { specId: 1 } })
  expect(findMissingRecipeSpecRequiredValue(specs, { specId: 1, specValue: '2' })).toBeNull()
})
