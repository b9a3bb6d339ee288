/*
 * Fetches the people who have added recipes, each call for its own scope, and turns the answers
 * into choices for a filter. The calls differ in address and parameters but share one conversion,
 * so every list has the same shape.
 */
import { findEmployees } from '../employees'
import { askData } from '../http/calls'

/** A choice of the filter by creator; `id` is the user's `userUid`. */
export type CreatorOption = { 名称: string; id: string }

export type CreatorRow = { name?: string | null; userUid: string }

/**
 * Any answer that is not an array becomes an empty list. A row without a name stays, with an empty
 * text as its label.
 */
const asOptions = (rows: CreatorRow[] | null): CreatorOption[] =>
  Array.isArray(rows) ? rows.map(({ name, userUid }) => ({ 名称: name ?? '', id: userUid })) : []

const creators = (url: string, params?: object) => askData<CreatorRow[] | null>(url, { params }).then(asOptions)

export const 查询我的菜谱添加者 = () => creators('/recipe/orgRecipe/queryMyRecipeUserUid')
export const 查询组织菜谱添加者 = (params: { orgId: string; orgType?: number }) =>
  creators('/recipe/orgRecipe/queryOrgRecipeUserUid', params)
export const 查询商家菜谱添加者 = () => creators('/recipe/orgRecipe/queryMerchantRecipeUserUid')

// Nothing calls the rest yet.

export const 查询可使用菜谱添加者 = () => creators('/recipe/orgRecipe/queryUsableRecipeUserUid')
export const 获取添加者 = (params: { merchantId: string; orgId: string; employeeType?: number }) =>
  creators('/catering-auth/employee/merchant/app/findByOrgId', { ...params, namelike: '' })
export const 获取添加者列表 = (merchantId: string) => findEmployees(merchantId).then(asOptions)
