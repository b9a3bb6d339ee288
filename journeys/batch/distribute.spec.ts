/*
 * Follows recipes between an organisation and its stores: assigning them, taking them back, and
 * switching a store to follow its parent. Most tests open the organisation's recipe screen
 * directly with route parameters, act through the batch helper, and then compare the list on
 * screen with the requests the sandbox recorded. Some change the sandbox world in place, either
 * before the app loads or behind its back.
 */
import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { expect, test } from '../phone'
import { batchPage, ORG_LIST } from './batchPage'

const SWITCH = '/merchant/policy/merchantOrg/switchSyncParentRecipe'
const ownStore = { orgId: '1001-6', orgType: 11, orgName: '面馆第6店', autoAssign: false, isLeaf: true, isTop: false }

test('a store loses two recipes and gets one, and keeps its search meanwhile', async ({ phone }) => {
  const app = batchPage(phone)
  const field = phone.page.getByPlaceholder('输入菜谱名称…').filter({ visible: true })
  await phone.openSignedIn('noodle')
  await phone.navigate('OrgRecipeManager', ownStore)
  await app.search('炒')
  await expect(app.rows).toHaveCount(3)

  await app.button('回收菜谱').click()
  await app.tickRows('番茄炒蛋', '扬州炒饭')
  // The list for taking back starts with an empty name, although 炒 is still in the search field of
  // the screen the user came from.
  expect(app.sent(ORG_LIST).at(-1)).toMatchObject({ orgId: '1001-6', editableAuth: 0, enabled: true, recipeNameLike: '' })
  await app.button('回收').click()
  await expect(app.rows).toHaveText([/西兰花炒牛肉/])
  await expect(field).toHaveValue('炒')
  const recipeIds = ['番茄炒蛋', '扬州炒饭'].map((name) => recipeNamed(phone.sandbox.world, name).recipeId)
  expect(app.sent('/recipe/orgRecipe/batchRemoveUsable')).toEqual([{ recipeIds, merchantId: '1001', orgIds: ['1001-6'] }])

  await app.button('分配菜谱').click()
  await app.tickRows('番茄炒蛋')
  await app.button('分配').click()
  await expect(app.text('面馆第6店')).toBeVisible()
  // 扬州炒饭 was taken back and not assigned again, so the search for 炒 finds two of its former three
  // rows.
  await expect(app.rows).toHaveText([/番茄炒蛋/, /西兰花炒牛肉/])
})

test('a refused status check is told in the words of the server and takes a deleted dish off the list, and a change keeps the filters', async ({
  phone,
}) => {
  const app = batchPage(phone)
  await phone.openSignedIn('noodle')
  await phone.navigate('OrgRecipeManager', ownStore)
  await app.tick('正式').click()
  // One request comes from opening the screen and one from the tick; waiting for both keeps the
  // row action off the old list.
  await expect.poll(() => app.sent(ORG_LIST)).toHaveLength(2)
  await app.rowAction('番茄炒蛋', '设置草稿')
  await app.answer('确认')
  // The dish is now a draft, which the 正式 filter hides; taking the tick away below brings it back.
  await expect(app.row('番茄炒蛋')).toHaveCount(0)

  await app.tick('正式').click()
  await expect(app.row('番茄炒蛋')).toBeVisible()
  // Deleted in the world only, so the list still offers the dish and the app learns of it from the
  // server's refusal.
  recipeNamed(phone.sandbox.world, '番茄炒蛋').deletedAt = 1
  await app.rowAction('番茄炒蛋', '编辑')
  await expect(app.text('菜谱不存在')).toBeVisible()
  await expect(app.text('当前菜谱不是草稿')).toHaveCount(0)
  await expect(app.row('番茄炒蛋')).toHaveCount(0)
})

test("a recipe that was renamed from an organisation's list has its new name there, in its old place", async ({ phone }) => {
  const { page } = phone
  const app = batchPage(phone)
  await phone.openSignedIn('noodle')
  await phone.navigate('OrgRecipeManager', { orgId: '1001', orgType: 10, orgName: '面馆集团', isLeaf: false, isTop: true })
  await app.row('新菜构思').scrollIntoViewIfNeeded()
  const place = await app.row('新菜构思').boundingBox()
  await app.rowAction('新菜构思', '编辑')
  await page.getByRole('button', { name: '菜谱名称' }).click()
  await page.getByRole('textbox').filter({ visible: true }).fill('酸汤肥牛')
  await app.button('保存').click()
  await expect.poll(phone.routes).toEqual(['Main', 'OrgRecipeManager', 'RecipeEdit'])

  // Without a connection the list can't be fetched again, so the old name stays to be seen; going
  // online must then bring the new one. The box measured earlier shows that the row hasn't moved.
  await page.context().setOffline(true)
  await page.keyboard.press('Escape')
  await expect(app.row('新菜构思')).toBeVisible()
  await page.context().setOffline(false)
  await expect(app.row('酸汤肥牛')).toBeVisible()
  expect(await app.row('酸汤肥牛').boundingBox()).toEqual(place)
})

