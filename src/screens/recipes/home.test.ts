/*
 * Runs the home model against a sandbox server and checks what ends up in the state, the popups
 * and the requests. Each test begins with a new sign-in to space 1001 and with old popups hidden.
 * Loads and changes go through dispatch, and faults, delays and refusals are set on the sandbox
 * before the call they are meant for. What has no promise to await is polled for with until.
 */
import { restored, store } from '@/app/store'
import { hidePopup, popups } from '@/core/popup'
import { dispatch } from '@/core/state'
import { setLanguage } from '@/i18n/translate'
import { signOut } from '@/services/http/session'
import { setToken } from '@/services/http/tokens'
import type { RecipeListQuery } from '@/services/recipes/library'

import { kitchenIn, recipeNamed } from '../../../sandbox/recipes/kitchens'
import { useSandbox } from '../../../tests/useSandbox'

const sandbox = useSandbox()
const LIST = '/recipe/orgRecipe/queryMyRecipe'
const GATE = '/recipe/user/showPage'

const home = () => store.getState().home
const names = () => home().recipeList.map(({ recipeName }) => recipeName)
const load = (type: 'refresh' | 'more', fields?: RecipeListQuery) => dispatch({ type: 'home/recipeList', payload: { type, ...fields } })
const lastQuery = () => sandbox().control.requests(LIST).at(-1)?.body
const shown = () => popups.open().map(({ kind, options }) => `${kind} ${(options as { title?: string }).title}`)
/**
 * Looks every 5 ms and has no limit of its own; a condition that never comes true ends with the
 * test runner's timeout.
 */
async function until(holds: () => unknown) {
  while (!holds()) await new Promise((resolve) => setTimeout(resolve, 5))
}

function signIn(spaceId: string) {
  signOut()
  setToken(sandbox().control.signIn('noodle', spaceId))
}

// The expected popup texts are Chinese, so the language is set, but only after the stored state
// has been restored.
beforeAll(() => restored.then(() => setLanguage('zh')))
beforeEach(() => {
  signIn('1001')
  for (const kind of ['Tip', 'Toast', 'PageLoadingView'] as const) hidePopup(kind)
})

test('a page that fails is asked for again, and one that repeats a recipe adds only the others', async () => {
  await load('refresh')
  // The fault hits the gate, not the list: source.ask asks the gate before each page, so one
  // failure there fails the page.
  sandbox().control.addFault({ path: GATE, status: 500, times: 1 })
  await load('more')
  expect(home()).toMatchObject({ showRecipePage: true, listLoadError: true })
  expect(names()).toHaveLength(15)

  const { recipes } = kitchenIn(sandbox().world, '1001')
  // One more recipe in front shifts the rest, so page 2 now begins with the recipe that ended page
  // 1. That one is skipped: 15 rows plus 14 new ones make 29.
  recipes.unshift({ ...recipes[0]!, recipeId: -1 })
  await load('more')
  expect([home().listLoadError, lastQuery()]).toMatchObject([false, { page: 2 }])
  expect(names()).toHaveLength(29)
})

test('an account without a device sees no rows until it has one', async () => {
  const kitchen = kitchenIn(sandbox().world, '1001')
  await load('refresh')
  // The gate now says no, source.ask returns null, and the list empties without counting as
  // failed.
  kitchen.showPage = false
  await load('more')
  expect(home()).toMatchObject({ showRecipePage: false, recipeList: [], listLoadError: false })
  kitchen.showPage = true
  await load('refresh')
  expect([home().showRecipePage, names().length]).toEqual([true, 15])
})

test('a late answer neither replaces a newer one nor reaches another space', async () => {
  const { control } = sandbox()
  // Starts a load that is answered 300 ms late and returns once its request has arrived. Were the
  // next load sent earlier, it could use up the single fault itself.
  const lateLoad = async () => {
    const sent = control.requests(LIST).length
    control.addFault({ path: LIST, late: 300, times: 1 })
    void load('refresh', { recipeName: '牛' })
    await until(() => control.requests(LIST).length > sent)
  }
  // Outlasts the delay of 300 ms, so the late answer has come before the state is checked.
  const lateAnswer = () => new Promise((resolve) => setTimeout(resolve, 400))

  await lateLoad()
  await load('refresh', { recipeName: '宫保鸡丁' })
  await lateAnswer()
  expect(names()[0]).toBe('宫保鸡丁')

  await lateLoad()
  // The session changes while the answer is under way; source.show ignores rows whose session is
  // no longer the current one.
  signIn('1002')
  await lateAnswer()
  expect(home()).toMatchObject({ recipeList: [], listLoadError: false })
})

test('after a search that failed no row of the old one stays, and a refresh asks for the search again', async () => {
  await load('refresh')
  sandbox().control.refuse(LIST, '忙', 1)
  // Other filters begin another list, and rows.clear() runs before its request. The failure
  // therefore leaves no rows instead of the 15 old ones.
  await load('refresh', { recipeName: '牛' })
  expect([shown(), names(), home().listLoadError]).toEqual([['Tip 忙'], [], true])
  // Without fields the filters of the current list are kept, so the failed search for 牛 is sent
  // again.
  await load('refresh')
  expect(lastQuery()).toMatchObject({ page: 1, recipeNameLike: '牛' })
  expect(names().filter((name) => !name?.includes('牛'))).toEqual([])
})

