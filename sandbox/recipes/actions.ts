/*
 * Answers requests that act on recipes in the caller's kitchen: reading, switching, drafting,
 * deleting, copying, tagging and compiling. Handlers that change something check a permission
 * where one applies, find their recipes, and get each existing recipe through `change` before
 * writing to it. Batches follow two patterns: changeEach skips what it may not touch and counts
 * it, while changeAll gathers every recipe before the first is written. Compiling also trims
 * planned ingredients to what the steps use, which removes surpluses that getInconsistent would
 * report.
 */
import { setTimeout as pause } from 'node:timers/promises'

import type {
  batchDeleteRecipe,
  batchSetDraft,
  copyRecipe,
  enableRecipe,
  getRecipeStatus,
  更新菜谱的修改权,
} from '@/services/recipes/library'
import type { getRecipeDetail, updateAttributes, 批量编译菜谱 } from '@/services/recipes/recipe'
import type { ServerId } from '@/services/recipes/ServerId'
import type { getInconsistent, LaneUsageMismatch } from '@/services/recipes/specs'

import { needs } from '../authorisation/permissions'
import { usageOf } from '../editing/steps'
import { answers, type Call, type Caller, type Handlers, Refusal, Reply } from '../frame/answers'
import { cuisines, tags } from './attributes'
import { change, kitchenOf, liveRecipes, madeBy, managedBy, ownerFor, recipeOf } from './kitchens'
import { addCopy, isFinished, type Kitchen, type Recipe, type Spec } from './records'
import { detailOf } from './views'

/**
 * The two kinds of id are not interchangeable: these go to recipeOf, while `merchantRecipeIds` are
 * matched against `merchantRecipeId` by entryOf.
 */
type ByRecipe = { recipeIds: ServerId[] }
type ByEntry = { merchantRecipeIds: ServerId[] }

/**
 * Number lets an id sent as text match. The result is undefined when no live recipe has the id.
 */
const entryOf = (caller: Caller, id: ServerId) =>
  liveRecipes(kitchenOf(caller)).find(({ merchantRecipeId }) => merchantRecipeId === Number(id))

/** Changes what the caller may change, and counts the rest as failed. */
function changeEach(call: Call<ByEntry>, changes: Partial<Recipe>) {
  const ids = call.body.merchantRecipeIds
  // Unknown ids drop out in the flatMap and recipes the caller does not manage in the filter. Of
  // five ids with one of each, the answer is 3 successes and 2 failures. An id sent twice counts
  // twice.
  const recipes = ids.flatMap((id) => entryOf(call, id) ?? []).filter(managedBy(call))
  for (const recipe of recipes) Object.assign(change(call, recipe), changes)
  return { success: recipes.length, fail: ids.length - recipes.length }
}

/** Changes all or none. */
function changeAll(call: Call<ByRecipe>, changes: Partial<Recipe>) {
  // The list is complete before the first assignment, so an error thrown for any id leaves no
  // recipe with the new values.
  const recipes = call.body.recipeIds.map((id) => change(call, recipeOf(call, id)))
  for (const recipe of recipes) Object.assign(recipe, changes)
}

const switchTo = (enabled: boolean) =>
  answers<typeof enableRecipe, ByRecipe>((call) => {
    needs(call, 'rapp_my_recipe_switch')
    changeAll(call, { enabled })
  })

/** The first name for a copy that no recipe has. */
export function copyName(kitchen: Kitchen, name: string): string {
  const taken = new Set(liveRecipes(kitchen).map(({ recipeName }) => recipeName))
  // The first copy has no number and the next starts at 2. If both `X-副本` and `X-副本2` are taken,
  // the result is `X-副本3`.
  let copy = `${name}-副本`
  for (let number = 2; taken.has(copy); number++) copy = `${name}-副本${number}`
  return copy
}

const mismatchesOf = (spec: Spec): LaneUsageMismatch[] =>
  spec.lines.flatMap((line) => {
    // An ingredient without a planned quantity counts as 0, so it is reported as soon as the steps
    // use some of it.
    const [presetQuantity, laneQuantity] = [line.ingredientQuantity ?? 0, usageOf(spec, line)]
    const { ingredientName } = line
    // The tolerance absorbs rounding in sums of fractions: 0.1 + 0.2 against 0.3 is no mismatch,
    // 200 against 190 is. An empty array makes flatMap drop the line.
    return Math.abs(laneQuantity - presetQuantity) < 0.005 ? [] : { specName: spec.specName, ingredientName, presetQuantity, laneQuantity }
  })

