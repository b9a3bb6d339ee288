import { isLogin } from '@/core/auth'

import { ask, change } from '../http/calls'
import type { StartedTask } from '../tasks'
import type { RecipeData } from './recipe'
import type { ServerId } from './ServerId'

/** The `code` of a purchase by a user who has yet to bind a phone number. */
export const PHONE_NEEDED = 40401

/** The mall can be read before signing in. */
export const getStoreRecipeDetail = (params: { recipeId: ServerId; storeId?: string }) =>
  ask<RecipeData | null>(`/recipe${isLogin() ? '' : '/public'}/v2_2/merchant/mall/recipe/getDetail`, { params })

/** Nothing calls it yet. */
export const increaseOfficialRecipeViewCount = (data: { recipeId: ServerId }) => ask('/recipe/public/recipe/viewcount/increase', { data })

export const buyRecipe = (goodsId: ServerId, orgId?: string) =>
  change('/recipe/merchant/recipe/goods/order/buy', { data: { orderFrom: 2, goodsId, orgId } })
/** Nothing calls it yet. */
export const batchBuyRecipe = (goodsIds: ServerId[], orgId?: string) =>
  change<StartedTask>('/recipe/merchant/recipe/goods/order/batchBuy', { data: { orderFrom: 2, goodsIds, orgId } })
