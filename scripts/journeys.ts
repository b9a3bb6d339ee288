import { spawnSync } from 'node:child_process'

import { findChromium } from './chromium'
import { build } from './expo'

await build('kit')

// Found, or installed, once for all workers.
const CHROMIUM = findChromium()
const { status } = spawnSync(process.execPath, ['node_modules/@playwright/test/cli.js', 'test', ...process.argv.slice(2)], {
  stdio: 'inherit',
  env: { ...process.env, CHROMIUM },
})
process.exit(status ?? 1)
