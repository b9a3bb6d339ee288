import { roundTo } from '@/core/numbers'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { StoredLaneSteps } from '@/services/recipes/laneSteps'
import type { RecipeIngredient } from '@/services/recipes/specs'
import type { UnitRecord } from '@/services/recipes/units'

import { isWithin, rangeText } from '../forms/specChecks'
import { laneLines } from '../shared/smartSpecValue'
import { shownQuantity, unitRecord, type UnitSystem, unitTransValue } from '../shared/units'

export type QuantityEntry = { text: string; unit: UnitRecord; unitSystem: UnitSystem }

/** What a typed quantity means for its line: new grams, the reason why it is refused, or neither where it is what the line shows. */
export function readQuantity(
  { text, unit, unitSystem }: QuantityEntry,
  line: RecipeIngredient,
  program?: StoredLaneSteps | null,
): { grams?: number; refusal?: Translated } {
  const { unitSymbol } = unit
  const record = unitRecord(unitSymbol)
  if (record && !text) return { refusal: translate('请填写使用量') }
  const value = parseFloat(text) || 0

  // What is shown is rounded, and must not take the place of what is stored.
  const shown = shownQuantity(line.ingredientQuantity, unitSystem)
  if (line.ingredientQuantity != null && value === shown.value && unitSymbol === (shown.unitSymbol ?? 'g')) return {}

  const range = { min: record?.minValue ?? 0, max: record?.maxValue ?? Infinity }
  if (!isWithin(value, range)) return { refusal: rangeText(range) }

  const usedGrams = laneLines(program)
    .filter(({ ingredientCode }) => ingredientCode && ingredientCode === line.ingredientCode)
    .reduce((sum, { ingredientQuantity }) => sum + Number(ingredientQuantity ?? 0), 0)
  const used = unitTransValue(unitSymbol, 'g', usedGrams)
  const grams = unitTransValue('g', unitSymbol, value)
  if (used === undefined || grams === undefined || (!record && unitSymbol !== 'g')) return { refusal: translate('保存失败') }
  if (value < roundTo(used, 2)) return { refusal: joinPieces(translate('使用量不能小于泳道用量'), roundTo(used, 2), unit.unitName) }
  return { grams: roundTo(grams, 10) }
}