/** Plans no more of an ingredient than the steps use. */
function clearSurplus(spec: Spec) {
  // A plan of 300 with 250 used becomes 250, but 200 with 250 used stays 200, so a shortage
  // remains visible. An absent or zero quantity is left as it is, which keeps undefined out of
  // Math.min.
  for (const line of spec.lines) line.ingredientQuantity &&= Math.min(line.ingredientQuantity, usageOf(spec, line))
}

export const actionHandlers: Handlers = {
  'GET /recipe/merchant/recipe/getDetail': answers<typeof getRecipeDetail>((call) => detailOf(call, recipeOf(call, call.query.recipeId))),
  'GET /recipe/orgRecipe/getRecipeStatus': answers<typeof getRecipeStatus>((call) => recipeOf(call, call.query.recipeId).recipeStatus),

  'POST /recipe/orgRecipe/recipe/enable': switchTo(true),
  'POST /recipe/orgRecipe/recipe/disable': switchTo(false),
  'POST /recipe/orgRecipe/recipe/setDraft': answers<typeof batchSetDraft, ByEntry>((call) => {
    needs(call, 'rapp_my_recipe_set_draft', 'rapp_my_recipe_test_update')
    // Status -1 marks a draft; compiling sets it to 0.
    return changeEach(call, { recipeStatus: -1 })
  }),
  'POST /recipe/orgRecipe/recipe/delete': answers<typeof batchDeleteRecipe, ByEntry>((call) => {
    needs(call, 'rapp_my_recipe_del')
    // Deleting only stamps the time on the recipe; nothing is removed here.
    return changeEach(call, { deletedAt: call.world.now() })
  }),
  'POST /recipe/orgRecipe/recipe/copy': answers<typeof copyRecipe>((call) => {
    needs(call, 'rapp_my_recipe_create_copy')
    const [kitchen, recipe] = [kitchenOf(call), recipeOf(call, call.body.recipeId)]
    addCopy(kitchen, recipe, { ...madeBy(call, call.body.orgId), recipeName: copyName(kitchen, recipe.recipeName) })
  }),
  'POST /recipe/orgRecipe/updateRecipeEditableOrg': answers<typeof 更新菜谱的修改权>((call) => {
    needs(call, 'rapp_my_recipe_test_update')
    // Only the first organisation in the list is used, and any former organisation's name is
    // cleared.
    changeAll(call, { orgId: ownerFor(call, call.body.orgIds[0]), formerOrgName: undefined })
  }),

  'POST /recipe/v2/recipe/updateAttributes': answers<typeof updateAttributes>((call) => {
    const { recipeId, cuisineCode, recipeTags } = call.body
    // Both checks come before the change, so an unknown code leaves the recipe untouched.
    if (cuisineCode && !cuisines.some((one) => one.cuisineCode === cuisineCode)) throw new Refusal(4040, '菜系不存在')
    if (recipeTags.some((code) => !tags.some(({ tagCode }) => tagCode === code))) throw new Refusal(4040, '标签不存在')
    // The tags are replaced, not merged, and leaving out the cuisine clears it.
    Object.assign(change(call, recipeOf(call, recipeId)), { cuisineCode: cuisineCode ?? '', tagCodes: recipeTags })
  }),

  'GET /recipe/v2/recipe/ingredient/getInconsistent': answers<typeof getInconsistent, { recipeId: string }>((call) =>
    recipeOf(call, call.query.recipeId).specs.flatMap(mismatchesOf),
  ),
  'POST /recipe/orgRecipe/recipe/compile': answers<typeof 批量编译菜谱>(async (call) => {
    needs(call, 'rapp_my_recipe_test_submit')
    await pause(call.world.compileTime)
    // Recipes are taken in turn and the first that cannot be compiled ends the request; those
    // before it have already been changed.
    for (const id of call.body.merchantRecipeIds) {
      const recipe = entryOf(call, id)
      if (!recipe) throw new Refusal(4040, '菜谱不存在')
      // This failure is returned as a reply with its own code and data, not thrown as a Refusal.
      if (recipe.needsService) return new Reply(200, { code: 5101, msg: call.say('菜谱编译异常，请联系客服'), data: 0 })
      // The length is tested too, because `every` is true for an empty list.
      if (!recipe.specs.length || !recipe.specs.every(isFinished)) throw new Refusal(5102, '烹饪步骤缺少结束步骤，请先完成录制')
      // Called before the specs are altered, so that an error thrown here leaves their quantities
      // alone.
      change(call, recipe).recipeStatus = 0
      recipe.specs.forEach(clearSurplus)
    }
  }),
}
