/*
 * Drags and deletes rows in a sortable list and reads the outcome from the element marked 'told',
 * which shows the order and the details of the last event. Before each test the list is opened and
 * put into edit mode, so the delete buttons are there. The starting order is 洗净, 切丝, 腌制, 滑油, 翻炒,
 * 出锅.
 */
import type { Page } from '@playwright/test'

import { drag } from '../finger'
import { expect, test } from '../phone'

const told = (page: Page) => page.getByTestId('told')
/**
 * A row reads as its place and its name, as in '5. 洗净'. The pattern takes a single digit, so it
 * finds places up to 9.
 */
const row = (page: Page, name: string) => page.getByText(new RegExp(`^\\d\\. ${name}$`))
const remove = (page: Page, row: number) => page.getByRole('button', { name: '删除' }).nth(row)

/** Where a finger takes hold of a row. */
async function handle(page: Page, name: string) {
  const { y, height } = (await row(page, name).boundingBox())!
  return { x: 360, y: y + height / 2 }
}

test.beforeEach(async ({ page, openPiece }) => {
  await openPiece('SortableLists')
  await expect(remove(page, 0)).toBeHidden()
  await page.getByText('edit').tap()
  await expect(remove(page, 0)).toBeVisible()
})

for (const [way, time] of [
  ['one abrupt move', 16],
  ['a slow drag', 900],
] as const) {
  test(`${way} takes a row over four others without laying the list out`, async ({ page }) => {
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Performance.enable')
    const layouts = async () => (await devtools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'LayoutCount')!.value
    const from = await handle(page, '洗净')
    const to = { x: from.x, y: (await handle(page, '翻炒')).y }
    const before = await layouts()
    // LayoutCount is a running total, so only its growth since `before` counts: two layouts pass,
    // a third fails.
    await drag(page, from, to, time, async () => expect((await layouts()) - before).toBeLessThan(3))
    await expect(told(page)).toHaveText('切丝 腌制 滑油 翻炒 洗净 出锅 | true | 洗净 | 翻炒')
    await expect(row(page, '洗净')).toHaveText('5. 洗净')
  })
}

test('a row that comes back to its place leaves the order, one that never left it is no event', async ({ page }) => {
  const from = await handle(page, '腌制')
  // Fifteen pixels are too few to change places, so nothing may be told, even after a wait.
  await drag(page, from, { ...from, y: from.y + 15 })
  await page.waitForTimeout(400)
  await expect(told(page)).toBeEmpty()
  await drag(page, from, [{ ...from, y: from.y + 130 }, from], 400)
  await expect(told(page)).toHaveText('洗净 切丝 腌制 滑油 翻炒 出锅 | false | |')
})

test('rows deleted in quick succession stay away, and the owner may keep one', async ({ page }) => {
  // Index 5 is 出锅. It is still in the order told below, so this tap removed nothing.
  await remove(page, 5).tap()
  await page.waitForTimeout(300)
  await expect(told(page)).toBeEmpty()
  // Both buttons are looked up before either is clicked, so 0 and 2 mean 洗净 and 腌制 as they stood
  // at first, and no pause falls between the clicks.
  await page.getByRole('button', { name: '删除' }).evaluateAll((marks) => [0, 2].forEach((row) => (marks[row] as HTMLElement).click()))
  await expect(told(page)).toHaveText('切丝 滑油 翻炒 出锅 | false | 腌制 |')
  await expect(row(page, '滑油')).toHaveText('2. 滑油')
})
