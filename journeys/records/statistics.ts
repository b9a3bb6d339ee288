import type { Locator, Page } from '@playwright/test'

import { expect, type Phone } from '../phone'

export const REPORT = '/catering-report'
export const SUMMARY = `${REPORT}/app/dataStatistic/staticData`
export const COOK_DAYS = `${REPORT}/app/dataStatistic/staticGraph/cook`

/** Both clocks stand in the afternoon of 20 April 2026, in China: the history of a month is always the same, and nobody cooks. */
export async function inApril(phone: Phone) {
  const now = Date.parse('2026-04-20T15:00:00+08:00')
  await phone.page.clock.install({ time: now })
  const { world } = phone.sandbox
  world.moveClock(now - world.now())
  Object.assign(world, { startedAt: now })
}

export async function openDataCenter(phone: Phone, username = 'noodle') {
  await phone.openSignedIn(username)
  await phone.page.getByText('数据中心', { exact: true }).tap()
}

export const card = (page: Page, label: string) => page.getByRole('listitem', { name: label, exact: true })

/** The figure of a card, once it has one. */
export async function figureOn(page: Page, label: string): Promise<number> {
  const figure = card(page, label).getByText(/^[1-9][\d.]*\s*$/)
  await expect(figure).toBeVisible()
  return Number(await figure.innerText())
}

/** The sum of the number that a pattern finds in each row. Long lists are drawn as they are scrolled. */
export const expectSum = (rows: Locator, pattern: RegExp, sum: number) =>
  expect
    .poll(async () => {
      await rows.last().scrollIntoViewIfNeeded()
      return (await rows.allInnerTexts()).reduce((total, text) => total + Number(pattern.exec(text)?.[1]), 0)
    })
    .toBe(sum)
