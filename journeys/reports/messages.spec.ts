/*
 * Covers the message center: opening reports, marking messages as read, paging, the unread count
 * and the choice of a period. The sandbox starts with 45 unread messages, and the expected counts
 * follow from that number: an added message makes 46, an opened one takes one away. Opening a
 * message both shows its report and sends its mark, so several tests hold up or refuse the mark
 * and then look at the lists.
 */
import { button, tab } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'
import { scrollUntil } from './reports'

const CENTER = '/catering-push/app/message/center'

test.describe('west of Greenwich', () => {
  test.use({ timezoneId: 'America/Los_Angeles' })

  test("a message opens its report for the phone's own days, also after the clocks have changed, and is read", async ({ phone, page }) => {
    // Days without a time. Read as UTC, 10 March would begin on the afternoon of 9 March in Los
    // Angeles, and the report would be a day off.
    const params = JSON.stringify({ fromDate: '2025-03-10', toDate: '2025-03-16' })
    phone.sandbox.world.addedMessages.push({ id: 'm1', bizType: 0, params, pushTime: Date.now() })
    await phone.openSignedIn('noodle')
    await button(page, '消息中心').tap()
    await expect(tab(page, '未读(46)')).toBeVisible()
    await button(page, /周数据报告 ?2025\/11周（03\/10-03\/16）/).tap()

    // Summer time began there on 9 March 2025, so both ends of this week are at UTC-7.
    const days = { from: Date.parse('2025-03-10T00:00-07:00'), to: Date.parse('2025-03-16T23:59:59.999-07:00') }
    await expect
      .poll(() => phone.sandbox.control.bodies('/catering-report/app/dataReport/get').at(-1))
      .toMatchObject({ dateType: 1, ...days })
    await expect(page.getByText('面馆第1店')).toBeVisible()
    await expect(page.getByText('同比')).toHaveCount(0)
    expect(phone.sandbox.control.bodies(`${CENTER}/readMessage`)).toEqual([{ id: 'm1' }])

    await button(page, '返回').last().tap()
    await expect(tab(page, '未读(45)')).toBeVisible()
    // Going back to the list hasn't loaded the report a second time.
    expect(phone.sandbox.control.bodies('/catering-report/app/dataReport/get')).toHaveLength(1)
    await expect(page.getByText('2025/11周')).toHaveCount(0)
    await tab(page, '已读').tap()
    await expect(page.getByText('2025/11周')).toBeVisible()
    await expect(tab(page, '未读(45)')).toBeVisible()
  })
})

test('opened messages make the next pages skip none', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await button(page, '消息中心').tap()
  const rows = button(page, /^[周月]数据报告/)
  // Three opened messages leave the unread list. Were the next page asked for by its old number,
  // it would start three messages too late and skip those that moved up.
  for (const left of [44, 43, 42]) {
    await rows.first().tap()
    await expect(page.getByText('面馆第1店')).toBeVisible()
    await button(page, '返回').last().tap()
    await expect(tab(page, `未读(${left})`)).toBeVisible()
  }
  await scrollUntil(page, async () => expect(await page.getByText('到底了').count()).toBe(1))
  await scrollUntil(page, async () => expect(await rows.count()).toBe(42))
  // The set drops equal texts, so a row listed twice would make it smaller than 42.
  expect(new Set(await rows.allInnerTexts()).size).toBe(42)
})

test('a message that could not be marked as read is still listed as unread', async ({ phone, page, sandbox }) => {
  await phone.openSignedIn('noodle')
  await button(page, '消息中心').tap()
  const rows = button(page, /^[周月]数据报告/)
  const newest = await rows.first().innerText()
  // The report still opens, as the refusal concerns the mark alone.
  sandbox.control.refuse(`${CENTER}/readMessage`)
  await rows.first().tap()
  await expect(page.getByText('面馆第1店')).toBeVisible()
  await button(page, '返回').last().tap()
  await expect(tab(page, '未读(45)')).toBeVisible()
  // The remembered text came from innerText, so the comparison has to read the row in the same
  // way.
  await expect(rows.first()).toHaveText(newest, { useInnerText: true })
})

