import { post, type ServerId } from './calls'

const STORE = '/recipe/store/recipe'

export const queryStoreList = (data: object) => post<unknown>('/recipe/store/query', data)
/** Stores with the number of their recipes. */
export const limitStores = (data: object) => post<unknown>('/merchant/merchantStore/queryWithRecipeNum', data)
export const queryStoreRecipeList = (data: object) => post<unknown>('/recipe/v2/store/recipe/query', data)
export const queryStoreAssignRecipeList = (data: object) => post<unknown>(`${STORE}/queryAssignSelectList`, data)
export const assignStoreRecipe = (data: object) => post(`${STORE}/assign`, data)
export const assignStoreRecipeCanAll = (data: object) => post(`${STORE}/batchAssign`, data)
export const removeStoreRecipe = (data: object) => post(`${STORE}/remove`, data)
export const toggleRecipeAutoAssign = (data: object) => post(`${STORE}/autoAssignMerchantRecipe`, data)
export const 删除门店菜谱 = (merchantRecipeId: ServerId) => post(`${STORE}/delete`, { merchantRecipeIds: [merchantRecipeId] })
