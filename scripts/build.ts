import { existsSync, readFileSync } from 'node:fs'

import { sandboxSettings } from '../sandbox/settings'
import { finished, runExpo } from './expo'

/** The owner's settings, from the environment or a .env file; each must have a value. */
function releaseSettings(): Record<string, string> {
  if (existsSync('.env')) process.loadEnvFile('.env')
  const names = [...readFileSync('.env.example', 'utf8').matchAll(/^(EXPO_PUBLIC_\w+)=/gm)].map(([, name]) => name!)
  const missing = names.filter((name) => name !== 'EXPO_PUBLIC_CRASH_REPORT_DSN' && !process.env[name])
  if (missing.length) {
    console.error(`These settings are missing:\n${missing.map((name) => `  ${name}`).join('\n')}`)
    process.exit(1)
  }
  return Object.fromEntries(names.map((name) => [name, process.env[name] ?? '']))
}

const isRelease = process.argv.includes('--release')
const settings = isRelease ? releaseSettings() : sandboxSettings

for (const [platform, folder] of [
  ['web', 'dist/web'],
  ['android', 'dist/android'],
] as const) {
  await finished(runExpo({ ...settings, CI: '1' }, 'export', '--platform', platform, '--output-dir', folder, '--clear'))
}
