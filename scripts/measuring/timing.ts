import type { Page } from '@playwright/test'

import { drag } from '../../journeys/finger'

export const SLOW_DOWN = 4
/** The browser rounds its times to a tenth of a millisecond, so a frame that is in time may seem to take 16.8. */
const IN_TIME = 17

export const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)]!

export async function slowDown(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOW_DOWN })
}

/** The frames that the page had while something was done, and the share of them that came late, in percent. */
export async function framesDuring(page: Page, act: () => Promise<unknown>) {
  const watch = await page.evaluateHandle(() => {
    const seen = { times: [] as number[], isOver: false }
    requestAnimationFrame(function next(time) {
      seen.times.push(time)
      if (!seen.isOver) requestAnimationFrame(next)
    })
    return seen
  })
  await act()
  const { times } = await watch.evaluate((seen) => Object.assign(seen, { isOver: true }))
  const frames = times.length - 1
  const late = times.slice(1).filter((time, before) => time - times[before]! > IN_TIME).length
  return { frames, late, latePercent: (late / frames) * 100 }
}

/** Scrolls as a thumb does, and lets the list run out after each flick. */
export async function flick(page: Page, { times = 6, from = { x: 195, y: 650 }, to = { x: 195, y: 300 } } = {}) {
  for (let done = 0; done < times; done++) {
    await drag(page, from, to, 300)
    await page.waitForTimeout(700)
  }
}

/**
 * Milliseconds from the last touch or key of `act`, or from its start when it has none, until a state is painted: a text
 * is on the page, or a function, which runs in the page, holds. Tap with `force`: Playwright's own look at what it hits
 * would run, slowed down too, in the time measured.
 */
export async function timeUntil(page: Page, act: () => Promise<unknown>, state: string | (() => boolean)): Promise<number> {
  const holds = typeof state === 'string' ? `() => document.body.textContent.includes(${JSON.stringify(state)})` : String(state)
  if (await page.evaluate(`(${holds})()`)) throw new Error(`Holds before anything was done: ${holds}`)
  const watch = await page.evaluateHandle<{ time: Promise<number> }>(`({ time: new Promise((resolve) => {
    const holds = ${holds}
    let start = performance.now()
    for (const kind of ['pointerup', 'keydown']) addEventListener(kind, ({ timeStamp }) => (start = timeStamp), true)
    requestAnimationFrame(function look() {
      if (holds()) setTimeout(() => resolve(performance.now() - start))
      else requestAnimationFrame(look)
    })
  }) })`)
  await act()
  return watch.evaluate(({ time }) => time)
}
