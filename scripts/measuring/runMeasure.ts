import { chromium } from '@playwright/test'

import { browserFor, phoneOn } from '../../journeys/phone'
import { startSandbox } from '../../sandbox/sandbox'
import { build, type BuildName } from '../expo'
import { serveFolder } from '../serve'
import { watchComponents } from './components'
import type { Bench, Measure, Row } from './Measure'
import { slowDown } from './timing'

/** A measure should need half a minute for a page; one that hangs is ended. Builds take the time that they need. */
const TIME_LIMIT = 150_000

const ready: Partial<Record<BuildName, string>> = { web: process.env.JOURNEY_SITE, kit: process.env.JOURNEY_KIT }
const folders: Partial<Record<BuildName, Promise<string>>> = {}

/** Components are counted by their names and modules by their files, so the browser's builds keep both. */
export const folderOf = async (name: BuildName) =>
  ready[name] ??
  (folders[name] ??= build(name, { folder: `dist/bench/${name}`, flags: name === 'android' ? [] : ['--no-minify', '--source-maps'] }))

export async function runMeasure(measure: Measure): Promise<Row[]> {
  const sandbox = await startSandbox()
  const browser = await chromium.launch(browserFor(sandbox))
  const sites: Awaited<ReturnType<typeof serveFolder>>[] = []

  const startLimit = () => setTimeout(() => void browser.close({ reason: `Not done after ${TIME_LIMIT / 1000} s` }), TIME_LIMIT)
  let limit = startLimit()

  async function newPage(name: BuildName) {
    clearTimeout(limit)
    const site = await serveFolder(await folderOf(name))
    limit = startLimit()
    sites.push(site)
    // A page left open would take the processor from the next one.
    for (const context of browser.contexts()) await context.close()
    const page = await browser.newPage({
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      locale: 'zh-CN',
      timezoneId: 'Asia/Shanghai',
    })
    // tsx wraps named functions in this helper, also those that are sent to the page.
    await page.addInitScript('globalThis.__name = (named) => named')
    await page.addInitScript(watchComponents)
    return { page, address: `http://localhost:${site.port}/` }
  }

  const bench: Bench = {
    sandbox,
    folderOf,
    async newPhone(name = 'web') {
      const { page, address } = await newPage(name)
      return { ...phoneOn(page, sandbox, address), address }
    },
    async signedIn(username = 'noodle', spaceId) {
      const phone = await bench.newPhone()
      await phone.openSignedIn(username, spaceId)
      await slowDown(phone.page)
      return phone
    },
    async openPiece(piece) {
      const { page, address } = await newPage('kit')
      await page.goto(`${address}?piece=${piece}`)
      await slowDown(page)
      return page
    },
  }

  try {
    return await measure(bench)
  } finally {
    clearTimeout(limit)
    await browser.close()
    for (const site of sites) site.stop()
    await sandbox.stop()
  }
}
