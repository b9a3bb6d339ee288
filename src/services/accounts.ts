import { APP_CODE, WECHAT_SOCIAL_ACCOUNT_TYPE, WXAPP_ID } from '@/core/constants'

import { BASIC_TOKEN } from './http/authRequest'
import { askData, change, changeData } from './http/calls'
import { changeFlat, expectEmpty } from './http/flatAnswers'
import type { OAuthTokenAnswer } from './oauth'

const accountSystemKey = 'cook'
const appPrefix = 'orderApp'

export type Existence = { exist?: boolean | null }

const isHeld = (service: string) => async (data: object) => {
  const answer = await askData<Existence | null>(`/user2/cookFront/public/${service}`, {
    sign: true,
    data: { ...data, accountSystemKey },
  })
  return Boolean(answer?.exist)
}

/** Whether an account has this name. */
export const checkAccountExists = (username: string) => isHeld('checkAccountExist')({ username: username.trim() })
/** Whether an account has this phone. */
export const checkMobileExists = (mobile: string) => isHeld('checkMobileExist')({ mobile })

export type Registration = {
  userName: string
  password: string
  passwordConfirm: string
  nickName: string
  mobile: string
  smsCode: string
  messageId: string
  /** Binds the new account to a WeChat identity. */
  socialAccountKey?: string
}

export const registerUserByApp = (data: Registration) =>
  changeData<OAuthTokenAnswer>('/catering/public/user/app/register', { headers: { Authorization: BASIC_TOKEN }, data })

/** Whether the platform has finished setting up the account's data. */
export const checkRegisterStatus = async () => (await askData('/catering/user/checkRegisterStatus', { method: 'POST' })) === true

export const deleteAccount = () => change('/catering/user/account/delete', { data: { appCode: APP_CODE } })

export type PhoneBinding = { phoneNo: string; smsCode: string; messageId: string }

const bindPhone = (path: string) => async (fields: PhoneBinding) => expectEmpty(await changeData(path, { data: { appPrefix, ...fields } }))

/** Binds a free phone to the signed-in user. */
export const modifyPhoneNum = bindPhone('/user2/cookFront/user/setMobile')
/** Binds a phone in place of the old one, also when another account holds it. */
export const modifyPhoneNumForce = bindPhone('/user2/cookFront/user/setMobile/force')

/** Nothing calls it yet. */
export const updateNickname = (data: { nickname: string }) => changeFlat('/user2/user/nickname', { data })

/** A refusal carries `vsMsg`. */
export const modifyPasswordByOldPassword = (data: { oldPwd: string; newPwd: string }) => changeFlat('/user2/user/password', { data })

/** A new password for whoever holds the phone. */
export const forgetPasswordOperate = async (fields: { mobile: string; smsCode: string; messageId: string; newPwd: string }) =>
  expectEmpty(await changeFlat('/user2/public/forgetPassword', { data: { appPrefix, accountSystemKey, ...fields } }))

/** A new password for the signed-in user. Succeeds with an empty answer; any other refuses (`isEmptyAnswer`). */
export const resetPassWordByMobile = (fields: { messageId: string; smsCode: string; newPwd: string }) =>
  changeFlat('/user2/user/resetPasswordByMobile', { data: { appPrefix, ...fields } })

const wechat = { appId: WXAPP_ID, socialAccountType: WECHAT_SOCIAL_ACCOUNT_TYPE }

/** The WeChat account bound to the user; null without one. */
export const getCurUserSocialAccount = async () =>
  (await askData<{ nickname?: string | null } | null>('/user2/cookFront/user/curUser/socialAccount', { params: wechat })) ?? null

/** Binds a WeChat identity to the signed-in user, also when another account holds it. */
export const bindWechatSocialAccount = async (socialAccountKey: string) =>
  void (await changeData('/user2/cookFront/user/bindSocialAccount/force', {
    data: { socialAccountKey, socialAccountType: WECHAT_SOCIAL_ACCOUNT_TYPE },
  }))

export const unbindSocialAccountByAppId = async () =>
  void (await changeData('/user2/cookFront/user/unbindSocialAccountByAppId', { data: wechat }))
