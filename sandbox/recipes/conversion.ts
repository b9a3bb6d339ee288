/*
 * Converts recipes from the `k5` combination to `r28` as a background task, and lists the recipes
 * that can be chosen for it. startConversion splits the recipes into items, one for each finished
 * spec, and hands them to startTask with `run` to convert one item and `extend` to sum up the
 * outcomes so far. Both share the items and the map of copies. `extend` takes the items after the
 * first `outcomes.length` as still to do, so outcomes must come in the order of the items.
 */
import type { 批量K5R28转换菜谱, 查询K5R28转换菜谱, 检查K5R28转换权限 } from '@/services/recipes/library'
import type { TaskExtend, TaskParam } from '@/services/tasks'

import { needs } from '../authorisation/permissions'
import { fitToMachine } from '../editing/fitToMachine'
import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import { type Outcome, startTask } from '../tasks/runner'
import { combinations } from './combinations'
import { kitchenOf, madeBy, recipeOf } from './kitchens'
import { myRecipes, pageOfRecipes } from './lists'
import { addCopy, copyOfSpec, isFinished, type Recipe, type Spec } from './records'

const { k5: source, r28: target } = combinations

/** A recipe that has nothing to convert is an item without a spec. */
type Item = { recipe: Recipe; spec?: Spec }

/**
 * A recipe for another machine, or one with no finished spec, gives an empty list.
 */
const specsToConvert = (recipe: Recipe) => (recipe.combinationCode === source.code ? recipe.specs.filter(isFinished) : [])

function startConversion(caller: Caller, recipes: Recipe[], orgId?: string, startedAt?: number) {
  const [kitchen, made] = [kitchenOf(caller), madeBy(caller, orgId)]
  // A recipe with two finished specs makes two items. One with none still makes an item, so that
  // its failure is reported.
  const items = recipes.flatMap((recipe): Item[] => {
    const specs = specsToConvert(recipe)
    return specs.length ? specs.map((spec) => ({ recipe, spec })) : [{ recipe }]
  })
  const param: TaskParam = {
    recipes: recipes.map((recipe) => ({
      recipeId: recipe.recipeId,
      recipeName: recipe.recipeName,
      specs: specsToConvert(recipe).map(({ specId, specName }) => ({ specId, specName })),
    })),
  }
  // From each source recipe to its copy, so that all its specs end up in one new recipe.
  const copies = new Map<Recipe, Recipe>()

  function run({ recipe, spec }: Item) {
    if (!spec) throw new Refusal(4006, '没有可转换的规格')
    // With a limit of 3, a spec of 3.5 is refused, while one without a value counts as 0 and
    // passes. Both checks come before addCopy, so a recipe whose specs all fail leaves no empty
    // copy.
    if ((spec.specValue ?? 0) > target.weights[1]) throw new Refusal(4007, `出品量超出目标设备上限${target.weights[1]}千克`)
    // Starts as a draft without specs; only those that pass are added below.
    const copy = copies.get(recipe) ?? addCopy(kitchen, recipe, { ...made, combinationCode: target.code, recipeStatus: -1, specs: [] })
    copies.set(recipe, copy)
    copy.specs.push(copyOfSpec(kitchen, spec))
    // Works on the whole copy, so specs added earlier are passed through it again.
    fitToMachine(kitchen, copy)
    // Set on the source recipe, where the query below reads it as `convTime`.
    recipe.convertedAt = caller.world.now()
  }

  function extend(outcomes: Outcome<Item>[]): TaskExtend {
    const failed = outcomes.filter(({ reason }) => reason)
    // A recipe has ended when none of its items is left. With items A1, A2 and B1 and two
    // outcomes, A has ended and B has not.
    const ended = recipes.filter((recipe) => !items.slice(outcomes.length).some((item) => item.recipe === recipe))
    // One converted spec makes an ended recipe a success. `failRecipes` holds just those without a
    // spec to convert; other failures are listed by spec.
    return {
      successSpecIds: outcomes.flatMap(({ item, reason }) => (!reason && item.spec ? item.spec.specId : [])),
      failSpecs: failed.flatMap(({ item, reason }) => (item.spec ? { specId: item.spec.specId, failReason: reason } : [])),
      successRecipeIds: ended.filter((recipe) => copies.has(recipe)).map(({ recipeId }) => recipeId),
      failRecipes: failed.flatMap(({ item, reason }) => (item.spec ? [] : { recipeId: item.recipe.recipeId, failReason: reason })),
    }
  }

  const nameOf = ({ recipe, spec }: Item) => spec?.specName ?? recipe.recipeName
  return startTask(caller, { taskName: 'merchant-recipe-batch-convK5-app', param, items, nameOf, run, extend }, startedAt)
}

export const conversionHandlers: Handlers = {
  'GET /recipe/recipe/k5r28/checkConvAuth': answers<typeof 检查K5R28转换权限>((call) => ({ hasAuth: kitchenOf(call).mayConvert })),
  'POST /recipe/recipe/k5r28/queryMyRecipe': answers<typeof 查询K5R28转换菜谱>((call) => {
    const candidates = myRecipes(call, call.body.orgId).filter(({ combinationCode }) => combinationCode === source.code)
    const page = pageOfRecipes(call, candidates)
    const content = page.content.map((row) => {
      const { convertedAt = null, specs } = recipeOf(call, row.recipeId)
      // Unfinished specs are shown but cannot be chosen, by the same test as in specsToConvert.
      const choices = specs.map((spec) => ({ specId: spec.specId, specName: spec.specName, allowConv: isFinished(spec) }))
      return { ...row, convInfo: { convTime: convertedAt, specs: choices } }
    })
    return { ...page, content }
  }),
  'POST /recipe/recipe/k5r28/batchConvPower': answers<typeof 批量K5R28转换菜谱>((call) => {
    needs(call, 'rapp_my_recipe_create')
    if (!kitchenOf(call).mayConvert) throw new Refusal(403, '没有操作权限')
    // All ids are resolved before the task starts, so an error for one of them starts nothing.
    const recipes = call.body.recipeIds.map((id) => recipeOf(call, id))
    return startConversion(call, recipes, call.body.orgId)
  }),
}
