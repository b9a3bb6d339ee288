import { getENV } from '@/core/environment'
import { reportError } from '@/core/errors'
import { EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import { confirm } from '@/core/popup'
import { beginSignIn, currentSignIn, EndedError, type SignIn } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { doRefreshToken, type OAuthTokenAnswer, requireTokens, setCurrentSpace } from '../oauth'
import { RequestFailure } from './failures'
import type { TokenSpaceClaims } from './spaceClaims'

export type TokenRecord = { accessToken: string; refreshToken: string; expiresTime: number; expiresIn: number }

/** The texts with which getting or refreshing a token fails. */
export const TokenError = { Error: '登录信息已过期', TIME_OUT: '请求超时', NETWORK_ERROR: '当前网络不可用' } as const
export type TokenErrorKind = keyof typeof TokenError

export class TokenFailure extends RequestFailure {
  constructor(readonly kind: TokenErrorKind) {
    super(translate(TokenError[kind]))
  }
}

export const prepareToken = (answer: OAuthTokenAnswer): TokenRecord => ({
  expiresIn: answer.expires_in,
  refreshToken: answer.refresh_token,
  accessToken: answer.access_token,
  expiresTime: Date.now() + answer.expires_in * 1000,
})

/** A token serves while more than half of its lifetime is left. */
const checkValid = ({ expiresTime, expiresIn }: TokenRecord) => expiresTime - Date.now() > (expiresIn * 1000) / 2

export function getToken(): TokenRecord {
  const { accessToken = '', refreshToken = '', expiresTime = 0, expiresIn = 0 } = getState().app ?? {}
  return { accessToken, refreshToken, expiresTime, expiresIn }
}

export const setToken = (record: Partial<TokenRecord>) => dispatch({ type: 'app/updateState', payload: record })

export function clearToken() {
  beginSignIn()
  dispatch({ type: 'app/updateState', payload: { refreshToken: '', accessToken: '', authList: [] } })
}

export function hasToken(): boolean {
  const { accessToken, refreshToken } = getToken()
  return accessToken !== '' && refreshToken !== ''
}

/**
 * Stores the tokens of a user who signs in or enters a space. Answers to earlier calls no longer count, and of what they
 * had brought only who the user is stays. The tokens come last: what is saved never joins them to another space's data.
 */
export function startSignIn(answer: OAuthTokenAnswer) {
  const userInfo = getState().user?.userInfo ?? {}
  beginSignIn()
  dispatch({ type: 'stayEnded' })
  dispatch({ type: 'user/updateState', payload: { userInfo } })
  dispatch({
    type: 'app/updateState',
    payload: { ...prepareToken(answer), userKey: answer.userKey ?? '', loginEnv: getENV(), storeList: [], reportUnread: false },
  })
}

/** A token that may be used now, refreshed first when needed. */
export async function getAccessToken(): Promise<string> {
  const record = getToken()
  return record.accessToken && checkValid(record) ? record.accessToken : forceRefreshAccessToken()
}

let refreshing: { signIn: SignIn; token: Promise<string> } | undefined
let changing: { signIn: SignIn; space: Promise<void> } | undefined

/** Trades the tokens for those of a space that the user has joined, and stores them. While one change runs, no other begins in this stay. */
export async function changeSpace(space: TokenSpaceClaims): Promise<void> {
  const signIn = currentSignIn()
  if (changing?.signIn === signIn) throw new EndedError()
  const own = (changing = { signIn, space: tradeTokens(space, signIn) })
  await own.space.finally(() => {
    if (changing === own) changing = undefined
  })
}

async function tradeTokens(space: TokenSpaceClaims, signIn: SignIn) {
  // A refresh token serves once: a refresh that runs ends first, and new ones wait.
  if (refreshing?.signIn === signIn) await refreshing.token.catch(() => {})
  const { refreshToken } = getToken()
  if (!refreshToken) throw new TokenFailure('Error')
  if (signIn !== currentSignIn()) throw new EndedError()
  const answer = await setCurrentSpace(space, refreshToken)
  if (signIn !== currentSignIn()) throw new EndedError()
  startSignIn(requireTokens(answer, '切换空间失败'))
}

/** Calls that need a refresh at the same time share one. */
export async function forceRefreshAccessToken(): Promise<string> {
  const signIn = currentSignIn()
  if (changing?.signIn === signIn) await changing.space.catch(() => {})
  if (signIn !== currentSignIn()) throw new EndedError()
  const { refreshToken } = getToken()
  if (!refreshToken) throw new TokenFailure('Error')
  if (refreshing?.signIn !== signIn) {
    const token = refresh(refreshToken, signIn).finally(() => {
      if (refreshing?.signIn === signIn) refreshing = undefined
    })
    refreshing = { signIn, token }
  }
  return refreshing.token
}

async function refresh(refreshToken: string, signIn: SignIn): Promise<string> {
  const answer = await doRefreshToken(refreshToken).catch((failure: unknown) => {
    // A 401 counts for the sign-in that it has just ended; any other refusal of an older one counts for nothing.
    const refused = failure instanceof RequestFailure && failure.status === 401
    if (failure instanceof EndedError || (!refused && signIn !== currentSignIn())) throw new EndedError()
    throw new TokenFailure(kindOf(failure))
  })
  if (answer?.vsCode && answer.vsMsg && signIn === currentSignIn()) await showNotice(answer.vsMsg)
  if (signIn !== currentSignIn()) throw new EndedError()
  if (!answer?.access_token) throw new TokenFailure('Error')
  setToken(prepareToken({ ...answer, refresh_token: answer.refresh_token || refreshToken }))
  if (answer.userKey) dispatch({ type: 'app/updateState', payload: { userKey: answer.userKey } })
  announceToken()
  return answer.access_token
}

/** What screens hold of the organisations and rights is loaded anew; a listener that fails stops nothing else. */
export function announceToken() {
  try {
    EventBus.publish(EVENT_REFRESORG)
  } catch (error) {
    reportError(error instanceof Error ? error : new Error(String(error)))
  }
}

function kindOf(failure: unknown): TokenErrorKind {
  const text = failure instanceof Error ? failure.message : ''
  if (text === translate(TokenError.TIME_OUT)) return 'TIME_OUT'
  return text === translate(TokenError.NETWORK_ERROR) ? 'NETWORK_ERROR' : 'Error'
}

/** The request that needed the token goes on once the notice is read, or taken away by another dialog. */
const showNotice = (message: Translated) =>
  new Promise<void>((resolve) => {
    confirm({ title: translate('提示'), message, maskClosable: false, buttons: [{ title: translate('确定') }], onGone: resolve })
  })
