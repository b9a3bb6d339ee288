/*
 * Follows the app from its launch to the first usable screen: consent, network, update check and a
 * sign-in that may have run out. Each test prepares the kept storage and the sandbox first, then
 * calls phone.open, because the app reads both as it starts. 'AuthLoading' stays at the bottom of
 * the routes until the open questions are settled, and 'Main' then takes its place. Held answers
 * fix the order in which the update check and the sign-in end.
 */
import { enTranslation } from '../src/i18n/tables/en'
import { answerNews, leaveAndReturn } from './controls'
import { expect, test } from './phone'

const checkPath = '/app-platform/upgrade/public/fetchTask/v2'
const addressPath = '/app-platform/app/version/public/getDownloadUrl'
/**
 * Build 163 is one above the installed 162, so it counts as newer. The tests add upgradeMode: 0
 * can be put off, 1 is forced.
 */
const release = { build: 163, version: '2.4.0', updateInfo: ['更快地找到菜谱', ' ', '修复问题'], upgradeResId: 'r163', taskId: 't163' }

test('the first start asks for consent and checks for a newer build; a restart asks nothing', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.open()
  await expect(page.getByText('用户协议和隐私政策')).toBeVisible()
  await page.getByText('《隐私政策》').click()
  await expect(page.frameLocator('iframe').getByText('Zerapan 隐私政策')).toBeVisible()
  await page.goBack()
  await page.getByText('同意', { exact: true }).click()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
  await expect(page.getByRole('tab', { name: '我的' })).toBeVisible()
  const [check] = sandbox.control.requests(checkPath)
  expect(check?.body).toMatchObject({ checkActionType: 0, appId: 'DI_RARIRI_ANDROID', currentBuild: 162 })
  expect(check?.headers['x-api-sign']).toBeTruthy()

  // What the first start has stored is still there, so the tabs come without another consent.
  await phone.open()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
})

test('without a network the start waits for the user', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.keep({ HAS_ACCEPT_KEY: true })
  sandbox.control.addFault({ path: '/catering/public/getQiniuHost', drop: true })
  await phone.open()
  await expect(page.getByText('未开启网络或者网络权限，请开启网络后重试')).toBeVisible()
  // Escape must not get rid of the notice, as the button to try again is needed right after.
  await page.keyboard.press('Escape')
  // The fault has to go before the tap, or the new attempt would fail like the first.
  sandbox.control.clearFaults()
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
})

test('an optional update can wait, also on a full phone; a forced one is downloaded and installed', async ({ phone }) => {
  const { page, sandbox } = phone
  // An init script runs before the page's own code on every load, so the patch also holds for the
  // second phone.open. Writing a key that starts with 'IGNORE_BUILD' throws as on full storage,
  // while other keys are kept as usual. Putting the update off must work even though it can't be
  // remembered.
  await page.addInitScript(() => {
    const keep = Storage.prototype.setItem
    Storage.prototype.setItem = function (key, value) {
      if (key.startsWith('IGNORE_BUILD')) throw new DOMException('The phone is full', 'QuotaExceededError')
      keep.call(this, key, value)
    }
  })
  sandbox.world.release = { ...release, upgradeMode: 0 }
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await phone.open()
  await expect(page.getByText('发现新版本 V2.4.0')).toBeVisible()
  await page.getByText('稍后再说').click()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()

  sandbox.world.release = { ...release, upgradeMode: 1 }
  await phone.open()
  await expect(page.getByText('去浏览器下载')).toBeVisible()
  await expect(page.getByText('稍后再说')).toBeHidden()
  await page.getByText('立即更新').click()
  await page.getByText('安装应用').click()
  expect(await phone.record('update.install')).toHaveLength(1)
  // A forced update keeps the app at its start, even after the installer was called.
  expect(await phone.routes()).toEqual(['AuthLoading'])
})

test('an update stays on offer while a sign-in runs out, and then lets the app open', async ({ phone }) => {
  const { page, sandbox } = phone
  sandbox.world.release = { ...release, upgradeMode: 0 }
  // The answer to the renewal waits until the offer is on the screen.
  const refuseRenewal = sandbox.control.holdAnswer('/uaa/oauth/token')
  // The access has long expired and the sandbox doesn't know this refresh token, so the renewal is
  // bound to be refused.
  const tokens = { ...sandbox.control.signIn('noodle'), refreshToken: 'forgotten', expiresTime: 1 }
  await phone.keep({ HAS_ACCEPT_KEY: true, root: { version: 0 }, 'secure:tokens': tokens })
  await phone.open()
  await expect(page.getByText('稍后再说')).toBeVisible()
  refuseRenewal()
  // 'Login' opens above 'AuthLoading' while the offer is undecided; putting it off then swaps
  // 'Main' in below.
  await expect.poll(phone.routes).toEqual(['AuthLoading', 'Login'])
  await page.getByText('稍后再说').click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
})

