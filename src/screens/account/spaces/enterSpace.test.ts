/*
 * Checks entering and changing spaces against a sandbox server and the real store. Each test
 * begins with a fresh sign-in that has no space yet, then enters one and compares the token, the
 * user and the tree. Several tests delay, hold or refuse single answers, so that requests overlap
 * with a change of space or a sign-out. What they guard is that the newest space or sign-in wins,
 * and that a failure leaves either the old state or nobody signed in.
 */
import { restored, store } from '@/app/store'
import { isLogin } from '@/core/auth'
import { EndedError } from '@/core/Failure'
import * as navigation from '@/core/navigation'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage } from '@/i18n/translate'
import { signOut } from '@/services/http/session'
import { getTokenSpaceClaims } from '@/services/http/spaceClaims'
import { getToken, hasToken, setToken } from '@/services/http/tokens'
import { curUser } from '@/services/users'

import { useSandbox } from '../../../../tests/useSandbox'
import { login } from '../signIn/waysToSignIn'
import { enterSpace, loginByAccessToken } from './enterSpace'

const sandbox = useSandbox()
/**
 * The spy still calls the real function, so navigation works as usual while its calls are
 * recorded.
 */
const navigate = jest.spyOn(navigation, 'navigate')
const state = () => store.getState()
const currentSpace = () => getTokenSpaceClaims(getToken().accessToken).spaceId
/**
 * Gives the message of an expected failure. A call that succeeds becomes a rejection here, so a
 * test can't pass because nothing failed.
 */
const textOf = (call: Promise<unknown>) =>
  call.then(
    () => Promise.reject(new Error('no failure')),
    (failure) => failure.message,
  )
/**
 * enterSpace resolves without waiting for the tree, so tests that read the tree poll its status
 * until it is no longer "loading".
 */
const treeLoaded = async () => {
  while (state().org.orgTreeStatus === 'loading') await new Promise((resolve) => setTimeout(resolve, 10))
}

beforeAll(async () => {
  await Promise.all([restored, languageReady])
  await setLanguage('zh')
})
beforeEach(async () => {
  signOut()
  await login({ username: 'noodle', password: 'Abcd1234' })
  // Comes last, so that navigation recorded during the sign-out and the sign-in doesn't count in
  // the test.
  jest.clearAllMocks()
})

test('a sign-in holds tokens only; the chosen space brings the user, the rights and the tree', async () => {
  expect([hasToken(), isLogin(), currentSpace()]).toEqual([true, false, undefined])
  await enterSpace('1001', 0)
  await treeLoaded()
  expect(state().user).toMatchObject({
    userInfo: { username: 'noodle' },
    chefInfo: { merchantId: '1001' },
    storeInfo: { merchantName: '面馆集团', store_id: '1001-1' },
    商家主账号: true,
    门店子账号: false,
    storeName: '面馆第1店',
  })
  expect(state().app.authList).toContain('rapp_org')
  expect(state().app.units).not.toEqual([])
  expect(state().org.appTreeHandler?.dataSource[0]?.label).toBe('面馆集团')
})

test('in a personal space the space stands for the merchant, and there is no tree', async () => {
  await enterSpace('p1', 1)
  expect(state().user.chefInfo.merchantId).toBe('p1')
  expect(state().org.orgTreeStatus).toBe('idle')
})

test.each<[string, () => void, string]>([
  ['without a shop record', () => sandbox().control.answerWith('/shop/merchant/get', null), 'p1'],
  ['whose shop record is refused', () => sandbox().control.refuse('/shop/merchant/get', '商家不存在'), 'p1'],
  [
    'that its token doesn’t name',
    () => {
      // The faked answer carries a valid token that was signed without the id of the space, in
      // place of the one that the change would bring.
      const { accessToken, refreshToken, expiresIn } = sandbox().control.signIn('noodle', '')
      const body = { access_token: accessToken, refresh_token: refreshToken, expires_in: expiresIn }
      sandbox().control.addFault({ path: '/uaa/oauth/token/bySpace', status: 200, body })
    },
    '',
  ],
])('a personal space %s lets its user in', async (_name, prepare, merchantId) => {
  prepare()
  await enterSpace('p1', 1)
  expect([isLogin(), state().user.chefInfo.merchantId]).toEqual([true, merchantId])
})

test('after a change of space nothing names the old one, whatever answers late', async () => {
  await enterSpace('1001', 0)
  store.dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: ['1001-E'] } })
  // Half of the token's life is over: the next request refreshes it.
  setToken({ expiresTime: Date.now() + 1000 })
  // Both answers are held back 400 ms, so they arrive after the change has begun and could still
  // write data of space 1001.
  for (const path of ['/uaa/oauth/token', '/catering-auth/employee/merchant/app/listOrgUnderAuthScope'])
    sandbox().control.addFault({ path, late: 400, times: 1 })
  const late = [curUser(), store.dispatch({ type: 'org/getOrgMaps' })]
  // Gives the two requests time to go out before the change starts.
  await new Promise((resolve) => setTimeout(resolve, 50))

  const change = enterSpace('1002', 0)
  // The overtaken requests may reject, which is no matter here. The change is awaited once more on
  // the next line, because allSettled would swallow its failure.
  await Promise.allSettled([...late, change])
  await change
  await treeLoaded()
  const names = () => [currentSpace(), state().user.chefInfo.merchantId, state().org.appTreeHandler?.dataSource[0]?.label]
  expect(names()).toEqual(['1002', '1002', '饺子铺'])
  expect(state().org.appTreeSelectedKeys).toEqual([])
  expect(state().user.userInfo.username).toBe('noodle')
  expect(sandbox().control.requests('/uaa/oauth/token')).toHaveLength(1)
  // 500 ms is longer than the 400 ms delay, so an answer that came late would have done its damage
  // by now.
  await new Promise((resolve) => setTimeout(resolve, 500))
  expect(names()).toEqual(['1002', '1002', '饺子铺'])
})

