/*
 * Sends the full set of a recipe's group ids through the recipe queue, then updates the state.
 */
import { Failure } from '@/core/Failure'
import { dispatch } from '@/core/state'
import { changeRecipe } from '@/screens/recipe-editor/shared/recipeQueue'
import { type RecipeGroup, selectGroup } from '@/services/recipes/groups'
import type { ServerId } from '@/services/recipes/ServerId'

/** Puts the recipe that is being edited into these groups; the editor and the user's list follow. */
export async function saveGroups(recipeId: ServerId, recipeGroups: RecipeGroup[], refused: string) {
  const send = async () => {
    const { code, msg } = await selectGroup({ recipeId, groupIds: recipeGroups.map(({ groupId }) => groupId) })
    if (code !== 0) throw new Failure(msg || refused)
  }
  // If this rejects, neither dispatch below runs.
  await changeRecipe(recipeId, send, () => dispatch({ type: 'recipe/updateGroup', payload: recipeGroups }))
  // This reads the recipe from the server again, so it must follow the change; nobody waits for
  // it.
  void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId, recipeGroups } } })
  dispatch({ type: 'recipe/updateStatus', payload: 0 })
}
