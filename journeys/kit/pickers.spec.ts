/*
 * Turns the wheels of the pickers by click, key, touch and mouse, and compares the row in the
 * middle with the value that is confirmed. Times are confirmed in seconds, ranges as two dates
 * with their times. middleOf asks the page what lies at the centre of a wheel, so it sees what a
 * user sees; while a wheel still turns it must be polled.
 */
import type { Locator, Page } from '@playwright/test'

import { expect, test } from '../phone'

const open = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const chosen = (page: Page) => page.getByRole('status')
const confirm = (page: Page) => page.getByRole('button', { name: '确定' }).click()

/** The row that stands between the lines of a wheel. */
const middleOf = (wheel: Locator) =>
  wheel.evaluate((element) => {
    const { x, y, width, height } = element.getBoundingClientRect()
    return document.elementFromPoint(x + width / 2, y + height / 2)?.textContent
  })

test('the seconds stay while the minutes turn, also past the last minute', async ({ page, openPiece }) => {
  await openPiece('Pickers')
  await open(page, 'timePicker 2:20')
  const [minutes, seconds] = [page.getByRole('slider', { name: '分钟' }), page.getByRole('slider', { name: '秒' })]

  await minutes.getByText('3', { exact: true }).click()
  await confirm(page)
  // 3 × 60 + the 20 seconds that were kept.
  await expect(chosen(page)).toHaveText('200')

  await open(page, 'timePicker 2:20')
  await minutes.press('End')
  // The last minute is 10, and the limit of 600 seconds leaves only 0 beside it.
  await expect(seconds).toHaveText('0')
  await minutes.getByText('9', { exact: true }).click()
  // Back at minute 9 the earlier 20 returns, so the 0 was forced by the limit and did not
  // overwrite the choice.
  await expect.poll(() => middleOf(seconds)).toBe('20')
  await minutes.press('End')
  await confirm(page)
  await expect(chosen(page)).toHaveText('600')
})

test('a day of minutes opens with few rows, and a fling shows rows all the way', async ({ page, openPiece }) => {
  await openPiece('Pickers')
  await open(page, 'timePicker, 24 hours')
  const minutes = page.getByRole('slider', { name: '分钟' })
  await expect(minutes.getByText('2', { exact: true })).toBeVisible()
  // Of the 1441 rows only those near the middle are drawn.
  expect(await minutes.getByText(/^\d+$/).count()).toBeLessThan(40)
  await page.waitForTimeout(500)
  // Not awaited yet: the watch has to run in the page while the fling below is under way.
  const turning = minutes.evaluate(async (wheel) => {
    const { x, y, width, height } = wheel.getBoundingClientRect()
    // A row holds at most four digits, as "1440". Where no row is drawn, the point meets an
    // element around them, whose text is that of many rows joined and therefore longer.
    const isBlank = (part: number) => document.elementFromPoint(x + width / 2, y + height * part)!.textContent!.length > 4
    let blanks = 0
    // Looks once per frame for three seconds, at five heights of the wheel.
    for (const end = performance.now() + 3000; performance.now() < end; await new Promise(requestAnimationFrame))
      if ([0.1, 0.3, 0.5, 0.7, 0.9].some(isBlank)) blanks++
    return blanks
  })
  const { x, y } = (await minutes.boundingBox())!
  const devtools = await page.context().newCDPSession(page)
  const fling = { x: x + 50, y: y + 200, yDistance: -180, speed: 4000, preventFling: false, gestureSourceType: 'touch' } as const
  await devtools.send('Input.synthesizeScrollGesture', fling)
  expect(await turning).toBe(0)

  const minute = Number(await middleOf(minutes))
  // The wheel began at 2, so it has travelled at least 14 rows.
  expect(minute).toBeGreaterThan(15)
  await confirm(page)
  await expect(chosen(page)).toHaveText(String(minute * 60 + 20))
})

test('a mouse turns a wheel row by row and drags it, and it rests on a row', async ({ page, openPiece }) => {
  await openPiece('Pickers')
  const wheel = page.getByRole('slider', { name: 'Wheel' })
  await wheel.hover()
  await page.mouse.wheel(0, 100)
  await page.mouse.wheel(0, 100)
  await expect.poll(() => middleOf(wheel)).toBe('5')
  // It comes to rest.
  await page.waitForTimeout(300)

  const { x, y } = (await wheel.boundingBox())!
  await page.mouse.move(x + 50, y + 60)
  await page.mouse.down()
  await page.mouse.move(x + 50, y + 120, { steps: 6 })
  // Holding still before letting go takes the speed out of the drag, so that no fling follows.
  await page.waitForTimeout(200)
  await page.mouse.up()
  await expect.poll(() => middleOf(wheel)).toBe('4')
  await expect(page.getByText('Wheel, on row 4')).toBeVisible()
})

test('two wheels in a screen keep their place when they are left', async ({ page, openPiece }) => {
  await openPiece('Pickers')
  await open(page, 'DoubleScrollPicker')
  const whole = page.getByRole('slider', { name: '选择份数' }).first()
  await whole.getByText('4', { exact: true }).click()
  // Leaves without confirming; the 4 must still be there on the next opening.
  await page.keyboard.press('Escape')
  await expect(whole).toBeHidden()
  await open(page, 'DoubleScrollPicker')
  await confirm(page)
  await expect(chosen(page)).toHaveText('4 5 4 1')
})

const months = [
  { timezoneId: 'Asia/Shanghai', today: '2026-04-01', month: '3月', first: '2026-03-01', last: '2026-03-31' },
  // The clocks change here on 25 October.
  { timezoneId: 'Europe/Berlin', today: '2026-11-01', month: '10月', first: '2026-10-01', last: '2026-10-31' },
]
for (const { timezoneId, today, month, first, last } of months) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId })
    test(`a range takes the 31 days up to ${last} and not one more`, async ({ page, openPiece }) => {
      // 03:00 UTC is 11:00 in Shanghai and 04:00 in Berlin, so it is the same day in both.
      await page.clock.install({ time: new Date(`${today}T03:00Z`) })
      await openPiece('Pickers')
      await open(page, 'dateRangePicker')
      await confirm(page)
      await expect(page.getByText('请选择结束时间')).toBeVisible()

      // Moves the start to the month before, while the end is still to be set; that span is
      // refused as longer than 31 days.
      await page.getByRole('slider').getByText(month).click()
      await page.getByRole('tab', { name: '结束时间' }).click()
      await confirm(page)
      await expect(page.getByText('选择的时间范围超过了31天，请缩小范围后重试')).toBeVisible()

      await page.getByRole('slider').getByText(month).click()
      await page.getByRole('slider', { name: '结束时间' }).last().press('End')
      await confirm(page)
      // In Berlin these 31 days last 745 hours instead of 744, because of the hour gained in
      // October. A limit counted in hours would refuse them.
      await expect(chosen(page)).toHaveText(`${first} 00:00:00 – ${last} 23:59:59`)
    })
  })
}
