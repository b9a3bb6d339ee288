import { reportError } from '@/core/errors'
import { EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import { EndedError } from '@/core/Failure'
import { confirm } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { doRefreshToken, requireTokens, setCurrentSpace } from '../oauth'
import { RequestFailure, TokenFailure, Unanswered } from './failures'
import { currentSession, prepareToken, type Session, startSession, stayInSession } from './session'
import type { TokenSpaceClaims } from './spaceClaims'

// The user's tokens lie in the store's `app` slice, and between two runs in the phone's secure store (`store/persist.ts`). Every request
// of the user goes out through `sendAsUser`, which renews them once half of their life is over.

export type TokenRecord = { accessToken: string; refreshToken: string; expiresTime: number; expiresIn: number }

/** A token serves while more than half of its lifetime is left. */
const checkValid = ({ expiresTime, expiresIn }: TokenRecord) => expiresTime - Date.now() > (expiresIn * 1000) / 2

export function getToken(): TokenRecord {
  const { accessToken = '', refreshToken = '', expiresTime = 0, expiresIn = 0 } = getState().app ?? {}
  return { accessToken, refreshToken, expiresTime, expiresIn }
}

export const setToken = (record: Partial<TokenRecord>) => dispatch({ type: 'app/updateState', payload: record })

export function hasToken(): boolean {
  const { accessToken, refreshToken } = getToken()
  return accessToken !== '' && refreshToken !== ''
}

/** A token that may be used now, renewed first when needed. */
async function getAccessToken(): Promise<string> {
  const record = getToken()
  return record.accessToken && checkValid(record) ? record.accessToken : forceRefreshAccessToken()
}

/**
 * Sends a request with the user's token, which may have run out though the phone's clock doesn't say so: a 401 has done nothing, and
 * the request goes out once more with a newer token. `goOn` ends it with its session.
 */
export async function sendAsUser<A extends { status: number }>(
  send: (token: string) => Promise<A>,
  goOn: () => void = stayInSession(),
): Promise<A> {
  const token = await getAccessToken()
  goOn()
  const answer = await send(token)
  if (answer.status !== 401) return answer
  goOn()
  const newer = await (token === getToken().accessToken ? forceRefreshAccessToken() : getAccessToken())
  goOn()
  return send(newer)
}

// The refresh token serves once. So its two uses take turns: a renewal, which all who need one share, and a change of space.

/** Renews the tokens now. */
export async function forceRefreshAccessToken(): Promise<string> {
  const session = currentSession()
  while (session.change) await session.change.catch(() => {})
  if (session !== currentSession()) throw new EndedError()
  session.renewal ??= renew(session).finally(() => (session.renewal = undefined))
  return session.renewal
}

/** Trades the tokens for those of a space that the user has joined, and begins the session there. A second change is given up. */
export async function changeSpace(space: TokenSpaceClaims): Promise<void> {
  const session = currentSession()
  if (session.change) throw new EndedError()
  session.change = trade(space, session).finally(() => (session.change = undefined))
  return session.change
}

async function trade(space: TokenSpaceClaims, session: Session) {
  await session.renewal?.catch(() => {})
  const refreshToken = heldRefreshToken()
  if (session !== currentSession()) throw new EndedError()
  startSession(requireTokens(await setCurrentSpace(space, refreshToken), '切换空间失败'))
}

async function renew(session: Session): Promise<string> {
  const refreshToken = heldRefreshToken()
  const answer = await doRefreshToken(refreshToken).catch((failure: unknown) => {
    throw failure instanceof EndedError ? failure : asTokenFailure(failure)
  })
  if (answer?.vsCode && answer.vsMsg) await showNotice(answer.vsMsg)
  if (session !== currentSession()) throw new EndedError()
  if (!answer?.access_token) throw new TokenFailure('Error')
  setToken(prepareToken({ ...answer, refresh_token: answer.refresh_token || refreshToken }))
  if (answer.userKey) dispatch({ type: 'app/updateState', payload: { userKey: answer.userKey } })
  announceToken()
  return answer.access_token
}

function heldRefreshToken(): string {
  const { refreshToken } = getToken()
  if (!refreshToken) throw new TokenFailure('Error')
  return refreshToken
}

/** What screens hold of the organisations and rights is loaded anew; a listener that fails stops nothing else. */
export function announceToken() {
  try {
    EventBus.publish(EVENT_REFRESORG)
  } catch (error) {
    reportError(error instanceof Error ? error : new Error(String(error)))
  }
}

/** The answers of a server that restarts or is busy: it counts as out of reach, and the tokens go on serving. */
const passing = [429, 502, 503, 504]

function asTokenFailure(failure: unknown): TokenFailure {
  if (failure instanceof Unanswered) return new TokenFailure(failure.reason === 'timeout' ? 'TIME_OUT' : 'NETWORK_ERROR')
  const isPassing = failure instanceof RequestFailure && passing.includes(failure.status ?? 0)
  return isPassing ? new TokenFailure('NETWORK_ERROR', failure.msg) : new TokenFailure('Error')
}

/** The request that needed the token goes on once the notice is read, or taken away by another dialog. */
const showNotice = (message: Translated) =>
  new Promise<void>((resolve) => {
    const buttons = [{ title: translate('确定') }]
    confirm({ title: translate('提示'), message, maskClosable: false, buttons, onGone: resolve, isNews: true })
  })
