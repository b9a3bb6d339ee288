import type { Locator, Page } from '@playwright/test'

import { DOUBLE_TAP } from '../src/components/basics/doubleTap'

type Tap = { x: number; y: number; target: Element; at: number }

declare global {
  /** The newest first. */
  var taps: Tap[] | undefined
}

const tappedAt = new WeakMap<Page, number>()
let isDeliberate = false

/**
 * A journey is quicker than any person, and the app would take its second tap on one place, or on one control, for the other half
 * of a double tap. So `click` and `tap` pause there as a person does; `page.mouse` and `page.touchscreen` never do.
 */
export async function tapDeliberately(page: Page) {
  await page.addInitScript(() =>
    addEventListener(
      'click',
      ({ x, y, target }) => (globalThis.taps ??= []).unshift({ x, y, target: target as Element, at: Date.now() }),
      true,
    ),
  )
  if (isDeliberate) return
  isDeliberate = true
  const locator = Object.getPrototypeOf(page.locator('body')) as Locator
  for (const way of ['click', 'tap'] as const) {
    const atOnce = locator[way]
    locator[way] = async function (this: Locator, options?: Parameters<Locator['click']>[0]) {
      const rest = () => (tappedAt.get(this.page()) ?? 0) + DOUBLE_TAP.time - Date.now()
      if (rest() > 0 && (await isTappedAgain(this, rest()))) await new Promise((resolve) => setTimeout(resolve, rest()))
      await atOnce.call(this, options)
      tappedAt.set(this.page(), Date.now())
    }
  }
}

/** Whether a control lies where somebody has just tapped; one that doesn't come to rest in time counts as such. */
async function isTappedAgain(control: Locator, timeout: number): Promise<boolean> {
  const isAgain = (element: Element, { time, distance }: typeof DOUBLE_TAP) => {
    const { left, right, top, bottom } = element.getBoundingClientRect()
    const isNear = ({ x, y }: Tap) => x > left - distance && x < right + distance && y > top - distance && y < bottom + distance
    return (globalThis.taps ?? []).some((tap) => Date.now() - tap.at < time && (isNear(tap) || element.contains(tap.target)))
  }
  return control
    .scrollIntoViewIfNeeded({ timeout })
    .then(() => control.evaluate(isAgain, DOUBLE_TAP, { timeout }))
    .catch(() => true)
}
