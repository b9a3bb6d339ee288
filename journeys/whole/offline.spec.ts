/*
 * Follows the tabs through two kinds of failure: one request that is dropped, then a browser with
 * no network at all. After the first a press on the message loads the data again; after the second
 * the data must come back without any press. A search typed while offline has to survive and apply
 * to what is then loaded.
 */
import { devicePage } from '../devices/devicePage'
import { expect, test } from '../phone'

const FAILED = /加载失败,点击重新/

test('without a network the tabs say so, keep what is typed, and fill by themselves when it is back', async ({ phone, page }) => {
  test.slow()
  const { goTo, row, search, text } = devicePage(phone)
  const { control } = phone.sandbox
  // Matches elements with no ancestor hidden from assistive technology. Tabs behind the front one
  // may show the same failure message, and would spoil the counts.
  const inFront = page.locator(':not([aria-hidden="true"] *)')

  // Without the organisations nobody knows whose devices there are.
  control.addFault({ path: '/catering-auth/employee/merchant/app/listOrgUnderAuthScope', drop: true })
  await phone.openSignedIn('noodle')
  await goTo('菜谱管理')
  await expect(text('番茄炒蛋')).toBeVisible()
  await goTo('我的设备')
  await expect(text('数据加载失败,点击重新获取')).toBeVisible()
  control.clearFaults()
  // The organisations may come by themselves, just before the press.
  await expect(async () => {
    // isVisible answers at once, without waiting. If the row replaces the message between this
    // look and the press, the click gives up after a second and toPass starts over.
    if (!(await row('1号炒锅').isVisible())) await text('数据加载失败,点击重新获取').click({ timeout: 1000 })
    await expect(row('1号炒锅')).toBeVisible({ timeout: 1000 })
  }).toPass()
  await page.getByRole('tab', { name: '数据中心' }).click()
  await expect(page.getByRole('figure')).toBeVisible()

  await page.context().setOffline(true)
  await page.getByRole('tab', { name: '保养统计' }).click()
  await expect(page.getByText(FAILED).and(inFront)).toHaveCount(4)
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  await goTo('我的设备')
  await page.getByRole('tab', { name: '前厅设备' }).click()
  await search('输入设备别名搜索', '称重')
  await expect(page.getByText(FAILED).and(inFront)).toBeVisible()

  await page.context().setOffline(false)
  // Nothing was pressed since the network came back, and the row fits the search 称重 that was typed
  // offline.
  await expect(row('前厅称重台')).toBeVisible()
  await expect(page.getByPlaceholder('输入设备别名搜索')).toHaveValue('称重')
  await page.getByRole('tab', { name: '数据中心' }).click()
  await expect(page.getByRole('figure')).toHaveCount(3)
})
