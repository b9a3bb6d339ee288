import type { PotField, StepIngredient, StoredLaneStep } from '@/services/recipes/laneSteps'

import { feedingText } from '../programs/feedingText'
import { laneConfigOf } from '../programs/laneConfigs'
import { combinationOf } from '../recipes/combinations'
import { type Kitchen, ON_KEY, type Recipe, type Spec, stepsOf } from '../recipes/records'
import { markFeeding } from './steps'

/** Changes the steps of a recipe that has come to another machine: none waits for what can't come there or uses a box that isn't there. */
export function fitToMachine(kitchen: Kitchen, recipe: Recipe) {
  const { code, supports } = combinationOf(recipe.combinationCode)
  const { device, feedBox } = laneConfigOf(code, (text) => text)
  const settings = new Set((device?.data ?? []).map(({ name }) => name))
  const accepted = supports.supportEnterKeyAsCondition
  const [startsOnKey, endsOnKey] = [accepted === 1 || accepted === 2, accepted === 0 || accepted === 2]
  markFeeding(kitchen, recipe)
  for (const spec of recipe.specs) {
    for (const step of stepsOf(spec)) {
      if (step.startCondition === ON_KEY && !startsOnKey) step.startCondition = null
      if (step.endCondition === ON_KEY && !endsOnKey) step.endCondition = null
      if (![step.startCondition, step.endCondition].includes(ON_KEY)) step.stopHeating = null
      fitHeat(step, settings)
    }
    if (!feedBox?.enable) emptyBoxes(spec)
  }
}

/** What a pot can be heated to. */
const targets = ['temperature', 'fryTemperature', 'oilTemperature', 'potTemperature', 'rgTempLoop', 'szTempLoop'] as const

/** No step may wait for a heat that the machine can't reach, and a fire that was put out by such a setting is put out by power. */
function fitHeat(step: StoredLaneStep, settings: Set<PotField>) {
  const data = step.data ?? {}
  const aims = targets.filter((field) => data[field])
  if (step.endCondition !== ON_KEY && !(aims.length ? aims : targets).some((field) => settings.has(field))) step.endCondition = null
  if (!aims.some((field) => !settings.has(field) && Number(data[field]) === 0)) return
  for (const field of [...targets, 'cookScene', 'temperatureLevel'] as const) delete data[field]
  data.power = '0'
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
