import { type ChildProcess, spawn, type StdioOptions } from 'node:child_process'

import { sandboxSettings } from '../sandbox/settings'

/** Runs Expo's command line with the given settings, without internet and without reading a .env file by itself. */
export const runExpo = (settings: Record<string, string>, options: string[], stdio: StdioOptions = 'inherit'): ChildProcess =>
  spawn(process.execPath, ['node_modules/expo/bin/cli', ...options], {
    stdio,
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1', ...settings },
  })

const builds = {
  web: { platform: 'web', own: {} },
  android: { platform: 'android', own: {} },
  /** Every piece of the kit in its states, for whoever builds or tests a screen. */
  kit: { platform: 'web', own: { EXPO_PUBLIC_ENTRY: 'kit' } },
  /** The least page that there can be: the bench compares the app's start with it. */
  empty: { platform: 'web', own: { EXPO_PUBLIC_ENTRY: 'empty' } },
}
export type BuildName = keyof typeof builds

type Options = { folder?: string; settings?: Record<string, string>; flags?: string[] }

export async function build(
  name: BuildName,
  { folder = `dist/${name}`, settings = sandboxSettings, flags = [] }: Options = {},
): Promise<string> {
  const { platform, own } = builds[name]
  const expo = runExpo({ ...settings, ...own, CI: '1' }, ['export', '--platform', platform, '--output-dir', folder, ...flags])
  await new Promise<void>((resolve, reject) => {
    expo.once('error', reject)
    expo.once('exit', (code) => (code === 0 ? resolve() : reject(new Error(`The build "${name}" ended with ${code}`))))
  })
  return folder
}
