/*
 * Checks the scope, the organisation whose stores the tabs show: choosing it, keeping it through
 * failed loads, and dropping it when the user changes the space. The first line of a tab names the
 * scope, so scope() serves both to open the panel and to see which choice holds. Accounts with
 * unusual rights are made in the sandbox, and faults or held answers on the path of the tree set
 * the timing.
 */
import { leaveAndReturn } from '../controls'
import { expect, type Phone, test } from '../phone'

const treePath = '/catering-auth/employee/merchant/app/listOrgUnderAuthScope'

/** The first line of the tab that shows, which names the scope. */
const scope = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true })
/**
 * Names are matched in part here, unlike in scope(), so a tab is found even if its accessible name
 * holds more than the label.
 */
const openTab = ({ page }: Phone, name: string) => page.getByRole('tablist').getByRole('tab', { name }).click()

for (const [language, recipes, devices, agree, school] of [
  ['zh', '菜谱管理', '我的设备', '确定', '在线学堂'],
  ['en', 'Recipes', 'Devices', 'OK', 'Online School'],
] as const) {
  test(`an organisation that is chosen on one tab holds on all of them (${language})`, async ({ phone }) => {
    const { page } = phone
    await phone.keep({ '@lng': language })
    await phone.openSignedIn('south2')
    const panel = page.getByRole('dialog')
    const choose = async (from: string, name: string) => {
      // The line to press is named by the scope in force, so this step also checks that the former
      // choice has reached the tab now open.
      await scope(phone, from).click()
      await panel.getByRole('checkbox', { name, exact: true }).click()
      await panel.getByRole('button', { name: agree }).click()
      await expect(panel).toBeHidden()
    }
    await choose('面馆集团', '面馆第2店')
    await openTab(phone, devices)
    await expect(page.getByRole('button', { name: school })).toBeVisible()
    await choose('面馆第2店', '华南区')
    // The region stands for its 12 stores in the state, although the line shows a single name.
    expect((await phone.state()).org.appTreeSelectedStores).toHaveLength(12)

    await openTab(phone, recipes)
    await scope(phone, '华南区').click()
    // Store 4 can be chosen and store 6 cannot, so the recipe tab keeps to the rights of this user
    // even inside the chosen region.
    await expect(panel.getByRole('checkbox', { name: '面馆第4店' })).toBeEnabled()
    await expect(panel.getByRole('checkbox', { name: '面馆第6店' })).toBeDisabled()
    await page.keyboard.press('Escape')
    await openTab(phone, devices)
    // Pressing what is already chosen takes the tick away, and confirming without one brings the
    // scope back to the top.
    await choose('华南区', '华南区')
    await expect(scope(phone, '面馆集团')).toBeVisible()
  })
}

