import { chromium } from '@playwright/test'

import { drag } from '../../journeys/finger'

const slowDown = 4
const flicks = 10
/** The browser rounds its times to a tenth of a millisecond, so a frame that is in time may seem to take 16.8. */
const inTime = 17

/**
 * Scrolls the kit's list of 1,000 rows with pictures as a thumb does, on a slowed processor, and counts the frames that the
 * page had from the first touch until the list has come to rest, and those of them that came late.
 */
export async function measureList(browserPath: string, site: string): Promise<{ lateFrames: number; frames: number }> {
  const browser = await chromium.launch({ executablePath: browserPath })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true })
    await page.goto(new URL('?piece=LongList', site).href)
    await page.getByText('菜谱 1', { exact: true }).waitFor()
    await page.waitForTimeout(1000)

    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowDown })
    await page.evaluate(`globalThis.frameTimes = []; requestAnimationFrame(function next(time) {
      frameTimes.push(time)
      requestAnimationFrame(next)
    })`)
    for (let flick = 0; flick < flicks; flick++) {
      await drag(page, { x: 195, y: 650 }, { x: 195, y: 300 }, 300)
      await page.waitForTimeout(1000)
    }
    const times = (await page.evaluate('frameTimes')) as number[]
    const frames = times.slice(1).map((time, before) => time - times[before]!)
    return { lateFrames: frames.filter((frame) => frame > inTime).length, frames: frames.length }
  } finally {
    await browser.close()
  }
}
