import { setProfile } from '@/core/track'

import type { ApiEnvelope, PageEnvelope } from './http/businessRequest'
import { ask, change } from './http/calls'
import { changeFields } from './http/changeFields'
import { dataOf } from './http/dataOf'
import type { FlatAnswer } from './http/flatAnswers'

export type UserInfo = {
  userUid?: string | null
  username?: string | null
  name?: string | null
  nickname?: string | null
  mobile?: string | null
  logo?: string | null
}

export type ChefInfo = {
  merchantId?: string | null
  userId?: string | null
  chefName?: string | null
  /** As the server sends it; the `user` slice holds it as `chefImage`. */
  avatar?: string | null
  chefImage?: string | null
}

export type EmployeeInfo = { roleName?: string | null }

/** A merchant's shop record. */
export type ShopRecord = { merchantName?: string | null; extendInfo?: { mainStoreId?: string | null } | null }

/** The signed-in user's record; it also names the analytics profile. */
export async function curUser() {
  const answer = await ask<UserInfo>('/catering-auth/user/get')
  if (answer.code === 0) setProfile(answer.data?.username ?? '')
  return answer
}

/** A refusal may carry `code` 0, and its text as `vsMsg`. */
export const updateUser = (changed: UserInfo): Promise<ApiEnvelope & Pick<FlatAnswer, 'vsMsg'>> =>
  changeFields(
    () => curUser().then(dataOf),
    changed,
    (data) => change('/catering-auth/user/update', { data }),
  )

export const curEmployee = (params: { userUid: string; merchantId: string }) =>
  ask<EmployeeInfo | null>('/catering-auth/employee/merchant/app/get', { params })

export const getChefInfo = () => ask<ChefInfo | null>('/recipe/chef/chefInfo')

/** Nothing calls it yet. */
export const updateChefVerifiedInfo = (data: ChefInfo) => change('/recipe/chef/updateChefVerifiedInfo', { data })

export const getStoreInfo = () => ask<ShopRecord | null>('/shop/merchant/get')

export const getBalance = () => ask<{ balance?: number | null } | null>('/recipe/merchant/balance/get')

/** A change of the merchant's balance; what was spent is negative. */
type BalanceRecord = { recordId: string; amount: number; createTime: number; remark?: string | null }

/** One of the things that a balance record is made of. */
export type BalanceRecordItem = { name: string; amount: number }

/** Nothing calls it yet. */
export const getBalanceRecord = (params: { page: number; size: number }) =>
  ask<PageEnvelope<BalanceRecord> | null>('/recipe/merchant/balance/record/query', { params })

/** Nothing calls it yet. */
export const getBalanceRecordDetail = (params: { page: number; size: number; recordId: string }) =>
  ask<PageEnvelope<BalanceRecordItem> | null>('/recipe/merchant/balance/record/detail/get', { params })
