import { type Browser, chromium } from '@playwright/test'

const runs = 9
const slowDown = 4
const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)]!

/** Runs in the page. */
const watcher = `
  for (const kind of ['pointerup', 'keydown']) addEventListener(kind, ({ timeStamp }) => (globalThis.touchedAt = timeStamp), true)

  /** Sets "answered" to the milliseconds from the last touch or key until what holds has been painted. */
  globalThis.timeUntil = (holds) => {
    globalThis.answered = undefined
    requestAnimationFrame(function look() {
      if (holds()) setTimeout(() => (globalThis.answered = performance.now() - touchedAt))
      else requestAnimationFrame(look)
    })
  }
  globalThis.countRows = (which) => document.querySelectorAll('[role=dialog] [role=checkbox]' + which).length

  /** Counts the frames in which a place of the list has no row. */
  globalThis.watchList = () => {
    const seen = { frames: 0, blank: 0 }
    const hasRow = (y) => /台设备/.test(document.elementFromPoint(120, y).closest('[role=dialog] div[style*="top"]')?.textContent ?? '')
    requestAnimationFrame(function look() {
      seen.frames++
      if (![150, 250, 350, 450].every(hasRow)) seen.blank++
      requestAnimationFrame(look)
    })
    return seen
  }`

type Run = { open: number; tick: number; search: number; frames: number; blank: number }

/**
 * How the picker does with 3,000 organisations and a slowed processor: milliseconds until it has opened, until the tick of
 * the root shows on all rows, and until a search lists what it found; and how many frames of a scrolling list lacked rows.
 */
export async function measureOrgs(browserPath: string, kitSite: string): Promise<Run> {
  const browser = await chromium.launch({ executablePath: browserPath })
  try {
    const results: Run[] = []
    for (let run = 0; run < runs; run++) results.push(await measureOnce(browser, kitSite))
    const all = (field: keyof Run) => results.map((result) => result[field])
    const sum = (field: keyof Run) => all(field).reduce((one, other) => one + other)
    return {
      open: median(all('open')),
      tick: median(all('tick')),
      search: median(all('search')),
      frames: sum('frames'),
      blank: sum('blank'),
    }
  } finally {
    await browser.close()
  }
}

async function measureOnce(browser: Browser, kitSite: string): Promise<Run> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await page.addInitScript(watcher)
  await page.goto(`${kitSite}?piece=OrgPickers`)
  const opener = page.getByText('any of 3,000')
  const panel = page.getByRole('dialog')
  await opener.waitFor()
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowDown })

  const time = async (act: () => Promise<void>, holds: string) => {
    await page.evaluate(`timeUntil(() => ${holds})`)
    await act()
    const answered = await page.waitForFunction('answered')
    await page.waitForTimeout(1000)
    return (await answered.jsonValue()) as number
  }
  // Forced taps go without Playwright's own look at what they hit, which would run, slowed down too, in the time measured.
  const open = await time(() => opener.tap({ force: true }), `countRows('') > 8`)
  const tick = await time(
    () => panel.getByRole('checkbox', { name: '千味食堂', exact: true }).tap({ force: true }),
    `countRows('[aria-checked=true]') > 8`,
  )

  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 150, y }] })
  const seen = await page.evaluateHandle<Pick<Run, 'frames' | 'blank'>>('watchList()')
  for (let fling = 0; fling < 8; fling++) {
    await touch('touchStart', 480)
    for (let y = 420; y > 150; y -= 60) {
      await page.waitForTimeout(12)
      await touch('touchMove', y)
    }
    await touch('touchEnd')
    await page.waitForTimeout(300)
  }
  const rows = await seen.jsonValue()

  await panel.getByRole('textbox').fill('88号')
  const search = await time(
    () => page.keyboard.press('Enter'),
    `document.querySelector('[role=dialog]').textContent.split('88号').length > 5`,
  )
  await context.close()
  return { open, tick, search, ...rows }
}
