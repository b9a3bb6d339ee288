/*
 * Works a picker of organisations in the browser it is given, and returns how fast it answers and
 * how often rows are blank. Each of the five runs has a context of its own, into which `clock` is
 * put before the page loads; the later steps call the functions which that script leaves on
 * `globalThis`. A run opens the picker, ticks the root, flings the list and searches. The times
 * become medians, while the frames are added up over all runs.
 */
import type { Browser } from '@playwright/test'

const runs = 5
/**
 * Sorts a copy, so the caller's list keeps its order. Of 5 values it takes the third; of an even
 * number, the upper of the middle two.
 */
const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)]!

/** Run in the page: tells when a condition holds and its frame has been painted, counted from the user's last touch or key. */
const clock = `
  for (const kind of ['pointerup', 'keydown']) addEventListener(kind, (event) => (globalThis.touchedAt = event.timeStamp), true)
  globalThis.until = (holds) => new Promise((resolve) => {
    requestAnimationFrame(function look() {
      if (!holds()) return requestAnimationFrame(look)
      setTimeout(() => resolve(performance.now() - touchedAt))
    })
  })
  globalThis.ticks = (checked) => document.querySelectorAll('[role=dialog] [role=checkbox]' + (checked ? '[aria-checked=true]' : '')).length
  globalThis.watchRows = () => {
    const seen = { frames: 0, blank: 0 }
    const isRow = (y) => /台设备/.test(document.elementFromPoint(120, y).closest('[role=dialog] div[style*="top"]')?.textContent ?? '')
    requestAnimationFrame(function look() {
      seen.frames++
      if (![150, 250, 350, 450].every(isRow)) seen.blank++
      requestAnimationFrame(look)
    })
    return seen
  }`

/** How the picker of organisations does with 3,000 of them, on the page of the kit and with a slowed processor. */
export async function benchPicker(browser: Browser, kit: string, slowDown: number) {
  const times: Record<'open' | 'tick' | 'search', number[]> = { open: [], tick: [], search: [] }
  const rows = { frames: 0, blank: 0 }
  for (let run = 0; run < runs; run++) {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true })
    const page = await context.newPage()
    const devtools = await context.newCDPSession(page)
    await page.addInitScript(clock)
    await page.goto(`${kit}?piece=OrgPickers`)
    const opener = page.getByText('any of 3,000')
    await opener.waitFor()
    // Set once the opener is there, so that the loading of the page runs at full speed.
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowDown })

    // The wait is started before the act, so that no frame is missed. The condition must not hold
    // yet, or the wait would end before the touch. The closing `undefined` keeps `evaluate` from
    // waiting for the promise there; it is awaited after the act. A touch at 1000 ms whose frame
    // is done at 1240 ms gives 240.
    const time = async (kind: keyof typeof times, act: () => Promise<void>, holds: string) => {
      await page.evaluate(`globalThis.answered = until(() => ${holds}); undefined`)
      await act()
      times[kind].push(await page.evaluate<number>('answered'))
      await page.waitForTimeout(1000)
    }
    await time('open', () => opener.tap(), 'ticks() > 8')
    await time('tick', () => page.getByRole('checkbox', { name: '千味食堂', exact: true }).tap(), 'ticks(true) > 8')

    // Lifting the finger is told by an empty list of points.
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
      devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 150, y }] })
    // The page goes on counting in this object; `jsonValue` copies its state after the flings.
    const seen = await page.evaluateHandle<typeof rows>('watchRows()')
    for (let fling = 0; fling < 8; fling++) {
      await touch('touchStart', 480)
      // Five moves, to 420, 360, 300, 240 and 180, take the finger up by 300 in all.
      for (let y = 420; y > 150; y -= 60) {
        await page.waitForTimeout(12)
        await touch('touchMove', y)
      }
      await touch('touchEnd')
      await page.waitForTimeout(300)
    }
    const { frames, blank } = await seen.jsonValue()
    rows.frames += frames
    rows.blank += blank

    await page.getByRole('dialog').getByRole('textbox').fill('88号')
    // More than 5 parts mean that the text occurs at least 5 times in the dialog.
    await time('search', () => page.keyboard.press('Enter'), `document.querySelector('[role=dialog]').innerText.split('88号').length > 5`)
    await context.close()
  }
  return { open: median(times.open), tick: median(times.tick), search: median(times.search), ...rows }
}
