import { existsSync, readFileSync } from 'node:fs'

import { build, type BuildName } from './expo'

/** The owner's settings, from the environment or a .env file; each must have a value. */
function releaseSettings(): Record<string, string> {
  if (existsSync('.env')) process.loadEnvFile('.env')
  const names = [...readFileSync('.env.example', 'utf8').matchAll(/^(EXPO_PUBLIC_\w+)=/gm)].map(([, name]) => name!)
  const missing = names.filter((name) => name !== 'EXPO_PUBLIC_CRASH_REPORT_DSN' && !process.env[name])
  if (missing.length) {
    console.error(`These settings are missing:\n${missing.map((name) => `  ${name}`).join('\n')}`)
    process.exit(1)
  }
  // The store pages may have schemes of their own.
  const hosts = names.filter((name) => /_(URL|HOST|DSN)/.test(name) && !/_(STORE|PLAY)_/.test(name))
  const open = hosts.filter((name) => process.env[name] && !process.env[name].startsWith('https://'))
  if (open.length) {
    console.error(`These settings must begin with "https://":\n${open.map((name) => `  ${name}`).join('\n')}`)
    process.exit(1)
  }
  return Object.fromEntries(names.map((name) => [name, process.env[name] ?? '']))
}

/** `build.ts [--release] [name [folder]]`: one build, or the browser's and Android's. */
const [name, folder] = process.argv.slice(2).filter((word) => !word.startsWith('--'))
const settings = process.argv.includes('--release') ? releaseSettings() : undefined

for (const wanted of name ? [name as BuildName] : (['web', 'android'] as const)) await build(wanted, { folder, settings })
