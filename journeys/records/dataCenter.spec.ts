/*
 * Follows the statistics screen from its cards and charts to the lists they lead to. Much of the
 * proof lies in the sandbox's log of requests: tests note how many were made, act, and then look
 * at what was added. Other tests plant answers or refusals before the screen asks, and compare
 * what is drawn. The clock is set before anyone signs in, so dates such as 04-01 can be written
 * out.
 */
import type { Page } from '@playwright/test'

import { button, tab } from '../controls'
import { drag } from '../finger'
import { expect, type Phone, test } from '../phone'
import { chooseDays, rangeField } from './calendar'
import { card, COOK_DAYS, figureOn, inApril, openDataCenter, REPORT, SUMMARY } from './statistics'

test.beforeEach(({ phone }) => inApril(phone))

/** How many stores each request for statistics has named. */
const scopesAsked = (phone: Phone) =>
  phone.sandbox.control
    .requests()
    .filter(({ path, body }) => path.startsWith(REPORT) && body)
    .map(({ body }) => body as { storeIds?: string[]; storeIdList?: string[] })
    .flatMap(({ storeIds, storeIdList }) => (storeIds ?? storeIdList)?.length ?? [])

const pullDown = (page: Page) => drag(page, { x: 8, y: 220 }, { x: 8, y: 600 }, 400)

test('it asks once for each scope, and its cards lead on with their range', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  // The home tab has the same cards.
  await figureOn(page, '有效烹饪次数')
  // The home tab has asked for statistics already, so its requests are counted first and cut off
  // from what follows.
  const before = scopesAsked(phone).length
  const asked = () => scopesAsked(phone).slice(before)
  await page.getByText('数据中心', { exact: true }).tap()
  await expect.poll(asked).toEqual(Array(8).fill(24))
  await expect(page.getByRole('figure')).toContainText('有效烹饪')

  await page.getByText('我的', { exact: true }).last().tap()
  await page.getByText('数据中心', { exact: true }).tap()
  await card(page, '有效烹饪次数').getByRole('button', { name: '指标说明' }).tap()
  await expect(page.getByText('统计起止日期内有效烹饪次数')).toBeVisible()
  await button(page, '知道了').tap()
  expect(await phone.routes()).toEqual(['Main'])
  // Coming back to the tab and opening an explanation has asked for nothing more. The poll above
  // stops at its first match, so a late ninth request would show up here.
  expect(asked()).toHaveLength(8)

  await button(page, '面馆集团').filter({ visible: true }).tap()
  await page.getByRole('checkbox', { name: '华东区' }).tap()
  await button(page, '确定').tap()
  // The region has 12 of the 24 stores. Slicing off the first 8 requests leaves those made since
  // it was chosen.
  await expect.poll(() => asked().slice(8)).toEqual(Array(8 + 1).fill(12))

  await chooseDays(page, '2026-04-02', '2026-04-09')
  // The pattern wants a figure that doesn't start with 0, so the tap waits until the card has
  // loaded its runs for the new range.
  await button(page, /^有效烹饪次数 [1-9]/).tap()
  await expect(page.getByText(/共[1-9]\d*条记录/)).toBeVisible()
  await expect(rangeField(page)).toContainText('2026-04-02 至 2026-04-09')
  // The range goes along to the list of records, but the region doesn't: the last request names 24
  // stores again.
  expect(asked().at(-1)).toBe(24)
})

test('a group of rankings opens on its first, and leads to the full list', async ({ phone, page }) => {
  await openDataCenter(phone)
  await tab(page, '调料消耗').tap()
  await expect(tab(page, '菜谱烹饪')).toHaveAttribute('aria-selected', 'true')
  await tab(page, '手动操作').tap()
  await expect(page.getByRole('listitem').filter({ hasText: /^食用油\d+$/ })).toBeVisible()
  await button(page, /查看更多/).tap()
  await expect.poll(() => phone.routes()).toEqual(['Main', 'DataRankList'])
  await expect
    .poll(() => phone.sandbox.control.bodies(`${REPORT}/app/seasoning/statistic/query`).at(-1))
    .toMatchObject({ sortWord: 'manualCookCost', pageSize: 20 })
})

test('a touched day tells its runs, and one day its energy by the hour', async ({ phone, page }) => {
  const day = (date: string, successCookTimes: number, failCookTimes: number | null) => ({
    eventDateStart: date,
    successCookTimes,
    failCookTimes,
  })
  // The days are given newest first, and one has null for its failed runs. The chart has to put
  // them in order of date and cope with the null.
  phone.sandbox.control.answerWith(COOK_DAYS, [day('2026-04-02', 5, 2), day('2026-04-01', 1, null)])
  await openDataCenter(phone)
  const chart = page.getByRole('figure')
  await expect(chart).toContainText('04-0104-02')
  // This point lies in the right part of the chart, where 2 April is. Its total is made of 5 good
  // and 2 failed runs.
  await chart.tap({ position: { x: 280, y: 120 } })
  await expect(chart).toContainText(/04-02\s*总次数：7\s*有效烹饪: 5\s*异常烹饪: 2/)

  await tab(page, '能耗消耗趋势').tap()
  await rangeField(page).tap()
  await button(page, '本日').tap()
  await button(page, '确定').tap()
  // With a range of one day the axis changes from dates to hours.
  await expect(chart.getByText('10:00-', { exact: true })).toBeVisible()
  await expect(chart).toContainText('(kW·h)')
  await chart.tap({ position: { x: 200, y: 120 } })
  await expect(chart.getByText(/^\d\d:00-\d\d:00$/)).toBeVisible()
})

