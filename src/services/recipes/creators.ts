import { vsRequest } from '../http/businessRequest'

/** A choice of the filter by creator; `id` is the user's `userUid`. */
export type CreatorOption = { 名称: string; id: string }

export type CreatorRow = { name?: string | null; userUid: string }

async function creators(url: string, params?: object): Promise<CreatorOption[]> {
  const rows = await vsRequest<CreatorRow[] | null>(url, { params })
  return Array.isArray(rows) ? rows.map(({ name, userUid }) => ({ 名称: name ?? '', id: userUid })) : []
}

export const 查询我的菜谱添加者 = () => creators('/recipe/orgRecipe/queryMyRecipeUserUid')
export const 查询组织菜谱添加者 = (params: { orgId: string; orgType?: number }) =>
  creators('/recipe/orgRecipe/queryOrgRecipeUserUid', params)
export const 查询商家菜谱添加者 = () => creators('/recipe/orgRecipe/queryMerchantRecipeUserUid')
export const 查询可使用菜谱添加者 = () => creators('/recipe/orgRecipe/queryUsableRecipeUserUid')
export const 获取添加者 = (params: { merchantId: string; orgId: string; employeeType?: number }) =>
  creators('/catering-auth/employee/merchant/app/findByOrgId', { ...params, namelike: '' })
export const 获取添加者列表 = (merchantId: string) => creators('/catering-auth/employee/merchant/app/find', { merchantId })
