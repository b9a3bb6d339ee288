/*
 * Checks the upkeep screens of the phone app: the seasoning and wok records, the reminders, and
 * the detail of a single precision test. A test plants answers in the sandbox, opens a route
 * through the page object, and then compares the words on screen, the request bodies that went
 * out, or both. An answer has to be planted before the step that asks for it, because the screen
 * sends its query as soon as it opens or a filter is confirmed.
 */
import type { Page } from '@playwright/test'

import { drag } from '../finger'
import { expect, test } from '../phone'
import { provisioningPage } from './provisioningPage'

const SEASONING = '/catering-report/ods/ingr/upkeep/merchantAppQuery'
const REMINDERS = '/catering-report/ods/ingredient/remind/merchantAppQuery'
const WOKS = '/catering-report/ods/wok/upkeep/merchantAppQuery'
const ORANGE = 'rgb(255, 101, 39)'

/**
 * totalPages stays at 2 whatever the content, so a test describes its page with last and
 * totalElements: 20 rows with false and 21 make a first page with one row still to come.
 */
const pageOf = (content: object[], last = true, totalElements = content.length) => ({
  code: 0,
  data: { content, totalElements, totalPages: 2, last },
})
/**
 * A choice may be drawn as a checkbox or as a radio button, and either will do. Only the checkbox
 * has to match the whole name; a radio button also matches on part of it.
 */
const option = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).or(page.getByRole('radio', { name }))

test('the seasoning records open with one query for this month and all stores', async ({ phone, page, sandbox }) => {
  const { openRoute, sent, text } = provisioningPage(phone)
  // 3725 seconds are 62 × 60 + 5, and the screen shows them as 62 minutes and 5 seconds, without
  // turning the minutes into hours.
  const job = { recordId: '1', upkeepType: 7, state: 5, upkeepTimes: 3725, upkeepTiming: 3 }
  sandbox.control.addFault({ path: SEASONING, status: 200, body: pageOf([job]) })
  await openRoute('Main')
  // The expected query carries the whole list of stores, so the records are opened only once that
  // list has arrived.
  await expect.poll(async () => (await phone.state()).org.allStoreIds.length).toBeGreaterThan(1)
  await phone.navigate('SeasoningMaintain')
  for (const words of ['精度校准', '已完成', '--（耗时62分5秒）', '定期保养', '我是有底线的']) await expect(text(words)).toBeVisible()

  // Worked out inside the page, so that its clock and time zone apply. The month runs from its
  // first millisecond to the one before the next month starts; in December, month 12 rolls over to
  // January of the next year.
  const [from, next] = await page.evaluate(() => [0, 1].map((on) => +new Date(new Date().getFullYear(), new Date().getMonth() + on)))
  expect(sent(SEASONING)).toEqual([
    {
      ...{ merchantId: '1001', page: 0, size: 20, deviceAlias: '', pks: [], states: [], upkeepTypes: [] },
      ...{ upkeepStartTime: from, upkeepEndTime: next! - 1, stores: (await phone.state()).org.allStoreIds },
    },
  ])
})

test('filters add up across chips and drawer, and a slow answer never replaces a newer one', async ({ phone, page, sandbox }) => {
  const { openRoute, sent, button, text } = provisioningPage(phone)
  await openRoute('SeasoningMaintain')
  await button('保养时机').click()
  await option(page, '手动发起').click()
  // Holds back only the query of the timing filter, for four seconds. The query that the drawer
  // sends afterwards is answered first and is the one that must stay on screen.
  sandbox.control.addFault({ path: SEASONING, times: 1, delay: 4000, status: 200, body: pageOf([{ recordId: '1', deviceAlias: '迟到' }]) })
  // Starts listening before the click that sends the query. The text in the body tells this answer
  // from the other one to the same path.
  const slow = page.waitForResponse(async (answer) => answer.url().endsWith(SEASONING) && (await answer.text()).includes('迟到'))
  await button('确定').click()

  await button('筛选').click()
  await option(page, '精度测试').click()
  await page.getByRole('checkbox', { name: '智能炒菜机' }).click()
  await button('确定').click()
  await expect.poll(() => sent(SEASONING).at(-1)).toMatchObject({ upkeepTiming: '4', upkeepTypes: [4], pks: ['a1WokC3x9Qe'] })
  await slow
  // A count of zero would pass at once if the late answer had not been handled yet. Opening
  // another filter after its arrival gives the page time to draw the wrong row, if it were going
  // to.
  await button('状态').click()
  await expect(option(page, '已完成')).toBeVisible()
  await expect(text('迟到')).toHaveCount(0)
})

