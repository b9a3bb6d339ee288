import { WECHAT_SOCIAL_ACCOUNT_TYPE, WXAPP_ID } from '@/core/constants'
import { Failure } from '@/core/Failure'
import type { Translated } from '@/core/translated'

import { authRequest } from './http/authRequest'
import type { TokenSpaceClaims } from './http/spaceClaims'
import { isRecord } from './http/transport'
import { vsYunRequest } from './http/vsYunRequest'

/** Status fields that any answer of the OAuth host may carry; an absent or zero `vsCode` means success. */
export type VsYunPayload = { vsCode?: number; vsMsg?: Translated; vsService?: string }

export type OAuthTokenAnswer = VsYunPayload & {
  access_token: string
  refresh_token: string
  expires_in: number
  userKey?: string | null
  /** After a password sign-in: the phone bound to the account, if any. */
  mobile?: string | null
}

/** Fails with the answer's own text, else with `fallback`, when an answer lacks a part of the token pair. */
export function requireTokens(answer: OAuthTokenAnswer & { msg?: string }, fallback: string): OAuthTokenAnswer {
  const { access_token, refresh_token, expires_in, vsMsg, msg } = answer ?? {}
  if (access_token && refresh_token && expires_in) return answer
  throw new Failure(vsMsg || msg || fallback)
}

const signInFields = { grant_type: 'password', scope: 'read', accountSystemKey: 'cook' }
const asForm = { 'Content-Type': 'application/x-www-form-urlencoded' }

export type Credentials = { password: string } & ({ mobile: string } | { username: string })

export const passwordLogin = (credentials: Credentials) =>
  vsYunRequest<OAuthTokenAnswer>('/uaa/oauth/login', { method: 'POST', signsIn: true, params: { ...signInFields, ...credentials } })

export type SmsCredentials = { mobile: string; smsCode: string; messageId: string }

export const smsLogin = (credentials: SmsCredentials) =>
  vsYunRequest<OAuthTokenAnswer>('/uaa/oauth/sms_login', {
    method: 'POST',
    signsIn: true,
    headers: asForm,
    data: { ...signInFields, appPrefix: 'orderApp', ...credentials },
  })

export const wechatLogin = (socialAccountKey: string) =>
  vsYunRequest<OAuthTokenAnswer>('/uaa/wechat/app_login', {
    method: 'POST',
    signsIn: true,
    headers: asForm,
    data: { ...signInFields, socialAccountKey },
  })

/** The key under which a WeChat identity signs in, and whether an account is bound to it. */
export type WechatLoginKey = { socialAccountKey: string; exist: boolean }

export type WechatLoginKeyAnswer = VsYunPayload & Partial<WechatLoginKey> & { vsData?: Partial<WechatLoginKey> | null }

export async function getWechatLoginKey(code: string): Promise<WechatLoginKey> {
  const answer = await vsYunRequest<WechatLoginKeyAnswer>('/uaa/public/wechat/getLoginKey', {
    signsIn: true,
    params: { code, appId: WXAPP_ID, socialAccountType: WECHAT_SOCIAL_ACCOUNT_TYPE },
  })
  const { socialAccountKey, exist } = (isRecord(answer) && 'vsData' in answer ? answer.vsData : answer) || {}
  return { socialAccountKey: socialAccountKey ?? '', exist: exist === true }
}

export const doRefreshToken = (refreshToken: string) =>
  authRequest<OAuthTokenAnswer>('/uaa/oauth/token', {
    method: 'POST',
    params: { grant_type: 'refresh_token', refresh_token: refreshToken },
  })

/** Tokens of a space that the user has joined, for the refresh token of another. */
export const setCurrentSpace = ({ spaceId, spaceType }: TokenSpaceClaims, refreshToken: string) =>
  vsYunRequest<OAuthTokenAnswer>('/uaa/oauth/token/bySpace', {
    method: 'POST',
    data: { grant_type: 'refresh_token', refresh_token: refreshToken, spaceId: spaceId || undefined, spaceType },
  })
