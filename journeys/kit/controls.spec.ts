/*
 * Tries buttons, tabs, search fields and headers with the quick or repeated input that real
 * fingers give, and reads the effect from counters and call logs that the pieces write on the
 * screen. A check that something happened once is made twice, with a pause between, since a late
 * second effect would slip past the first look. Logs are compared as whole texts, which fixes the
 * order of the calls as well as their number.
 */
import { atOnce } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'

test('a button that is redrawn all the time acts once for a press, and once for a burst', async ({ page, openPiece }) => {
  await openPiece('Buttons')
  // Only the end of the name is matched, as the rest changes with each redraw.
  const button = page.getByRole('button', { name: / s$/ })
  await button.tap()
  await expect(page.getByText('acted: 1')).toBeVisible()
  await page.waitForTimeout(300)
  // Three clicks within one script leave the page no turn to draw in between, so a guard that
  // waits for a redraw would count up to 4.
  await button.evaluate((pressed: HTMLElement) => [1, 2, 3].forEach(() => pressed.click()))
  await expect(page.getByText('acted: 2')).toBeVisible()
  await page.waitForTimeout(500)
  await expect(page.getByText('acted: 2')).toBeVisible()
})

test('tabs turn by swipe and by press, and their lists scroll', async ({ page, openPiece }) => {
  await openPiece('TabStrips')
  const selected = page.getByRole('tablist').last().getByRole('tab', { selected: true })
  // A negative number drags from right to left and brings the next tab, a positive one goes back.
  const turn = (by: number) => drag(page, { x: by < 0 ? 330 : 60, y: 700 }, { x: by < 0 ? 60 : 330, y: 700 })
  await expect(selected).toHaveText('菜谱')
  await turn(-1)
  await expect(selected).toHaveText('设备菜谱')
  await turn(-1)
  await expect(selected).toHaveText('组织菜谱')
  await turn(1)
  await expect(selected).toHaveText('设备菜谱')
  await page.getByRole('tab', { name: '菜谱', exact: true }).tap()
  await expect(page.getByText('菜谱 1', { exact: true })).toBeInViewport()
  // Nothing lies before the first page: neither another page nor the way out of the app.
  await turn(1)
  await expect(selected).toHaveText('菜谱')

  // The finger moves 20 pixels sideways but 120 upwards: the list must scroll and the tab must
  // stay.
  await drag(page, { x: 200, y: 780 }, { x: 220, y: 660 })
  await expect(page.getByText('菜谱 1', { exact: true })).not.toBeInViewport()
  await expect(selected).toHaveText('菜谱')
})

test('a search is reported when typing pauses, and cleared at once', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('InputControls')
  const field = page.getByPlaceholder('输入菜谱名称…')
  await atOnce(page, () => field.pressSequentially('abc'))
  // Three letters, yet a single change: the reports for "a" and "ab" must not be in the log.
  await expect(page.getByText('change "abc"', { exact: true })).toBeVisible()
  await field.press('Enter')
  await expect(field).not.toBeFocused()
  await page.getByRole('button', { name: '取消' }).tap()
  await expect(page.getByText('change "abc", submit "abc", change "", clear, cancel', { exact: true })).toBeVisible()

  const filter = page.getByPlaceholder('输入设备别名搜索')
  await atOnce(page, async () => {
    await filter.fill('ab')
    await page.getByRole('button', { name: '清空' }).tap()
  })
  await expect(filter).toBeFocused()
  // Time enough for a delayed report of "ab" to show up, if clearing had not dropped it.
  await page.waitForTimeout(600)
  await expect(page.getByText('submit "", change "", clear', { exact: true })).toBeVisible()
  await filter.blur()
  await expect(page.getByText('submit "", change "", clear, submit ""', { exact: true })).toBeVisible()
})

test('a search ends once when its text is deleted, however it began', async ({ page, openPiece }) => {
  await openPiece('InputControls')
  const field = page.getByPlaceholder('输入菜谱名称…')
  const calls = page.getByText(/submit/).first()
  const submitted = async () => (await calls.textContent())!.match(/submit "\w*"/g)
  // Three ways to begin: typing alone, Enter, and the button that sets the text. The expected list
  // starts with "abc", so the round without Enter submits nothing when its text is deleted.
  for (const begin of [() => {}, () => field.press('Enter'), () => page.getByText('setTextBox').first().tap()]) {
    await field.fill('abc')
    await begin()
    await field.clear()
  }
  await field.press('Enter')
  await expect.poll(submitted).toEqual(['submit "abc"', 'submit ""', 'submit ""'])
})

test('a small button in a header takes touches beside it, and saves once', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('Headers')
  const { x, y, height } = (await page.getByRole('button', { name: '返回' }).first().boundingBox())!
  // Five pixels left of the button's box and five below it, so the touch misses what is drawn.
  await page.touchscreen.tap(x - 5, y + height + 5)
  await expect(page.getByText('onBack of the route')).toBeVisible()

  const next = page.getByRole('button', { name: '下一步' }).first()
  await atOnce(page, async () => {
    await next.tap()
    await page.clock.runFor(500)
    await next.tap()
  })
  await expect(page.getByText('saved: 1')).toBeVisible()
  await page.waitForTimeout(1200)
  await expect(page.getByText('saved: 1')).toBeVisible()
})
