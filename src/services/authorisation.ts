import { APP_CODE } from '@/core/constants'

import { OrgTypeEnum } from './employees'
import { ask, askData, check } from './http/calls'

export type PermissionAnswer = {
  /** 0 merchant main account, 10 merchant sub-account, 11 store sub-account. */
  accountType: number
  func?: string[] | null
  data?: Record<string, { part?: string[] | null; orgIds?: string[] | null } | null> | null
}

export const queryAuthList = () => ask<PermissionAnswer>('/catering-auth/auth/getCurUserResPermission', { data: { appCode: APP_CODE } })

export type StoreRow = { storeId: string; storeName: string }

/** The stores inside the user's authority scope. */
export const getLimitedStoreNoAddress = () =>
  ask<StoreRow[] | null>('/catering-auth/employee/merchant/app/listStoreOrgUnderAuthScope', { method: 'POST' })

/** An organisation or store as the scoped tree services list it. */
export type OrgTreeRow = {
  code: string
  label?: string
  parent?: string
  isStore: boolean
  accountAuth: boolean
  orgAuth: boolean
  dataAuth: boolean
  syncParentRecipe: boolean
  orgType: number
}

export type ScopedOrgRow = {
  orgId: string
  orgName?: string | null
  parentOrgId?: string | null
  orgType: number
  dataAuth: boolean
  syncParentRecipe: boolean
}

const orgTree = (path: string) => async (merchantId: string) => {
  const rows = await askData<ScopedOrgRow[] | null>(`/catering-auth/employee/merchant/app/${path}`, { data: { merchantId } })
  return (rows ?? []).map(({ orgId, orgName, parentOrgId, orgType, dataAuth, syncParentRecipe }): OrgTreeRow => ({
    code: orgId,
    label: orgName ?? undefined,
    parent: parentOrgId ?? undefined,
    isStore: orgType === OrgTypeEnum.Store,
    accountAuth: dataAuth,
    orgAuth: dataAuth,
    dataAuth,
    syncParentRecipe,
    orgType,
  }))
}

/** The organisations and stores of the user's authority scope. */
export const 获取门店组织树 = orgTree('listOrgUnderAuthScope')
/** The same for editing recipes: the rows with `dataAuth` are those in which the user may. */
export const 获取修改权组织树 = orgTree('listOrgUnderAuthScope4RecipeEdit')
/** The same for using recipes. */
export const 获取菜谱使用组织树 = orgTree('listOrgUnderAuthScope4RecipeUse')

/** The accounts that lose their place when an organisation or a store is deleted. */
export const check4DeleteOrg = (data: { orgId: string; merchantId: string }) =>
  check<unknown[] | null>('/catering-auth/employee/merchant/app/check4DeleteOrg', { data })
