/*
 * Works out which planned ingredients are still to be placed: it adds up what the steps use by
 * ingredient code, then subtracts that from the preset's items.
 */
import { roundTo } from '@/core/numbers'
import type { LaneStep, PresetGroup, StepIngredient } from '@/services/recipes/laneSteps'

/** The preset group whose items have nothing to do with each other. */
export const LOOSE_ITEMS = 'others'
/** Grams that are not worth offering. */
const CRUMBS = 0.1

export type RemainingGroup = PresetGroup & { ingredientList: StepIngredient[] }
type Holder = Pick<LaneStep, 'data'>

/** What the steps have left of the spec's planned ingredients. */
export function getFinalPreset(preset: PresetGroup[], ingredientSteps: Holder[], feedBoxSteps: Holder[] = []): RemainingGroup[] {
  const rows = [
    ...ingredientSteps.flatMap(({ data }) => data?.ingredients ?? []),
    ...feedBoxSteps.flatMap(({ data }) => data?.feedBoxs ?? []).flatMap(({ ingredients }) => ingredients ?? []),
  ]
  const placed = new Map<StepIngredient['ingredientCode'], number>()
  for (const { ingredientCode, ingredientQuantity } of rows) {
    // Rows without a code can't be matched and are skipped; a missing quantity adds 0 but still
    // marks the code as used.
    if (ingredientCode) placed.set(ingredientCode, (placed.get(ingredientCode) ?? 0) + (ingredientQuantity ?? 0))
  }
  function remainderOf(item: StepIngredient): StepIngredient[] {
    const used = placed.get(item.ingredientCode)
    // An item that no step uses stays as it is, even without a quantity.
    if (used === undefined) return [item]
    // Of 300 with 120 used, 180 remain; of 5 with 4.95 used, the 0.05 left is dropped.
    const ingredientQuantity = roundTo((item.ingredientQuantity ?? 0) - used, 2)
    return ingredientQuantity > CRUMBS ? [{ ...item, ingredientQuantity }] : []
  }
  // A group whose items are all used up disappears.
  return preset
    .map((group) => ({ ...group, ingredientList: (group.ingredientList ?? []).flatMap(remainderOf) }))
    .filter(({ ingredientList }) => ingredientList.length)
}

export const namesOf = (items: StepIngredient[]): string =>
  items
    .map(({ ingredientName }) => ingredientName?.trim())
    .filter(Boolean)
    .join('、')
