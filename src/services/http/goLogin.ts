import { closeToMain, navigate } from '@/core/navigation'
import { hideLoading, hideToast } from '@/core/popup'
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

/** Signs out on this phone and opens "Login" over "Main": no screen of the stay is left, nor what covered it. */
export function goLogin() {
  signOut()
  hideLoading()
  hideToast()
  closeToMain('Login')
  navigate('Login')
}
