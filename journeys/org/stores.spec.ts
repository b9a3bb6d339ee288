/*
 * Plays the life of a merchant's stores on the app's screens against the sandbox server. The page
 * tells what a user sees, and the sandbox's recorded requests tell what was sent. The tests share
 * no variables, and the phone fixture renews the sandbox before it hands out the phone. Where a
 * test looks at a moment between a request and its answer, it holds the answer back and lets it go
 * by calling the function that it got.
 */
import { expect, test } from '../phone'
import { recipePage } from '../recipes/recipePage'

test('a store is added, found, changed and deleted', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle', '1002')
  await phone.navigate('StoreList')
  await page.getByRole('button', { name: '选择组织' }).click()
  await page.getByRole('radio', { name: '饺子铺', exact: true }).click()
  await expect(page.getByRole('button', { name: /^饺子铺/ })).toHaveCount(2)
  await page.getByRole('button', { name: '添加门店' }).click()
  const save = page.getByRole('button', { name: '保存' })
  // Saving without a name must send nothing: the list of create requests further down has to hold
  // the later, complete one alone.
  await save.click()
  await expect(page.getByRole('alert')).toHaveText('请填写门店名称')
  await page.getByRole('textbox', { name: '门店名称' }).fill('饺子铺湖边店')
  await page.getByRole('button', { name: '所在区域' }).click()
  // A locator is looked up anew at each use, so this one serves for the later opening of the
  // picker too. The first slider turns the province, the last one the city.
  const wheel = page.getByRole('slider')
  await wheel.first().press('PageDown')
  await expect(wheel.first()).toHaveAttribute('aria-valuetext', '浙江省')
  await wheel.last().press('ArrowDown')
  await page.getByRole('button', { name: '完成' }).click()
  await expect(page.getByRole('button', { name: '所在区域' })).toContainText('浙江省宁波市')
  await page.getByRole('switch').click()
  await save.click()
  await expect(page.getByRole('alert')).toHaveText('保存成功')
  expect(sandbox.control.bodies('/merchant/merchantStore/create')).toEqual([
    expect.objectContaining({
      merchantId: '1002',
      parentOrgId: '1002-R',
      storeName: '饺子铺湖边店',
      regionType: 0,
      provinceId: '330000',
      cityId: '330200',
      syncParentRecipe: false,
    }),
  ])

  const search = page.getByPlaceholder('输入门店名称搜索…')
  await search.fill('湖边')
  await search.press('Enter')
  const row = page.getByRole('button', { name: /饺子铺湖边店/ })
  await expect(page.getByRole('button', { name: /^饺子铺/ })).toHaveCount(1)
  // Emptying the field brings the whole list back without Enter: two stores from before and the
  // new one make three. The blur that follows must not ask again, which the last three queries
  // prove: 湖边, no name, 湖边.
  await search.clear()
  await expect(page.getByRole('button', { name: /^饺子铺/ })).toHaveCount(3)
  await search.blur()
  await search.fill('湖边')
  await search.press('Enter')
  await expect(page.getByRole('button', { name: /^饺子铺/ })).toHaveCount(1)
  const searched = sandbox.control.bodies('/merchant/merchantStore/query').map(({ nameLike }) => nameLike)
  expect(searched.slice(-3)).toEqual(['湖边', undefined, '湖边'])
  await row.click()
  await page.getByRole('button', { name: '编辑门店信息' }).click()
  const keeper = page.getByRole('textbox', { name: '联系人' })
  await keeper.fill('何店长')
  await page.getByRole('button', { name: '所在区域' }).click()
  // Home turns the first wheel to 海外. The region type then goes from 0 to 1, and the edit must no
  // longer carry the city chosen earlier.
  await wheel.first().press('Home')
  await page.getByRole('button', { name: '完成' }).click()
  const answer = sandbox.control.holdAnswer('/merchant/merchantStore/edit')
  await save.click()
  await expect(save).toHaveAttribute('aria-busy', 'true')
  // A click by coordinates doesn't wait for the field to accept input, as a locator's click may.
  // So the typing really falls into the time of saving, and the field has to withstand it.
  const { x, y } = (await keeper.boundingBox())!
  await page.mouse.click(x + 5, y + 5)
  await page.keyboard.type('too late')
  await expect(keeper).toHaveValue('何店长')
  answer()
  await expect(page.getByText('何店长')).toBeVisible()
  await expect(page.getByText('海外').last()).toBeVisible()
  const edited = sandbox.control.requests('/merchant/merchantStore/edit')[0]!.body
  expect(edited).toMatchObject({ storeName: '饺子铺湖边店', parentOrgId: '1002-R', regionType: 1, contactsName: '何店长' })
  expect(edited).not.toHaveProperty('cityId')

  await page.getByRole('button', { name: '编辑门店信息' }).click()
  // Confirming the picker unturned is no change, so a single Escape leaves the form for the
  // store's details.
  await page.getByRole('button', { name: '所在区域' }).click()
  await page.getByRole('button', { name: '完成' }).click()
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main', 'StoreList', 'StoreDetail'])
  await page.getByRole('button', { name: '删除' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  // The list still stands under the search for 湖边, so it is empty although the merchant's two
  // other stores remain.
  await expect(page.getByText('无门店')).toBeVisible()
  await expect(page.getByRole('alert')).toHaveText('删除成功')
})

test('with the first store recipes can be stopped, though its record is still on its way, and after the last no more', async ({
  phone,
}) => {
  const { page, sandbox } = phone
  const { open, rowAction, text, button } = recipePage(phone)
  const merchant = sandbox.world.merchants[1]!
  // A function, because the list of organisations is replaced on the next line and the store saved
  // later has to be found in it.
  const stores = () => merchant.orgs.filter(({ orgType }) => orgType === 11)
  merchant.orgs = merchant.orgs.filter((org) => !stores().includes(org))
  await open('noodle', '1002')
  // Held only after the app has opened, so that it is the reading after the save that waits. The
  // tap on 停用 comes before the release, and its question must still appear.
  const release = sandbox.control.holdAnswer('/shop/merchant/get')
  await phone.navigate('StoreEdit', { parentOrgId: '1002-R' })
  await page.getByRole('textbox', { name: '门店名称' }).fill('饺子铺湖边店')
  await page.getByRole('button', { name: '所在区域' }).click()
  await button('完成').click()
  await button('保存').click()
  await expect.poll(phone.routes).toEqual(['Main'])
  await rowAction('炝拌土豆丝', '停用')
  release()
  await expect(text('停用确认')).toBeVisible()
  await button('取消').click()

  await phone.navigate('StoreDetail', { storeId: stores()[0]!.orgId })
  const end = sandbox.control.holdAnswer('/merchant/merchantStore/delete')
  await button('删除').click()
  await button('确认').click()
  // Closes the question while the deletion is still unanswered, so that the same button can be
  // pressed again.
  await button('取消').click()
  // A second question goes with the store.
  await button('删除').click()
  await expect(text('是否确认删除门店')).toBeVisible()
  end()
  await expect.poll(phone.routes).toEqual(['Main'])
  await expect(text('是否确认删除门店')).toBeHidden()
  await rowAction('炝拌土豆丝', '停用')
  await expect(text('本账号暂未绑定店铺,无法启用')).toBeVisible()
})

test("a store's new name shows wherever the old one stood, and its end too", async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, rows, button } = recipePage(phone)
  const openTab = (name: string) => page.getByRole('tab', { name, exact: true }).click()
  const named = (name: string) => rows.filter({ hasText: name })
  const device = (store: string) => page.getByText(store).filter({ visible: true }).first()
  const asked = () => sandbox.control.requests('/device-ops/product/catalog/type/query').length
  await open('noodle', '1002')
  await expect(named('饺子铺总店')).toContainText('清炒时蔬')
  await openTab('我的设备')
  await expect(device('饺子铺总店')).toBeVisible()
  await openTab('数据中心')
  await expect(named('饺子铺总店')).toBeVisible()
  // With a storeId the form changes that store; with a parentOrgId, as in the test before, it adds
  // one. The three tabs have shown the old name by now, so the new one must reach data already
  // loaded.
  await phone.navigate('StoreEdit', { storeId: '1002-1' })
  await page.getByRole('textbox', { name: '门店名称' }).fill('饺子铺湖边店')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(named('饺子铺湖边店')).toBeVisible()
  // A tab that reads its data on each return does so once, not again because of the change.
  const before = asked()
  await openTab('我的设备')
  await expect(device('饺子铺湖边店')).toBeVisible()
  expect(asked()).toBe(before + 1)
  await openTab('菜谱管理')
  await expect(named('饺子铺湖边店')).toContainText('清炒时蔬')

  sandbox.world.devices = sandbox.world.devices.filter(({ storeId }) => storeId !== '1002-1')
  await phone.navigate('StoreDetail', { storeId: '1002-1' })
  await button('删除').click()
  await button('确认').click()
  await expect(named('【删除】饺子铺湖边店')).toContainText('清炒时蔬')
  await openTab('数据中心')
  // Waits for another store's row first, since a list that hasn't loaded would also pass the check
  // for a hidden name.
  await expect(named('饺子铺车站店')).toBeVisible()
  await expect(named('饺子铺湖边店')).toBeHidden()
})
