import type { Assignment, DeviceRecipeFilter, Removal, StoreDeviceRecipe } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/ServerId'

/** The ticked recipes, or under select-all those that are not: it covers rows that aren't loaded, too. */
export type Selection = { isAll: boolean; ids: ServerId[] }

/** The loaded rows of a list, with the number of all its rows and the filter that they answer. */
export type Listed = { ids: ServerId[]; total: number; filter: DeviceRecipeFilter }

export const isTicked = ({ isAll, ids }: Selection, id: ServerId) => ids.includes(id) !== isAll

/** Whether a filter can find a recipe, as far as its row tells: a row doesn't say in which groups the recipe is. */
export const mayBeFoundBy =
  ({ recipeName, recipeStatusIn }: DeviceRecipeFilter) =>
  (recipe: StoreDeviceRecipe) =>
    (recipe.recipeName ?? '').includes(recipeName ?? '') && (!recipeStatusIn || recipeStatusIn.includes(recipe.recipeStatus ?? 0))

export function countOf(selection: Selection, listed: Listed): number {
  if (!selection.isAll) return selection.ids.length
  return Math.max(listed.ids.filter((id) => isTicked(selection, id)).length, listed.total - selection.ids.length)
}

export function isAllSelected(selection: Selection, listed: Listed): boolean {
  const count = countOf(selection, listed)
  return count > 0 && count === listed.total && (selection.isAll || selection.ids.every((id) => listed.ids.includes(id)))
}

const narrowedBy = ({ recipeName, recipeStatusIn }: DeviceRecipeFilter) => ({
  recipeName: recipeName || undefined,
  recipeStatusIn: recipeStatusIn ?? undefined,
})

export type BatchTarget = { cgid: string; enabled: boolean }

export function assignmentOf(target: BatchTarget, { isAll, ids }: Selection, { filter }: Listed): Assignment {
  if (!isAll) return { ...target, selectAll: false, recipeIds: ids }
  return { ...target, selectAll: true, excludeRecipeIds: ids, ...narrowedBy(filter), groupIds: filter.groupIds ?? [] }
}

export function removalOf(target: BatchTarget, { isAll, ids }: Selection, { filter }: Listed): Removal {
  if (!isAll) return { ...target, removeAll: false, recipeIds: ids }
  return { ...target, removeAll: true, exceptRecipeIds: ids, ...narrowedBy(filter) }
}
