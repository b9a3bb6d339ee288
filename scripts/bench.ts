import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

import { type Browser, chromium } from '@playwright/test'

import { startSandbox } from '../sandbox/sandbox'
import { ports } from '../sandbox/settings'
import { measureList } from './bench/list'
import { measureOrgs } from './bench/orgs'
import { findChromium } from './chromium'
import { build } from './expo'
import { serveFolder } from './serve'

const slowDown = 4
const runs = 15
const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)]!

/** Milliseconds from opening a page until a text of it shows, with a fresh browser profile and a slowed processor. */
async function timeToText(browser: Browser, address: string, text: string): Promise<number> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'zh-CN' })
  try {
    const page = await context.newPage()
    await page.goto(`${address}favicon.ico`)
    await page.evaluate(() => localStorage.setItem('HAS_ACCEPT_KEY', 'true'))
    const devtools = await context.newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowDown })
    await page.addInitScript(`new MutationObserver((_, watcher) => {
      if (!document.getElementById('root')?.textContent.includes(${JSON.stringify(text)})) return
      watcher.disconnect()
      requestAnimationFrame(() => console.info('shown', performance.now()))
    }).observe(document, { childList: true, subtree: true })`)
    // The page tells by itself: asking it would run Playwright's own scripts there, slowed down too, in the time measured.
    const [shown] = await Promise.all([page.waitForEvent('console', (line) => line.text().startsWith('shown ')), page.goto(address)])
    return Number(shown.text().split(' ')[1])
  } finally {
    await context.close()
  }
}

const sizeOf = (folder: string): number =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).reduce((sum, file) => sum + statSync(join(folder, file)).size, 0)
const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`

const folders = { web: await build('web'), android: await build('android'), empty: await build('empty'), kit: await build('kit') }
const sandbox = await startSandbox(ports)
const [app, empty, kit] = await Promise.all([serveFolder(folders.web), serveFolder(folders.empty), serveFolder(folders.kit)])
const browserPath = findChromium()
const browser = await chromium.launch({ executablePath: browserPath })

const times: { app: number[]; empty: number[] } = { app: [], empty: [] }
for (let run = 0; run < runs; run++) {
  times.app.push(await timeToText(browser, `http://localhost:${app.port}/`, '首页'))
  times.empty.push(await timeToText(browser, `http://localhost:${empty.port}/`, 'empty'))
}

await browser.close()

const kitSite = `http://localhost:${kit.port}/`
const list = await measureList(browserPath, kitSite)
const orgs = await measureOrgs(browserPath, kitSite)
for (const site of [app, empty, kit]) site.stop()
await sandbox.stop()

console.log(`
All times are taken with the processor slowed down ${slowDown} times.

First tab usable:        ${Math.round(median(times.app))} ms, an empty page ${Math.round(median(times.empty))} ms: ${(median(times.app) / median(times.empty)).toFixed(2)} times as long (wanted: at most 2)
Browser bundle:          ${megabytes(sizeOf(join(folders.web, '_expo')))}
Android bundle:          ${megabytes(sizeOf(join(folders.android, '_expo')))}
List of 1,000 rows:      ${((list.lateFrames / list.frames) * 100).toFixed(2)} % of ${list.frames} frames late (wanted: under 1)
3,000 organisations:     picker open after ${Math.round(orgs.open)} ms (wanted: 1000), root ticked after ${Math.round(orgs.tick)} ms (100), search after ${Math.round(orgs.search)} ms (100), ${orgs.blank} of ${orgs.frames} frames with blank rows (0)`)
