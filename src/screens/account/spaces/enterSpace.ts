import { failureText } from '@/components/popups/showFailure'
import { getENV } from '@/core/environment'
import { EndedError, Failure, SignedOut } from '@/core/Failure'
import { closeToMain } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { queryAuthList } from '@/services/authorisation'
import { currentSession, goLogin, signOut } from '@/services/http/session'
import { getTokenExpireTime, getTokenSpaceClaims } from '@/services/http/spaceClaims'
import { announceToken, changeSpace, hasToken } from '@/services/http/tokens'
import { storePermissions } from '@/services/userRights'
import { getChefInfo } from '@/services/users'
import { loadBalance, storeChef } from '@/store/user'

import { covered } from '../useCoveredWork'
import { getAppConfig } from './getAppConfig'

/**
 * Makes a joined space the current one, and loads what it needs, under a cover. The screens of the space before close with
 * it. When the space refuses, all stays as it was; when its data can't be loaded, the user is signed out and "Login" stands
 * over "Main". Both ways the failure carries the text to show.
 */
export const enterSpace = (spaceId: string, spaceType: 0 | 1): Promise<void> =>
  covered(async () => {
    await changeSpace({ spaceId, spaceType })
    closeToMain('Login', 'SpaceSelectorPage', 'SpaceChangePage')
    await continueLoginByToken(spaceType === 1)
  })

async function continueLoginByToken(isPersonal: boolean) {
  const session = currentSession()
  try {
    await refreshUserData(isPersonal)
  } catch (failure) {
    // A sign-out or another sign-in came first: it stands.
    if (failure instanceof EndedError || (session !== currentSession() && hasToken())) throw new EndedError()
    goLogin()
    throw new SignedOut(failureText(failure, translate('登录信息已失效，请重新登录')))
  }
  loadTree(isPersonal)
}

/** Signs in with a bare access token, which serves until it expires. A failure leaves nobody signed in. Nothing calls it yet. */
export async function loginByAccessToken(token: string): Promise<void> {
  const accessToken = token.trim()
  const expiresTime = getTokenExpireTime(accessToken) ?? 0
  if (expiresTime <= Date.now()) throw new Failure(translate('测试 Token 无效或已过期'))
  signOut()
  dispatch({ type: 'app/updateState', payload: { accessToken, refreshToken: '', expiresIn: 0, expiresTime, loginEnv: getENV() } })
  const session = currentSession()
  const isPersonal = getTokenSpaceClaims(accessToken).spaceType === 1
  try {
    await refreshUserData(isPersonal)
  } catch (failure) {
    if (session === currentSession()) signOut()
    throw failure
  }
  loadTree(isPersonal)
}

function loadTree(isPersonal: boolean) {
  if (isPersonal) dispatch({ type: 'org/resetState' })
  else void dispatch({ type: 'org/getOrgMaps' })
  // Open screens may still hold a tree of the space before.
  announceToken()
}

/** The records, permissions and account flags that the user has in the space of the held token. */
async function refreshUserData(isPersonal: boolean) {
  const { code, data: chef } = await getChefInfo()
  if (code !== 0) throw new Failure(translate('登录失败,获取用户信息失败'))
  if (!isPersonal && !chef?.merchantId) throw new Failure(translate('该账号无权限，请先注册商家'))
  await getAppConfig(isPersonal)
  void loadBalance()

  const permissions = await queryAuthList()
  if (permissions.code !== 0) throw new Failure(permissions.msg || translate('权限刷新失败'))
  storePermissions(permissions.data)
  // Last, as the tabs take it for the sign that the space is entered.
  storeChef(chef)
}
