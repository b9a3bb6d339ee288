/*
 * Opens sheets, containers and drawers and leaves them by button, mask, Escape or a change of tab,
 * then reads what the screen reports about it. Open layers are counted as dialogs through
 * `sheetOf`, which matches all of them at once. The drawer and note tests also check that choices
 * and typed text outlive a reload or another screen in front.
 */
import { expect, test } from '../phone'

const sheetOf = (page: import('@playwright/test').Page) => page.getByRole('dialog')

test('every way out of a sheet is reported, and the back button closes the newest first', async ({ page, openPiece }) => {
  await openPiece('Sheets')
  const open = async () => {
    await page.getByText('sheet', { exact: true }).tap()
    await expect(sheetOf(page)).toBeVisible()
  }
  // Each way out is kept as a function, so nothing is tapped until the loop has opened a fresh
  // sheet for it.
  const ways: [string, () => Promise<void>][] = [
    ['onCancel', () => page.getByRole('button', { name: '取消' }).tap()],
    ['onCancel', () => page.touchscreen.tap(200, 300)],
    ['onOk', () => page.getByRole('button', { name: '完成' }).tap()],
  ]
  for (const [report, leave] of ways) {
    await open()
    await leave()
    await expect(page.getByRole('alert')).toHaveText(report)
    await expect(sheetOf(page)).toBeHidden()
  }

  await open()
  await page.getByText('confirm').tap()
  // Both layers are dialogs, so their number tells what Escape took: two, then one with the lower
  // sheet still readable, then none.
  await expect(sheetOf(page)).toHaveCount(2)
  await page.keyboard.press('Escape')
  await expect(sheetOf(page)).toHaveCount(1)
  await expect(page.getByText('星河城店')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(sheetOf(page)).toBeHidden()
})

test('a container that its mask does not close stays until its owner closes it', async ({ page, openPiece }) => {
  await openPiece('Sheets')
  await page.getByText('firm container').tap()
  await expect(sheetOf(page)).toBeVisible()
  await page.touchscreen.tap(200, 100)
  await page.keyboard.press('Escape')
  // Neither the mask nor Escape may close it, even late. Had one of them done so, the button
  // tapped next would be gone.
  await page.waitForTimeout(500)
  await page.getByRole('button', { name: '知道了' }).tap()
  await expect(sheetOf(page)).toBeHidden()
  await expect(page.getByRole('alert')).toBeHidden()
})

test('a filter drawer stays open while the list on the hidden tab loads again', async ({ page, openPiece }) => {
  await openPiece('FilterDrawers')
  await page.getByText('筛选').first().tap()
  await page.getByRole('checkbox', { name: '川菜' }).tap()
  await page.getByRole('checkbox', { name: '每日' }).tap()
  await page.getByRole('checkbox', { name: '每周' }).tap()
  await page.waitForTimeout(1000)
  // A list of texts must match in number and order. 每日 was tapped as well but is missing here,
  // since 每周 took its place.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveText(['川菜', /炒菜机/, /智能灶/, '每周'])
  await page.getByRole('button', { name: /产品类型/ }).tap()
  await expect(page.getByText('炒菜机')).toBeHidden()
  await page.getByRole('button', { name: '确定' }).tap()
  // The products folded away above are still in the answer: folding hides the choices without
  // dropping them.
  await expect(page.getByText('last: groups 川菜; products 炒菜机,智能灶; timing 每周; stores')).toBeVisible()

  await page.getByText('筛选').first().tap()
  await page.keyboard.press('Escape')
  await expect(page.getByText('last: onReset')).toBeVisible()
})

test('a container is out of sight while another screen is in front, and keeps what was typed', async ({ page, openPiece }) => {
  await openPiece('FilterDrawers')
  await page.getByRole('button', { name: 'note' }).first().tap()
  await page.getByLabel('note').last().fill('more salt')
  await page.getByText('Go to the devices').tap()
  await expect(sheetOf(page)).toBeHidden()
  await page.getByRole('tab', { name: 'Recipes' }).tap()
  await expect(page.getByLabel('note').last()).toHaveValue('more salt')
  await page.keyboard.press('Escape')
  await expect(sheetOf(page)).toBeHidden()
})

test('the caret stays in its place in a field whose text the screen keeps', async ({ page, openPiece }) => {
  await openPiece('Sheets')
  await page.getByText('sheet with a field').tap()
  await expect(page.getByRole('textbox')).toBeFocused()
  await page.keyboard.type('soup')
  // The caret now stands before the 'p'. Were it thrown to the end after the first digit, the
  // field would read 'sou1p23'.
  await page.keyboard.press('ArrowLeft')
  await page.keyboard.type('123')
  await expect(page.getByRole('textbox')).toHaveValue('sou123p')
})
