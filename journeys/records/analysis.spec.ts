/*
 * Checks the statistics of cooking by adding up: the rows on a screen have to give the figure on
 * the card above them, and the screen of a single store has to give the number in its row. Figures
 * are therefore read before the tap that leads away from them. The sandbox supplies the data,
 * except in the test of late answers, which puts its own in at page.route to choose the moment
 * they arrive.
 */
import { button, leaveAndReturn, tab } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'
import { chooseDays } from './calendar'
import { card, expectSum, figureOn, inApril, REPORT, SUMMARY } from './statistics'

const STORES = `${REPORT}/app/dataStatistic/statisticAnalysis/store`
const RECIPES = `${REPORT}/app/cook/record/recipe/query`
const SPECS = `${REPORT}/app/cook/record/recipe/spec/list`
/**
 * Group 1 is the number. Having no g flag, the pattern keeps no position between uses and can be
 * shared.
 */
const TIMES = /(\d+) 次/

// Runs before the test signs in, so the app opens with the date already set.
test.beforeEach(({ phone }) => inApril(phone))

test("the stores add up to the card above them, and a store's days and devices to its own", async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('CookDataAnalysis')
  await expect(page.getByText('门店统计')).toBeVisible()
  await chooseDays(page, '2026-03-02', '2026-03-11')
  const stores = page.getByRole('listitem').filter({ hasText: '面馆第' })
  await expectSum(stores, /烹饪次数：(\d+)/, await figureOn(page, '烹饪次数'))

  // A row with 烹饪次数：12 would give 12. A row without the text makes exec return null, and the test
  // stops here.
  const ofStore = Number(/烹饪次数：(\d+)/.exec(await stores.filter({ hasText: '面馆第1店' }).innerText())![1])
  await button(page, '面馆第1店').tap()
  const rows = page.getByRole('listitem').filter({ hasText: TIMES })
  // The last chosen day comes first, which shows that the range went along to the store's screen.
  await expect(rows.first()).toContainText('2026-03-11')
  expect(await figureOn(page, '烹饪次数')).toBe(ofStore)
  await expectSum(rows, TIMES, ofStore)
  // The same runs divided by device instead of by day, so the sum may not change.
  await tab(page, '按设备').tap()
  await expect(rows.filter({ hasText: '1号炒锅' })).toBeVisible()
  await expectSum(rows, TIMES, ofStore)
})

test('the newest range wins, and a refused one shows nothing of the one before', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('CookDataAnalysis')
  // The figures of the opening must be in first, or their requests would use up the routes set
  // below, which serve one request each.
  await figureOn(page, '烹饪次数')
  await expect(button(page, '面馆第1店')).toBeVisible()

  const late = { [SUMMARY]: { cookTimes: 7 }, [STORES]: [{ storeId: '0', storeName: '迟到的门店' }] }
  // The promise hands out its resolve function, so that the test can let both late answers go at
  // one moment.
  let answerLate = () => {}
  const secondIsShown = new Promise<void>((resolve) => (answerLate = resolve))
  for (const [path, data] of Object.entries(late)) {
    // These answers don't come from the server, so they need the header themselves for the browser
    // to let the app read them across origins.
    const headers = { 'Access-Control-Allow-Origin': '*' }
    await page.route(`**${path}`, (route) => secondIsShown.then(() => route.fulfill({ headers, json: { code: 0, data } })), { times: 1 })
  }
  await chooseDays(page, '2026-04-01', '2026-04-02')
  // The first range has to be loading before the second is chosen, so that it is the one held
  // back.
  await expect(page.getByRole('progressbar')).toBeVisible()
  await chooseDays(page, '2026-04-03', '2026-04-09')
  const second = await figureOn(page, '烹饪次数')
  await expect(button(page, '面馆第1店')).toBeVisible()
  // Set up before the answers are let go. finished() waits for the whole body, not just for the
  // headers.
  const arrivals = Object.keys(late).map((path) => page.waitForResponse(`**${path}`).then((response) => response.finished()))
  answerLate()
  await Promise.all(arrivals)
  // Opening and closing the explanation gives the page time to show the late answers, if it were
  // to take them.
  await card(page, '烹饪次数').getByRole('button').tap()
  await button(page, '知道了').tap()
  expect(await figureOn(page, '烹饪次数')).toBe(second)
  await expect(page.getByText('迟到的门店')).toBeHidden()

  for (const path of [SUMMARY, STORES]) phone.sandbox.control.refuse(path, '报表维护中')
  await chooseDays(page, '2026-04-10', '2026-04-12')
  await expect(page.getByText('报表维护中')).toBeVisible()
  // A refused range leaves dashes; the figure of the range before would pass for an answer.
  await expect(card(page, '烹饪次数').getByText('--', { exact: true })).toBeVisible()
  await expect(button(page, '面馆第1店')).toBeHidden()
})

