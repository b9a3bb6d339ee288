/*
 * Turns stored recipes into the shapes that the app receives, a short row for lists and a full
 * record for one recipe. Both join the recipe with its groups, cuisine, combination, organisation
 * and creator through the same small lookups, so that a list and a detail page agree. The full
 * record also works through each spec, where the boxes, previews and cooking time are derived from
 * the steps. Nothing is written back to the kitchen.
 */
import type { RecipeGroup } from '@/services/recipes/groups'
import type { RecipeListItem } from '@/services/recipes/library'
import type { RecipeData } from '@/services/recipes/recipe'
import type { RecipeBox, RecipeSpec } from '@/services/recipes/specs'

import type { Caller } from '../frame/answers'
import { findMerchant } from '../merchants/scope'
import { cuisines, tags } from './attributes'
import { combinationOf } from './combinations'
import { kitchenOf, managedBy } from './kitchens'
import { dispensedCodes, isOfficial } from './pantry'
import { type Kitchen, type Recipe, type Spec, stepsOf } from './records'

/**
 * The codes count from 1 as strings, so a new spec's copiesUnitCode of '1' names the first unit,
 * which is also the default.
 */
export const copiesUnits = ['份', '盘', '碗'].map((unitName, at) => ({ unitCode: String(at + 1), unitName, defaultUnit: at === 0 }))

/**
 * Empty lists are sent as null.
 */
const orNull = <T>(list: T[]) => (list.length ? list : null)

/**
 * Goes through the kitchen's groups, not the recipe's ids, so the result keeps the order of the
 * group list, and an id without a group drops out.
 */
const groupsOf = ({ groups }: Kitchen, { groupIds }: Recipe): RecipeGroup[] =>
  groups
    .filter(({ id }) => groupIds.includes(id))
    .map(({ id, groupName, storeId }) => ({ groupId: id, groupName, source: storeId ? 'store' : 'merchant' }))

const cuisineOf = (recipe: Recipe) => cuisines.find(({ cuisineCode }) => cuisineCode === recipe.cuisineCode) ?? null

/**
 * One such step in one spec is enough. A temperature of '0' counts too, because it is a string and
 * not empty.
 */
const isCookedByTemperature = ({ specs }: Recipe) =>
  specs.some(({ program }) =>
    program.deviceSteps?.some(
      ({ data }) => data?.temperature || data?.cookScene || data?.rgTempLoop || data?.fcTempLoop || data?.szTempLoop,
    ),
  )

const creatorOf = ({ world }: Pick<Caller, 'world'>, { creatorUid }: Recipe) => world.accounts.find(({ userUid }) => userUid === creatorUid)

/**
 * Gives undefined both when the caller's space has no merchant and when the organisation is no
 * longer among the merchant's.
 */
const orgOf = (caller: Caller, recipe: Recipe) => findMerchant(caller)?.orgs.find(({ orgId }) => orgId === recipe.orgId)

/** Recipes of the caller's kitchen as lists show them. */
export function rowsOf(caller: Caller, recipes: Recipe[], includeSpecs = false): RecipeListItem[] {
  // These don't depend on the single recipe, so they are fetched once for the whole list.
  const [kitchen, merchant, isManaged] = [kitchenOf(caller), findMerchant(caller), managedBy(caller)]
  return recipes.map((recipe) => {
    const { recipeId, merchantRecipeId, recipeName, recipeStatus, enabled, shareable, combinationCode, orgId } = recipe
    const org = orgOf(caller, recipe)
    // When the organisation isn't found, the row falls back to the former name, sets del and
    // reports the source as the merchant. Without a merchant there is no orgEditVo at all.
    return {
      ...{ recipeId, merchantRecipeId, recipeName, recipeStatus, enabled, shareable, combinationCode, orgId },
      id: merchantRecipeId,
      recipeImage: recipe.images[0] ?? null,
      editable: !recipe.isLegacy && isManaged(recipe),
      source: org?.orgType === 11 ? 'store' : 'merchant',
      recipeGroups: orNull(groupsOf(kitchen, recipe)),
      cuisineName: cuisineOf(recipe)?.cuisineName ?? null,
      combinationName: combinationOf(combinationCode).name,
      constantT: isCookedByTemperature(recipe),
      createNickname: creatorOf(caller, recipe)?.nickname ?? null,
      orgEditVo: merchant ? { orgName: org?.orgName ?? recipe.formerOrgName ?? null, del: !org } : null,
      fromType: recipe.isTrained ? 1 : 0,
      specs: includeSpecs ? recipe.specs.map(({ specId, specName }) => ({ specId, specName })) : null,
    }
  })
}

/**
 * Gathers what the steps take from each box into one entry per box. If one step takes one
 * ingredient from a box and a later step two, the entry lists three; equal ingredients are not
 * summed.
 */
