import { EndedError } from '@/core/Failure'
import { dataOf } from '@/services/http/dataOf'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { getSpecList } from '@/services/recipes/specs'

import { readRecipe } from './recipeQueue'

/** The specs whose foods have changed since their output weight was worked out, each with the work that makes up for it. */
export const owedWeights = new Map<string, { recipeId: ServerId; pay: () => Promise<boolean> }>()

/** Before a recipe is tested. The work has told its own failure. */
export async function payOwedWeights(recipeId: ServerId) {
  const owed = [...owedWeights].filter(([, debt]) => isSameId(debt.recipeId, recipeId))
  if (!owed.length) return
  const specs = dataOf(await readRecipe(recipeId, () => getSpecList(recipeId))) ?? []
  for (const [id, { pay }] of owed) {
    if (!specs.some(({ specId }) => isSameId(specId, id))) owedWeights.delete(id)
    else if (!(await pay())) throw new EndedError()
  }
}