test("what a store's account takes back from its own store leaves its own list", async ({ phone }) => {
  const { page, sandbox } = phone
  const app = batchPage(phone)
  const [store, taken] = ['1001-1', ['番茄炒蛋', '扬州炒饭']]
  // A store that follows its parent can't have recipes taken back, so following is turned off
  // before the two are made usable there.
  sandbox.world.merchants[0]!.orgs.find(({ orgId }) => orgId === store)!.syncParentRecipe = false
  for (const name of taken) recipeNamed(sandbox.world, name).usableBy.push(store)
  await app.open('shop')
  for (const name of taken) await expect(app.row(name)).toBeVisible()

  await app.button('分配菜谱').click()
  await app.pick('回收菜谱')
  await app.tickRows('番茄炒蛋')
  await app.button('下一步').click()
  await app.tick('面馆第1店').click()
  await app.button('确定').click()
  await expect(app.row('扬州炒饭')).toBeVisible()
  await expect(app.row('番茄炒蛋')).toHaveCount(0)

  await page.getByRole('tab', { name: '组织菜谱' }).click()
  await app.button('面馆第1店').click()
  await app.button('回收菜谱').click()
  await app.tickRows('扬州炒饭')
  await app.button('回收').click()
  await expect(app.button('回收菜谱')).toBeVisible()
  await app.button('返回').click()
  await page.getByRole('tab', { name: '我的菜谱' }).click()
  await expect(app.row('秘制宫保鸡丁')).toBeVisible()
  await expect(app.row('扬州炒饭')).toHaveCount(0)
})

test('a token refresh changes neither the chosen organisation nor the ticks', async ({ phone }) => {
  const app = batchPage(phone)
  const tree = '/catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeUse'
  await phone.openSignedIn('noodle', '1002')
  await phone.navigate('OrgRecipeManager', { ...ownStore, orgId: '1002-1', orgName: '饺子铺总店', autoAssign: true })
  await app.button('分配菜谱').click()
  await app.button('选择组织').click()
  await app.dialog.getByText('下级').click()
  await app.dialog.getByText('饺子铺车站店').click()
  await app.tickRows('炝拌土豆丝')

  // Registered before the dispatches so the answer can't be missed. Asking for POST leaves out
  // other requests to the address, such as a preflight.
  const reloaded = phone.page.waitForResponse((answer) => answer.url().endsWith(tree) && answer.request().method() === 'POST')
  // An expiry of 1 is long past, so the token has to be renewed.
  await phone.dispatch({ type: 'app/updateState', payload: { expiresTime: 1 } })
  await phone.dispatch({ type: 'user/getUser' })
  await reloaded
  await app.button('筛选').click()
  await expect(app.row('炝拌土豆丝').getByRole('checkbox')).toBeChecked()
  await app.button('确定').click()
  await expect.poll(() => app.sent(ORG_LIST).at(-1)).toMatchObject({ orgId: '1002-2', recipeStatusIn: [-1, 0, 1] })
})

test('a store is switched to follow its region, unless the server refuses', async ({ phone }) => {
  const app = batchPage(phone)
  const switchOf = (name: string) => app.row(name).getByRole('switch')
  await phone.openSignedIn('noodle')
  await phone.navigate('SyncOrgs')
  await expect(switchOf('面馆第3店')).not.toBeChecked()
  await expect(switchOf('华东区')).toHaveCount(0)

  // The refusal comes with status 200 and its code in the body, so the app has to read the body to
  // notice it.
  phone.sandbox.control.addFault({ path: SWITCH, times: 1, status: 200, body: { code: 403, msg: '没有该组织的权限' } })
  await switchOf('面馆第3店').click()
  await app.answer('确认')
  await expect(app.text('没有该组织的权限')).toBeVisible()

  // The dialog is still open after the refusal, and a second confirmation goes through because the
  // fault applies once.
  await expect(app.dialog).toContainText('确认开启同步上级菜谱?')
  await app.answer('确认')
  await expect(switchOf('面馆第3店')).toBeChecked()
  await expect(switchOf('面馆第9店')).not.toBeChecked()
  expect(app.sent(SWITCH).at(-1)).toEqual({ orgId: '1001-3', syncParentRecipe: true, merchantId: '1001' })

  // The route's `autoAssign` may be older than the last press on the switch.
  await phone.navigate('OrgRecipeManager', { ...ownStore, orgId: '1001-3' })
  await expect(app.row('宫保鸡丁')).toBeVisible()
  // `ownStore` says `autoAssign: false`, but this store was just switched on; the disabled button
  // shows that the current state wins.
  await expect(app.button('回收菜谱')).toBeDisabled()

  phone.sandbox.control.addFault({ path: SWITCH, lost: true })
  await phone.page.getByRole('switch').filter({ visible: true }).click()
  await app.answer('确认')
  await expect(app.button('回收菜谱')).toBeEnabled()
})
