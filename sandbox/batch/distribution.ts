/*
 * Decides which organisations may use which recipes, and names the people who added recipes.
 * Assigning and removing edit the `usableBy` list of each recipe, while the switch of
 * `syncParentRecipe` changes what an organisation takes over from its parent. The two batch
 * handlers look up organisations and recipes first and write last, so a lookup that throws leaves
 * nothing half changed.
 */
import type { CreatorRow, 查询商家菜谱添加者, 查询组织菜谱添加者 } from '@/services/recipes/creators'
import type { 切换同步上级菜谱, 批量分配菜谱使用权给组织, 批量移除组织的菜谱使用权 } from '@/services/recipes/library'

import { needs } from '../authorisation/permissions'
import { settleLoads } from '../devices/carried'
import { answers, type Handlers, Refusal } from '../frame/answers'
import { merchantOf, ownOrg } from '../merchants/scope'
import { kitchenOf, liveRecipes, recipeOf, usableAt } from '../recipes/kitchens'
import { creatorsOf, recipesOfOrg } from '../recipes/lists'

export const distributionHandlers: Handlers = {
  'GET /recipe/orgRecipe/queryOrgRecipeUserUid': answers<typeof 查询组织菜谱添加者, { orgId: string }, CreatorRow[]>((call) =>
    creatorsOf(call, recipesOfOrg(call, call.query.orgId)),
  ),
  'GET /recipe/orgRecipe/queryMerchantRecipeUserUid': answers<typeof 查询商家菜谱添加者, unknown, CreatorRow[]>((call) =>
    creatorsOf(call, liveRecipes(kitchenOf(call))),
  ),

  'POST /recipe/orgRecipe/batchAssignUsable': answers<typeof 批量分配菜谱使用权给组织>((call) => {
    needs(call, 'rapp_my_recipe_assign', 'rapp_org_recipe_assign')
    const targets = call.body.targetOrgIds.map((id) => ownOrg(call, id).orgId)
    const recipes = call.body.recipes.map(({ recipeId }) => recipeOf(call, recipeId))
    settleLoads(call.world, merchantOf(call).merchantId)
    // The set keeps each organisation once: [A, B] with targets [B, C] becomes [A, B, C].
    for (const recipe of recipes) recipe.usableBy = [...new Set([...recipe.usableBy, ...targets])]
  }),
  'POST /recipe/orgRecipe/batchRemoveUsable': answers<typeof 批量移除组织的菜谱使用权>((call) => {
    needs(call, 'rapp_my_recipe_remove', 'rapp_org_recipe_remove')
    const targets = call.body.orgIds.map((id) => ownOrg(call, id))
    const recipes = call.body.recipeIds.map((id) => recipeOf(call, id))
    const ids = targets.map(({ orgId }) => orgId)
    // Copies that show the lists as they would be; the real recipes stay untouched until the
    // refusal below is ruled out.
    const left = recipes.map((recipe) => ({ ...recipe, usableBy: recipe.usableBy.filter((id) => !ids.includes(id)) }))
    const { orgs } = merchantOf(call)
    // True when at least one target can use a recipe now but could not afterwards.
    const isLost = ids.map((id) => usableAt(orgs, id)).some((may) => recipes.some((recipe, at) => may(recipe) && !may(left[at]!)))
    const isFromAbove = targets.some(({ syncParentRecipe, parentOrgId = '' }) => syncParentRecipe && left.some(usableAt(orgs, parentOrgId)))
    // Say B syncs from A and a recipe has `usableBy` [A]. Removing B alone changes nothing, and as
    // A may still use the recipe, the call is refused.
    if (isFromAbove && !isLost) throw new Refusal(4010, '来自上级组织的菜谱不能回收')
    left.forEach(({ usableBy }, at) => (recipes[at]!.usableBy = usableBy))
  }),

  'POST /merchant/policy/merchantOrg/switchSyncParentRecipe': answers<typeof 切换同步上级菜谱>((call) => {
    needs(call, 'rapp_org_recipe_sync_parent')
    const org = ownOrg(call, call.body.orgId)
    if (!org.parentOrgId) throw new Refusal(4008, '该组织没有上级')
    settleLoads(call.world, merchantOf(call).merchantId)
    org.syncParentRecipe = call.body.syncParentRecipe
  }),
}
