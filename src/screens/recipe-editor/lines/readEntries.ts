import { roundTo } from '@/core/numbers'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { SpecValueScope } from '@/services/recipes/combinations'
import type { RecipeSpec } from '@/services/recipes/specs'

import { inKg, isWithin, rangeText, SERVINGS, transValueToLB, weightRange } from '../forms/specChecks'
import type { CopyUnitOption } from '../model/recipeState'
import { calculateSmartSpecValue, getSpecValueSource, isSameSpecValue, SpecValueSource } from '../shared/smartSpecValue'
import type { UnitSystem } from '../shared/units'
import { savedLinesOf } from './draftLines'

export type WeightEntry = { text: string; unitSystem: UnitSystem }

/** What an entry means for its spec: a change, the reason why it is refused, or neither where it is what is saved. */
type Reading = { change?: Partial<RecipeSpec>; refusal?: Translated }

const isHandWeight = (spec: RecipeSpec) => getSpecValueSource(spec.specValueSource) === SpecValueSource.Hand

export function readServings(specCopies: number, spec: RecipeSpec, units: CopyUnitOption[] = []): Reading {
  if (!isWithin(specCopies, SERVINGS)) return { refusal: rangeText(SERVINGS) }
  const copiesUnitCode = spec.copiesUnitCode || units.find(({ defaultUnit }) => defaultUnit)?.value
  return { change: { specCopies, copiesUnitCode } }
}

/** An empty field stands for no weight. */
export function readWeight({ text, unitSystem }: WeightEntry, spec: RecipeSpec, scope?: SpecValueScope | null): Reading {
  const value = parseFloat(text)
  const isEmpty = Number.isNaN(value)
  const range = weightRange(scope, unitSystem)
  if (!isEmpty && !range) return { refusal: translate('保存失败') }
  if (!isEmpty && range && !isWithin(value, range)) return { refusal: rangeText(range) }
  const specValue = isEmpty ? null : roundTo(inKg(value, unitSystem), 8)
  // What is shown is rounded, and must not take the place of what is stored.
  const isAsShown = value === transValueToLB(spec.specValue, unitSystem) || isSameSpecValue(specValue, spec.specValue)
  return isHandWeight(spec) && isAsShown ? {} : { change: { specValue, specValueSource: SpecValueSource.Hand } }
}

/** The weight that follows the foods, where it isn't what is saved; NaN when it can't be worked out. */
export function smartWeight(
  spec: RecipeSpec,
  unitSystem: UnitSystem,
  specValueScope?: SpecValueScope | null,
): Partial<RecipeSpec> | undefined {
  if (isHandWeight(spec)) return undefined
  const { recipeLaneSteps } = spec
  const specValue = calculateSmartSpecValue({ recipeIngredients: savedLinesOf(spec), recipeLaneSteps, specValueScope, unitSystem })
  const isSaved = isSameSpecValue(specValue, spec.specValue) && spec.specValueSource === SpecValueSource.Smart
  return isSaved ? undefined : { specValue, specValueSource: SpecValueSource.Smart }
}
