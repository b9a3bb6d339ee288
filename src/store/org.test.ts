/*
 * Runs the organisation model in the app's real store against a sandbox server that can delay,
 * hold or fail answers. A test signs in, loads the tree through `org/getOrgMaps` and reads the
 * `org` slice. Most of them then change something on the server or disturb a request, and check
 * which tree, choice and rights remain. The store is shared by the tests, so a fresh sign-in goes
 * before each one.
 */
import { restored, store } from '@/app/store'
import { dispatch } from '@/core/state'
import { rereadOld } from '@/services/http/changes'
import { signOut } from '@/services/http/session'
import { setToken } from '@/services/http/tokens'
import { 修改节点, 删除组织, 新增节点 } from '@/services/merchants'

import { useSandbox } from '../../tests/useSandbox'

const sandbox = useSandbox()
const treePath = '/catering-auth/employee/merchant/app/listOrgUnderAuthScope'

/**
 * Signing out first ends the old session, so the model starts afresh. The merchant must be set
 * before a load, because `org/getOrgMaps` reads it from the user slice.
 */
function signIn(username: string, merchantId = '1001') {
  signOut()
  setToken(sandbox().control.signIn(username, merchantId))
  dispatch({ type: 'user/updateState', payload: { chefInfo: { merchantId } } })
}
const load = () => dispatch({ type: 'org/getOrgMaps' })
const org = () => store.getState().org
const labels = () => org().appTreeHandler?.dataSource.map(({ label }) => label)
/**
 * Looks at the flag only when the state changes, so it has to be called while a load is still
 * running.
 */
const settled = () =>
  new Promise<void>((resolve) => {
    const stop = store.subscribe(() => {
      if (store.getState().loading.effects['org/getOrgMaps']) return
      stop()
      resolve()
    })
  })
const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

// Restoring replaces whole slices, so it has to be over before the first sign-in.
beforeAll(() => restored)
beforeEach(() => signIn('noodle'))

test.each([
  ['east', '面馆集团', 12, '1001-R'],
  ['south', '华南区', 12, '1001-S'],
])('the tree of the sub-account "%s" begins with %s', async (username, first, stores, root) => {
  signIn(username)
  await load()
  const { appTreeHandler, allStoreIds, appRecipeEditOrgAuthMap } = org()
  expect(labels()![0]).toBe(first)
  expect(appTreeHandler!.rootKey).toBe(root)
  expect(allStoreIds).toHaveLength(stores)
  expect(appTreeHandler!.查找所有叶子节点(root)).toEqual(allStoreIds)
  // One key more than there are stores, 13 for 12, as organisations can carry the right too.
  expect(Object.keys(appRecipeEditOrgAuthMap)).toHaveLength(stores + 1)
})

test('a new merchant is loaded at once, and the late tree of the old one is dropped', async () => {
  sandbox().control.addFault({ path: treePath, delay: 200, times: 1 })
  const old = load()
  // The old request is under way by now, and its answer is still some 150 ms off when the merchant
  // changes.
  await pause(50)
  signIn('noodle', '1002')
  await load()
  expect(labels()).toEqual(['饺子铺', '饺子铺总店', '饺子铺车站店'])
  await old
  expect(org()).toMatchObject({ orgTreeStatus: 'ready', allStoreIds: ['1002-1', '1002-2'] })
})

test('a change made during a load is in the tree when all is done', async () => {
  const release = sandbox().control.holdAnswer(treePath)
  void load()
  // The change must come after the held request has reached the server; otherwise the first answer
  // could already contain it.
  while (!sandbox().control.requests(treePath).length) await pause(10)
  await 新增节点('华南', '1001-R', '1001', true)
  void load()
  void load()
  release()
  await settled()
  expect(labels()).toContain('华南')
  // The held request and one more after the change; the two further calls joined the load under
  // way.
  expect(sandbox().control.requests(treePath)).toHaveLength(2)
})

test('after each load the choice is what the tree still holds, with its stores of now', async () => {
  await load()
  const choose = (key: string) =>
    dispatch({
      type: 'org/updateState',
      payload: { appTreeSelectedKeys: [key], appTreeSelectedStores: org().appTreeHandler!.查找所有叶子节点(key) },
    })
  choose('1001-E')
  const before = org()
  await load()
  // The very same array, not just an equal one, as the tabs load afresh for a new list.
  expect(org().appTreeSelectedStores).toBe(before.appTreeSelectedStores)

  await 修改节点('1001-S', { parentOrgId: '1001-E' }, '1001')
  await load()
  // The region moved under 1001-E brings its 12 stores along, so the chosen organisation now
  // covers 24 without a new choice.
  expect(org()).toMatchObject({ appTreeSelectedKeys: ['1001-E'], appTreeSelectedStores: { length: 24 } })

  await 删除组织({ orgId: '1001-E', merchantId: '1001' })
  await load()
  expect(org()).toMatchObject({ appTreeSelectedKeys: [], appTreeSelectedStores: [], allStoreIds: { length: 24 } })
})

test('a choice that a colleague has deleted is dropped once a panel of organisations opens', async () => {
  await load()
  dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: ['1001-E'] } })
  const merchant = sandbox().world.merchants[0]!
  // Edits the sandbox's data directly, so no call of the app announces the change; opening the
  // panel has to find it.
  merchant.orgs = merchant.orgs.filter(({ orgId }) => orgId !== '1001-E')
  void dispatch({ type: 'org/getOrgDevices' })
  // The effect does not wait for the tree to be read again, hence the polling.
  while (org().appTreeSelectedKeys.length) await pause(10)
  expect(labels()).not.toContain('华东区')
})

test('the rights to edit recipes outlast a read that fails, and are asked for again on the next return to a screen', async () => {
  const rights = () => Object.keys(org().appRecipeEditOrgAuthMap)
  const loadWithoutRights = () => {
    // Fails just the request for the editing rights, once; the tree itself still arrives, so the
    // status becomes ready.
    sandbox().control.addFault({ path: `${treePath}4RecipeEdit`, status: 500, times: 1 })
    return load()
  }
  await loadWithoutRights()
  expect(org()).toMatchObject({ orgTreeStatus: 'ready', appRecipeEditOrgAuthMap: {} })
  rereadOld()
  while (!rights().length) await pause(10)
  await loadWithoutRights()
  // The second failure leaves the 28 rights that the reread had brought, where an empty answer
  // would have cleared them.
  expect(rights()).toHaveLength(28)
})

// A refusal passes its own message on as the error text; a lost connection leaves the text empty.
test.each([
  ['a refusal', { status: 200, body: { code: 7, msg: '商家已停用' } }, '商家已停用'],
  ['a lost connection', { drop: true }, ''],
])('%s leaves the old tree and the choice', async (_name, fault, text) => {
  await load()
  dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: ['1001-1'] } })
  const before = org()
  sandbox().control.addFault({ path: treePath, ...fault })
  await load()
  expect(org()).toEqual({ ...before, orgTreeStatus: 'error', orgTreeError: text })
})