test('a tree that fails to load can be asked for again, and the choice stays', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await scope(phone, '面馆集团').click()
  await page.getByRole('checkbox', { name: '华东区' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(scope(phone, '华东区')).toBeVisible()

  // The load that fails comes after the choice, so the line turns into a retry and has to name 华东区
  // again once the tree is back.
  sandbox.control.addFault({ path: treePath, status: 500, times: 1 })
  await phone.dispatch({ type: 'org/getOrgMaps' })
  await scope(phone, '加载失败,点击重新加载').click()
  await expect(scope(phone, '华东区')).toBeVisible()
})

test('a region that is given meanwhile is there on the return to the app, and is handed on as it stands', async ({ phone }) => {
  const { page, sandbox } = phone
  const { username, memberships } = sandbox.control.addAccount({ scope: ['1001-E'] })
  await phone.openSignedIn(username)
  const stores = async () => (await phone.state()).org.allStoreIds.length
  await expect.poll(stores).toBe(12)
  // This array is the sandbox's own record of the account, so the push gives the region on the
  // server. The app learns of it on the return, and 12 stores become 24.
  memberships[0]!.scope!.push('1001-S')
  await leaveAndReturn(page)
  await expect.poll(stores).toBe(24)

  // Moves a store into 华南区 on the server and ticks that region on a freshly opened page. The
  // number of stores shown tells whether the page knows of the move.
  const giveRegionAfterMove = async (orgId: string) => {
    sandbox.world.merchants[0]!.orgs.find((org) => org.orgId === orgId)!.parentOrgId = '1001-S'
    await phone.navigate('OrgSettingPage', { keys: [] })
    await page.getByRole('checkbox', { name: '华南区' }).click()
  }
  await giveRegionAfterMove('1001-1')
  // The 12 stores of the region and the one that has just been moved there.
  await expect(page.getByText('已选13家门店')).toBeVisible()
  await page.keyboard.press('Escape')
  // A failed load between the two moves must not leave the page with the older tree, which would
  // still give 13 instead of 14.
  sandbox.control.addFault({ path: treePath, status: 500, times: 1 })
  await phone.dispatch({ type: 'org/getOrgMaps' })
  await giveRegionAfterMove('1001-3')
  await expect(page.getByText('已选14家门店')).toBeVisible()
})

test('who manages two regions but nothing above them finds both in every tree', async ({ phone }) => {
  const { page, sandbox } = phone
  const { username, memberships } = sandbox.control.addAccount({ scope: ['1001-E', '1001-S'] })
  // With nothing visible above the two regions there is no common top, and the line reads 全部门店 in
  // place of the name of the merchant.
  memberships[0]!.seesNothingAbove = true
  await phone.openSignedIn(username)
  await scope(phone, '全部门店').click()
  await expect(page.getByText('(24个门店)')).toBeVisible()
  await page.getByRole('button', { name: /^华东区/ }).click()
  await page.getByRole('checkbox', { name: '华南区' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(scope(phone, '华南区')).toBeVisible()

  await phone.navigate('SyncOrgs')
  await page.getByRole('button', { name: '收起所有' }).click()
  // Folded, the tree shows exactly the two regions as its tops, in this order.
  await expect(page.getByRole('listitem')).toHaveText([/华东区$/, /华南区$/])

  await phone.navigate('OrgManage')
  for (const [region, store] of [
    ['华东区', '面馆第1店'],
    ['华南区', '面馆第2店'],
  ] as const) {
    await page.getByRole('button', { name: region, exact: true }).click()
    await expect(page.getByText(store, { exact: true })).toBeVisible()
    // Goes back to the top, where the button of the next region is found.
    await page.getByRole('button', { name: '全部', exact: true }).click()
  }
})

test('who changes the space sees nothing of the old one, however late its answers come', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await scope(phone, '面馆集团').click()
  await page.getByRole('checkbox', { name: '华东区' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(scope(phone, '华东区')).toBeVisible()
  await scope(phone, '华东区').click()
  await page.getByRole('button', { name: '切换空间' }).click()
  const spaces = page.getByRole('dialog').filter({ hasText: '选择空间' })
  await spaces.getByRole('button', { name: '饺子铺' }).click()

  // Set before the dispatch, so that it catches the tree of the old space.
  const sendOldTree = sandbox.control.holdAnswer(treePath)
  const loads = sandbox.control.requests(treePath).length
  // Not awaited here, as it cannot end before sendOldTree() is called.
  const oldLoad = phone.dispatch({ type: 'org/getOrgMaps' })
  // The old request has to be on its way before the space changes. Otherwise it might go out for
  // the new space and prove nothing.
  await expect.poll(() => sandbox.control.requests(treePath)).toHaveLength(loads + 1)
  await spaces.getByRole('button', { name: '确定' }).click()

  // Run once while the old answer is still held and once after it has come, with the same result
  // expected.
  const isNew = async () => {
    await expect(scope(phone, '饺子铺')).toBeVisible()
    await expect(page.getByText('面馆')).toBeHidden()
    const held = async () => {
      const { app, user, org } = await phone.state()
      // The middle part of the token is base64 of JSON and names the space that the token was
      // issued for.
      const { spaceId } = JSON.parse(atob(app.accessToken!.split('.')[1]!))
      // Token, user, stores and selection have to agree on the new space. The empty list of keys
      // shows that the choice of 华东区 was dropped with the old one.
      return [spaceId, user.chefInfo.merchantId, app.storeList[0]?.storeId, org.appTreeSelectedKeys, org.allStoreIds]
    }
    await expect.poll(held).toEqual(['1002', '1002', '1002-1', [], ['1002-1', '1002-2']])
  }
  await isNew()
  sendOldTree()
  // Without this wait the second check could run before the app had dealt with the late answer.
  await oldLoad
  await isNew()
})

for (const [username, name, space] of [
  ['chef', '陈大厨', '陈大厨的空间'],
  ['shop', '面馆集团', '面馆集团'],
] as const) {
  test(`who has no organisations to choose from changes the space there (${username})`, async ({ phone }) => {
    const { page } = phone
    await phone.openSignedIn(username)
    await scope(phone, name).click()
    await expect(page.getByRole('heading', { name: '选择空间' })).toBeVisible()
    // The dialog opens with the present space marked, so the user sees where they are before
    // changing.
    await expect(page.getByRole('dialog').getByRole('button', { name: space })).toHaveAttribute('aria-selected', 'true')
  })
}

for (const [route, params, nothing] of [
  ['StoreGroupManageV2', { canSelect: false }, '暂无分组，你可先新增分组'],
  ['SelectRecipeSpec', { recipeName: '合集', maxNum: 2 }, '暂无数据'],
  ['SelectFromRecipe', undefined, '无相关菜谱'],
] as const) {
  test(`who has no store reads that there is nothing, once that is known (${route})`, async ({ phone }) => {
    const { page, sandbox } = phone
    // Both paths fail, the plain tree and the one for recipes, as the three pages need not read
    // the same one.
    for (const path of [treePath, `${treePath}4RecipeUse`]) sandbox.control.addFault({ path, status: 500 })
    await phone.openSignedIn(sandbox.control.addAccount({ accountType: 11, scope: ['1001-closed'] }).username)
    await phone.navigate(route, params)
    // Pages below may show a retry of their own, so the last one in the document is taken.
    const retry = page.getByText('加载失败,点击重新加载').last()
    await expect(retry).toBeVisible()
    // A failed load must not read as an empty result: the text may appear only after the retry has
    // brought an answer.
    await expect(page.getByText(nothing)).toBeHidden()
    sandbox.control.clearFaults()
    await retry.click()
    await expect(page.getByText(nothing)).toBeVisible()
  })
}
