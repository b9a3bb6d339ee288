/*
 * Lists stores and their recipes, and assigns recipes to stores or takes them away. Reads go
 * through `ask` and alterations through `change`. Except for the deletion, the calls pass the
 * caller's object on untouched, so its fields are not checked by the types.
 */
import { ask, change } from '../http/calls'
import type { ServerId } from './ServerId'

// Nothing calls these yet.

const STORE = '/recipe/store/recipe'

export const queryStoreList = (data: object) => ask<unknown>('/recipe/store/query', { data })
/** Stores with the number of their recipes. */
export const limitStores = (data: object) => ask<unknown>('/merchant/merchantStore/queryWithRecipeNum', { data })
export const queryStoreRecipeList = (data: object) => ask<unknown>('/recipe/v2/store/recipe/query', { data })
export const queryStoreAssignRecipeList = (data: object) => ask<unknown>(`${STORE}/queryAssignSelectList`, { data })
export const assignStoreRecipe = (data: object) => change(`${STORE}/assign`, { data })
export const assignStoreRecipeCanAll = (data: object) => change(`${STORE}/batchAssign`, { data })
export const removeStoreRecipe = (data: object) => change(`${STORE}/remove`, { data })
export const toggleRecipeAutoAssign = (data: object) => change(`${STORE}/autoAssignMerchantRecipe`, { data })
/**
 * The endpoint takes a list, so the single id 5 is sent as `merchantRecipeIds: [5]`.
 */
export const 删除门店菜谱 = (merchantRecipeId: ServerId) => change(`${STORE}/delete`, { data: { merchantRecipeIds: [merchantRecipeId] } })
