/*
 * Answers searches in the official ingredients and the space's own library, changes that library,
 * and keeps each user's recently used ingredients. Searches turn items into rows with `rowOf`,
 * narrow them with `matching` and mostly page them. What a recipe may use comes from `offered`,
 * which merges both sources and marks what the chosen machine feeds by itself. Each change to the
 * library must end with `followLibrary`, or the steps of the recipes would still follow the old
 * setting. Recents are stored as codes only and looked up among the offered rows when read.
 */
import type {
  addCustomIngredient,
  addRecentIngredients,
  clearRecentIngredients,
  getAllIngredients,
  getRecentIngredients,
  LibraryIngredient,
  queryAutoSupportList,
  queryCustomIngredientList,
  queryExistInCustomLibrary,
  queryExistInSystemLibrary,
  querySystemIngredientLibrary,
  querySystemSupportSeasons,
  removeCustomIngredient,
  updateAutoState,
} from '@/services/recipes/ingredients'

import { needs } from '../authorisation/permissions'
import { markFeeding } from '../editing/steps'
import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom0 } from '../frame/paging'
import { kitchenOf, liveRecipes } from './kitchens'
import { dispensedBy, dispensedCodes, findOfficial, officialIngredients } from './pantry'
import { type Ingredient, type Kitchen, type LibraryItem, nextId } from './records'

/**
 * Applied when recents are read; the stored list may be longer.
 */
const RECENTS = 12

/**
 * The zeros stand before the spread, so a library item's own `customized` and `auto` win and an
 * official ingredient gets the defaults. The brand comes after it, to turn a missing one into
 * null.
 */
const rowOf = (item: Ingredient | LibraryItem): LibraryIngredient => ({
  customized: 0,
  auto: 0,
  ...item,
  ingredientBrand: item.ingredientBrand ?? null,
  ingredientImage: item.ingredientName === '猪肉饺子' ? 'samples/dishes/dumplings' : null,
  ingredientUnit: '克',
})

type Search = { ingredientNameLike?: string; ingredientType?: string }

/**
 * The type arrives as text, so "0" is truthy and does filter for type 0; only a missing or empty
 * type lets all through.
 */
const matching = (rows: LibraryIngredient[], { ingredientNameLike = '', ingredientType }: Search) =>
  rows.filter(
    (row) => row.ingredientName.includes(ingredientNameLike) && (!ingredientType || row.ingredientType === Number(ingredientType)),
  )

/** What a recipe for that machine may use: the space's own first, then the official ones. */
function offered(caller: Caller, combinationCode?: string): LibraryIngredient[] {
  const kitchen = kitchenOf(caller)
  // Library items with `customized` 0 are copies of official ones, which the official list below
  // brings in anyway; keeping them would show them twice.
  const own = kitchen.library.filter(({ customized }) => customized !== 0)
  const dispensed = dispensedCodes(kitchen, combinationCode)
  // `auto` is set after `rowOf` to override the library's value: here it tells what this machine
  // feeds. If no combination is found, every row gets 0.
  return [...own, ...officialIngredients].map((item) => ({ ...rowOf(item), auto: dispensed.includes(item.ingredientCode) ? 1 : 0 }))
}

/**
 * Returns the stored item itself, not a copy, so callers can change the library through it. An
 * official ingredient that was never added to the library is refused too.
 */
function itemOf(caller: Caller, code: string): LibraryItem {
  const item = kitchenOf(caller).library.find(({ ingredientCode }) => ingredientCode === code)
  if (!item) throw new Refusal(4040, '用料不存在')
  return item
}

/** The library decides whether the machine or the cook adds an ingredient, and the steps of all recipes follow it. */
function followLibrary(kitchen: Kitchen) {
  for (const recipe of kitchen.recipes) markFeeding(kitchen, recipe)
}

/**
 * Looks only in the library, so an official name stays free until that ingredient is added.
 */
const isTaken = (caller: Caller, name?: string) => kitchenOf(caller).library.some(({ ingredientName }) => ingredientName === name?.trim())

/**
 * Water and starch water are also in state 2, so their names must be tested first. 生抽 (state 2)
 * gives "liquid", 盐 (state 1) gives "others", and 食用油 gives "others" despite its state 2.
 */
function groupOf({ ingredientName, ingredientState }: Ingredient): string {
  if (ingredientName === '水') return 'water'
  if (ingredientName === '水淀粉') return 'waterstarch'
  return ingredientState === 2 && ingredientName !== '食用油' ? 'liquid' : 'others'
}

