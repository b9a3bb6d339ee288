/*
 * Checks the frame around the screens: the tab bar, the way back, dialogs and keys, error reports,
 * and how the app sits in windows of different shapes. The tests mostly sign in, move with
 * phone.navigate or phone.dispatch, and compare phone.routes, the stack of open screens from the
 * bottom up. What the app hands to the device or the server is read from the sandbox and from
 * phone.record.
 */
import { expect, test } from './phone'

/**
 * Options for getByRole; exact keeps a name from matching a longer one that contains it.
 */
const tab = (name: string) => ({ name, exact: true })

test('the tabs follow the permissions; signed out, "我的" opens "Login"', async ({ phone }) => {
  const { page, sandbox } = phone
  // Set before the sign-in, so that the app gets this one permission with the account.
  sandbox.world.accounts[0]!.memberships[0]!.permissions = ['rapp_device_recipe']
  await phone.openSignedIn('noodle')
  await expect(page.getByRole('tablist').getByRole('tab')).toHaveText(['首页', '菜谱管理', '我的'])

  await phone.dispatch({ type: 'login/logout' })
  await expect(page.getByRole('tablist').getByRole('tab')).toHaveText(['首页', '我的'])
  // Signed out, the tap puts 'Login' on top of 'Main' instead of changing the tab, so one step
  // back shows the home tab still selected.
  await page.getByRole('tab', tab('我的')).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  await page.goBack()
  await expect(page.getByRole('tab', tab('首页'))).toHaveAttribute('aria-selected', 'true')
})

test('the home tab leads back to its top', async ({ phone }) => {
  const { page } = phone
  // In a low window the home tab is long.
  await page.setViewportSize({ width: 390, height: 300 })
  await phone.openSignedIn('noodle')
  const toTop = page.getByRole('tablist').getByRole('tab').first()
  const scrollDown = async () => {
    // The pointer must lie over the page, since the wheel scrolls what is under it.
    await page.getByText('商家食材').hover()
    await expect(async () => {
      await page.mouse.wheel(0, 2000)
      // Scrolled far enough down, the home tab loses its label; that is the sign that a tap will
      // lead to the top.
      await expect(toTop).toHaveText('', { timeout: 500 })
    }).toPass()
  }
  await scrollDown()
  await toTop.click()
  await expect(toTop).toHaveText('首页')
  await expect(page.getByText('商家食材')).toBeInViewport()

  // Signing out must bring the label back as well, without a tap.
  await scrollDown()
  await phone.dispatch({ type: 'login/logout' })
  await expect(toTop).toHaveText('首页')
})

test('a push tells of a new course while the tabs show', async ({ phone }) => {
  const { sandbox } = phone
  sandbox.world.courses = []
  await phone.openSignedIn('noodle')
  const push = () => sandbox.control.push('message', { content: '{"api":"online-course-service.newCourse"}' })
  await phone.navigate('About')
  // 'About' covers the tabs, so this push has to leave unread as it was.
  push()
  expect((await phone.state()).app.unread).toBe(false)
  await phone.page.keyboard.press('Escape')
  // The push is sent again on each try, because one that arrives before the tabs are back would
  // count for nothing.
  await expect(async () => {
    push()
    expect((await phone.state()).app.unread).toBe(true)
  }).toPass()
})

test('About tells the version, the time zone and, after five taps, the device', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('About')
  await expect(page.getByText('版本 V2.3.0(162)(162)')).toBeVisible()
  await expect(page.getByText('东八区 UTC+8')).toBeVisible()
  await page.getByText('检查更新').click()
  await expect(page.getByText('已经是最新版本')).toBeVisible()
  // 1 marks a check that the user asked for; the one at the start of the app sends 0.
  expect(sandbox.control.requests('/app-platform/upgrade/public/fetchTask/v2').at(-1)?.body).toMatchObject({ checkActionType: 1 })

  // The five clicks run inside the page in one go, so no delay between them can break the series.
  await page.getByLabel('Zerapan').evaluate((name: HTMLElement) => {
    for (let taps = 0; taps < 5; taps++) name.click()
  })
  await expect(page.getByText('设备ID')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByText('设备ID')).toBeHidden()
  expect(await phone.routes()).toEqual(['Main', 'About'])
})