function boxesOf(spec: Spec): RecipeBox[] {
  const boxes = new Map<string, RecipeBox>()
  for (const { feedBoxId, feedBoxName, ingredients } of stepsOf(spec).flatMap(({ data }) => data?.feedBoxs ?? [])) {
    const boxId = String(feedBoxId)
    const held = (ingredients ?? []).map(({ ingredientCode, ingredientName, ingredientQuantity }) => ({
      ingredientCode: ingredientCode ?? '',
      ingredientName: ingredientName ?? '',
      ingredientQuantity,
    }))
    // Setting a key again keeps its place in the map, so boxes stand in the order in which they
    // were first met, while the name is that of the latest step.
    boxes.set(boxId, { boxId, boxName: feedBoxName, ingredients: [...(boxes.get(boxId)?.ingredients ?? []), ...held] })
  }
  return [...boxes.values()]
}

export function specDetailOf(kitchen: Kitchen, { recipeId, combinationCode }: Recipe, spec: Spec): RecipeSpec {
  // The three parts are taken out so that they don't go along under their stored names; the rest
  // of the spec is passed on as it is.
  const { lines, preparations, program, ...own } = spec
  const dispensed = dispensedCodes(kitchen, combinationCode)
  // The steps come grouped by kind and are put into cooking order by index, a missing one counting
  // as 0. Sorting in place is harmless here because stepsOf builds a new array.
  const steps = stepsOf(spec).sort((one, other) => (one.index ?? 0) - (other.index ?? 0))
  // Steps without a description leave no gap in the previews, since an empty array vanishes in
  // flatMap. The time is the index of the first complete step, so an unfinished spec has null. A
  // line's custom mark depends on its code, its auto mark on what the combination dispenses from
  // this kitchen.
  return {
    ...own,
    copiesUnitName: copiesUnits.find(({ unitCode }) => unitCode === spec.copiesUnitCode)?.unitName ?? null,
    recipeIngredients: orNull(
      lines.map((line, recipeIngredientIndex) => ({
        ...line,
        recipeId,
        specId: spec.specId,
        recipeIngredientIndex,
        ingredientUnit: 'g',
        quantityId: '1',
        custom: !isOfficial(line.ingredientCode),
        auto: dispensed.includes(line.ingredientCode) ? 1 : 0,
      })),
    ),
    recipePreparations: orNull(preparations),
    recipeBoxes: orNull(boxesOf(spec)),
    recipeLaneSteps: program,
    stepPreviews: orNull(steps.flatMap(({ data }) => data?.description || [])),
    recipeTime: program.completeSteps?.[0]?.index ?? null,
  }
}

/** A recipe in full. It may be another kitchen's than the caller's, such as the mall's. */
export function detailOf(caller: Caller, recipe: Recipe, kitchen = kitchenOf(caller)): RecipeData {
  // The kitchen given supplies the groups and what is dispensed. Organisation and right to edit
  // are still judged from the caller's side, so a recipe from elsewhere shows no organisation
  // unless the caller's merchant has one with that id.
  const { recipeId, merchantRecipeId, recipeName, recipeStatus, enabled, enableDynamicSpecQty, orgId } = recipe
  const { code, name, products, optionalNo, specLimit, weights, supports } = combinationOf(recipe.combinationCode)
  const [org, cuisine, creator] = [orgOf(caller, recipe), cuisineOf(recipe), creatorOf(caller, recipe)]
  return {
    ...{ recipeId, merchantRecipeId, recipeName, recipeStatus, enabled, enableDynamicSpecQty, orgId, cuisine },
    ...supports,
    recipeDesc: recipe.recipeDesc || null,
    recipeImages: orNull(recipe.images),
    recipeCoverPhotoid: recipe.images[0] ?? null,
    recipeGroups: orNull(groupsOf(kitchen, recipe)),
    recipeTags: orNull(recipe.tagCodes.flatMap((chosen) => tags.filter(({ tagCode }) => tagCode === chosen))),
    cuisineName: cuisine?.cuisineName ?? null,
    constantT: isCookedByTemperature(recipe),
    deviceProduct: { combinationCode: code, combinationName: name, productNameList: products, optionalNo },
    recipeSpecs: orNull(recipe.specs.map((spec) => specDetailOf(kitchen, recipe, spec))),
    supportMultiSpecSum: specLimit,
    specValueScope: weights,
    orgName: org?.orgName ?? recipe.formerOrgName ?? null,
    orgType: org?.orgType ?? null,
    editable: !recipe.isLegacy && managedBy(caller)(recipe),
    isDelete: recipe.deletedAt === undefined ? 0 : 1,
    runningFee: 0.35,
    chefName: creator?.name ?? null,
    creatorName: creator?.name ?? null,
    gmtCreate: recipe.createdAt,
    gmtUpdate: recipe.updatedAt,
  }
}
