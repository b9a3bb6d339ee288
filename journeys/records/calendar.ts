/*
 * Works the calendar sheet by touch, paging month by month to a wanted day. The month on show is
 * counted along instead of being read again, starting from the first date in the range field, so
 * the sheet must open on that month.
 */
import { expect, type Page } from '@playwright/test'

export const rangeField = (page: Page) => page.getByRole('button', { name: /\d{4}-\d\d-\d\d \S+ \d{4}-\d\d-\d\d/ })

/**
 * Months on one running count, so paging also crosses a new year: 2025-12 gives 24312 and 2026-03
 * gives 24315, three taps apart.
 */
const monthOf = (date: string) => Number(date.slice(0, 4)) * 12 + Number(date.slice(5, 7))

/** Opens the calendar and presses days, each given as "YYYY-MM-DD". */
export async function pressDays(page: Page, ...dates: string[]) {
  let shown = monthOf((await rangeField(page).innerText()).match(/\d{4}-\d\d/)![0])
  await rangeField(page).tap()
  const sheet = page.getByRole('dialog')
  await expect(sheet).toBeInViewport({ ratio: 1 })
  const month = sheet.getByTestId('btn-month')
  for (const date of dates) {
    for (; shown !== monthOf(date); shown += Math.sign(monthOf(date) - shown)) {
      const before = await month.innerText()
      await sheet.getByTestId(monthOf(date) > shown ? 'btn-next' : 'btn-prev').tap()
      // The next tap has to wait for the new month, or the count and the sheet could drift apart.
      await expect(month).not.toHaveText(before)
    }
    // An exact name keeps "1" from matching 10 or 21, and Number turns "01" into "1".
    await sheet.getByRole('button', { name: String(Number(date.slice(8))), exact: true }).tap()
  }
  return sheet
}

export async function chooseDays(page: Page, first: string, last: string) {
  const sheet = await pressDays(page, first, last)
  await sheet.getByRole('button').last().tap()
  await expect(sheet).toBeHidden()
}
