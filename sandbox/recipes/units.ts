/*
 * Serves two fixed tables, the units of weight and temperature and the formulas that convert
 * between them. Both are the same for all spaces; just the units' names are put into the caller's
 * language.
 */
import type { queryUnitFormulas, queryUnits, UnitFormula, UnitRecord } from '@/services/recipes/units'

import { answers, type Handlers } from '../frame/answers'

/**
 * The bounds of the two temperature units describe the same range, as 300 * 9 / 5 + 32 is 572.
 */
export const units: UnitRecord[] = [
  { unitSymbol: 'g', unitName: '克', scale: 1, largerThreshold: 1000, largerUnitSymbol: 'kg', minValue: 0, maxValue: 99999 },
  { unitSymbol: 'kg', unitName: '千克', scale: 2, minValue: 0, maxValue: 99 },
  { unitSymbol: 'oz', unitName: '盎司', scale: 2, largerThreshold: 16, largerUnitSymbol: 'lb', minValue: 0, maxValue: 3500 },
  { unitSymbol: 'lb', unitName: '磅', scale: 2, minValue: 0, maxValue: 220 },
  { unitSymbol: '°C', unitName: '°C', scale: 0, minValue: 0, maxValue: 300 },
  { unitSymbol: '°F', unitName: '°F', scale: 0, minValue: 32, maxValue: 572 },
]

const formula = (srcUnitSymbol: string, tarUnitSymbol: string, text: string): UnitFormula => ({
  srcUnitSymbol,
  tarUnitSymbol,
  formula: text,
})

/**
 * N stands for the amount in the source unit. Each pair is listed in both directions, the second
 * undoing the first: 32 oz is 32 / 16 = 2 lb, and 2 * 16 is 32 again. A changed factor must be
 * changed in both.
 */
export const formulas = [
  formula('g', 'kg', 'N/1000'),
  formula('kg', 'g', 'N*1000'),
  formula('g', 'oz', 'N/28.3495'),
  formula('oz', 'g', 'N*28.3495'),
  formula('g', 'lb', 'N/453.592'),
  formula('lb', 'g', 'N*453.592'),
  formula('oz', 'lb', 'N/16'),
  formula('lb', 'oz', 'N*16'),
  formula('kg', 'lb', 'N*2.20462'),
  formula('lb', 'kg', 'N/2.20462'),
  formula('kg', 'oz', 'N*35.274'),
  formula('oz', 'kg', 'N/35.274'),
  formula('°C', '°F', 'N*9/5+32'),
  formula('°F', '°C', '(N-32)*5/9'),
]

/**
 * The units are copied before their names are translated, so the shared table keeps its own
 * wording for the next caller.
 */
export const unitHandlers: Handlers = {
  'POST /recipe/public/sys/unit/query': answers<typeof queryUnits>(({ say }) =>
    units.map((unit) => ({ ...unit, unitName: say(unit.unitName) })),
  ),
  'POST /recipe/public/sys/unit/queryFormula': answers<typeof queryUnitFormulas>(() => formulas),
}
