import type { StepIngredient } from '@/services/recipes/laneSteps'

import { feedingText } from '../programs/feedingText'
import { dispensedCodes } from '../recipes/pantry'
import { type Kitchen, type Line, type Recipe, type Spec, stepsOf, usedInSteps } from '../recipes/records'

export const isUseOf = (line: Line) => (used: StepIngredient) =>
  used.ingredientCode ? used.ingredientCode === line.ingredientCode : used.ingredientName === line.ingredientName

/** What the steps put into the pot of a line, in grams. */
export const usageOf = (spec: Spec, line: Line) =>
  Number(
    usedInSteps(spec)
      .filter(isUseOf(line))
      .reduce((grams, used) => grams + (used.ingredientQuantity ?? 0), 0)
      .toFixed(4),
  )

/** Changes what the steps put into the pot; null takes an ingredient out, and a step that has none left goes with it. */
export function changeUses(spec: Spec, changeOf: (used: StepIngredient) => StepIngredient | null) {
  const changed = (ingredients?: StepIngredient[] | null) => (ingredients ?? []).flatMap((used) => changeOf(used) ?? [])
  const { program } = spec
  program.ingredientSteps = program.ingredientSteps?.filter(({ data }) => !data?.ingredients?.length || changed(data.ingredients).length)
  for (const { data } of stepsOf(spec)) {
    for (const box of data?.feedBoxs ?? []) box.ingredients = changed(box.ingredients)
    if (!data?.ingredients) continue
    const [before, after] = [data.ingredients, changed(data.ingredients)]
    data.ingredients = after
    if (data.customizeDescription || before.every((used, at) => used === after[at])) continue
    data.description = feedingText(after)
  }
}

/** Marks in a recipe's steps what its machine feeds by itself. */
export function markFeeding(kitchen: Kitchen, { combinationCode, specs }: Recipe) {
  const dispensed = dispensedCodes(kitchen, combinationCode)
  const marked = (used: StepIngredient) => {
    const auto = dispensed.includes(used.ingredientCode ?? '')
    return auto === Boolean(used.auto) ? used : { ...used, auto }
  }
  for (const spec of specs) changeUses(spec, marked)
}
