import { getENV } from '@/core/environment'
import { EndedError } from '@/core/Failure'
import { closeToMain, navigate } from '@/core/navigation'
import { hidePopups, tip } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'

import type { OAuthTokenAnswer } from '../oauth'

// A sign-in, step by step: "Login" gets tokens (`waysToSignIn.ts`), "SpaceSelectorPage" lets the user choose a space, `enterSpace.ts`
// trades the tokens for those of that space and loads what the user sees and may do there, and "Main" opens with the tabs. When the app
// starts again, it goes on from what `store/persist.ts` has saved.

/** One user at work in one space, or nobody. What was asked for in a session that is over is dropped. */
export type Session = {
  readonly begun: number
  /** What runs with its refresh token: see `tokens.ts`. */
  renewal?: Promise<string>
  change?: Promise<void>
}

let current: Session = { begun: 0 }

export const currentSession = (): Session => current

/** For what waits before it is sent: the returned function ends it with an `EndedError` once another session has begun. */
export function stayInSession() {
  const own = current
  return () => {
    if (own !== current) throw new EndedError()
  }
}

export function beginSession() {
  current = { begun: current.begun + 1 }
}

export const prepareToken = (answer: OAuthTokenAnswer) => ({
  expiresIn: answer.expires_in,
  refreshToken: answer.refresh_token,
  accessToken: answer.access_token,
  expiresTime: Date.now() + answer.expires_in * 1000,
})

/**
 * Begins the session of a user who signs in or enters a space, and takes over only who the user is. The tokens are set last, so that they
 * are never saved beside another space's data.
 */
export function startSession(answer: OAuthTokenAnswer) {
  const userInfo = getState().user?.userInfo ?? {}
  beginSession()
  dispatch({ type: 'sessionEnded' })
  dispatch({ type: 'user/updateState', payload: { userInfo } })
  dispatch({
    type: 'app/updateState',
    payload: { ...prepareToken(answer), userKey: answer.userKey ?? '', loginEnv: getENV(), storeList: [], reportUnread: false },
  })
}

/** Forgets the user: the tokens and permissions, what `app` holds of the user, and every model that ends with its session. */
export function signOut() {
  beginSession()
  dispatch({
    type: 'app/updateState',
    payload: {
      accessToken: '',
      refreshToken: '',
      authList: [],
      loginEnv: '',
      userKey: '',
      storeList: [],
      unread: false,
      reportUnread: false,
    },
  })
  dispatch({ type: 'sessionEnded' })
}

/** Signs out on this phone and opens "Login" over "Main": no screen, question or cover of the session is left. */
export function goLogin() {
  signOut()
  hidePopups()
  closeToMain('Login')
  navigate('Login')
}

/** For a sign-in that the servers no longer take: whoever was at work reads why "Login" opens, also when no action was under way. */
export function endSignIn() {
  goLogin()
  tip(translate('登录信息已过期'))
}
