import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

import { type Browser, chromium } from '@playwright/test'

import { startSandbox } from '../sandbox/sandbox'
import { ports } from '../sandbox/settings'
import { findChromium } from './chromium'
import { build } from './expo'
import { serveFolder } from './serve'

const slowDown = 4
const runs = 7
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
    await page.addInitScript(`requestAnimationFrame(function look() {
      if (document.getElementById('root')?.textContent.includes(${JSON.stringify(text)})) globalThis.shownAt = performance.now()
      else requestAnimationFrame(look)
    })`)
    await page.goto(address)
    const shown = await page.waitForFunction('globalThis.shownAt')
    return (await shown.jsonValue()) as number
  } finally {
    await context.close()
  }
}

const sizeOf = (folder: string): number =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).reduce((sum, file) => sum + statSync(join(folder, file)).size, 0)
const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`

const folders = { web: await build('web'), android: await build('android'), empty: await build('empty') }
const sandbox = await startSandbox(ports)
const [app, empty] = await Promise.all([serveFolder(folders.web), serveFolder(folders.empty)])
const browser = await chromium.launch({ executablePath: findChromium() })

const times: { app: number[]; empty: number[] } = { app: [], empty: [] }
for (let run = 0; run < runs; run++) {
  times.app.push(await timeToText(browser, `http://localhost:${app.port}/`, '首页'))
  times.empty.push(await timeToText(browser, `http://localhost:${empty.port}/`, 'empty'))
}

await browser.close()
app.stop()
empty.stop()
await sandbox.stop()

console.log(`
First tab usable:   ${Math.round(median(times.app))} ms, an empty page ${Math.round(median(times.empty))} ms: ${(median(times.app) / median(times.empty)).toFixed(2)} times as long (wanted: at most 2)
Browser bundle:     ${megabytes(sizeOf(join(folders.web, '_expo')))}
Android bundle:     ${megabytes(sizeOf(join(folders.android, '_expo')))}`)
