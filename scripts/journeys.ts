/*
 * Builds the app and the kit unless told that they are ready, finds a browser, and ends with the
 * exit code of Playwright's run.
 */
import { spawnSync } from 'node:child_process'

import { findChromium } from './chromium'
import { build } from './expo'

// `journeys.ts [--built] [Playwright's options]`
const options = process.argv.slice(2).filter((option) => option !== '--built')
if (!process.argv.includes('--built')) await Promise.all([build('web'), build('kit')])

// Found, or installed, once for all workers.
const CHROMIUM = findChromium()
const { status } = spawnSync(process.execPath, ['node_modules/@playwright/test/cli.js', 'test', ...options], {
  stdio: 'inherit',
  env: { ...process.env, CHROMIUM },
})
// A run ended by a signal has no status and counts as failed.
process.exit(status ?? 1)
