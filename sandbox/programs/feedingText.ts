import type { StepIngredient } from '@/services/recipes/laneSteps'

const weightText = (grams: number) => (grams < 1000 ? `${Number(grams.toFixed(1))}克` : `${Number((grams / 1000).toFixed(2))}千克`)

/** How a step describes what goes into the pot: first what the machine feeds by itself, then what the cook adds. */
export function feedingText(ingredients: StepIngredient[]): string {
  const listed = (isAuto: boolean) =>
    ingredients
      .filter(({ auto }) => Boolean(auto) === isAuto)
      .map(({ ingredientName, ingredientQuantity }) => `${ingredientName} ${weightText(ingredientQuantity ?? 0)}`)
      .join('、')
  const parts = [listed(true) && `自动投放${listed(true)}`, listed(false) && `手动投放${listed(false)}`]
  return parts.filter(Boolean).join('，')
}
