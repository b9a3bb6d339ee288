import type { StepIngredient } from '@/services/recipes/laneSteps'

import { type Line, type Spec, stepsOf } from '../recipes/records'

export const isUseOf = (line: Line) => (used: StepIngredient) =>
  used.ingredientCode ? used.ingredientCode === line.ingredientCode : used.ingredientName === line.ingredientName

/** Changes what the steps put into the pot; null takes an ingredient out, and a step that has none left goes with it. */
export function changeUses(spec: Spec, changeOf: (used: StepIngredient) => StepIngredient | null) {
  const changed = (ingredients?: StepIngredient[] | null) => (ingredients ?? []).flatMap((used) => changeOf(used) ?? [])
  for (const { data } of stepsOf(spec)) {
    for (const box of data?.feedBoxs ?? []) box.ingredients = changed(box.ingredients)
    if (!data?.ingredients) continue
    const [before, after] = [data.ingredients, changed(data.ingredients)]
    data.ingredients = after
    if (data.customizeDescription || before.every((used, at) => used === after[at])) continue
    data.description = `加入${after.map((used) => `${used.ingredientName}${used.ingredientQuantity}克`).join('、')}`
  }
  spec.program.ingredientSteps = spec.program.ingredientSteps?.filter(({ data }) => data?.ingredients?.length)
}
