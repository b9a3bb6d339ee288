import { APP_CODE } from '@/core/constants'
import { settings } from '@/core/settings'
import { setProfile } from '@/core/track'

import { businessRequest } from './businessRequest'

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

/** Answers of the user and code services: flat, and a refusal carries `vsMsg`. */
export type FlatAnswer<T = object> = Partial<T> & { vsCode?: number; vsMsg?: string }

/** The signed-in user's record; it also names the analytics profile. */
export async function curUser() {
  const answer = await businessRequest<UserInfo>('/catering-auth/user/get')
  if (answer.code === 0) setProfile(answer.data.username ?? '')
  return answer
}

export const curEmployee = (params: { userUid: string; merchantId: string }) =>
  businessRequest<EmployeeInfo | null>('/catering-auth/employee/merchant/app/get', { params })

export const getChefInfo = () => businessRequest<ChefInfo | null>('/recipe/chef/chefInfo')

export const getBalance = () => businessRequest<{ balance?: number } | null>('/recipe/merchant/balance/get')

export const updateUser = (data: UserInfo) => businessRequest('/catering-auth/user/update', { method: 'POST', data })

type Flat<T> = Promise<FlatAnswer<T>>

export const sendVerifyCode = (fields: { mobile: string }) =>
  businessRequest('/util2/public/sendVerifyCode', {
    method: 'POST',
    data: { secret: settings.smsSecret, appPrefix: 'orderApp', ...fields },
  }) as unknown as Flat<{ messageId: string }>

export const compareVerifyCode = (fields: { messageId: string; userVerifyCode: string }) =>
  businessRequest('/util2/public/compareVerifyCode', {
    method: 'POST',
    data: { appPrefix: 'orderApp', ...fields },
  }) as unknown as Flat<object>

export const resetPassWordByMobile = (fields: { messageId: string; smsCode: string; newPwd: string }) =>
  businessRequest('/user2/user/resetPasswordByMobile', {
    method: 'POST',
    data: { appPrefix: 'orderApp', ...fields },
  }) as unknown as Flat<object>

export const deleteAccount = () => businessRequest('/catering/user/account/delete', { method: 'POST', data: { appCode: APP_CODE } })
