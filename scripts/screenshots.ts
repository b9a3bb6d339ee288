/** Makes the README's strip of screenshots from the running app. */
import { chromium } from '@playwright/test'
import sharp from 'sharp'

import { enterLanes } from '../journeys/lanes/lanesPage'
import { browserFor, phoneOn } from '../journeys/phone'
import { startSandbox } from '../sandbox/sandbox'
import { build } from './expo'
import { serveFolder } from './serve'

/**
 * The size of one phone screen and the gap around it, in pixels.
 */
const [WIDTH, HEIGHT, GAP] = [390, 844, 16]

/**
 * A folder named in JOURNEY_SITE spares the build.
 */
const site = await serveFolder(process.env.JOURNEY_SITE ?? (await build('web')))
const sandbox = await startSandbox()
const browser = await chromium.launch(browserFor(sandbox))
const page = await browser.newPage({
  viewport: { width: WIDTH, height: HEIGHT },
  hasTouch: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
})
/**
 * The port is known only now, because `serveFolder` lets the system choose one.
 */
const phone = phoneOn(page, sandbox, `http://localhost:${site.port}/`)

async function shoot() {
  // Pictures load and charts grow.
  await page.waitForTimeout(3000)
  // With `dest-in` the screenshot stays only where this rectangle is opaque, so its corners turn
  // transparent and the strip's background shows through.
  const corners = Buffer.from(`<svg width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" rx="24"/></svg>`)
  return sharp(await page.screenshot())
    .composite([{ input: corners, blend: 'dest-in' }])
    .toBuffer()
}

/**
 * Leaves the page on the tab it shot.
 */
async function shootTab(name: string) {
  await page.getByRole('tablist').last().getByRole('tab', { name }).tap()
  return shoot()
}

await phone.openSignedIn('noodle')
/**
 * One page serves all the shots, so they are taken strictly one after the other.
 */
const [recipes, devices, data] = [await shootTab('菜谱管理'), await shootTab('我的设备'), await shootTab('数据中心')]
await enterLanes(phone, '宫保鸡丁')
/**
 * The lanes are shot last, as they leave the tabs, but stand second in the strip.
 */
const shots = [recipes, await shoot(), devices, data]

// Four shots make the strip 16 + 4 × 406 = 1640 wide and 844 + 32 = 876 high; the second shot
// starts at 16 + 406 = 422.
await sharp({ create: { width: GAP + shots.length * (WIDTH + GAP), height: HEIGHT + 2 * GAP, channels: 3, background: '#FFE6DB' } })
  .composite(shots.map((input, at) => ({ input, left: GAP + at * (WIDTH + GAP), top: GAP })))
  .webp({ quality: 90 })
  .toFile('screenshots.webp')

// The browser goes first, while the servers that it talks to are still there.
await browser.close()
await sandbox.stop()
site.stop()
