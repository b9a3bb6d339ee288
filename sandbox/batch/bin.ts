/*
 * Lists a caller's deleted recipes, puts them back, or removes them for good. Both batch actions
 * run through one wrapper that checks the permission, looks up each id in the caller's bin and
 * answers with just the recipes that could not be handled. A recipe is in the bin as long as its
 * `deletedAt` is set and it still stands in the kitchen's list.
 */
import type { Permission } from '@/core/auth'
import type { queryRecipeRecycleBin, restoreRecipe } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'

import { needs } from '../authorisation/permissions'
import { answers, type Caller, type Handlers } from '../frame/answers'
import { findMerchant } from '../merchants/scope'
import { kitchenOf, managedBy } from '../recipes/kitchens'
import { pageOfRecipes } from '../recipes/lists'
import type { Recipe } from '../recipes/records'

/** What was deleted last comes first. */
const binOf = (caller: Caller) =>
  kitchenOf(caller)
    .recipes.filter(({ deletedAt }) => deletedAt !== undefined)
    .filter(managedBy(caller))
    .sort((one, other) => other.deletedAt! - one.deletedAt!)

/** `take` gives its reason when it leaves a recipe in the bin. */
const takesFromBin = (permission: Permission, take: (caller: Caller, recipe: Recipe) => string | undefined) =>
  answers<typeof restoreRecipe, { recipeIds: ServerId[] }>((call) => {
    // The bin is searched anew for each id, so an id given twice succeeds once and is then
    // reported as 菜谱不存在.
    needs(call, permission)
    return call.body.recipeIds.flatMap((id) => {
      const recipe = binOf(call).find(({ recipeId }) => recipeId === Number(id))
      const reason = recipe ? take(call, recipe) : '菜谱不存在'
      return reason ? { recipeName: recipe?.recipeName ?? null, error: call.say(reason) } : []
    })
  })

export const binHandlers: Handlers = {
  'POST /recipe/merchant/recipe/recyclebin/query': answers<typeof queryRecipeRecycleBin>((call) => pageOfRecipes(call, binOf(call))),
  'POST /recipe/merchant/recipe/recyclebin/recovery': takesFromBin('rapp_my_recipe_recovery', (caller, recipe) => {
    // Without a merchant the optional chain gives undefined, so the organisation check is passed
    // over.
    if (findMerchant(caller)?.orgs.every(({ orgId }) => orgId !== recipe.orgId)) return '所属组织已删除'
    recipe.deletedAt = undefined
  }),
  'POST /recipe/merchant/recipe/recyclebin/delete': takesFromBin('rapp_my_recipe_del_forever', (caller, recipe) => {
    const kitchen = kitchenOf(caller)
    // Puts a new array in place of the old one, so read `kitchen.recipes` again afterwards.
    kitchen.recipes = kitchen.recipes.filter((other) => other !== recipe)
    return undefined
  }),
}
