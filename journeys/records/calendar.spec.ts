/*
 * Checks the range picker of the data center: two presses make a range, its bounds go out as whole
 * days, and more than 31 days is refused. Every test starts in April 2026, so the presses and the
 * expected week rest on that clock.
 */
import { button } from '../controls'
import { expect, test } from '../phone'
import { chooseDays, pressDays, rangeField } from './calendar'
import { inApril, openDataCenter, SUMMARY } from './statistics'

test.beforeEach(async ({ phone }) => {
  await inApril(phone)
  await openDataCenter(phone)
})

test('a range is whole days, at most 31 of them', async ({ phone, page }) => {
  const sheet = await pressDays(page, '2026-03-01')
  await expect(button(page, '确定')).toBeDisabled()
  await sheet.getByTestId('btn-next').tap()
  // 1 March to 1 April is 32 days, one too many.
  await button(page, '1').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('最多31天', { exact: true })).toBeVisible()

  await button(page, '本周').tap()
  await button(page, '确定').tap()
  await expect(rangeField(page)).toContainText('2026-04-20 至 2026-04-26')
  await expect(sheet).toBeHidden()

  await chooseDays(page, '2026-03-01', '2026-03-31')
  // From midnight on 1 March to the last millisecond of 31 March, both at UTC+8.
  await expect
    .poll(() => phone.sandbox.control.bodies(SUMMARY).at(-1))
    .toMatchObject({ eventDateStart: 1772294400000, eventDateEnd: 1774972799999 })
  await chooseDays(page, '2026-03-05', '2026-03-05')
  await expect(rangeField(page)).toContainText('2026-03-05 至 2026-03-05')
})

test.describe('in Berlin', () => {
  test.use({ timezoneId: 'Europe/Berlin' })

  test('the month in which the clocks go back has 31 days too', async ({ page }) => {
    // October lasts 745 hours here, so dividing its length by 24 hours would give more than 31
    // days.
    await chooseDays(page, '2026-10-01', '2026-10-31')
    await expect(rangeField(page)).toContainText('2026-10-01 至 2026-10-31')
  })
})