test('back closes the newest thing first, and at the end the app', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('About')
  await page.getByText('服务协议').click()
  await expect.poll(phone.routes).toEqual(['Main', 'About', 'Agreement'])
  await page.goBack()
  await expect.poll(phone.routes).toEqual(['Main', 'About'])
  // Escape and the browser's way back are used in turn, and both must close just the topmost
  // screen. Once 'Main' is all that is left, going back leaves the app for the home screen.
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main'])
  await page.goBack()
  await expect(page.locator('[data-home-screen]')).toBeVisible()
})

test('an uncaught error is shown and reported, without what was sent', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  sandbox.control.addFault({ path: '/user2/user/resetPasswordByMobile', status: 500, body: { msg: '出错了' } })
  const fields = { messageId: 'm1', smsCode: '482913', newPwd: 'Geheim123' }
  // The refusal is expected, so it is swallowed here lest it fail the test.
  await phone.dispatch({ type: 'user/resetPassWordByMobile', payload: fields }).catch(() => {})
  // The timeout throws the error after evaluate has returned. Thrown directly, it would reject
  // evaluate and not reach the page as an uncaught error.
  await page.evaluate(() => void setTimeout(() => (null as never as { pan: string }).pan))
  await expect(page.getByText('发生意外异常，请联系管理者处理')).toBeVisible()
  await expect.poll(() => sandbox.control.reports().join()).toContain('[fatal:true]')
  const reports = sandbox.control.reports().join()
  expect(reports).toContain('RequestError')
  // The failed request must be in the reports by its kind, but without the password, the code or
  // the access token.
  for (const secret of ['Geheim123', '482913', (await phone.state()).app.accessToken!]) expect(reports).not.toContain(secret)
})

test('a screen that cannot be drawn gives way to one text', async ({ phone }) => {
  await phone.openSignedIn('noodle')
  // null in place of the list makes drawing fail.
  await phone.dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: null as never } })
  await expect(phone.page.getByText('抱歉，页面崩溃了')).toBeVisible()
})

test('opening a route that is open already returns to it', async ({ phone }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('Language')
  await expect(phone.page.getByRole('heading', { name: '选择语言' })).toBeVisible()
  await phone.navigate('About')
  await phone.navigate('Language')
  // 'About' lay above 'Language' and is dropped on the return, so no second 'Language' is stacked.
  await expect.poll(phone.routes).toEqual(['Main', 'Language'])
})

test('keys reach the dialog, and Escape goes back from a field too', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle')
  await page.getByRole('tab', tab('我的')).click()
  await phone.navigate('UserInfo')
  await page.getByRole('button', { name: '退出登录' }).click()
  // The dialog needs the focus for Escape to close it alone. 'UserInfo' stays open below, as the
  // routes at the end show.
  await expect(page.getByRole('dialog')).toBeFocused()
  await page.keyboard.press('Escape')
  await phone.navigate('ModifyUserName')
  await page.getByRole('textbox').press('Escape')
  await expect.poll(phone.routes).toEqual(['Main', 'UserInfo'])
})

test.describe('on a laptop with a sharp screen', () => {
  test.use({ viewport: { width: 1366, height: 680 }, deviceScaleFactor: 2 })

  test('the whole phone shows, with pictures of twice the size, and keeps the keys after a click beside it', async ({ phone, site }) => {
    const { page } = phone
    await phone.keep({ HAS_ACCEPT_KEY: true })
    // Goes to the site itself, where the app runs in a frame; hence the frameLocator for
    // everything inside.
    await page.goto(site)
    const app = page.frameLocator('iframe')
    const home = app.getByRole('tab', tab('首页'))
    await expect(home).toBeInViewport({ ratio: 1 })
    // naturalWidth is the width of the loaded picture, not the one it is drawn at, so it tells
    // which size was fetched.
    await expect.poll(() => home.locator('img').evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBeGreaterThanOrEqual(44)

    await app.getByRole('tab', tab('我的')).click()
    await expect(app.getByPlaceholder('请输入账号')).toBeVisible()
    // A click outside the frame would normally take the keyboard away from it; Escape must still
    // reach the app.
    await page.mouse.click(50, 300)
    await page.keyboard.press('Escape')
    await expect(app.getByPlaceholder('请输入账号')).toBeHidden()
  })
})

test.describe('on a phone that is held sideways', () => {
  test.use({ viewport: { width: 844, height: 390 }, isMobile: true })

  test('the app fills the window, and the first visit gets past the consent', async ({ phone }) => {
    await phone.open()
    await phone.page.getByText('同意', { exact: true }).tap()
    await expect(phone.page.getByRole('tab', tab('首页'))).toBeInViewport({ ratio: 1 })
  })
})