test('a row leaves the list once its filters leave it out', async () => {
  await load('refresh', { recipeStatusIn: [-1] })
  const [{ recipeId } = { recipeId: 0 }, ...others] = home().recipeList
  // The list was asked for status -1 only. Status 0 isn't in [-1], so changeRow removes the row
  // after updating it.
  await dispatch({ type: 'home/updateRecipeListItemRecipeStatus', payload: { recipeId, recipeStatus: 0 } })
  expect(home().recipeList).toEqual(others)
})

// A store account with a store id sends that id and both group selections joined, [1, 2]. Without
// a store id the selected 1001-E and [1] are sent. Fields given with the load win over both, even
// when they are empty.
test.each([
  [{ 门店子账号: true, storeId: '1001-1' }, {}, { orgId: '1001-1', groupIds: [1, 2] }],
  [{ 门店子账号: true, storeId: '' }, {}, { orgId: '1001-E', groupIds: [1] }],
  [
    { 门店子账号: true, storeId: '1001-1' },
    { orgId: '', groupIds: [] },
    { orgId: '', groupIds: [] },
  ],
])('for the user %j a refresh with %j takes the rest from the stored filters', async (user, fields, sent) => {
  dispatch({ type: 'user/updateState', payload: user })
  dispatch({
    type: 'home/updateState',
    payload: { keyword: '鸡', selectedOrgId: '1001-E', selectedGroupIds: [1], selectedStoreGroupIds: [2] },
  })
  await load('refresh', fields)
  expect(lastQuery()).toMatchObject({ recipeNameLike: '鸡', ...sent })
})

const ids = { recipeId: 1, merchantRecipeId: 2 }
/**
 * The keys are also the last part of the request path that gets the fault, so they have to match
 * the endpoints.
 */
const changes = {
  delete: () => dispatch({ type: 'home/deleteRecipe', payload: ids }),
  setDraft: () => dispatch({ type: 'home/changeRecipeStateDraft', payload: ids }),
  disable: () => dispatch({ type: 'home/enabledDisableRecipe', payload: { ...ids, enable: false } }),
  copy: () => dispatch({ type: 'home/copyRecipe', payload: { ...ids, orgId: '' } }),
}
/**
 * The code says success but one recipe is counted as failed, which reportChange treats as a
 * refusal.
 */
const counted = { status: 200, body: { code: 0, msg: '成功', data: { success: 0, fail: 1 } } }

// A refusing code or a counted failure goes to tellRefusal, a status 500 to tellFailure and a lost
// answer to showFailure. That is why one change can end in a Tip or in a Toast.
test.each([
  ['delete', counted, 'Tip 删除失败'],
  ['delete', { status: 500 }, 'Toast 删除失败'],
  ['delete', { lost: true }, 'Tip 当前网络不可用'],
  ['setDraft', counted, 'Tip 更新菜谱状态失败'],
  ['disable', { status: 200, body: { code: 1 } }, 'Tip 停用失败'],
  ['disable', { status: 500 }, 'Toast 停用失败'],
  ['copy', { status: 200, body: { code: 1, msg: '名称过长' } }, 'Tip 名称过长'],
  ['copy', { lost: true }, 'Tip 当前网络不可用'],
] as const)('%s answered with %j leaves only "%s"', async (change, fault, popup) => {
  sandbox().control.addFault({ path: `/recipe/orgRecipe/recipe/${change}`, ...fault })
  expect(await changes[change]()).toBe(false)
  // The loading overlay or the progress toast may still be closing, so this waits until a single
  // popup is showing.
  await until(() => popups.open().filter(({ showing }) => showing).length === 1)
  expect(shown().at(-1)).toBe(popup)
  // A reload of the list would begin at the gate; no request there means that a failed change
  // doesn't refresh.
  expect(sandbox().control.requests(GATE)).toEqual([])
})

test('a row stays as it was set since it was asked for', async () => {
  // With a boolean here changeRow would remove the row once it is disabled, and there would be
  // nothing left to check.
  await load('refresh', { enabled: '' })
  const { recipeId } = home().recipeList[0]!
  const release = sandbox().control.holdAnswer('/recipe/merchant/recipe/getDetail')
  const reread = dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
  // The question has to be on its way before the recipe is disabled, or the held answer wouldn't
  // be older than the change.
  await until(() => sandbox().control.requests('/recipe/merchant/recipe/getDetail').length)
  await dispatch({ type: 'home/enabledDisableRecipe', payload: { recipeId, enable: false } })
  release()
  await reread
  expect(home().recipeList[0]).toMatchObject({ recipeId, enabled: false })
})

test('a recipe that is read again becomes a new row, and the other rows stay the same objects', async () => {
  await load('refresh')
  const [first, second] = home().recipeList
  // Object.assign changes the sandbox's own recipe, so the server answers with the new name. The
  // id is passed as text below to show that a number and its text find the same row.
  const { recipeId } = Object.assign(recipeNamed(sandbox().world, '番茄炒蛋'), { recipeName: '西红柿炒蛋', images: ['new'] })
  await dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId: String(recipeId) } } })
  expect(home().recipeList[0]).toEqual({ ...first, recipeName: '西红柿炒蛋', recipeImage: 'new', combinationCode: expect.any(String) })
  // The old row object keeps its name because changeRow copies the row it changes and hands on the
  // others as they are.
  expect(first!.recipeName).toBe('番茄炒蛋')
  expect(home().recipeList[1]).toBe(second)
})
