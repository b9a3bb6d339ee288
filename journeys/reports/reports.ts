import { expect, type Page } from '@playwright/test'
import dayjs from 'dayjs'

import type { Phone } from '../phone'

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name, exact: true })
export const total = (page: Page, name: string) => page.getByRole('group', { name, exact: true })

export const bodiesOf = ({ sandbox }: Phone, path: string) =>
  sandbox.control.requests(path).map(({ body }) => body as Record<string, unknown>)

/** Lets an endpoint answer with the given data. */
export const answerWith = ({ sandbox }: Phone, path: string, data: unknown) =>
  sandbox.control.addFault({ path, status: 200, body: { code: 0, data } })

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

export async function scrollUntil(page: Page, isThere: () => Promise<void>) {
  await page.mouse.move(195, 700)
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await isThere()
  }).toPass({ intervals: [400] })
}
