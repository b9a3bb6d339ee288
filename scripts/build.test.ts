/*
 * Runs the release build in a child process with three settings changed and checks that it stops
 * with an error naming just the two hosts at fault.
 */
import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'

test('a release refuses hosts that are not reached by HTTPS', () => {
  const names = readFileSync('.env.example', 'utf8').match(/^EXPO_PUBLIC_\w+/gm)!
  // Later entries win over the valid default; the store page passes because names with _PLAY_ are
  // exempt.
  const settings = {
    ...Object.fromEntries(names.map((name) => [name, 'https://zerapan.example'])),
    EXPO_PUBLIC_GOOGLE_PLAY_URL: 'market://details?id=zerapan',
    EXPO_PUBLIC_AUTH_URL_PROD: 'http://zerapan.example',
    EXPO_PUBLIC_PAGE_HOST: 'zerapan.example',
  }
  const { status, stderr } = spawnSync(process.execPath, ['--import', 'tsx', 'scripts/build.ts', '--release'], {
    env: { ...process.env, ...settings },
    encoding: 'utf8',
    timeout: 30_000,
  })
  expect(status).toBe(1)
  // The order is that of .env.example.
  expect(stderr.match(/EXPO_PUBLIC_\w+/g)).toEqual(['EXPO_PUBLIC_AUTH_URL_PROD', 'EXPO_PUBLIC_PAGE_HOST'])
})
