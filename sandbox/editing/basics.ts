/*
 * Creates recipes and changes what belongs to a recipe as a whole: name, description, images, the
 * dynamic spec switch and the machine it is made for. Except for creation, the handlers get their
 * recipe from recipeToEdit, which checks the rights, and then write to that object directly.
 */
import type { updateDeviceProduct } from '@/services/recipes/combinations'
import type { createRecipe, enableDynamicSpecQty, modifyRecord, RecipeBasics, updateBasic, updateImages } from '@/services/recipes/recipe'

import { needs } from '../authorisation/permissions'
import { answers, type Handlers, Refusal } from '../frame/answers'
import { combinationOf } from '../recipes/combinations'
import { kitchenOf, madeBy } from '../recipes/kitchens'
import { addRecipe, newSpec } from '../recipes/records'
import { detailOf } from '../recipes/views'
import { fitToMachine } from './fitToMachine'
import { recipeToEdit } from './rights'
import { addSpec } from './specs'

/**
 * A name of spaces alone is refused like a missing one; any other is stored without the spaces
 * around it.
 */
function checkedName(name?: string | null): string {
  if (!name?.trim()) throw new Refusal(4001, '菜谱名称不能为空')
  return name.trim()
}

export const basicHandlers: Handlers = {
  'POST /recipe/orgRecipe/recipe/create': answers<typeof createRecipe>((call) => {
    needs(call, 'rapp_my_recipe_create')
    const { recipeName, deviceProduct, orgId, specCopies, copiesUnitCode } = call.body
    const kitchen = kitchenOf(call)
    const { code } = combinationOf(deviceProduct.combinationCode)
    // checkedName runs before addRecipe is entered, so a refused name leaves no recipe behind.
    const recipe = addRecipe(kitchen, { ...madeBy(call, orgId), recipeName: checkedName(recipeName), combinationCode: code })
    // A recipe starts with one spec. The empty name is only a placeholder, since addSpec puts a
    // numbered one in its place.
    addSpec(call, recipe, newSpec(kitchen, { specName: '' }), { specCopies, copiesUnitCode })
    return detailOf(call, recipe)
  }),
  'POST /recipe/v2/recipe/updateBasic': answers<typeof updateBasic, RecipeBasics>((call) => {
    const { recipeId, recipeName, recipeDesc } = call.body
    // A request without a description clears the stored one.
    Object.assign(recipeToEdit(call, recipeId), { recipeName: checkedName(recipeName), recipeDesc: recipeDesc ?? '' })
  }),
  'POST /recipe/v2/recipe/updateImages': answers<typeof updateImages>((call) => {
    recipeToEdit(call, call.body.recipeId).images = call.body.images
  }),
  'POST /recipe/recipe/enableDynamicSpecQty': answers<typeof enableDynamicSpecQty>((call) => {
    recipeToEdit(call, call.body.recipeId).enableDynamicSpecQty = call.body.enableDynamicSpecQty
  }),
  'POST /recipe/v2/recipe/updateDeviceProduct': answers<typeof updateDeviceProduct>((call) => {
    const { code, specLimit } = combinationOf(call.body.combinationCode)
    const recipe = recipeToEdit(call, call.body.recipeId)
    // Specs beyond the new machine's limit are cut from the end: with a limit of 1, only the first
    // of three stays. The new code has to be set before fitToMachine, which reads it from the
    // recipe.
    Object.assign(recipe, { combinationCode: code, specs: recipe.specs.slice(0, specLimit) })
    fitToMachine(kitchenOf(call), recipe)
  }),
  'POST /recipe/recipe/modifyRecord/create': answers<typeof modifyRecord>((call) => void recipeToEdit(call, call.body.recipeId)),
}
