/*
 * Checks the account tab and the profile screens behind it: counts, name, picture, QR code, WeChat
 * binding, language and units. Tests sign in through `phone`, change the sandbox's world or inject
 * a fault, and then compare the screen with the app's state and the recorded requests. Several
 * depend on timing, so answers are held back or the sandbox's clock is moved rather than waited
 * for. Settings are checked both on the screen and in the headers of later requests.
 */
import { decodeQR } from 'qr/decode.js'
import sharp from 'sharp'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { startTask } from '../../sandbox/tasks/runner'
import { enTranslation } from '../../src/i18n/tables/en'
import { expect, type Phone, test } from '../phone'

/**
 * The tab is picked by its position, not its name, so this works in any language.
 */
async function openAccountTab(phone: Phone, username = 'noodle') {
  await phone.openSignedIn(username)
  await phone.page.getByRole('tablist').getByRole('tab').last().click()
}

test('the tab counts what waits each time, and loads the user once a minute', async ({ phone }) => {
  const { page, sandbox } = phone
  const account = sandbox.world.accounts[0]!
  const caller = { world: sandbox.world, account, membership: account.memberships[0] }
  const taskName = 'merchant-recipe-batch-convK5-app'
  // Two tasks of one item each, at a pace of 60 seconds per item, are still running when the tab
  // opens; that gives the count of 2.
  for (const name of ['番茄炒蛋', '扬州炒饭']) startTask(caller, { taskName, items: [name], pace: 60_000, nameOf: String, run() {} })
  await openAccountTab(phone)
  await expect(page.getByRole('button', { name: '添加用户' })).toHaveText('99+添加用户')
  await expect(page.getByRole('button', { name: /^我的任务 ?2$/ })).toBeVisible()
  const chefPath = '/recipe/chef/chefInfo'
  // Noted after the first visit, to compare with the second.
  const users = sandbox.control.requests(chefPath).length

  // 61 seconds are past the pace of 60, so both tasks are done and their count disappears. One
  // application less turns `99+` into 99, so 100 were waiting before.
  sandbox.world.moveClock(61_000)
  sandbox.world.applications = sandbox.world.applications.slice(1)
  await page.getByRole('tab', { name: '首页' }).click()
  await page.getByRole('tablist').getByRole('tab').last().click()
  await expect(page.getByRole('button', { name: '添加用户' })).toHaveText('99添加用户')
  await expect(page.getByRole('button', { name: /^我的任务$/ })).toBeVisible()
  // The second visit fetched the counts again but not the user.
  expect(sandbox.control.requests(chefPath)).toHaveLength(users)
})

test('who may only look for users gets no count of those who ask', async ({ phone }) => {
  const { page, sandbox } = phone
  // Has to precede the sign-in, which is when the app learns its rights.
  sandbox.world.accounts[0]!.memberships[0]!.permissions = ['rapp_my_space_manual']
  await openAccountTab(phone)
  // The whole text is compared, so a number in front of it would fail the test.
  await expect(page.getByRole('button', { name: '添加用户' })).toHaveText('添加用户')
  await expect(page.getByRole('button', { name: /组织管理|我的任务|设备运行授权/ })).toHaveCount(0)
})

test('a name is saved as typed, and what was typed stays when that fails', async ({ phone }) => {
  const { page, sandbox } = phone
  const path = '/catering-auth/user/update'
  // Two different names, to show that the field starts with the nickname.
  Object.assign(sandbox.world.accounts[0]!, { name: '张建国', nickname: '张师傅' })
  await phone.openSignedIn('noodle')
  await phone.navigate('UserInfo')
  await page.getByRole('button', { name: '姓名' }).click()
  const field = page.getByPlaceholder('请输入姓名…')
  const save = page.getByRole('button', { name: '保存' })
  await expect(field).toHaveValue('张师傅')
  await field.fill('')
  await expect(save).toBeDisabled()

  // The limit of 15 counts UTF-16 units. The blanks and two characters in front make 5, the cook
  // emoji takes 5 more (two pairs and a joiner), and 一 to 五 fill the rest; 六 to 十 are dropped.
  await field.pressSequentially(' 阿 强 👩‍🍳一二三四五六七八九十')
  const typed = await field.inputValue()
  expect(typed).toHaveLength(15)
  // Three failures follow: a refusal, no answer, and a status of 200 whose body says `code: 0`.
  // Neighbouring ones show different messages, so a leftover alert can't pass for the new one.
  sandbox.control.refuse(path, '系统忙', 1)
  await save.click()
  await expect(page.getByRole('alert')).toHaveText('修改失败')
  sandbox.control.addFault({ path, drop: true })
  await save.click()
  await expect(page.getByRole('alert')).toHaveText('当前网络不可用')
  await expect(field).toHaveValue(typed)
  sandbox.control.clearFaults()
  sandbox.control.addFault({ path, times: 1, status: 200, body: { code: 0, vsMsg: '姓名不可用' } })
  await save.click()
  await expect(page.getByRole('alert')).toHaveText('修改失败')
  await save.click()
  await expect.poll(phone.routes).toEqual(['Main', 'UserInfo'])
  // The leading space is sent along; it is trimmed only for the search on the screen.
  expect(sandbox.control.requests(path).at(-1)!.body).toMatchObject({ username: 'noodle', nickname: typed })
  await expect(page.getByText(typed.trim())).toBeVisible()
})

