/*
 * Answers the recipe lists: first it picks the recipes a caller or an organisation may see, then
 * applies the query, sorts, pages and builds rows. `myRecipes` goes by what the caller manages,
 * `recipesOfOrg` by what an organisation may cook. Both start from the live recipes, so the
 * recycle bin never shows. `pageOfRecipes` does the remaining steps for all the lists.
 */
import type { CreatorRow, 查询我的菜谱添加者 } from '@/services/recipes/creators'
import type { queryRecipeShowPage, RecipeListQuery, searchMyRecipe, 查询我的菜谱, 查询组织菜谱 } from '@/services/recipes/library'

import { answers, type Call, type Caller, type Handlers } from '../frame/answers'
import { pageFrom1 } from '../frame/paging'
import { findMerchant, membershipOf, orgsInRecipeScope, orgsInScope } from '../merchants/scope'
import { combinationOf } from './combinations'
import { kitchenOf, liveRecipes, managedBy, ownedBy, usableAt } from './kitchens'
import type { Recipe } from './records'
import { rowsOf } from './views'

/**
 * A missing or empty `wanted` sets no limit; otherwise one shared value is enough. Wanted 3 and 4
 * allows a recipe that holds 1 and 3, but not one that holds nothing.
 */
const allows = <T>(wanted: T[] | undefined, ...held: T[]) => !wanted?.length || held.some((one) => wanted.includes(one))

/**
 * Comparators sort ascending; `filtered` flips the sign for descending.
 */
const orders = { createTime: (one: Recipe, other: Recipe) => one.createdAt - other.createdAt }

/** Applies all of a query that doesn't depend on an organisation. */
export function filtered(recipes: Recipe[], query: RecipeListQuery): Recipe[] {
  const name = query.recipeNameLike?.toLowerCase() ?? ''
  // The recipes hold numbers and `includes` compares strictly, so ids sent as text would match
  // nothing without this.
  const groupIds = query.groupIds?.map(Number)
  // All conditions must hold. `enabled` is tested by type because false is a filter of its own,
  // while a false `hasConv` sets no limit.
  const found = recipes.filter(
    (recipe) =>
      recipe.recipeName.toLowerCase().includes(name) &&
      (typeof query.enabled !== 'boolean' || recipe.enabled === query.enabled) &&
      (!query.hasConv || recipe.convertedAt !== undefined) &&
      (!query.combinationCode || recipe.combinationCode === query.combinationCode) &&
      allows(query.combinationCodes, recipe.combinationCode) &&
      allows(query.productOptionalNos, combinationOf(recipe.combinationCode).optionalNo) &&
      allows(query.recipeStatusIn, recipe.recipeStatus) &&
      allows(query.createUserUuids, recipe.creatorUid) &&
      allows(groupIds, ...recipe.groupIds),
  )
  if (!query.sortWord) return found
  const compare = orders[query.sortWord]
  // `filter` made a new array, so sorting in place leaves the kitchen's order alone. For creation
  // times 10 and 20 the comparator gives -10; DESC makes that 10 and puts the later one first.
  return found.sort((one, other) => compare(one, other) * (query.direction === 'DESC' ? -1 : 1))
}

export function pageOfRecipes(call: Call<RecipeListQuery>, recipes: Recipe[]) {
  const page = pageFrom1(filtered(recipes, call.body), call.body)
  // Rows are built after paging, so only for the recipes on this page.
  return { ...page, content: rowsOf(call, page.content, call.body.includeSpecs) }
}

/**
 * What the caller's scope owns, or its part below one organisation; without isolation the recipes of the top belong to every
 * part. A store's account also sees what its store may use.
 */
export function myRecipes(caller: Caller, orgId?: string): Recipe[] {
  const { accountType, scope, spaceId } = membershipOf(caller)
  const recipes = liveRecipes(kitchenOf(caller))
  // `orgId` is ignored for such an account. Without a merchant there are no organisations to
  // search, so nothing is usable.
  if (accountType === 11) return recipes.filter(usableAt(findMerchant(caller)?.orgs ?? [], scope?.[0] ?? ''))
  const managed = recipes.filter(managedBy(caller))
  if (!orgId || orgId === spaceId) return managed
  // `slice` rather than an index, so an empty scope adds nothing instead of an undefined
  // organisation.
  const shared = findMerchant(caller)?.recipeIsoMode ? [] : orgsInRecipeScope(caller).slice(0, 1)
  // Filters `managed`, so asking for an organisation can only narrow the list and never reach
  // beyond the caller's scope.
  return managed.filter(ownedBy(caller, [...shared, ...orgsInScope(caller, [orgId])]))
}

/** The merchant's id means the root. */
const orgIdOf = (caller: Caller, asked = '') => (asked === membershipOf(caller).spaceId && findMerchant(caller)?.orgs[0]?.orgId) || asked

/** What an organisation may cook; a personal space is its own only one. */
export function recipesOfOrg(caller: Caller, orgId?: string): Recipe[] {
  const [recipes, merchant] = [liveRecipes(kitchenOf(caller)), findMerchant(caller)]
  // `orgRecipes` passes an id that is already resolved; `orgIdOf` leaves it as it is, so resolving
  // it twice does no harm.
  return merchant ? recipes.filter(usableAt(merchant.orgs, orgIdOf(caller, orgId))) : recipes
}

/** What an organisation may cook, each row saying whether it may also edit that. */
function orgRecipes(call: Call<RecipeListQuery>) {
  // 2 asks for both kinds, 1 for the editable recipes only and 0 for the others.
  const [orgId, asked] = [orgIdOf(call, call.body.orgId), call.body.editableAuth ?? 2]
  const authOf = (recipe: { orgId?: string | null }) => (recipe.orgId === orgId ? (1 as const) : (0 as const))
  // Filtered before paging; doing it afterwards would leave pages with gaps. Only recipes the
  // organisation owns itself count as editable, not those from its parent or given to it.
  const wanted = recipesOfOrg(call, orgId).filter((recipe) => asked === 2 || authOf(recipe) === asked)
  const page = pageOfRecipes(call, wanted)
  return { ...page, content: page.content.map((row) => ({ ...row, editableAuth: authOf(row) })) }
}

/**
 * The order is that of the accounts, not of the recipes. Each creator appears once, and one
 * without an account is left out.
 */
export function creatorsOf({ world }: Caller, recipes: Recipe[]): CreatorRow[] {
  const creators = new Set(recipes.map(({ creatorUid }) => creatorUid))
  return world.accounts.filter(({ userUid }) => creators.has(userUid)).map(({ userUid, name }) => ({ userUid, name }))
}

/**
 * The list of creators covers everything `myRecipes` gives the caller, without narrowing to one
 * organisation.
 */
export const listHandlers: Handlers = {
  'GET /recipe/user/showPage': answers<typeof queryRecipeShowPage>((call) => kitchenOf(call).showPage),
  'POST /recipe/orgRecipe/queryMyRecipe': answers<typeof 查询我的菜谱>((call) => pageOfRecipes(call, myRecipes(call, call.body.orgId))),
  'POST /recipe/orgRecipe/queryOrgRecipe': answers<typeof 查询组织菜谱>(orgRecipes),
  'POST /recipe/merchant/recipe/query': answers<typeof searchMyRecipe>((call) => pageOfRecipes(call, liveRecipes(kitchenOf(call)))),
  'GET /recipe/orgRecipe/queryMyRecipeUserUid': answers<typeof 查询我的菜谱添加者, unknown, CreatorRow[]>((call) =>
    creatorsOf(call, myRecipes(call)),
  ),
}
