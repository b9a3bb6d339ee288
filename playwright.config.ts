import { defineConfig } from '@playwright/test'

export default defineConfig({
  testDir: 'journeys',
  outputDir: 'dist/journeys',
  reporter: [['list']],
  // Only for what hangs: a slow machine takes longer, and fails nothing.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  fullyParallel: true,
  workers: process.env.JOURNEY_WORKERS ? Number(process.env.JOURNEY_WORKERS) : '65%',
  forbidOnly: Boolean(process.env.CI),
  // An app that is broken everywhere shows it by then, and the rest would take hours.
  maxFailures: process.env.CI ? 20 : 0,
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    screenshot: 'only-on-failure',
  },
})
