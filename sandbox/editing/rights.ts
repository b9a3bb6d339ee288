/*
 * Finds the recipe or spec that a request wants to change and lets it through only after a
 * permission check.
 */
import type { ServerId } from '@/services/recipes/ServerId'

import { needs } from '../authorisation/permissions'
import type { Caller } from '../frame/answers'
import { change, recipeOf, specOf } from '../recipes/kitchens'
import type { Recipe, Spec } from '../recipes/records'

/** A recipe that the caller is about to change, and may. */
export function recipeToEdit(caller: Caller, recipeId?: ServerId | null): Recipe {
  needs(caller, 'rapp_my_recipe_test_update', 'rapp_my_recipe_create')
  return change(caller, recipeOf(caller, recipeId))
}

/**
 * The spec leads to its recipe, whose rights are then checked. Writers need this and not specOf
 * alone, which would bypass recipeToEdit.
 */
export function specToEdit(caller: Caller, specId?: ServerId | null): { recipe: Recipe; spec: Spec } {
  const { recipe, spec } = specOf(caller, specId)
  return { recipe: recipeToEdit(caller, recipe.recipeId), spec }
}
