/*
 * Drives the monthly report and the full rankings in a browser and checks figures, sorts, charts
 * and paging. The tests open the report through the helpers of './reports', shape coming answers
 * with phone.sandbox.control and read back the request bodies that it has recorded, so what the
 * screen shows is held against what the app asked for. A fault or a prepared answer has to be set
 * before the step that sends its request.
 */
import { button, tab } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'
import { chooseEast, openMonthlyReport, scrollUntil, total } from './reports'

const REPORT = '/catering-report/app/dataReport'

test('the totals are the sum of the store cards, and never stand under the name of other stores', async ({ phone, page }) => {
  await openMonthlyReport(phone)
  const runs = total(page, '烹饪次数')
  // The total must begin with 1 to 9, so an empty report doesn't pass. The second comparison may
  // be a bare '-', the first may not.
  await expect(runs).toHaveText(/^烹饪次数[1-9]\d+环比 [+-][\d.]+%同比 ([+-][\d.]+%|-)$/)
  const cards = page.getByRole('listitem').filter({ hasText: '面馆第' })
  // Waiting for the full count comes first because allTextContents doesn't wait: a sum taken
  // earlier could miss cards.
  await expect(cards).toHaveCount((await phone.state()).org.allStoreIds.length)
  const sum = (await cards.allTextContents()).reduce((all, card) => all + Number(/烹饪次数(\d+)/.exec(card)![1]), 0)
  // The words on both sides fence the number in: with a sum of 12, a total of 120 would fail.
  await expect(runs).toContainText(`烹饪次数${sum}环比`)

  phone.sandbox.control.refuse(`${REPORT}/get`, '报告生成中')
  await chooseEast(page)
  await expect(page.getByText('报告生成中')).toBeVisible()
  await expect(runs).toContainText('烹饪次数--环比 -')
  phone.sandbox.control.clearFaults()
  await button(page, '加载失败,点击重新加载').tap()
  await expect(runs).toContainText(/烹饪次数[1-9]/)
  // The locator is looked up anew here, so this is the count of the narrowed list.
  expect(phone.sandbox.control.bodies(`${REPORT}/get`).at(-1)!.storeIds).toHaveLength(await cards.count())
  expect((await phone.state()).org.appTreeSelectedKeys).toEqual([])
})

test('a sort counts once it is confirmed, for its own tab, also from the pinned header', async ({ phone, page }) => {
  await openMonthlyReport(phone)
  await tab(page, '保养明细').tap()
  const usual = button(page, '按精度校准次数排序-从低到高')
  await usual.tap()
  await page.getByRole('radio', { name: '按养锅次数排序' }).tap()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('radio')).toHaveCount(0)

  // Once the header is pinned, two buttons carry this name; last() takes the later one in the
  // document.
  await scrollUntil(page, async () => expect(await usual.count()).toBe(2))
  await usual.last().tap()
  await page.getByRole('radio', { name: '从高到低' }).tap()
  await button(page, '确定').tap()
  // toMatchObject compares the length of an array too, so the choice left with Escape may not have
  // sent a request: ASC comes from opening the tab, DESC from the confirmed sort.
  await expect
    .poll(() => phone.sandbox.control.bodies(`${REPORT}/queryStoreUpkeep`))
    .toMatchObject([
      { sort: 'seasoningAdjustNum', direction: 'ASC' },
      { sort: 'seasoningAdjustNum', direction: 'DESC' },
    ])
  await tab(page, '能耗明细').last().tap()
  await expect(button(page, '按烹饪能耗排序-从高到低')).toBeVisible()
  await tab(page, '保养明细').tap()
  await expect(button(page, '按精度校准次数排序-从高到低')).toBeVisible()
})