test('recipes are ranked by portions, and a row asks for its specs once, and again after a pull', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('CookDataAnalysis', { tab: 3 })
  await tab(page, '最多份数').tap()
  await expect(page.getByRole('listitem').filter({ hasText: /^番茄炒蛋\d+份$/ })).toBeVisible()
  // Pages are counted from 0 in this request.
  expect(phone.sandbox.control.bodies(RECIPES).at(-1)).toMatchObject({ sortWord: 'cookSpecCopies', page: 0, size: 20, dateType: 0 })

  await tab(page, '列表').tap()
  // Opens, closes and opens the row again. The specs are kept meanwhile, so one request is enough.
  for (const visible of [true, false, true]) {
    await button(page, /^番茄炒蛋/).tap()
    await expect(page.getByText('中份')).toBeVisible({ visible })
  }
  expect(phone.sandbox.control.bodies(SPECS)).toHaveLength(1)
  // Pulling down closes the row and drops its specs, which makes the next tap ask a second time.
  await drag(page, { x: 200, y: 420 }, { x: 200, y: 780 }, 300)
  await expect(page.getByText('中份')).toBeHidden()
  await button(page, /^番茄炒蛋/).tap()
  await expect(page.getByText('中份')).toBeVisible()
  expect(phone.sandbox.control.bodies(SPECS)).toHaveLength(2)
})

test('without stores nothing is asked and nothing is covered', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  // An organisation is chosen here, but it has no stores.
  await phone.dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: ['1001-E'], appTreeSelectedStores: [] } })
  await phone.navigate('CookDataAnalysis', { tab: 3 })
  for (const name of ['最多份数', '列表', '门店']) await tab(page, name).tap()
  // Having no stores counts as 0 runs, not as a figure that is missing.
  await expect(card(page, '烹饪次数').getByText('0', { exact: true })).toBeVisible()
  await expect(page.getByRole('progressbar')).toBeHidden()
  expect([...phone.sandbox.control.bodies(RECIPES), ...phone.sandbox.control.bodies(STORES)]).toEqual([])
})

test('a personal space has its devices and its recipes', async ({ phone, page }) => {
  await phone.openSignedIn('chef')
  await phone.navigate('CookDataAnalysis')
  await expect(page.getByText('工作室小炒炉')).toBeVisible()
  await expect(page.getByRole('tab')).toHaveText(['设备', '菜谱'])
  await expect(page.getByText('所属门店')).toBeHidden()
  await tab(page, '菜谱').tap()
  await expect(page.getByRole('listitem').filter({ hasText: '醋溜土豆丝' })).toBeVisible()
  // The two requests name the field differently, and a personal space sends an empty list in both.
  expect([phone.sandbox.control.bodies(SUMMARY).at(-1)!.storeIdList, phone.sandbox.control.bodies(RECIPES).at(-1)!.storeIds]).toEqual([
    [],
    [],
  ])
})

test('a store from the drawer narrows the rows, not the counts; its recipes and days add up to its row', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('CookStatistic')
  const lately = await figureOn(page, '近30天烹饪数')
  // Choosing the root changes no store, and so asks nothing: the counts must stay.
  await button(page, '选择组织').tap()
  const root = page.getByRole('radio', { name: /面馆集团/ })
  await root.tap()
  await expect(root).toBeHidden()
  expect(await figureOn(page, '近30天烹饪数')).toBe(lately)

  await button(page, '筛选').tap()
  await page.getByRole('checkbox', { name: '面馆第3店' }).tap()
  await button(page, '确定').tap()
  const stores = page.getByRole('button', { name: /^面馆第/ })
  // The array asks for exactly one row, so the other stores must be gone.
  await expect(stores).toHaveText([/面馆第3店/])
  // Counts narrowed to a single store would fall below the earlier figure.
  expect(await figureOn(page, '近30天烹饪数')).toBeGreaterThanOrEqual(lately)

  const ofStore = Number(TIMES.exec(await stores.innerText())![1])
  await stores.tap()
  await expect(page.getByText('门店统计概况')).toBeVisible()
  // The cards speak of 烹饪数 and are left out. Rows with a date are days and those without are
  // recipes, and both have to add up to the store's row.
  const rows = page.getByRole('listitem').filter({ hasText: TIMES, hasNotText: '烹饪数' })
  await expectSum(rows.filter({ hasNotText: '2026-' }), TIMES, ofStore)
  await tab(page, '日统计').tap()
  await expectSum(rows.filter({ hasText: '2026-' }), TIMES, ofStore)
})

test("who opens the app again in the morning sees that day's runs", async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('CookStatistic')
  await figureOn(page, '今天烹饪数')
  // Nine hours and a minute, 32,460,000 ms. Page and sandbox are moved by the same amount, or they
  // would disagree about which day it is.
  const night = 9 * 3_600_000 + 60_000
  await page.clock.fastForward(night)
  phone.sandbox.world.moveClock(night)
  await leaveAndReturn(page)
  // The new day has no runs yet, so a figure kept from the evening would show here.
  await expect(card(page, '今天烹饪数').getByText('0', { exact: true })).toBeVisible()
})
