import { roundTo } from '@/core/numbers'
import type { SpecValueScope } from '@/services/recipes/combinations'
import type { StepIngredient, StoredLaneSteps } from '@/services/recipes/laneSteps'
import { isSameId } from '@/services/recipes/ServerId'
import type { RecipeSpec } from '@/services/recipes/specs'

import { kindOf } from '../lines/draftLines'
import { type UnitSystem, unitTransValue, weightUnit } from './units'

/** Where the output weight of a spec comes from: the user, or the sum of its foods. */
export const SpecValueSource = { Hand: 1, Smart: 2 } as const

/** The output weights, in kg, that a recipe allows: those of its device, as far as that names any. */
export const boundsOf = (scope?: SpecValueScope | null): SpecValueScope => [scope?.[0] ?? 0.01, scope?.[1] ?? 99.99]

type Weight = number | string | null | undefined
type Program = StoredLaneSteps | null | undefined
type SpecContent = {
  recipeIngredients?: StepIngredient[] | null
  recipeLaneSteps?: Program
  specValueScope?: SpecValueScope | null
  unitSystem?: UnitSystem
}

export const getSpecValueSource = (stored: Weight): 1 | 2 => (Number(stored) === 1 ? 1 : 2)

/** A spec that comes without the source of its weight keeps the one that is known of it. */
export const withKnownSource = <S extends Partial<RecipeSpec>>(spec: S, { specId, specValueSource }: Partial<RecipeSpec>): S =>
  isSameId(spec.specId, specId) && spec.specValueSource == null && specValueSource != null ? { ...spec, specValueSource } : spec

export function isSameSpecValue(one: Weight, other: Weight): boolean {
  if (one == null || other == null) return one == null && other == null
  return Math.abs(Number(one) - Number(other)) < 1e-8
}

/** All that the steps put into the pot, by hand or from a box. */
export const laneLines = (program: Program): StepIngredient[] => [
  ...(program?.ingredientSteps ?? []).flatMap(({ data }) => data?.ingredients ?? []),
  ...(program?.feedBoxSteps ?? []).flatMap(({ data }) => data?.feedBoxs ?? []).flatMap(({ ingredients }) => ingredients ?? []),
]

const usedFoods = (lines?: StepIngredient[] | null) =>
  (lines ?? []).filter((line) => kindOf(line) === 0 && Number(line.ingredientQuantity) > 0)

/** A unit without a formula is a name for grams, such as the "克" of the merchants' own ingredients. */
function toKg({ ingredientUnit, ingredientQuantity }: StepIngredient): number {
  const amount = Number(ingredientQuantity)
  return unitTransValue('kg', ingredientUnit || 'g', amount) ?? unitTransValue('kg', 'g', amount) ?? NaN
}

/**
 * The weight, in kg, of all foods that the steps use, planned or not, else of those that the spec plans. Null when there is nothing
 * to weigh, and NaN, which must not be saved, when a formula is missing.
 */
export function calculateSmartSpecValue({
  recipeIngredients,
  recipeLaneSteps,
  specValueScope,
  unitSystem = '',
}: SpecContent): number | null {
  const laneFoods = usedFoods(laneLines(recipeLaneSteps))
  const foods = laneFoods.length ? laneFoods : usedFoods(recipeIngredients)
  if (!foods.length) return null
  const unit = weightUnit(unitSystem)
  const shown = (kg: number) => unitTransValue(unit, 'kg', kg) ?? NaN
  const sum = shown(foods.reduce((total, line) => total + toKg(line), 0))
  const [min, max] = boundsOf(specValueScope)
  return roundTo(unitTransValue('kg', unit, roundTo(Math.min(Math.max(sum, shown(min)), shown(max)), 3)) ?? NaN, 8)
}

export function hasLaneFoodUsageChanged(before: Program, after: Program): boolean {
  const [one, other] = [usageOf(before), usageOf(after)]
  return one.size !== other.size || [...one].some(([code, kg]) => !isSameSpecValue(kg, other.get(code)))
}

function usageOf(program: Program): Map<string, number> {
  const usage = new Map<string, number>()
  for (const line of usedFoods(laneLines(program))) {
    const code = String(line.ingredientCode)
    usage.set(code, (usage.get(code) ?? 0) + toKg(line))
  }
  return usage
}
