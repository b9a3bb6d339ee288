import { expect, test } from './phone'

const checkPath = '/app-platform/upgrade/public/fetchTask/v2'
const release = { build: 163, version: '2.4.0', updateInfo: ['更快地找到菜谱', ' ', '修复问题'], upgradeResId: 'r163', taskId: 't163' }

test('the first start asks for consent and checks for a newer build; a restart asks nothing', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.open()
  await expect(page.getByText('用户协议和隐私政策')).toBeVisible()
  await page.getByText('《隐私政策》').click()
  await expect(page.frameLocator('iframe').getByText('Zerapan 隐私政策')).toBeVisible()
  await page.goBack()
  await page.getByText('同意', { exact: true }).click()
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()
  await expect(page.getByRole('button', { name: '我的' })).toBeVisible()
  const [check] = sandbox.control.requests(checkPath)
  expect(check?.body).toMatchObject({ checkActionType: 0, appId: 'DI_RARIRI_ANDROID', currentBuild: 162 })
  expect(check?.headers['x-api-sign']).toBeTruthy()

  await phone.open()
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()
})

test('without a network the start waits for the user', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.keep({ HAS_ACCEPT_KEY: true })
  sandbox.control.addFault({ path: '/catering/public/getQiniuHost', drop: true })
  await phone.open()
  await expect(page.getByText('未开启网络或者网络权限，请开启网络后重试')).toBeVisible()
  await page.keyboard.press('Escape')
  sandbox.control.clearFaults()
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()
})

test('an optional update can wait, a forced one is downloaded and installed', async ({ phone }) => {
  const { page, sandbox } = phone
  sandbox.world.release = { ...release, upgradeMode: 0 }
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await phone.open()
  await expect(page.getByText('发现新版本 V2.4.0')).toBeVisible()
  await page.getByText('稍后再说').click()
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()

  sandbox.world.release = { ...release, upgradeMode: 1 }
  await phone.open()
  await expect(page.getByText('去浏览器下载')).toBeVisible()
  await expect(page.getByText('稍后再说')).toBeHidden()
  await page.getByText('立即更新').click()
  await page.getByText('安装应用').click()
  expect(await phone.record('update.install')).toHaveLength(1)
  expect(await phone.routes()).toEqual(['AuthLoading'])
})

test('a sign-in that ran out opens "Login" with "Main" below it', async ({ phone }) => {
  const { page, sandbox } = phone
  const record = sandbox.control.signIn('noodle')
  sandbox.control.addFault({ path: '/uaa/oauth/token', delay: 300 })
  await phone.keep({ HAS_ACCEPT_KEY: true, 'secure:tokens': { ...record, refreshToken: 'forgotten', expiresTime: 1 } })
  await phone.open()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main'])
})
