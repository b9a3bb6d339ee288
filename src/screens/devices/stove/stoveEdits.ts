import type { DeviceRecipeFacts, StoveChanges, StoveRecipe } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/ServerId'

import type { StoveRow } from '../shared/currentDevice'

/** How many recipes a stove can hold. */
export const STOVE_LIMIT = 40

export const isSameRecipe = (one: { recipeId: ServerId }) => (other: { recipeId: ServerId }) =>
  String(one.recipeId) === String(other.recipeId)

export const rowsOfStove = (recipes: StoveRecipe[] | null): StoveRow[] =>
  (recipes ?? []).map((recipe) => ({ ...recipe, from: 'device', isDel: false, hasNew: recipe.deviceVersion !== recipe.version }))

/** The chosen recipes take the place of those that were added before; the stove's own rows keep their marks. */
export const withAdded = (rows: StoveRow[], chosen: DeviceRecipeFacts[]): StoveRow[] => [
  ...chosen.map((recipe): StoveRow => ({ ...recipe, from: 'add' })),
  ...rows.filter(({ from }) => from !== 'add'),
]

/** The stove's rows as they are by now, under what the user has added and with what they have marked. */
export const withEdits = (held: StoveRow[], edited: StoveRow[]): StoveRow[] => [
  ...edited.filter((row) => row.from === 'add' && !held.some(isSameRecipe(row))),
  ...held.map((row) => ({ ...row, isDel: edited.filter(({ isDel }) => isDel).some(isSameRecipe(row)) })),
]

export const keptCount = (rows: StoveRow[]) => rows.filter(({ isDel }) => !isDel).length

/** Nothing when the stove holds just what the rows say. */
export function changesOf(rows: StoveRow[]): StoveChanges | undefined {
  const idsOf = (isMeant: (row: StoveRow) => unknown) => rows.filter(isMeant).map(({ recipeId }) => recipeId)
  const changes = {
    add: idsOf(({ from }) => from === 'add'),
    update: idsOf(({ hasNew, isDel }) => hasNew && !isDel),
    del: idsOf(({ isDel }) => isDel),
  }
  return Object.values(changes).some((ids) => ids.length) ? changes : undefined
}
