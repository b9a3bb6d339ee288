import { setProfile } from '@/core/track'

import { businessRequest } from './http/businessRequest'

export type UserInfo = {
  userUid?: string
  username?: string
  name?: string
  nickname?: string
  mobile?: string
  logo?: string
}

export type ChefInfo = {
  merchantId?: string
  userId?: string
  chefName?: string
  /** As the server sends it; the `user` slice holds it as `chefImage`. */
  avatar?: string
  chefImage?: string
}

export type EmployeeInfo = { roleName?: string }

/** A merchant's shop record. */
export type ShopRecord = { merchantName?: string; extendInfo?: { mainStoreId?: string } }

/** The signed-in user's record; it also names the analytics profile. */
export async function curUser() {
  const answer = await businessRequest<UserInfo>('/catering-auth/user/get')
  if (answer.code === 0) setProfile(answer.data?.username ?? '')
  return answer
}

/** Takes the whole record with what has changed in it. */
export const updateUser = (data: UserInfo) => businessRequest('/catering-auth/user/update', { method: 'POST', data })

export const curEmployee = (params: { userUid: string; merchantId: string }) =>
  businessRequest<EmployeeInfo | null>('/catering-auth/employee/merchant/app/get', { params })

export const getChefInfo = () => businessRequest<ChefInfo | null>('/recipe/chef/chefInfo')

export const getStoreInfo = () => businessRequest<ShopRecord | null>('/shop/merchant/get')

export const getBalance = () => businessRequest<{ balance?: number } | null>('/recipe/merchant/balance/get')