test('on a small phone the choices of a sort and their buttons are in view', async ({ phone, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await openMonthlyReport(phone)
  await tab(page, '保养明细').tap()
  await button(page, '按精度校准次数排序-从低到高').tap()
  for (const part of [page.getByRole('radio').first(), button(page, '确定')]) await expect(part).toBeInViewport({ ratio: 1 })
  await page.getByRole('radio', { name: '按养锅次数排序' }).tap()
  await button(page, '确定').tap()
  await expect(button(page, '按养锅次数排序-从低到高')).toBeVisible()
})

test('the store cards are kept behind their chart', async ({ phone, page }) => {
  phone.sandbox.control.answerWith(`${REPORT}/queryStore`, [
    { storeName: '东店', cookTimes: 37, cookCopies: 20, cookTimesSeqComparison: null },
    { storeName: null, cookTimes: 12, cookCopies: 30, cookRecipeNum: null },
  ])
  await openMonthlyReport(phone)
  // A comparison that is null shows as '-', a missing one as '+0.00%'. For cookRecipeNum, missing
  // gives '-' and null gives nothing at all.
  const cards = [
    '东店烹饪次数37环比 -烹饪份数20环比 +0.00%烹饪菜谱数-环比 +0.00%',
    '门店名称烹饪次数12环比 +0.00%烹饪份数30环比 +0.00%烹饪菜谱数环比 +0.00%',
  ]
  await expect(page.getByRole('listitem')).toContainText(cards)
  const asked = () => phone.sandbox.control.bodies(`${REPORT}/queryStore`).length
  const before = asked()
  await button(page, '图表').tap()
  // (37 + 12) / 2 = 24.5 is shown as 25. The tail is the axis 0, 10, 20, 30, 40 run together.
  await expect(page.getByRole('figure')).toHaveText(/平均烹饪次数：25.*010203040$/)
  await button(page, '列表').tap()
  await expect(page.getByRole('listitem')).toContainText(cards)
  // The one further request belongs to the chart; going back to the list sends none.
  expect(asked()).toBe(before + 1)
})

test('cards that had not come before the chart was chosen are asked for again', async ({ phone, page }) => {
  phone.sandbox.control.addFault({ path: `${REPORT}/queryStore`, times: 1, late: 60_000 })
  await openMonthlyReport(phone)
  await button(page, '图表').tap()
  await expect(page.getByText('平均烹饪次数')).toBeVisible()
  await button(page, '列表').tap()
  await expect(page.getByRole('listitem').filter({ hasText: /面馆第1店烹饪次数/ })).toBeVisible()
})

test('a full ranking opens on the tabs that it is told, and asks again for a failed page', async ({ phone, page }) => {
  const RECIPES = '/catering-report/app/homePageStatistic/staticGraph/recipeRank'
  await phone.openSignedIn('noodle')
  await phone.navigate('DataRankList', { startTime: Date.now() - 20 * 86_400_000, endTime: Date.now(), modalTabD: 2, currentTabD: 3 })
  await expect(tab(page, '手动操作')).toHaveAttribute('aria-selected', 'true')
  await expect
    .poll(() => phone.sandbox.control.bodies('/catering-report/app/seasoning/statistic/query')[0])
    .toMatchObject({ sortWord: 'manualCookCost', pageNo: 1 })

  await tab(page, '烹饪次数').tap()
  await tab(page, '按菜谱').tap()
  await expect(page.getByText('番茄炒蛋', { exact: true })).toBeVisible()
  // Set after the first page has been drawn, so that the fault hits the second.
  phone.sandbox.control.addFault({ path: RECIPES, times: 1, status: 500 })
  await scrollUntil(page, async () => expect(await page.getByRole('listitem').count()).toBeGreaterThan(20))
  // Pages count from 0 here: page 1 fails, then is asked for again. Scrolling may load more, hence
  // the slice.
  expect(
    phone.sandbox.control
      .bodies(RECIPES)
      .map((body) => body.page)
      .slice(0, 3),
  ).toEqual([0, 1, 1])
})

test('on a small phone the bars of the recipes hand the finger on to their page', async ({ phone, page }) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await openMonthlyReport(phone)
  await tab(page, '菜谱明细').tap()
  await expect(async () => {
    await drag(page, { x: 180, y: 560 }, { x: 180, y: 160 }, 80)
    // The short timeout lets toPass go on to the next drag soon.
    await expect(page.getByText('到底了')).toBeInViewport({ ratio: 1, timeout: 300 })
  }).toPass()
})
