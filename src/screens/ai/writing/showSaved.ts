import { dispatch, getState } from '@/core/state'
import { isSameId, type ServerId } from '@/services/recipes/calls'

/** Lets the recipe's row and its open editor read what a save has changed. A failed save counts too: only its answer may be lost. */
export function showSaved(spec: { recipeId: ServerId; specId: ServerId }) {
  const { recipeId } = spec
  void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
  if (!isSameId(getState().recipe?.recipeData.recipeId, recipeId)) return
  dispatch({ type: 'recipe/getNatureDetail', payload: spec }).catch(() => {})
}
