import { ask } from '../http/calls'

/** A unit that quantities or temperatures are shown and typed in. */
export type UnitRecord = {
  unitSymbol: string
  unitName: string
  unitLabel?: string
  defaultUnit?: boolean
  /** Decimal places that a value keeps. */
  scale?: number
  /** From here on a value is shown in the larger unit. */
  largerThreshold?: number
  largerUnitSymbol?: string
  minValue?: number
  maxValue?: number
}

export type UnitFormula = {
  srcUnitSymbol: string
  tarUnitSymbol: string
  /** An arithmetic expression in N, the value to convert. */
  formula: string
}

export const queryUnits = () => ask<UnitRecord[]>('/recipe/public/sys/unit/query', { data: {} })

export const queryUnitFormulas = () => ask<UnitFormula[]>('/recipe/public/sys/unit/queryFormula', { method: 'POST' })

export const getAllAttributes = () => ask<{ key: string; value: string }[]>('/recipe/system/attribute/getAllAttributes')
