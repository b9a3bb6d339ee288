import type { StepIngredient, StoredLaneStep } from '@/services/recipes/laneSteps'

import { feedingText } from '../programs/feedingText'
import { laneConfigOf } from '../programs/laneConfigs'
import { combinationOf } from '../recipes/combinations'
import { type Kitchen, ON_KEY, type Recipe, type Spec, stepsOf } from '../recipes/records'
import { markFeeding } from './steps'

/** Changes the steps of a recipe that has come to another machine: none waits for a key or uses a box that isn't there. */
export function fitToMachine(kitchen: Kitchen, recipe: Recipe) {
  const { code, supports } = combinationOf(recipe.combinationCode)
  const hasBoxes = laneConfigOf(code, (text) => text).feedBox?.enable
  const accepted = supports.supportEnterKeyAsCondition
  const [startsOnKey, endsOnKey] = [accepted === 1 || accepted === 2, accepted === 0 || accepted === 2]
  markFeeding(kitchen, recipe)
  for (const spec of recipe.specs) {
    for (const step of stepsOf(spec)) {
      if (step.startCondition === ON_KEY && !startsOnKey) step.startCondition = null
      if (step.endCondition === ON_KEY && !endsOnKey) step.endCondition = null
      if (![step.startCondition, step.endCondition].includes(ON_KEY)) step.stopHeating = null
    }
    if (!hasBoxes) emptyBoxes(spec)
  }
}

/** What the boxes hold goes in at the same second as any other food. */
function emptyBoxes({ program }: Spec) {
  const unboxed = (program.feedBoxSteps ?? []).map((step): StoredLaneStep => {
    const { feedBoxs, ...data } = step.data ?? {}
    const ingredients = together((feedBoxs ?? []).flatMap((box) => box.ingredients ?? []))
    return { ...step, data: { ...data, ingredients, description: data.customizeDescription ? data.description : feedingText(ingredients) } }
  })
  program.feedBoxSteps = []
  program.ingredientSteps = [...(program.ingredientSteps ?? []), ...unboxed].sort((one, other) => (one.index ?? 0) - (other.index ?? 0))
}

/** Each food once, as a step holds it. */
function together(foods: StepIngredient[]): StepIngredient[] {
  const byName = new Map<string, StepIngredient>()
  for (const food of foods) {
    const name = food.ingredientName ?? ''
    const grams = (byName.get(name)?.ingredientQuantity ?? 0) + (food.ingredientQuantity ?? 0)
    byName.set(name, { ...food, ingredientQuantity: grams })
  }
  return [...byName.values()]
}
