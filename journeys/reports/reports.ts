/*
 * Holds the steps that the report tests share: signing in, opening the report of a past month from
 * the message centre, choosing other stores and scrolling. openMonthlyReport comes first, as
 * chooseEast works on the screen that it leaves open.
 */
import { expect, type Page } from '@playwright/test'
import dayjs from 'dayjs'

import { button, tab } from '../controls'
import type { Phone } from '../phone'

export const total = (page: Page, name: string) => page.getByRole('group', { name, exact: true })

/** One that has ended in every time zone. */
export const month = dayjs().subtract(2, 'month')

export async function openMonthlyReport(phone: Phone) {
  await phone.openSignedIn('noodle')
  await button(phone.page, '消息中心').tap()
  await phone.page.getByText(month.format('YYYY/MM月')).tap()
  await expect(tab(phone.page, '门店明细')).toBeVisible()
}

/** In place of all stores. */
export async function chooseEast(page: Page) {
  await button(page, '面馆集团').last().tap()
  await page.getByRole('checkbox', { name: '面馆集团' }).tap()
  await page.getByRole('checkbox', { name: '华东区' }).tap()
  await button(page, /^确定/).tap()
}

/**
 * The wheel turns whatever lies under the pointer, so the pointer is placed first. isThere must
 * throw while its goal isn't reached; that is what makes toPass scroll again.
 */
export async function scrollUntil(page: Page, isThere: () => Promise<void>) {
  await page.mouse.move(195, 700)
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await isThere()
  }).toPass({ intervals: [400] })
}
