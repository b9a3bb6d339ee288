import { navigate, resetRoot } from '@/core/navigation'
import { dispatch } from '@/core/state'

import { clearToken } from './tokens'

/** Forgets the signed-in user and all that belongs to this stay. */
export function signOut() {
  clearToken()
  dispatch({
    type: 'app/updateState',
    payload: { loginEnv: '', userKey: '', storeList: [], unread: false, reportUnread: false },
  })
  dispatch({ type: 'stayEnded' })
}

/** Signs out on this phone and opens "Login", on request with "Main" alone below it. */
export function goLogin({ backToMain = false } = {}) {
  signOut()
  if (backToMain) resetRoot({ index: 1, routes: [{ name: 'Main' }, { name: 'Login' }] })
  else navigate('Login')
}
