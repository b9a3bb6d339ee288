/*
 * Checks that nothing of one space or account survives a change to another. workOnEveryTab leaves
 * traces all over the app, then each test changes the space or the account in its own way, and
 * expectAllAfresh goes over the same tabs looking for them. The count of requests taken just
 * before the change parts the old traffic, which may name the old space, from the new, which may
 * not.
 */
import { devicePage } from '../devices/devicePage'
import { expect, type Phone, test } from '../phone'
import { chooseDays, rangeField } from '../records/calendar'
import { inApril } from '../records/statistics'

/**
 * Typed into every search here and also part of OLD, so one pattern finds both the old space's
 * data and the user's own input.
 */
const TYPED = '旧空间的字'
/** What only the first space knows: its names and id, and what was typed and chosen there. */
const OLD = new RegExp(`面馆第|华东区|CG1001|1001-|"1001"|2026-04-02|${TYPED}`)
/**
 * Inner tabs with the placeholder of their search. Filling and checking both loop over this map,
 * so a tab added here is covered on both sides.
 */
const searches = { 我的菜谱: '输入菜谱名称…', 设备菜谱: '输入设备名称搜索…', 食材库: '输入调料进行搜索…' }

test.beforeEach(({ phone }) => inApril(phone))

/** Leaves a choice of an organisation, a range, a search or an inner tab on every tab. */
async function workOnEveryTab(phone: Phone) {
  const { page } = phone
  const { button, goTo, row, search, tab } = devicePage(phone)
  await phone.openSignedIn('noodle')
  await button('面馆集团').click()
  await page.getByRole('checkbox', { name: '华东区' }).click()
  await button('确定').click()
  await chooseDays(page, '2026-04-02', '2026-04-09')

  await goTo('菜谱管理')
  for (const [name, placeholder] of Object.entries(searches)) {
    await tab(name).click()
    await search(placeholder, TYPED)
  }
  await goTo('我的设备')
  await row('1号炒锅').click()
  await button('返回').last().click()
  await search('输入设备别名搜索', TYPED)
  await tab('前厅设备（简）').click()
  await page.getByRole('tab', { name: '数据中心' }).click()
  await chooseDays(page, '2026-04-02', '2026-04-09')
  // Leaves an inner tab other than 烹饪统计, which expectAllAfresh expects to be selected again.
  await tab('保养统计').click()
}

/** Goes over the tabs; then nothing old may be drawn, typed, held, stored, or have been asked for since `since`. */
async function expectAllAfresh(phone: Phone, since: number) {
  const { page, sandbox } = phone
  const { goTo, tab } = devicePage(phone)
  await goTo('菜谱管理')
  await expect(tab('我的菜谱')).toHaveAttribute('aria-selected', 'true')
  for (const [name, placeholder] of Object.entries(searches)) {
    await tab(name).click()
    await expect(page.getByPlaceholder(placeholder)).toHaveValue('')
  }
  await goTo('我的设备')
  await expect(tab('后厨设备（简）')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByPlaceholder('输入设备别名搜索')).toHaveValue('')
  await page.getByRole('tab', { name: '数据中心' }).click()
  await expect(tab('烹饪统计')).toHaveAttribute('aria-selected', 'true')
  // The range chosen before began on 2026-04-02, so a start on 2026-04-01 shows that the choice
  // was dropped.
  await expect(rangeField(page)).toContainText('2026-04-01')

  // This and the next checks read once and don't retry, so they must follow the awaited ones
  // above. textContent also takes in hidden elements, so screens that are mounted but not in front
  // count too.
  expect(await page.locator('body').textContent()).not.toMatch(OLD)
  expect(JSON.stringify(await phone.state())).not.toMatch(OLD)
  expect(await page.evaluate(() => Object.values(localStorage).join())).not.toMatch(OLD)
  // Requests are kept in order, so the slice holds just those sent after the change. Comparing the
  // offending ones with an empty list makes a failure print them.
  const asked = sandbox.control.requests().slice(since)
  expect(asked.map(({ path, query, body }) => JSON.stringify([path, query, body])).filter((sent) => OLD.test(sent))).toEqual([])
}

test('another space keeps nothing of the one before, on any tab', async ({ phone, page }) => {
  test.slow()
  const { button } = devicePage(phone)
  await workOnEveryTab(phone)
  await button('华东区').click()
  await button('切换空间').click()
  const spaces = page.getByRole('dialog').filter({ hasText: '选择空间' })
  await spaces.getByRole('button', { name: '饺子铺' }).click()
  // Counted before the choice is confirmed, because the confirmation itself sets off the first
  // requests of the new space.
  const since = phone.sandbox.control.requests().length
  await spaces.getByRole('button', { name: '确定' }).click()
  await expect(spaces).toBeHidden()
  await expect(button('饺子铺')).toBeVisible()
  await expectAllAfresh(phone, since)
})

test('who signs in after a sign-in has run out finds nothing of it', async ({ phone, page }) => {
  test.slow()
  const { button, goTo } = devicePage(phone)
  await workOnEveryTab(phone)
  // The device query is refused and so is the request for a token, which leaves no way to renew
  // the sign-in. Each fault serves one request, so later ones aren't refused by it.
  for (const path of ['/catering/iot/device/query', '/uaa/oauth/token']) phone.sandbox.control.addFault({ path, status: 401, times: 1 })
  await goTo('我的设备')

  await page.getByPlaceholder('请输入账号').fill('chain')
  await page.getByPlaceholder('请输入密码').fill(phone.sandbox.world.accounts.find(({ username }) => username === 'chain')!.password)
  await page.getByRole('checkbox').click({ position: { x: 8, y: 8 } })
  const since = phone.sandbox.control.requests().length
  await button('登录').click()
  await expect.poll(phone.routes).toEqual(['Main'])
  await expect(button('千味食堂')).toBeVisible()
  await expectAllAfresh(phone, since)
})