test('a name that is saved before the new picture shows leaves the picture', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('UserInfo')
  // Has to be set up before the dispatch, or the picture could be answered at once.
  const endPicture = sandbox.control.holdAnswer('/catering-auth/user/update')
  // Not awaited: it can't finish before `endPicture()`, and the name has to be saved in between.
  void phone.dispatch({ type: 'user/updateUser', payload: { logo: 'samples/dishes/noodle-soup' } })
  await page.getByRole('button', { name: /^姓名/ }).click()
  await page.getByPlaceholder('请输入姓名…').fill('阿强')
  await page.getByRole('button', { name: '保存' }).click()
  endPicture()
  await expect.poll(phone.routes).toEqual(['Main', 'UserInfo'])
  // Both changes must be there. An answer that wrote back the user as it was when its request
  // began would undo one of them.
  await expect.poll(async () => (await phone.state()).user.userInfo).toMatchObject({ nickname: '阿强', logo: 'samples/dishes/noodle-soup' })
})

test('the QR code names the account', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('UserInfo')
  await page.getByRole('button', { name: '账号二维码' }).click()
  await expect(page.getByText('账号：noodle')).toBeVisible()
  // The whole block is repeated until it passes, since a screenshot may be taken before the code
  // is drawn, and decoding then fails.
  await expect(async () => {
    const { data, info } = await sharp(await page.screenshot())
      .ensureAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true })
    // `info` supplies width and height for the raw RGBA pixels. The code holds the account's key,
    // not the name written beside it.
    expect(decodeQR({ ...info, data })).toBe('key-1')
  }).toPass()
})

test('a WeChat account is bound and unbound', async ({ phone }) => {
  const { page, sandbox } = phone
  // The first question about the binding fails once; the row must then read as unbound and still
  // be usable.
  sandbox.control.addFault({ path: '/user2/cookFront/user/curUser/socialAccount', status: 200, body: { code: 0 }, times: 1 })
  await phone.openSignedIn('noodle')
  await phone.navigate('UserInfo')
  const row = page.getByRole('button', { name: '微信绑定' })
  await expect(row).toContainText('未绑定')
  await row.click()
  await page.getByRole('button', { name: '允许' }).click()
  await expect(page.getByRole('alert')).toHaveText('绑定成功')
  await expect(row).toContainText('陈大厨')
  expect(sandbox.world.wechatUsers.get('wechat:陈大厨')).toBe('u1')

  // The same row now leads to unbinding, because an account is bound.
  await row.click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByRole('alert')).toHaveText('解绑成功')
  await expect(row).toContainText('未绑定')
})