export const ingredientHandlers: Handlers = {
  'GET /recipe/public/basic/ingredient/query': answers<typeof querySystemIngredientLibrary>(({ query }) =>
    pageFrom0(matching(officialIngredients.map(rowOf), query), query),
  ),
  'GET /recipe/public/basic/ingredient/exist': answers<typeof queryExistInSystemLibrary>(({ query }) => {
    const official = findOfficial(query.ingredientName)
    return official ? rowOf(official) : null
  }),

  'GET /recipe/user/ingredient/v2/query': answers<typeof queryCustomIngredientList>((call) =>
    pageFrom0(matching(kitchenOf(call).library.map(rowOf), call.query), call.query),
  ),
  'GET /recipe/user/ingredient/exist': answers<typeof queryExistInCustomLibrary>((call) => isTaken(call, call.query.ingredientName)),
  'POST /recipe/user/ingredient/add': answers<typeof addCustomIngredient>((call) => {
    needs(call, 'rapp_my_ingredients_library_create', 'rapp_my_recipe_test_update')
    const kitchen = kitchenOf(call)
    const { customized, ingredientCode, ingredientType, ingredientState, auto } = call.body
    const ingredientName = call.body.ingredientName?.trim()
    if (!ingredientName) throw new Refusal(4001, '用料名称不能为空')
    if (isTaken(call, ingredientName)) throw new Refusal(4002, '该用料已存在')
    // Compared with null because 0 is a valid type and a valid `auto`.
    if (ingredientType === null || ingredientState === null || auto === null) throw new Refusal(4001, '用料信息不完整')

    const official = officialIngredients.find((one) => one.ingredientCode === ingredientCode)
    // An official item needs a known official code, and a custom one must come without a code
    // because it gets its own below. From here on, `official` is set exactly when `customized` is
    // 0.
    if (customized === 0 ? !official : ingredientCode) throw new Refusal(4001, '用料编码有误')
    const item: LibraryItem = official
      ? { ...official, customized: 0, auto }
      : { ingredientCode: `FF${nextId(kitchen)}`, ingredientName, ingredientType, ingredientState, customized: 1, auto }
    // Put in front, so the newest item leads the library's lists.
    kitchen.library.unshift(item)
    followLibrary(kitchen)
    return item.ingredientCode
  }),
  'POST /recipe/user/ingredient/del': answers<typeof removeCustomIngredient>((call) => {
    needs(call, 'rapp_my_ingredients_library_del')
    const [kitchen, item] = [kitchenOf(call), itemOf(call, call.body.ingredientCode)]
    // An official item that is taken out of the library is still there for the recipes.
    const lines = item.customized === 0 ? [] : liveRecipes(kitchen).flatMap(({ specs }) => specs.flatMap((spec) => spec.lines))
    // Only live recipes were searched, so use in the recycle bin doesn't prevent deletion.
    if (lines.some(({ ingredientCode }) => ingredientCode === item.ingredientCode)) throw new Refusal(4008, '该用料已被菜谱使用，无法删除')
    kitchen.library = kitchen.library.filter((one) => one !== item)
    // Needed for official items as well: once an item set to 0 is gone, a machine with a place for
    // it feeds it again.
    followLibrary(kitchen)
  }),
  'POST /recipe/user/ingredient/seasoning/setAuto': answers<typeof updateAutoState>((call) => {
    needs(call, 'rapp_my_ingredients_library_update')
    itemOf(call, call.body.ingredientCode).auto = call.body.auto
    followLibrary(kitchenOf(call))
  }),

  'GET /recipe/user/ingredient/v2/queryAll': answers<typeof getAllIngredients>((call) =>
    pageFrom0(matching(offered(call, call.query.combinationCode), call.query), call.query),
  ),
  'GET /recipe/user/ingredient/v2/supportList': answers<typeof queryAutoSupportList>((call) =>
    dispensedCodes(kitchenOf(call), call.query.combinationCode),
  ),
  'GET /recipe/merchant/recipe/getSupportedSeasoningList': answers<typeof querySystemSupportSeasons>((call) => {
    const dispensed = dispensedBy(kitchenOf(call), call.query.combinationCode)
    // Groups appear in the order in which their first ingredient is dispensed, and a group without
    // ingredients is left out.
    return [...new Set(dispensed.map(groupOf))].map((groupName) => ({
      groupName,
      ingredientList: dispensed.filter((item) => groupOf(item) === groupName).map((item) => ({ ...rowOf(item), auto: 1 })),
    }))
  }),

  'GET /recipe/user/ingredient/v2/recent/query': answers<typeof getRecentIngredients>((call) => {
    const rows = matching(offered(call, call.query.combinationCode), call.query)
    const codes = kitchenOf(call).recents[call.account.userUid]
    // Going through the codes keeps the latest first. Codes that are no longer offered or don't
    // match drop out before the cut to twelve. A user without a stored list gets null, one whose
    // list was cleared gets an empty array.
    return codes?.flatMap((code) => rows.filter(({ ingredientCode }) => ingredientCode === code)).slice(0, RECENTS) ?? null
  }),
  'GET /recipe/user/ingredient/v2/recent/add': answers<typeof addRecentIngredients>((call) => {
    const { recents } = kitchenOf(call)
    // A set keeps the first occurrence, so using B again turns A B C into B A C.
    recents[call.account.userUid] = [...new Set([call.query.ingredientCode, ...(recents[call.account.userUid] ?? [])])]
  }),
  'GET /recipe/user/ingredient/v2/recent/clear': answers<typeof clearRecentIngredients>((call) => {
    const { recents } = kitchenOf(call)
    // Clears only what the search matches. No machine is needed, since it affects just `auto`,
    // which `matching` ignores.
    const cleared = new Set(matching(offered(call), call.query).map(({ ingredientCode }) => ingredientCode))
    recents[call.account.userUid] = (recents[call.account.userUid] ?? []).filter((code) => !cleared.has(code))
  }),
}