test('a request that needs a new token during the change waits for it, and is given up', async () => {
  await enterSpace('1001', 0)
  setToken({ expiresTime: Date.now() + 1000 })
  sandbox().control.addFault({ path: '/uaa/oauth/token/bySpace', delay: 200 })
  const change = enterSpace('1002', 0)
  // After 50 of the 200 ms the change is still under way, so curUser meets it in the middle.
  await new Promise((resolve) => setTimeout(resolve, 50))
  await expect(curUser()).rejects.toBeInstanceOf(EndedError)
  await change
  // No refresh was sent: the new space brings its own token, and a refresh of the old one would be
  // wasted.
  expect(sandbox().control.requests('/uaa/oauth/token')).toEqual([])
  expect(currentSpace()).toBe('1002')
})

test('when the space refuses, such a request gets its token after all', async () => {
  await enterSpace('1001', 0)
  setToken({ expiresTime: Date.now() + 1000 })
  sandbox().control.addFault({ path: '/uaa/oauth/token/bySpace', late: 200 })
  // textOf is attached at once, so the refusal is already handled if it comes while the test still
  // awaits curUser.
  const change = textOf(enterSpace('1003', 0))
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect((await curUser()).code).toBe(0)
  expect(await change).toBe('您不在该空间中')
  expect(sandbox().control.requests('/uaa/oauth/token')).toHaveLength(1)
})

test('who signs in after a sign-out during a slow change enters a space at once', async () => {
  await enterSpace('1001', 0)
  // Holds the answer until the returned function is called, which happens below only after the
  // second user has entered a space.
  const answerNoodle = sandbox().control.holdAnswer('/uaa/oauth/token/bySpace')
  const change = enterSpace('1002', 0).catch((failure) => failure)
  await new Promise((resolve) => setTimeout(resolve, 50))
  signOut()
  await login({ username: 'chef', password: 'Abcd1234' })
  await enterSpace('p4', 1)
  answerNoodle()
  // The first user's change must end quietly as overtaken, without touching the token of the user
  // who came after.
  expect(await change).toBeInstanceOf(EndedError)
  expect(currentSpace()).toBe('p4')
})

test('a space that refuses leaves all as it was', async () => {
  await enterSpace('1001', 0)
  const before = state()
  expect(await textOf(enterSpace('1003', 0))).toBe('您不在该空间中')
  expect(state().app.accessToken).toBe(before.app.accessToken)
  expect(state().user).toEqual(before.user)
})

// Each case maps paths to the message they refuse with. An empty message tests the fallback text:
// the shop record then reports 获取门店信息失败. Where two loaders fail, the lookaheads accept the texts
// in either order, since the loaders run together and the texts are collected as the failures
// arrive.
test.each([
  ['a user who was stopped', { '/catering-auth/user/get': '停用' }, 'curUser: 停用'],
  [
    'two loaders that fail',
    { '/catering-auth/user/get': '停用', '/shop/merchant/get': '' },
    expect.stringMatching(/^(?=.*curUser: 停用)(?=.*getStoreInfo: 获取门店信息失败).*；/),
  ],
  ['no permissions', { '/catering-auth/auth/getCurUserResPermission': '' }, '权限刷新失败'],
  ['no chef record', { '/recipe/chef/chefInfo': '系统忙' }, '登录失败,获取用户信息失败'],
])('%s: signed out, and told why', async (_name, refusals, text) => {
  for (const [path, msg] of Object.entries(refusals)) sandbox().control.refuse(path, msg)
  expect(await textOf(enterSpace('1001', 0))).toEqual(text)
  expect([hasToken(), isLogin()]).toEqual([false, false])
  expect(navigate).toHaveBeenCalledWith('Login')
})

test('a merchant space without a merchant lets nobody in', async () => {
  // A chef record without merchantId stops a merchant space before the other loaders start; in a
  // personal space the same record would pass.
  sandbox().control.answerWith('/recipe/chef/chefInfo', {})
  expect(await textOf(enterSpace('1001', 0))).toBe('该账号无权限，请先注册商家')
  expect(hasToken()).toBe(false)
})

test('a bare token signs in while it lasts; one whose user cannot be loaded leaves nothing behind', async () => {
  const { control, world } = sandbox()
  // The space and the line break around the token show that pasted text is trimmed before use.
  await loginByAccessToken(` ${control.signIn('east').accessToken}\n`)
  await treeLoaded()
  expect([state().user.userInfo.username, getToken().refreshToken]).toEqual(['east', ''])

  // Taken before the lifetime is set to -1, so this token is still valid for the last step, while
  // the one signed after it has already expired.
  const { accessToken } = control.signIn('noodle')
  world.tokenLifetime = -1
  expect(await textOf(loginByAccessToken(control.signIn('noodle').accessToken))).toBe('测试 Token 无效或已过期')
  // An expired token is turned down before the sign-out, so the earlier user remains signed in.
  expect(isLogin()).toBe(true)

  // Here the failure comes after the old session was dropped, so neither the old user nor the new
  // token may remain.
  control.refuse('/catering-auth/auth/getCurUserResPermission', '系统忙')
  expect(await textOf(loginByAccessToken(accessToken))).toBe('系统忙')
  expect([isLogin(), getToken().accessToken, state().app.storeList]).toEqual([false, '', []])
})
