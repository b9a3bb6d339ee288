import { roundTo } from '@/core/numbers'
import { getState } from '@/core/state'
import type { UnitRecord } from '@/services/recipes/units'

import { evaluateFormula } from './evaluateFormula'

/** Anything but "英制" counts as metric, also the empty text that stands for a choice not yet read. */
export type UnitSystem = '公制' | '英制' | (string & {})

/** A value with the record of its unit. Without a formula it has no value, and before the units have arrived no record. */
type Quantity = Partial<UnitRecord> & { value?: number }

type Value = number | null | undefined

export const unitRecord = (symbol?: string | null): UnitRecord | undefined =>
  getState().app?.units?.find(({ unitSymbol }) => unitSymbol === symbol)

/** A value in the target unit, unrounded; none when the server has given no formula for this direction. */
export function unitTransValue(target: string, source: string, value: Value): number | undefined {
  if (value === null || value === undefined) return undefined
  if (target === source) return value
  const rule = getState().app?.unitFuns?.find(({ tarUnitSymbol, srcUnitSymbol }) => tarUnitSymbol === target && srcUnitSymbol === source)
  return evaluateFormula(rule?.formula ?? '', value)
}

/** Nothing calls it yet. */
export const unitTrans = (target: string, source: string, value: Value) => ({
  value: unitTransValue(target, source, value),
  unitSymbol: target,
})

/** A value as it is shown: in the largest unit whose threshold it reaches, rounded to that unit's scale and capped. */
export const unitDeep = (symbol: string, value: Value): Quantity => climb(symbol, value ?? undefined, [])

export const unitTransDeep = (target: string, source: string, value: Value): Quantity =>
  unitDeep(target, unitTransValue(target, source, value))

function climb(symbol: string, value: number | undefined, visited: string[]): Quantity {
  const unit = unitRecord(symbol)
  if (value === undefined) return { ...unit, value }
  const larger = unit?.largerUnitSymbol
  const passed = [...visited, symbol]
  if (larger && unit.largerThreshold && value >= unit.largerThreshold && !passed.includes(larger)) {
    return climb(larger, unitTransValue(larger, symbol, value), passed)
  }
  const rounded = value > 0 ? roundTo(value, unit?.scale ?? 0) : value
  return { ...unit, value: Math.min(rounded, unit?.maxValue ?? Infinity) }
}

/** Grams as the user reads them: g or kg, or else oz or lb. */
export const shownQuantity = (grams: Value, unitSystem: UnitSystem): Quantity =>
  unitSystem === '英制' ? unitTransDeep('oz', 'g', grams ?? 0) : unitDeep('g', grams ?? 0)

/** Grams as a text, with the name of the unit or with its symbol behind the number. */
export function quantityText(grams: Value, unitSystem: UnitSystem, label: 'unitName' | 'unitSymbol' = 'unitName'): string {
  const quantity = shownQuantity(grams, unitSystem)
  return `${quantity.value ?? ''}${quantity[label] ?? ''}`
}

/** The unit in which output weights are shown and typed; they are stored in kg. */
export const weightUnit = (unitSystem: UnitSystem) => (unitSystem === '英制' ? 'lb' : 'kg')

/** Nothing calls it yet. */
export const trimZero = (value: number | string): string => String(value).replace(/\.0*$/, '')
