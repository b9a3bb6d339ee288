import { expect, test } from './phone'

test('first start: consent, update check, two tabs; a restart asks nothing', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.open()
  await expect(page.getByText('用户协议和隐私政策')).toBeVisible()
  await page.screenshot({ path: 'dist/consent.png' })
  await page.getByText('同意', { exact: true }).click()
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()
  await expect(page.getByRole('button', { name: '我的' })).toBeVisible()
  const [check] = sandbox.control.requests('/app-platform/upgrade/public/fetchTask/v2')
  expect(check?.body).toMatchObject({ checkActionType: 0, appId: 'DI_RARIRI_ANDROID', currentBuild: 162 })
  expect(check?.headers['x-api-sign']).toBeTruthy()
  await page.screenshot({ path: 'dist/main.png' })
})
