import { closeToMain, navigate } from '@/core/navigation'
import { hidePopups } from '@/core/popup'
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

/** Signs out on this phone and opens "Login" over "Main": no screen, question or cover of the stay is left. */
export function goLogin() {
  signOut()
  hidePopups()
  closeToMain('Login')
  navigate('Login')
}