test('another language leaves no text of the old one, and other units go out with the next request', async ({ phone }) => {
  const { page, sandbox } = phone
  await openAccountTab(phone)
  await page.getByRole('button', { name: '菜谱计量单位' }).click()
  await page.getByRole('radio', { name: '英制' }).click()
  await page.getByRole('button', { name: '完成' }).click()
  await expect(page.getByRole('button', { name: '菜谱计量单位' })).toContainText('英制')

  await page.getByRole('button', { name: '语言设置' }).click()
  await page.getByRole('radio', { name: 'English' }).click()
  await page.getByRole('button', { name: '完成' }).click()
  await expect(page.getByRole('tablist').getByRole('tab').first()).toHaveText('Home')
  // Looks at the latest request on each poll; `?.` covers the time before there is one.
  const units = () => sandbox.control.requests('/recipe/public/sys/unit/query').at(-1)?.headers
  await expect.poll(units).toMatchObject({ 'accept-language': 'en', 'vs-unitscheme': '2' })

  await page.getByRole('tab', { name: 'Mine' }).click()
  await expect(page.getByRole('button', { name: 'Language Settings' })).toContainText('English')
  for (const route of ['Main', 'UserInfo', 'SpaceChangePage', 'Scheme'] as const) {
    await phone.navigate(route)
    const texts = await page.locator('body').innerText()
    // A line counts as left over if it has Chinese characters and is, as a whole, a key of the
    // English table. Names from the data, such as those of dishes, have no entry and may stay
    // Chinese.
    expect(texts.split('\n').filter((text) => /\p{Script=Han}/u.test(text) && enTranslation[text])).toEqual([])
  }
})

test('the chosen language outlives a restart', async ({ phone }) => {
  const { page, sandbox } = phone
  await openAccountTab(phone)
  await page.getByRole('button', { name: '语言设置' }).click()
  await page.getByRole('radio', { name: '繁體中文' }).click()
  await page.getByRole('button', { name: '完成' }).click()
  await expect(page.getByRole('tablist')).toContainText('首頁')

  // Requests from before the reload are cut off by this number, so the header has to come from the
  // new start, which knows the language only from storage.
  const asked = sandbox.control.requests('/app-platform/upgrade/public/fetchTask/v2').length
  await page.reload()
  await expect(page.getByRole('tablist')).toContainText('首頁')
  await expect
    .poll(() => sandbox.control.requests('/app-platform/upgrade/public/fetchTask/v2').slice(asked).at(-1)?.headers['accept-language'])
    .toBe('zh-TW')
})

test('amounts name their units in the language of the phone, also when it changes between two starts', async ({ phone }) => {
  const { page, sandbox } = phone
  const { recipeId } = recipeNamed(sandbox.world, '糖醋里脊')
  const openRecipe = () => phone.navigate('RecipeDetail', { recipeId })
  await phone.openSignedIn('noodle')
  for (const type of ['app/getUnits', 'app/getUnitFuns'] as const) await phone.dispatch({ type })
  await openRecipe()
  await expect(page.getByText(/：350克/).first()).toBeVisible()

  // The tab of the recipes asks again for what has failed.
  sandbox.control.addFault({ path: '/recipe/public/sys/unit/query', status: 503, times: 1 })
  // The browser's language can't be switched from within the page, so the property is overlaid and
  // the event sent by hand.
  await page.evaluate(() => {
    Object.defineProperty(navigator, 'language', { value: 'en-GB' })
    dispatchEvent(new Event('languagechange'))
  })
  await page.getByRole('tab', { name: 'Recipes' }).click()
  // The load that follows the change meets the 503; the visit to the tab has to repeat it to get
  // `g`.
  await expect.poll(async () => (await phone.state()).app.units[0]?.unitName).toBe('g')
  await openRecipe()
  await expect(page.getByText(/350g/).first()).toBeVisible()

  // A new start loses the overlaid language. The English units of the last run must then give way
  // to the Chinese ones.
  await phone.open()
  await expect.poll(async () => (await phone.state()).app.units[0]?.unitName).toBe('克')
})

test('a user of whom the server knows next to nothing has a profile, and a personal space offers nothing of a merchant', async ({
  phone,
}) => {
  const { page } = phone
  await openAccountTab(phone, 'trainee')
  await expect(page.getByText('个人空间')).toBeVisible()
  await expect(page.getByText(/^(组织管理|门店管理)$/)).toHaveCount(0)
  await page.getByText('林学徒').click()
  // The server gives null for these. The tab still had a name to show, the phone reads as unbound,
  // and the name field has to be empty instead of showing `null`.
  expect((await phone.state()).user.userInfo).toMatchObject({ nickname: null, mobile: null, logo: null })
  await expect(page.getByRole('button', { name: '手机号' })).toContainText('未绑定')
  await page.getByRole('button', { name: '姓名' }).click()
  await expect(page.getByPlaceholder('请输入姓名…')).toHaveValue('')
})
