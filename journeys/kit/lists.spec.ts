/*
 * Checks when a paged list asks for more, asks again or starts over, by way of a line on the
 * screen that logs the requests as filter and page number. The filter "45" has 45 rows and a page
 * holds 20, so its rows come with three requests. The log is compared whole, so a request too many
 * fails a test just like a missing one.
 */
import type { Page } from '@playwright/test'

import { atOnce } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'

const requests = (page: Page) => page.getByTestId('requests')
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const middle = { x: 195, y: 500 }

const scrolls: Record<string, (page: Page) => Promise<void>> = {
  'a finger': (page) => drag(page, { x: 195, y: 750 }, { x: 195, y: 150 }),
  'the wheel': async (page) => {
    await page.mouse.move(middle.x, middle.y)
    await page.mouse.wheel(0, 700)
  },
  'the keyboard': (page) => page.keyboard.press('PageDown'),
}

for (const [means, scroll] of Object.entries(scrolls)) {
  test(`${means} brings the pages one after the other, each once`, async ({ page, openPiece }) => {
    await openPiece('PagedLists')
    // Row 20 lies below the screen, so it can be attached without being visible.
    await expect(page.getByText('45: 20', { exact: true })).toBeAttached()
    // Points the mouse at the list and directs later keys to it, which PageDown needs.
    await page.mouse.click(middle.x, middle.y)
    await page.waitForTimeout(600)
    await expect(requests(page)).toHaveText('45 | 45: 1')
    // One scroll does not reach the end, so it is repeated until the closing line is in view. The
    // short timeout keeps the rounds quick.
    await expect(async () => {
      await scroll(page)
      await expect(page.getByText('到底了')).toBeInViewport({ timeout: 250 })
    }).toPass({ intervals: [0] })
    await expect(page.getByText('45: 45', { exact: true })).toBeInViewport()
    await expect(requests(page)).toHaveText('45 | 45: 1, 45: 2, 45: 3')
  })
}

test('a page that failed is asked for again by the next scroll', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('PagedLists')
  await expect(page.getByText('加载更多')).toBeAttached()
  await press(page, 'fail 2')
  await page.mouse.move(middle.x, middle.y)
  // However long it takes to the end, it is one scroll.
  await atOnce(page, async () => {
    await page.mouse.wheel(0, 2000)
    await expect(page.getByText('45: 20', { exact: true })).toBeInViewport()
  })
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  await expect(page.getByText('加载失败')).toBeInViewport()
  // Page 2 stands here once: the failure alone must not set off another request.
  await expect(requests(page)).toHaveText('45 | 45: 1, 45: 2')
  await scrolls['a finger']!(page)
  await expect(page.getByText('45: 40', { exact: true })).toBeAttached()
  await expect(requests(page)).toHaveText('45 | 45: 1, 45: 2, 45: 2')
})

test('the answer for an older filter comes too late', async ({ page, openPiece }) => {
  await openPiece('PagedLists')
  await press(page, 'A, slow')
  await press(page, 'B')
  await expect(page.getByText('B: 8', { exact: true })).toBeVisible()
  // Leaves the slow answer for A time to arrive and, if it were taken, to replace the rows of B.
  await page.waitForTimeout(3200)
  await expect(page.getByText('B: 8', { exact: true })).toBeVisible()
  await expect(page.getByText(/^A, slow: /)).toBeHidden()
})

test('a pull and a wheel beyond the top refresh, a wheel that runs up to it does not', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('PagedLists')
  await expect(page.getByText('加载更多')).toBeAttached()
  await drag(page, { x: 195, y: 200 }, { x: 195, y: 260 })
  await drag(page, { x: 195, y: 200 }, { x: 195, y: 400 })
  await expect(requests(page)).toHaveText('45 | 45: 1, 45: 1')

  const first = page.getByText('45: 1', { exact: true })
  await page.clock.runFor(600)
  await page.mouse.move(middle.x, middle.y)
  await page.mouse.wheel(0, 300)
  await expect(first).not.toBeInViewport()
  await page.clock.runFor(400)
  await atOnce(page, async () => {
    // Five turns make 1000 pixels upwards after only 300 downwards, so the wheel runs on well past
    // the top. As one unbroken movement it must not refresh.
    for (let turn = 0; turn < 5; turn++) await page.mouse.wheel(0, -200)
    await expect(first).toBeInViewport()
  })
  // The pause ends that movement. The next turn starts at the top and counts as a new one, which
  // does refresh.
  await page.clock.runFor(400)
  await expect(requests(page)).toHaveText('45 | 45: 1, 45: 1')
  await page.mouse.wheel(0, -200)
  await expect(requests(page)).toHaveText('45 | 45: 1, 45: 1, 45: 1')
})