test('a message whose mark is still on its way ends up among the read ones', async ({ phone, page, sandbox }) => {
  await phone.openSignedIn('noodle')
  await button(page, '消息中心').tap()
  const rows = button(page, /^[周月]数据报告/)
  const newest = await rows.first().innerText()
  // The mark takes three seconds, and the test is back in the list before that. The message must
  // still turn up first among the read ones.
  sandbox.control.addFault({ path: `${CENTER}/readMessage`, delay: 3000 })
  await rows.first().tap()
  await button(page, '返回').last().tap()
  await tab(page, '已读').tap()
  await expect(rows.first()).toHaveText(newest, { useInnerText: true })
  await expect(tab(page, '未读(44)')).toBeVisible()
})

test('pulling down the read ones counts the unread ones anew', async ({ phone, page, sandbox }) => {
  await phone.openSignedIn('noodle')
  await button(page, '消息中心').tap()
  await tab(page, '已读').tap()
  await expect(tab(page, '未读(45)')).toBeVisible()
  await expect(button(page, /^[周月]数据报告/).first()).toBeVisible()
  // The new message is unread while the read ones are on the screen, so the pull has to renew the
  // count of the other tab as well.
  sandbox.world.addedMessages.push({ id: 'm1', bizType: 1, params: '{}', pushTime: Date.now() })
  await drag(page, { x: 200, y: 220 }, { x: 200, y: 650 }, 300)
  await expect(tab(page, '未读(46)')).toBeVisible()
})

test('while nobody knows how many are unread, no count is shown', async ({ phone, page, sandbox }) => {
  await phone.openSignedIn('noodle')
  // Fails a single time, so the retry below gets through. Until then the tab bears no number,
  // since a 0 would claim that nothing is unread.
  sandbox.control.addFault({ path: `${CENTER}/queryUserMessage`, status: 500, times: 1 })
  await button(page, '消息中心').tap()
  await expect(tab(page, '未读')).toBeVisible()
  await button(page, '加载失败,点击重新加载').tap()
  await expect(tab(page, '未读(45)')).toBeVisible()
})

test('all are read at once, after a question', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await button(page, '消息中心').tap()
  await expect(tab(page, '未读(45)')).toBeVisible()
  await button(page, '一键已读').tap()
  await expect(page.getByText('是否一键已读所有消息')).toBeVisible()
  await button(page, '确定').tap()
  await expect(page.getByText('消息为空')).toBeVisible()
  await expect(tab(page, '未读(0)')).toBeVisible()

  await button(page, '一键已读').tap()
  await expect(page.getByText('暂无未读消息')).toBeVisible()
  // One request in all: the second tap found nothing unread and was answered on the phone.
  expect(phone.sandbox.control.bodies(`${CENTER}/readAllMessage`)).toEqual([{ merchantId: '1001' }])
  await button(page, '返回').tap()
  await expect(button(page, '消息中心')).not.toContainText(/\d/)
})

test('two days choose their whole weeks, and the picker opens on them again', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  // Fixes today in January, so that one step back in the picker crosses into the year before.
  await page.clock.setSystemTime('2026-01-20T12:00+08:00')
  await button(page, '消息中心').tap()
  await button(page, '选择日期').tap()
  await expect(page.getByText('2025/1月~2026/1月（1/1~1/31）')).toBeVisible()
  await tab(page, '按周').tap()
  await page.getByTestId('btn-prev').tap()
  await expect(page.getByTestId('btn-year')).toHaveText('2025年')
  await button(page, '24').tap()
  // One day alone is no range yet, so the picker asks for both ends and can't be confirmed.
  await expect(page.getByText('请选择开始和结束时间')).toBeVisible()
  await expect(button(page, '确定')).toBeDisabled()
  await page.getByTestId('btn-next').tap()
  await expect(page.getByTestId('btn-year')).toHaveText('2026年')
  await button(page, '7').first().tap()
  await button(page, '确定').tap()

  // Both days are Wednesdays and stand for their weeks from Monday to Sunday: 24 December widens
  // to 22 December, and 7 January to the end of 11 January.
  const weeks = { from: Date.parse('2025-12-22T00:00+08:00'), to: Date.parse('2026-01-11T23:59:59.999+08:00') }
  await expect
    .poll(() => phone.sandbox.control.bodies(`${CENTER}/queryUserMessage`).at(-1))
    .toMatchObject({ ...weeks, page: 0, readStatus: 0 })
  await expect(page.getByRole('dialog')).toBeHidden()
  await button(page, '选择日期').tap()
  // The same range as weeks: 22 December starts week 52 of 2025, and 11 January ends week 2 of
  // 2026.
  await expect(page.getByText('2025/52周~2026/2周（12/22~1/11）')).toBeVisible()
})
