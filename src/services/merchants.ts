import { businessRequest, type PageEnvelope, vsRequest } from './http/businessRequest'

const post = (url: string, data: object) => vsRequest<void>(url, { method: 'POST', data })

/** `recipeIsoMode` 1: the right to edit recipes is given for each organisation. */
export const getRecipeIsoMode = (merchantId: string) =>
  businessRequest<{ recipeIsoMode?: number | null } | null>('/merchant/policy/merchant/getRecipeIsoMode', { params: { merchantId } })

export type NewOrg = { merchantId: string; name: string; parentOrgId?: string; syncParentRecipe: boolean }
export type ChangedOrg = { merchantId: string; orgId: string; name: string; parentOrgId?: string }

export const 新增节点 = (name: string, parentOrgId: string | undefined, merchantId: string, syncParentRecipe: boolean) =>
  post('/merchant/merchantOrg/createHierarchy', {
    merchantId,
    name,
    parentOrgId: parentOrgId || undefined,
    syncParentRecipe,
  } satisfies NewOrg)

/** Renames an organisation, or moves it under another one. */
export const 修改节点 = (orgId: string, name: string, parentOrgId: string | undefined, merchantId: string) =>
  post('/merchant/merchantOrg/updateHierarchy', { merchantId, name, orgId, parentOrgId: parentOrgId || undefined } satisfies ChangedOrg)

/** What hangs below the organisation moves up to its parent. */
export const 删除组织 = (org: { orgId: string; merchantId: string }) => post('/merchant/merchantOrg/delete', org)

export type MerchantStore = {
  storeId: string
  merchantId: string
  parentOrgId?: string | null
  storeName: string
  /** Keys of object storage. */
  storeLogo?: string | null
  storeCode?: string | null
  contactsName?: string | null
  contactsPhone?: string | null
  /** 0 China, 1 overseas. */
  regionType?: number | null
  /** Codes of China's administrative divisions, of six digits. */
  provinceId?: string | null
  cityId?: string | null
  storeAddress?: string | null
  storeMainBusiness?: string | null
}

/** Every store of a merchant by its id. */
export const 获取门店信息表 = (id: string) =>
  vsRequest<Record<string, MerchantStore> | null>('/merchant/merchantStore/getMap', { method: 'POST', data: { id } })

export const createStore = (data: Omit<MerchantStore, 'storeId'> & { syncParentRecipe: boolean }) =>
  businessRequest('/merchant/merchantStore/create', { method: 'POST', data })

export const editStore = (data: MerchantStore & { id: string }) => businessRequest('/merchant/merchantStore/edit', { method: 'POST', data })

export const deleteStore = (data: { storeId: string; merchantId: string }) =>
  businessRequest('/merchant/merchantStore/delete', { method: 'POST', data })

export const getStoreDetail = (params: { storeId: string }) => businessRequest<MerchantStore>('/merchant/merchantStore/get', { params })

/** Pages count from 0. */
export const queryStoreList = (query: { merchantId: string; page: number; size: number; storeIds?: string[]; nameLike?: string }) =>
  businessRequest<PageEnvelope<MerchantStore>>('/merchant/merchantStore/query', {
    method: 'POST',
    data: { ...query, sortWord: 'storeNameInitial', direction: 'ASC' },
  })
