/*
 * Reads the task list for conversions, which are started in the sandbox here, and for purchases
 * that its data already holds.
 */
import { startTask } from '../../sandbox/tasks/runner'
import { expect, test } from '../phone'

test('a conversion is followed in its sheet, and its row shows how it ended', async ({ phone }) => {
  const { page, sandbox } = phone
  const account = sandbox.world.accounts[0]!
  const caller = { world: sandbox.world, account, membership: account.memberships[0] }
  const work = { taskName: 'merchant-recipe-batch-convK5-app', items: ['小份'], pace: 600_000, nameOf: String, run() {} }
  // Starts a task eight days back. The row locator must match exactly one element, so the checks
  // below also show that this one isn't listed.
  startTask(caller, work, Date.now() - 8 * 24 * 3_600_000)
  startTask(caller, work)
  await phone.openSignedIn('noodle')
  await phone.navigate('MyTask')
  const row = page.getByRole('button', { name: /跨设备转换/ })
  await expect(row).toContainText('进行中')

  // One item at a pace of 600,000 ms is done after 601,000 ms, hence 1/1 and 100%.
  sandbox.world.moveClock(601_000)
  await row.tap()
  await page.getByRole('button', { name: '关闭' }).tap()
  await expect(row).toContainText('成功')
  await expect(row).toContainText('1/1 · 100%')
  // A single list request means that the row got its result from the sheet, not from a reload.
  expect(sandbox.control.requests('/task-backend/merchant/task/queryMyTask')).toHaveLength(1)
})

test('a purchase opens only when some of it has failed, and tells why', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('MyTask')
  const purchases = page.getByRole('button', { name: /批量添加菜谱/ })
  await expect(purchases.last()).toBeDisabled()
  await expect(purchases.first()).toContainText('部分失败')
  await purchases.first().tap()
  await expect(page.getByText('菜谱已下架')).toBeVisible()
  await expect(page.getByText('麻婆豆腐')).toHaveCount(0)
})
