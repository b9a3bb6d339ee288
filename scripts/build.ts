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

const targets: Record<string, { platform: string; settings?: Record<string, string> }> = {
  web: { platform: 'web' },
  android: { platform: 'android' },
  // Every piece of the kit in its states, for whoever builds or tests a screen.
  kit: { platform: 'web', settings: { EXPO_PUBLIC_ENTRY: 'kit' } },
}

const [wanted, folder] = process.argv.slice(2).filter((word) => !word.startsWith('--'))
const settings = process.argv.includes('--release') ? releaseSettings() : sandboxSettings

for (const name of wanted ? [wanted] : ['web', 'android']) {
  const { platform, settings: own } = targets[name]!
  const output = folder ?? `dist/${name}`
  await finished(runExpo({ ...settings, ...own, CI: '1' }, 'export', '--platform', platform, '--output-dir', output))
}
