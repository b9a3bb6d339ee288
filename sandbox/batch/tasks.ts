/*
 * Starts the long-running work on many recipes: sharing them, copying them, and gathering specs
 * into one recipe. Each handler checks permissions and looks up its items at once, then hands
 * `startTask` the items and a `run` function for a single one. An unknown id can thus fail the
 * request itself, while trouble inside `run` belongs to the task's outcomes.
 */
import type { aggregateSpecs, batchCopy } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import type { batchShareRecipe } from '@/services/recipes/sharing'
import type { TaskExtend } from '@/services/tasks'

import { needs } from '../authorisation/permissions'
import { fitToMachine } from '../editing/fitToMachine'
import { recipeToEdit } from '../editing/rights'
import { addSpec } from '../editing/specs'
import { answers, type Caller, type Handlers, Refusal, toOtherSpace } from '../frame/answers'
import { copyName } from '../recipes/actions'
import { combinationOf } from '../recipes/combinations'
import { kitchenOf, madeBy, managedBy, recipeOf, specOf } from '../recipes/kitchens'
import { addCopy, addRecipe, copyOfSpec, type Recipe, type Spec } from '../recipes/records'
import { shareTo } from '../recipes/sharing'
import { type Outcome, startTask } from '../tasks/runner'

/**
 * An outcome with a reason counts as failed; the others are left out.
 */
const failedNames = (outcomes: Outcome<Recipe>[]): TaskExtend => ({
  failRecipes: outcomes.flatMap(({ item, reason }) => (reason ? { name: item.recipeName } : [])),
})

function startForEach(caller: Caller, taskName: string, recipeIds: ServerId[], run: (recipe: Recipe) => void) {
  const items = recipeIds.map((id) => recipeOf(caller, id))
  return startTask(caller, { taskName, items, run, nameOf: ({ recipeName }) => recipeName, extend: failedNames })
}

export const taskHandlers: Handlers = {
  'POST /recipe/merchant/recipe/batchShare': toOtherSpace(
    answers<typeof batchShareRecipe>((call) => {
      needs(call, 'rapp_my_recipe_share')
      return startForEach(call, 'merchant-recipe-batch-share', call.body.recipeIds, (recipe) => shareTo(call, recipe, call.body.merchantId))
    }),
  ),

  'POST /recipe/orgRecipe/recipe/batchCopy': answers<typeof batchCopy>((call) => {
    needs(call, 'rapp_my_recipe_create_copy')
    const { recipeIds, deviceProduct } = call.body
    // Stays empty when no device is asked for, and each copy then keeps the combination of its own
    // source.
    const [kitchen, chosen] = [kitchenOf(call), deviceProduct && combinationOf(deviceProduct.combinationCode).code]
    return startForEach(call, 'merchant-recipe-batch-copy', recipeIds, (recipe) => {
      const combinationCode = chosen ?? recipe.combinationCode
      // The copy joins the source's organisation only if the caller manages the recipe and it has
      // no `formerOrgName`; otherwise the organisation is passed as "".
      const copy = addCopy(kitchen, recipe, {
        ...madeBy(call, managedBy(call)(recipe) && !recipe.formerOrgName ? recipe.orgId : ''),
        combinationCode,
        recipeName: copyName(kitchen, recipe.recipeName),
        // Other machines have yet to test it.
        recipeStatus: combinationCode === recipe.combinationCode ? recipe.recipeStatus : -1,
      })
      if (chosen) fitToMachine(kitchen, copy)
    })
  }),

  'POST /recipe/orgRecipe/recipe/agg': answers<typeof aggregateSpecs>((call) => {
    needs(call, 'rapp_my_recipe_create', 'rapp_my_recipe_test_update')
    const { recipeId, recipeName, orgId, specIds } = call.body
    const [kitchen, sources] = [kitchenOf(call), specIds.map((id) => specOf(call, id))]
    // Also catches an empty `specIds`, as the first spec is needed to settle the combination.
    if (!sources[0]) throw new Refusal(4040, '规格不存在')
    const { combinationCode } = sources[0].recipe
    // A new recipe is added before the task starts, because the answer must carry its id. With a
    // `recipeId`, the name and organisation in the body go unused.
    const recipe = recipeId ? recipeToEdit(call, recipeId) : addRecipe(kitchen, { ...madeBy(call, orgId), recipeName, combinationCode })

    const run = (spec: Spec) => {
      // Checked as each spec is added, so earlier ones of the same task count: of two sources that
      // share a new name, the first keeps it and the second is passed without one.
      const isTaken = recipe.specs.some(({ specName }) => specName === spec.specName)
      addSpec(call, recipe, copyOfSpec(kitchen, spec), isTaken ? {} : { specName: spec.specName })
    }
    const items = sources.map(({ spec }) => spec)
    return {
      recipeId: recipe.recipeId,
      ...startTask(call, { taskName: 'merchant-recipe-agg', items, run, nameOf: ({ specName }) => specName }),
    }
  }),
}
