/*
 * Checks what the home tab offers to accounts with different permissions and how its figures and
 * unread count behave. Accounts and server faults are set up in the sandbox, then the page is
 * read, along with the app's state or the recorded native calls where the page alone isn't enough.
 */
import type { Permission } from '../../src/core/auth'
import { expect, test } from '../phone'
import { figureOn, inApril } from '../records/statistics'

/**
 * Anchored at both ends, so that a button whose name merely contains one of these words isn't
 * counted.
 */
const entries = /^(菜谱烹饪|商家食材|调料保养|组织管理|在线商城|在线学堂)$/

const rights: { without: Permission[]; shown: string[]; hasOverview: boolean }[] = [
  { without: ['rapp_shortcut_ingredients', 'rapp_org'], shown: ['菜谱烹饪', '调料保养', '在线商城', '在线学堂'], hasOverview: true },
  { without: ['rapp_shortcut'], shown: [], hasOverview: true },
  { without: ['rapp_shortcut', 'rapp_data_overview_summary'], shown: [], hasOverview: false },
]
for (const { without, shown, hasOverview } of rights) {
  test(`the home tab without ${without.join(' and ')}`, async ({ phone }) => {
    const { page, sandbox } = phone
    await phone.openSignedIn(sandbox.control.addAccount({ without }).username)
    await expect(page.getByText(hasOverview ? '数据概览' : '欢迎使用Zerapan')).toBeVisible()
    // An array is compared by number and order, so an empty one demands that no entry is shown.
    await expect(page.getByRole('button', { name: entries })).toHaveText(shown)
  })
}

test('a personal space, which has no stores, counts what its own devices have cooked', async ({ phone, page }) => {
  await inApril(phone)
  await phone.openSignedIn('chef')
  expect(await figureOn(page, '有效烹饪次数')).toBeGreaterThan(0)
})

test('the mall opens in WeChat', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle')
  await page.getByRole('button', { name: '在线商城' }).tap()
  await page.getByRole('button', { name: '返回 Zerapan' }).tap()
  expect(await phone.record('wechat.launchMiniProgram')).toEqual([['gh_0123456789ab']])
})

test('the bell counts unread messages anew on each return, and shows none when that fails', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  const bell = page.getByRole('button', { name: '消息中心' })
  await expect(bell).toContainText(/\d/)
  // Establishes that the flag was set, so that its later false is a real change.
  expect((await phone.state()).app.reportUnread).toBe(true)

  sandbox.control.addFault({ path: '/catering-push/app/message/center/getUnreadCount', status: 500 })
  // Leaving the tab and coming back is what triggers the new count, which now fails.
  await page.getByRole('tablist').getByRole('tab').last().tap()
  await page.getByRole('tab', { name: '首页' }).tap()
  await expect(bell).not.toContainText(/\d/)
  await expect.poll(async () => (await phone.state()).app.reportUnread).toBe(false)
})
