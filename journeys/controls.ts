import type { Page } from '@playwright/test'

import type { Phone } from './phone'

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name, exact: true })

/** Answers the photo library, which `open` leads to, with the picture of a dish, and takes the cut as it is offered. */
export async function pickPhoto({ page, sandbox }: Phone, open: () => Promise<void>) {
  const photo = await fetch(`http://localhost:${sandbox.ports.storage}/samples/dishes/prawns`)
  const chooser = page.waitForEvent('filechooser')
  await open()
  await (await chooser).setFiles({ name: 'dish.png', mimeType: 'image/png', buffer: Buffer.from(await photo.arrayBuffer()) })
  await page.getByText('选择', { exact: true }).filter({ visible: true }).click()
}

/** The user turns to another app, and back to this one. */
export const leaveAndReturn = (page: Page) =>
  page.evaluate(() => {
    for (const value of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