test('a page that failed is asked for again', async ({ phone, sandbox }) => {
  const { openRoute, sent, text, refuse, scrollTo } = provisioningPage(phone)
  const rows = (name: string, count: number) =>
    Array.from({ length: count }, (_, index) => ({ id: name + index, deviceAlias: name + index }))
  sandbox.control.addFault({ path: WOKS, status: 200, body: pageOf(rows('甲', 20), false, 21) })
  await openRoute('GuoMaintain', undefined, 'noodle', 'p1')
  await expect(text('甲0')).toBeVisible()
  await expect(text('所属门店')).toHaveCount(0)
  // The first page was planted without a limit and would go on answering. It is cleared, then a
  // refusal is queued ahead of the good second page, which gives the requests 0, 1 and 1.
  sandbox.control.clearFaults()
  refuse(WOKS)
  sandbox.control.addFault({ path: WOKS, status: 200, body: pageOf(rows('乙', 1), true, 21) })
  await scrollTo('乙0')
  expect(sent(WOKS).slice(-3)).toMatchObject([{ page: 0 }, { page: 1 }, { page: 1 }])
})

test('a precision test tells each shot with its verdict', async ({ phone, sandbox }) => {
  const { openRoute, text, line } = provisioningPage(phone)
  // Three cases in one list: a shot that passed, a failed one whose weight of 0 must still read as
  // 0g, and an empty one that becomes a dash.
  const ingredientList = [{ userFeedWeight: 12.4, feedTestResult: 1 }, { userFeedWeight: 0, feedTestResult: 0 }, {}]
  const data = { systemFeedWeight: 12.5, systemFeedErrorRange: 0.5, upkeepTiming: 4, ingredientList }
  sandbox.control.answerWith('/catering-report/ods/ingr/upkeep/merchantAppGet', data)
  await openRoute('MaintainDetail', { recordId: '1', itemData: { recordId: '1', upkeepType: 4, state: 2 } })
  await expect(text('12.5g（±0.5g正常）')).toBeVisible()
  await expect(text('手动发起')).toBeVisible()
  await expect(line('')).toHaveText(['12.4g合格', '0g不合格', '-'])
})

test('reminders have their own types and states', async ({ phone, page, sandbox }) => {
  const { openRoute, sent, button, text } = provisioningPage(phone)
  // Type 4 has another name here than in the seasoning filter, where 4 is sent for 精度测试. The
  // timeCost of 75 is there to prove that a reminder that has not started shows no duration.
  sandbox.control.addFault({ path: REMINDERS, status: 200, body: pageOf([{ recordId: '1', upkeepType: 4, state: 0, timeCost: 75 }]) })
  await openRoute('MaintainRemindRecord')
  await expect(text('养锅')).toBeVisible()
  await expect(text('未开始')).toHaveCSS('color', ORANGE)
  await expect(page.getByText('耗时')).toHaveCount(0)
  await button('筛选').click()
  for (const state of ['已失效', '已提醒']) await option(page, state).click()
  await button('确定').click()
  await expect.poll(() => sent(REMINDERS).at(-1)).toMatchObject({ stateList: [3, 4], pkList: [], upkeepTypeList: [] })
})

test('the first reminders and those of a search come under the loading overlay, and no others', async ({ phone, page, sandbox }) => {
  const { openRoute, text, search } = provisioningPage(phone)
  const pull = () => drag(page, { x: 200, y: 350 }, { x: 200, y: 700 }, 300)
  // The answer is held before the start, so the indicators can be counted while the query is
  // pending. Two of them mean that the overlay is up; pulling down shows just one.
  const load = async (start: () => Promise<void>, indicators: number) => {
    const answer = sandbox.control.holdAnswer(REMINDERS)
    await start()
    await expect(page.getByRole('progressbar')).toHaveCount(indicators)
    answer()
    await expect(page.getByRole('progressbar')).toHaveCount(0)
    await expect(text('任务类型')).toBeVisible()
  }
  await load(() => openRoute('MaintainRemindRecord'), 2)
  await load(() => search('输入设备名称搜索…', '炉'), 2)
  await load(pull, 1)
})

test('the wok records ask for all three states until that filter is touched', async ({ phone }) => {
  const { openRoute, sent, button, text } = provisioningPage(phone)
  const states = () => (sent(WOKS).at(-1) as { states: number[] } | undefined)?.states
  await openRoute('GuoMaintain')
  await expect.poll(states).toEqual([0, 1, 2])
  await expect(text('筛选')).toHaveCSS('color', ORANGE)
  await button('状态').click()
  await button('重置').click()
  // Resetting the chip empties the list of states, while resetting the drawer further down brings
  // back the three that the screen started with.
  await expect.poll(states).toEqual([])
  await expect(text('筛选')).not.toHaveCSS('color', ORANGE)
  await button('筛选').click()
  await button('重置').click()
  await expect.poll(states).toEqual([0, 1, 2])
})