test('a failed pull keeps the figures, a failed range does not', async ({ phone, page }) => {
  await openDataCenter(phone)
  const runs = await figureOn(page, '有效烹饪次数')
  // Cards and chart must both have loaded before the refusals start, as the pull is meant to fail
  // over figures that are already there.
  await expect(page.getByRole('figure')).toContainText('04-01')
  for (const path of [SUMMARY, COOK_DAYS]) phone.sandbox.control.refuse(path, '统计服务繁忙')
  await pullDown(page)
  await expect(page.getByText('统计服务繁忙')).toBeVisible()
  expect(await figureOn(page, '有效烹饪次数')).toBe(runs)
  await expect(page.getByRole('figure')).toBeVisible()

  await chooseDays(page, '2026-04-02', '2026-04-09')
  // The old figures belong to another range, so they give way to "--" instead of staying as they
  // did after the pull.
  await expect(button(page, '有效烹饪次数 --')).toBeVisible()
  const again = page.getByText('加载失败,点击重新加载')
  await expect(again).toHaveCount(2)
  phone.sandbox.control.clearFaults()
  await again.first().tap()
  await figureOn(page, '有效烹饪次数')
  // A retry loads its own part again: the cards are back, while the chart still offers its retry.
  await expect(again).toHaveCount(1)
})

test('who may see the upkeep cards sees nothing else, and filters them', async ({ phone, page }) => {
  const counts = `${REPORT}/merchantApp/myMerchantUpkeepStatisic/countByTimePeriod`
  await openDataCenter(phone, 'keeper')
  const all = await figureOn(page, '快速自动洗锅')
  await expect(tab(page, '烹饪统计')).toBeHidden()
  await expect(page.getByRole('listitem')).toHaveCount(9)

  await button(page, '全部').tap()
  await page.getByRole('menuitem', { name: '未完成' }).tap()
  await expect(page.getByRole('listitem')).toHaveCount(8)
  await expect(card(page, '精度测试')).toBeHidden()
  expect(await figureOn(page, '快速自动洗锅')).toBeLessThan(all)
  // One request for the unfiltered cards and one for the unfinished ones, so the filter is applied
  // by the server.
  expect(phone.sandbox.control.bodies(counts).map(({ type }) => type)).toEqual([0, 2])
  expect(phone.sandbox.control.requests().filter(({ path }) => /Analysis|staticGraph|IngrUpkeep/.test(path))).toEqual([])

  await tab(page, '保养统计').tap()
  await button(page, '全部').tap()
  await expect(page.getByRole('menu')).toBeVisible()
  // Nothing is tapped between these two checks, so the menu has to go away without help.
  await expect(page.getByRole('menu')).toBeHidden()
})

test('a finger pans the washes again and again, two zoom them, and an upward drag scrolls the page', async ({ phone, page }) => {
  await openDataCenter(phone)
  await tab(page, '保养统计').tap()
  const chart = page.getByRole('figure').first()
  // Sorted, because the order of the labels in the page needn't be that of the dates.
  const dates = async () => (await chart.getByText(/^04-\d\d$/).allTextContents()).sort()
  await expect.poll(dates).toEqual(['04-01', '04-02', '04-03', '04-04', '04-05', '04-06', '04-07'])
  const top = (await chart.boundingBox())!.y
  const y = top + 150

  // The first drag has to bring the first label past 2 April, the second past 6 April, so the
  // second must go on from where the first ended. Labels of equal length within one month compare
  // correctly as text.
  for (const passed of ['04-02', '04-06']) {
    await drag(page, { x: 300, y }, { x: 100, y }, 500)
    await expect.poll(async () => (await dates())[0]! > passed).toBe(true)
  }

  const fingers = await page.context().newCDPSession(page)
  // Two fingers move apart around x = 200, from 180 and 220 to 90 and 310. The first round puts
  // them down and the later ones move them.
  for (let spread = 20; spread <= 110; spread += 10) {
    const touchPoints = [-1, 1].map((side, id) => ({ id, x: 200 + side * spread, y }))
    await fingers.send('Input.dispatchTouchEvent', { type: spread === 20 ? 'touchStart' : 'touchMove', touchPoints })
  }
  await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  // Fewer distinct dates than the 7 at the start means that the chart has zoomed in. The set
  // counts a date once even if its label is there twice.
  await expect.poll(async () => new Set(await dates()).size).toBeLessThan(7)

  await drag(page, { x: 200, y }, { x: 200, y: y - 250 }, 400)
  // The finger moves up by 250 pixels from within the chart, and the chart must rise by more than
  // 100 with the page.
  await expect.poll(async () => (await chart.boundingBox())!.y).toBeLessThan(top - 100)
})
