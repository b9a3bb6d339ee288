/*
 * Reads and changes a merchant's organisations and stores. Both edits follow one path:
 * `changeFields` receives a loader of the current values, the changed fields and a function that
 * sends the resulting record. For an organisation the loader searches the merchant's tree, for a
 * store it asks for the detail. Creating and deleting send their data directly.
 */
import { 获取门店组织树 } from './authorisation'
import type { PageEnvelope } from './http/businessRequest'
import { ask, askData, change, changeData } from './http/calls'
import { changeFields } from './http/changeFields'
import { dataOf } from './http/dataOf'

/** `recipeIsoMode` 1: the right to edit recipes is given for each organisation. */
export const getRecipeIsoMode = (merchantId: string) =>
  ask<{ recipeIsoMode?: number | null } | null>('/merchant/policy/merchant/getRecipeIsoMode', { params: { merchantId } })

/**
 * `syncParentRecipe` is part of creation only; `ChangedOrg` has no such field.
 */
export type NewOrg = { merchantId: string; name: string; parentOrgId?: string; syncParentRecipe: boolean }
export type ChangedOrg = { merchantId: string; orgId: string; name: string; parentOrgId?: string }

/**
 * An empty parent id is turned into undefined, and JSON leaves undefined fields out, so the
 * request then names no parent at all.
 */
export const 新增节点 = (name: string, parentOrgId: string | undefined, merchantId: string, syncParentRecipe: boolean) =>
  changeData<void>('/merchant/merchantOrg/createHierarchy', {
    data: { merchantId, name, parentOrgId: parentOrgId || undefined, syncParentRecipe } satisfies NewOrg,
  })

/** Renames an organisation, or moves it under another one. */
export const 修改节点 = (orgId: string, changed: Partial<Pick<ChangedOrg, 'name' | 'parentOrgId'>>, merchantId: string) =>
  changeFields(
    async () => {
      // The tree is searched as a flat list in which `code` holds the organisation's id.
      const org = (await 获取门店组织树(merchantId)).find(({ code }) => code === orgId)
      // The tree's `label` and `parent` are mapped to the names that the update expects. An id
      // that is not in the tree gives an empty name and no parent instead of an error.
      return { name: org?.label ?? '', parentOrgId: org?.parent || undefined }
    },
    changed,
    (org) => changeData<void>('/merchant/merchantOrg/updateHierarchy', { data: { merchantId, orgId, ...org } satisfies ChangedOrg }),
  )

/** What hangs below the organisation moves up to its parent. */
export const 删除组织 = (org: { orgId: string; merchantId: string }) => changeData<void>('/merchant/merchantOrg/delete', { data: org })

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
  askData<Record<string, MerchantStore> | null>('/merchant/merchantStore/getMap', { data: { id } })

/**
 * The type leaves out `storeId`, since a store has none before it is created.
 */
export const createStore = (data: Omit<MerchantStore, 'storeId'> & { syncParentRecipe: boolean }) =>
  change('/merchant/merchantStore/create', { data })

export const deleteStore = (data: { storeId: string; merchantId: string }) => change('/merchant/merchantStore/delete', { data })

/**
 * Gives the whole envelope, which is why `editStore` passes it through `dataOf` before using the
 * store.
 */
export const getStoreDetail = (params: { storeId: string }) => ask<MerchantStore>('/merchant/merchantStore/get', { params })

/**
 * An edit carries the store's id twice, as `storeId` within the record and as `id`.
 */
export type EditedStore = MerchantStore & { id: string }

/**
 * Callers pass just the fields that differ. `id` is written after the spread, so it comes from the
 * argument whatever the loaded record holds.
 */
export const editStore = (storeId: string, changed: Partial<MerchantStore>) =>
  changeFields(
    () => getStoreDetail({ storeId }).then(dataOf),
    changed,
    (store) => change('/merchant/merchantStore/edit', { data: { ...store, id: storeId } satisfies EditedStore }),
  )

/** Pages count from 0. */
export const queryStoreList = (query: { merchantId: string; page: number; size: number; storeIds?: string[]; nameLike?: string }) =>
  ask<PageEnvelope<MerchantStore>>('/merchant/merchantStore/query', { data: { ...query, sortWord: 'storeNameInitial', direction: 'ASC' } })
