import { type Browser, chromium } from '@playwright/test'

import { drag } from '../../journeys/finger'

const slowDown = 4
const runs = 4
const flicks = 10
/** The browser rounds its times to a tenth of a millisecond, so a frame that is in time may seem to take 16.8. */
const inTime = 17

type Frames = { lateFrames: number; frames: number }

/**
 * Scrolls the kit's list of 1,000 rows with pictures as a thumb does, on a slowed processor. Gives how many frames the page had
 * from the first touch until the list came to rest, and how many of them came late. Whatever else the machine does can only add
 * late frames, so the run with the fewest counts.
 */
export async function measureList(browserPath: string, site: string): Promise<Frames> {
  const browser = await chromium.launch({ executablePath: browserPath })
  try {
    const results: Frames[] = []
    for (let run = 0; run < runs; run++) results.push(await scroll(browser, new URL('?piece=LongList', site).href))
    return results.sort((one, other) => one.lateFrames - other.lateFrames)[0]!
  } finally {
    await browser.close()
  }
}

async function scroll(browser: Browser, address: string): Promise<Frames> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true })
  const page = await context.newPage()
  await page.goto(address)
  await page.getByText('菜谱 1', { exact: true }).waitFor()
  await page.waitForTimeout(1000)

  const devtools = await context.newCDPSession(page)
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
  await context.close()
  const frames = times.slice(1).map((time, before) => time - times[before]!)
  return { lateFrames: frames.filter((frame) => frame > inTime).length, frames: frames.length }
}