test('a package comes only from a safe address, and who returns from the installer finds it still there', async ({ phone }) => {
  const { page, sandbox } = phone
  sandbox.world.release = { ...release, updateInfo: null, upgradeMode: 0 }
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await phone.open()
  await page.getByText('稍后再说').click()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The wait starts before the app is left, so the answer can't be missed, and finished() holds on
  // until the whole body has arrived.
  const comeBack = async () => {
    const checked = page.waitForResponse(`**${checkPath}`)
    await leaveAndReturn(page)
    await (await checked).finished()
  }
  sandbox.world.release = { ...release, upgradeMode: 1 }
  await comeBack()

  for (const urlSign of ['', 'file:///sdcard/other.apk']) {
    // The 2 matches the two buttons that are tapped for each address.
    sandbox.control.answerWith(addressPath, { urlSign }, 2)
    for (const button of ['立即更新', '去浏览器下载']) {
      await answerNews(page.getByText(button))
      await expect(page.getByRole('alert')).toHaveText('下载链接为空')
      // The alert has to vanish first, or the next round could take the old one for its own.
      await expect(page.getByRole('alert')).toBeHidden()
    }
  }
  // Neither address may have started a download.
  expect(await phone.record('update.download')).toEqual([])

  await page.getByText('立即更新').click()
  await expect(page.getByText('安装应用')).toBeVisible()
  await comeBack()
  // Gives the answer of the new check time to act, since a button that is wrongly replaced would
  // go only after a moment.
  await page.waitForTimeout(300)
  await expect(page.getByText('安装应用')).toBeVisible()
})

test('a newer build that is found while the user is at work on a screen is offered once they are back on a tab', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  sandbox.world.release = { ...release, upgradeMode: 1 }
  // The check starts on the return to the app, but its answer is held until 'About' is open.
  const answer = sandbox.control.holdAnswer(checkPath)
  const checked = page.waitForResponse(`**${checkPath}`)
  await leaveAndReturn(page)
  await phone.navigate('About')
  answer()
  await (await checked).finished()
  await phone.navigate('Language')
  // Proving that nothing appears takes a pause; a check right away would pass too early.
  await page.waitForTimeout(300)
  const offer = page.getByText('发现新版本 V2.4.0')
  await expect(offer).toBeHidden()
  // One Escape for each of the two open screens, the upper one first.
  for (const _screen of ['Language', 'About']) await page.keyboard.press('Escape')
  await expect(offer).toBeVisible()
  expect(await phone.routes()).toEqual(['Main'])
})

test("a change of the phone's language doesn't lead past the consent", async ({ phone }) => {
  const { page } = phone
  await phone.open()
  await expect(page.getByText('用户协议和隐私政策')).toBeVisible()
  await page.evaluate(() => {
    // navigator.language can't be assigned, so the property is defined anew before the event tells
    // the app to read it.
    Object.defineProperty(navigator, 'language', { value: 'en-GB' })
    dispatchEvent(new Event('languagechange'))
  })
  await expect(page.getByText(enTranslation['用户协议和隐私政策']!, { exact: true })).toBeVisible()
  expect(await phone.routes()).toEqual(['AuthLoading'])
})

test('on the channel "xiaomi" nothing is sent before the first notice is accepted, and no sign-in leads past the second', async ({
  phone,
}) => {
  const { page, sandbox } = phone
  // The channel must be in the storage before the app's code runs.
  await page.addInitScript(() => localStorage.setItem('phone:channel', 'xiaomi'))
  const tokens = { ...sandbox.control.signIn('noodle'), refreshToken: 'forgotten', expiresTime: 1 }
  await phone.keep({ root: { version: 0 }, 'secure:tokens': tokens })
  await phone.open()
  const agree = page.getByText('同意', { exact: true })
  const comeBack = async () => {
    await leaveAndReturn(page)
    await page.waitForTimeout(300)
  }
  // hover waits until the button is ready without pressing it, so the first notice is surely up
  // when the app is left.
  await agree.hover()
  await comeBack()
  // Not even the return to the app may send a request before the first tap.
  expect(sandbox.control.requests()).toEqual([])
  await agree.click()

  await expect(page.getByText('用户协议和隐私政策')).toBeVisible()
  await comeBack()
  expect(await phone.routes()).toEqual(['AuthLoading'])
  await agree.click()
  // The kept sign-in had run out, so after the second notice 'Login' opens over 'Main' with a
  // message that says so.
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  await expect(page.getByRole('alert')).toHaveText('登录信息已过期')
})

test('a sign-in that ran out opens "Login" with "Main" below it', async ({ phone }) => {
  const { page, sandbox } = phone
  const record = sandbox.control.signIn('noodle')
  // Holding the check keeps 'AuthLoading' at the bottom long enough to be seen; endCheck() then
  // lets 'Main' take its place.
  const endCheck = sandbox.control.holdAnswer(checkPath)
  const tokens = { ...record, refreshToken: 'forgotten', expiresTime: 1 }
  await phone.keep({ HAS_ACCEPT_KEY: true, root: { version: 0 }, 'secure:tokens': tokens })
  await phone.open()
  await expect.poll(phone.routes).toEqual(['AuthLoading', 'Login'])
  endCheck()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main'])
})
