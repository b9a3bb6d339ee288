import type { Locator, Page } from '@playwright/test'

import { DOUBLE_TAP } from '../src/components/basics/doubleTap'

declare global {
  var lastTap: { x: number; y: number } | undefined
}

const tappedAt = new WeakMap<Page, number>()
let isDeliberate = false

/**
 * A journey is quicker than any person, and the app would take its second tap on one place for the other half of a double tap,
 * whether the same control is there or another has just come under the finger. So `click` and `tap` pause there as a person does; `page.mouse` and `page.touchscreen` never do.
 */
export async function tapDeliberately(page: Page) {
  await page.addInitScript(() => addEventListener('click', ({ x, y }) => (globalThis.lastTap = { x, y }), true))
  if (isDeliberate) return
  isDeliberate = true
  const locator = Object.getPrototypeOf(page.locator('body')) as Locator
  for (const way of ['click', 'tap'] as const) {
    const atOnce = locator[way]
    locator[way] = async function (this: Locator, options?: Parameters<Locator['click']>[0]) {
      const rest = () => (tappedAt.get(this.page()) ?? 0) + DOUBLE_TAP.time - Date.now()
      if (rest() > 0 && (await isNewUnderFinger(this, rest()))) await new Promise((resolve) => setTimeout(resolve, rest()))
      await atOnce.call(this, options)
      tappedAt.set(this.page(), Date.now())
    }
  }
}

/** What doesn't come to rest in time counts as new. */
async function isNewUnderFinger(control: Locator, timeout: number): Promise<boolean> {
  const isNew = (element: Element, reach: number) => {
    const tap = globalThis.lastTap
    if (!tap) return false
    const { left, right, top, bottom } = element.getBoundingClientRect()
    return tap.x > left - reach && tap.x < right + reach && tap.y > top - reach && tap.y < bottom + reach
  }
  return control
    .scrollIntoViewIfNeeded({ timeout })
    .then(() => control.evaluate(isNew, DOUBLE_TAP.distance, { timeout }))
    .catch(() => true)
}
