import { expect, type Locator, type Page } from '@playwright/test'

import type { Phone } from './phone'

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name, exact: true })

/** For a page that is opened next: one that has begun without a sign-in might still remove it. */
export const keepSignIn = (page: Page, tokens: object) =>
  page.addInitScript((record) => {
    localStorage.setItem('root', JSON.stringify({ version: 0 }))
    localStorage.setItem('secure:tokens', JSON.stringify(record))
  }, tokens)

/**
 * Whatever is done meanwhile takes no time on the phone's clock, however slow the machine; `page.clock.runFor` moves it on. The
 * clock has to be installed before the app opens.
 */
export async function atOnce(page: Page, act: () => Promise<unknown>) {
  // The first try stops the clock a little too late for the time that it was given, the next finds it standing.
  await expect(async () => page.clock.pauseAt(await page.evaluate(() => Date.now()))).toPass()
  await act()
  await page.clock.resume()
}

/** Searches the picker of ingredients, and takes one that was found: the usual ones give way, perhaps just as one is pressed. */
export async function findIngredient(page: Page, name: string) {
  await page.getByRole('textbox').filter({ visible: true }).fill(name)
  const found = page.getByRole('radio', { name, exact: true }).and(page.locator(':not([role=radiogroup] *)'))
  await found.first().click()
}

/** Presses a switch until its change has gone to a path: one that has just appeared still moves, and takes no press. */
export const pressSwitch = ({ sandbox: { control } }: Phone, change: Locator, path: string) =>
  expect(async () => {
    if (!control.requests(path).length) await change.click({ timeout: 1000 })
    await expect.poll(() => control.requests(path), { timeout: 1000 }).toHaveLength(1)
  }).toPass()

/** Answers a question that has come by itself, which takes no press in its first half second. */
export async function answerNews(answer: Locator) {
  await answer.waitFor()
  await answer.page().waitForTimeout(500)
  await answer.click()
}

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

/** From the next start on, a keyboard covers the bottom of the window while a field has the focus. */
export const playKeyboard = (page: Page) =>
  page.addInitScript(() => {
    const keys = document.createElement('div')
    keys.style.cssText = 'position: fixed; inset: auto 0 0; height: 260px; z-index: 1; background: #C8CCD2'
    Object.defineProperty(visualViewport, 'height', { get: () => innerHeight - keys.offsetHeight })
    const follow = () => {
      if (document.activeElement?.matches('input, textarea')) document.body.append(keys)
      else keys.remove()
      visualViewport!.dispatchEvent(new Event('resize'))
    }
    addEventListener('focusin', follow)
    // A press that leaves the field ends before the keyboard has gone.
    addEventListener('focusout', () => setTimeout(follow, 300))
  })
