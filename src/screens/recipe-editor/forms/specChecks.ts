/*
 * Checks what is typed for a spec and converts weights between the typed unit and kg. An entry is
 * parsed by numberOf, compared with a range, and on failure goes through `refuse`, which shows a
 * toast and gives false. Weight limits are held in kg and converted before the comparison, so the
 * user reads them in the unit being typed.
 */
import { Failure } from '@/core/Failure'
import { roundTo } from '@/core/numbers'
import { toastGhost } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { SpecValueScope } from '@/services/recipes/combinations'

import { boundsOf } from '../shared/smartSpecValue'
import { type UnitSystem, unitTransValue, weightUnit } from '../shared/units'

type Entry = number | string | null | undefined
type Range = { min: number; max: number }

export const SERVINGS: Range = { min: 0.5, max: 20.5 }
const COEFFICIENTS: Range = { min: 0.1, max: 1 }
export const SPEC_NAME_MAX_LENGTH = 12

/**
 * Null, undefined and blank text all become NaN. Text that starts with a number counts as that
 * number: "12kg" gives 12.
 */
const numberOf = (entry: Entry) => parseFloat(String(entry))
/**
 * Both ends belong to the range. NaN fails both comparisons, so an entry without a number is never
 * within it.
 */
export const isWithin = (value: number, { min, max }: Range) => value >= min && value <= max
export const rangeText = (range: Range) => translate('取值范围：{{min}}～{{max}}', range)

/** The output weights that a recipe allows, in the unit in which they are typed; none without a formula for that unit. */
export function weightRange(scope: SpecValueScope | null | undefined, unitSystem: UnitSystem): Range | undefined {
  const bounds = boundsOf(scope)
  if (unitSystem !== '英制') return { min: bounds[0], max: bounds[1] }
  // unitTransValue takes the target unit first, then the source unit. Swapping them would still
  // compile and convert the wrong way.
  const [min, max] = bounds.map((kg) => unitTransValue('lb', 'kg', kg))
  return min === undefined || max === undefined ? undefined : { min: roundTo(min, 2), max: roundTo(max, 2) }
}

export function weightPlaceholder(scope: SpecValueScope | null | undefined, unitSystem: UnitSystem): string | undefined {
  const range = weightRange(scope, unitSystem)
  return range && translate('输入{{min}}-{{max}}', range)
}

/** A typed weight in kg, unrounded. One that can't be converted fails, so that nothing wrong is saved. */
export function inKg(weight: number, unitSystem: UnitSystem): number {
  const kg = unitTransValue('kg', weightUnit(unitSystem), weight)
  // Handing back the unconverted number would save pounds as kg.
  if (kg === undefined) throw new Failure(translate('保存失败'))
  return kg
}

/** A typed weight in kg, as it is saved. */
export const transValue = (entry: Entry, unitSystem: UnitSystem): number | '' =>
  Number.isNaN(numberOf(entry)) ? '' : roundTo(inKg(numberOf(entry), unitSystem), 3)

/** A weight in kg as its field shows it. */
export function transValueToLB(kg: Entry, unitSystem: UnitSystem, decimals = 3): number | '' {
  // A missing formula gives an empty field here instead of a failure, since this value is only
  // shown.
  const shown = unitTransValue(weightUnit(unitSystem), 'kg', numberOf(kg)) ?? NaN
  return Number.isNaN(shown) ? '' : roundTo(shown, decimals)
}

// Each check gives whether its value passes, and tells the user when it doesn't.

function refuse(title: Translated): false {
  // Giving false lets a check end in `passes || refuse(...)`, with the toast shown only on
  // failure.
  toastGhost({ title, duration: 2 })
  return false
}

const checkRange = (entry: Entry, range: Range, label: string, comma = '，') =>
  isWithin(numberOf(entry), range) || refuse(joinPieces(label, comma, rangeText(range)))

export function checkSpecName(name: string | undefined, specs: { specName?: string | null }[]): boolean {
  if (!name?.trim()) return refuse(translate('请输入新规格名称'))
  // Both forms are compared: "大份 " clashes with "大份" by its trimmed form, and with a stored name
  // that ends in the same space by its raw form.
  if (specs.some(({ specName }) => specName === name || specName === name.trim())) return refuse(translate('菜谱规格不允许同名'))
  return name.length <= SPEC_NAME_MAX_LENGTH || refuse(translate('菜谱规格名称最多12个字'))
}

/**
 * Only an entry without a number may be skipped when it isn't required; 0 is a number and is
 * refused. `max` replaces the upper end and the minimum stays 0.5.
 */
export const checkSpecCopy = (entry: Entry, required = false, max = SERVINGS.max): boolean =>
  (!required && Number.isNaN(numberOf(entry))) || checkRange(entry, { ...SERVINGS, max }, translate('请输入出品份数'))

export function checkSpecValue(entry: Entry, unitSystem: UnitSystem, required = false, label?: string, scope?: SpecValueScope | null) {
  // Comes before the range is worked out, so an empty optional weight passes even when no formula
  // is loaded.
  if (!required && Number.isNaN(numberOf(entry))) return true
  const range = weightRange(scope, unitSystem)
  return range ? checkRange(entry, range, label || translate('请输入出品量')) : refuse(translate('保存失败'))
}

/**
 * The three coefficients have no optional form: a blank entry is NaN and is refused like one out
 * of range.
 */
export const checkMaterialConvCoeff = (entry: Entry) => checkRange(entry, COEFFICIENTS, translate('请输入食材用量系数'))
export const checkIngrConvCoeff = (entry: Entry) => checkRange(entry, COEFFICIENTS, translate('请输入调料用量系数'))
export const checkStepConvCoeff = (entry: Entry) => checkRange(entry, COEFFICIENTS, translate('请输入烹饪步骤时长系数'), ',')
