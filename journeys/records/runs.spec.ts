/*
 * Covers the list of cooking runs: its paging, its filters, the details of a run and the stores
 * that a user's requests name. Filters are judged by the last request body, while paging is judged
 * by the rows on the screen. The test of the details replaces the server's answers with a made-up
 * run, so that missing, zero and rounded values can be told apart.
 */
import type { Page } from '@playwright/test'

import { button } from '../controls'
import { expect, test } from '../phone'
import { chooseDays } from './calendar'
import { inApril, REPORT } from './statistics'

const RUNS = `${REPORT}/ods/cook/task/toB/merchantAppQuery`
const PROCESS = `${REPORT}/ods/cook/task/process/toB/merchantAppQuery`

test.beforeEach(({ phone }) => inApril(phone))

const rows = (page: Page) => page.getByRole('button', { name: /开始时间/ })

/**
 * Wheels down again and again until the text is in view. The short timeout matters: each newly
 * loaded page pushes the end further away, so another turn of the wheel is needed soon.
 */
const scrollTo = (page: Page, text: string) =>
  expect(async () => {
    await page.mouse.move(200, 600)
    await page.mouse.wheel(0, 20_000)
    await expect(page.getByText(text, { exact: true })).toBeInViewport({ timeout: 700 })
  }).toPass()

test('the terminated runs come page by page, each once, also after a page has failed', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('CookRecord')
  await chooseDays(page, '2026-04-07', '2026-04-07')
  await button(page, '状态').tap()
  await page.getByRole('checkbox', { name: '烹饪终止' }).tap()
  await button(page, '确定').tap()
  const total = page.getByText(/^共\d\d条记录$/)
  await expect(total).toBeVisible()
  expect(phone.sandbox.control.bodies(RUNS).at(-1)).toMatchObject({ statusList: [3], productKeys: [], page: 0, size: 20 })
  await expect(page.getByText('（用户取消）').first()).toBeVisible()

  // The first page is already there, so the refusal hits a later one.
  phone.sandbox.control.refuse(RUNS, '请稍后再试')
  await scrollTo(page, '加载失败')
  phone.sandbox.control.clearFaults()
  await scrollTo(page, '我是有底线的')
  // As many rows as the total says: the failed page was fetched again, and no page was left out or
  // added twice.
  await expect(rows(page)).toHaveCount(Number((await total.innerText()).match(/\d+/)![0]))
  await button(page, '筛选').tap()
  await button(page, '确定').tap()
  // Confirming the filter without a change still brings the list back to its top.
  await expect(rows(page).first()).toBeInViewport()

  await button(page, '筛选').tap()
  await page.getByRole('checkbox', { name: /智能大锅灶/ }).tap()
  await button(page, '确定').tap()
  // The state chosen earlier stays in force beside the new product filter, and paging starts again
  // at 0.
  await expect
    .poll(() => phone.sandbox.control.bodies(RUNS).at(-1))
    .toMatchObject({ statusList: [3], productKeys: ['a1RngD8k2Lm'], page: 0 })
  await button(page, '筛选').tap()
  await button(page, '重置').tap()
  // The reset takes effect at once, without a tap on the confirm button.
  await expect.poll(() => phone.sandbox.control.bodies(RUNS).at(-1)).toMatchObject({ statusList: [], productKeys: [] })
})

test("a run shows its facts and its timeline in the user's units", async ({ phone, page }) => {
  const run = { id: '1', taskId: '1', recipeName: '青椒肉丝', status: 2, specValue: 1500, timeCost: 65_500 }
  phone.sandbox.control.answerWith(RUNS, { content: [run], totalElements: 1, last: true })
  const cookProcess = [
    { standardPortion: 12, ingredientType: 1, autoFlag: 3, processOperationMessage: '生抽' },
    { processType: 4, autoFlag: 1, processOperationMessage: '再炒十秒' },
    { processType: 2, processOperationMessage: '锅温过高' },
  ]
  // The first opening of the run gets the timeline, the second gets the empty one below. Energy is
  // absent in the first and 0 in the second, which must read as "not uploaded" and as 0.
  phone.sandbox.control.answerWith(PROCESS, { cookProcess }, 1)
  phone.sandbox.control.answerWith(PROCESS, { energyCost: 0, cookProcess: [] })
  await phone.openSignedIn('noodle')
  await phone.navigate('CookRecord')
  // The run has no start time, hence "--". Its 65.5 seconds are rounded up to 66 in the list, but
  // the details below show 65.
  await expect(rows(page)).toContainText('--（耗时1分6秒）')
  await rows(page).tap()
  for (const fact of ['1分5秒', '1.5kg', '未上传']) await expect(page.getByText(fact, { exact: true })).toBeVisible()
  await expect(page.getByRole('listitem')).toHaveText([/^--自动转手动【调料】生抽 12 g$/, /^--.?补炊再炒十秒$/, '--锅温过高'])
  await expect(page.getByText('锅温过高')).toHaveCSS('color', 'rgb(254, 59, 48)')

  await page.keyboard.press('Escape')
  await phone.dispatch({ type: 'app/getUnitFuns' })
  await phone.keep({ 单位制度: '英制' })
  await rows(page).tap()
  // 1500 g, shown as 1.5kg before, is 3.307 pounds once the unit system has been switched.
  for (const fact of ['3.307lb', '0度', '无内容']) await expect(page.getByText(fact, { exact: true })).toBeVisible()
})

for (const [username, storeIds] of [['shop', ['1001-1']] as const, ['chef', undefined] as const]) {
  test(`the records of "${username}" name ${storeIds ? 'their own store' : 'no store'}`, async ({ phone, page }) => {
    await phone.openSignedIn(username)
    await phone.navigate('CookRecord')
    await expect(rows(page).first()).toBeVisible()
    await expect(rows(page).first().getByText('所属门店')).toHaveCount(storeIds ? 1 : 0)
    // For "chef" the field must be missing from the request altogether; an empty list would fail
    // here.
    expect(phone.sandbox.control.bodies(RUNS).at(-1)!.storeIds).toEqual(storeIds)
  })
}
