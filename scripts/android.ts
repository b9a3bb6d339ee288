/*
 * Readies the connected Android devices for the sandbox and then hands over to `runWithSandbox`.
 * The SDK folder is settled first, because each adb call builds its path from it. Then the devices
 * that are ready are listed, and the ports of the settings are mapped on each of them before the
 * app is run.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'

import { ports } from '../sandbox/settings'
import { giveUp, runWithSandbox } from './runWithSandbox'

const usualPlaces = ['Android/Sdk', 'Library/Android/sdk', 'AppData/Local/Android/Sdk'].map((place) => join(homedir(), place))
const sdk =
  [process.env.ANDROID_HOME, process.env.ANDROID_SDK_ROOT, ...usualPlaces].find(
    (place) => place && existsSync(join(place, 'platform-tools')),
  ) ?? giveUp('The Android SDK is missing: install it with its platform tools, and name its folder in ANDROID_HOME.')
// Gradle looks nowhere else.
process.env.ANDROID_HOME = sdk

function adb(...options: string[]): string {
  const { status, stdout, stderr, error } = spawnSync(join(sdk, 'platform-tools/adb'), options, { encoding: 'utf8' })
  // When adb cannot be started, `status` is null, which counts as a failure too, and `error` then
  // holds the reason.
  if (status !== 0) giveUp(`"adb ${options.join(' ')}" failed: ${error?.message ?? stderr.trim().split('\n').at(-1)}`)
  return stdout
}

/**
 * A line such as "emulator-5554 device" gives the serial "emulator-5554"; the heading and devices
 * in another state, such as "unauthorized", do not match.
 */
const devices = [...adb('devices').matchAll(/^(\S+)\s+device\s*$/gm)].map(([, serial]) => serial!)
if (!devices.length) giveUp('No Android device answers: start an emulator, or plug in a phone and allow USB debugging on it.')

// The settings name "localhost", which on the phone is the phone.
for (const serial of devices) for (const port of Object.values(ports)) adb('-s', serial, 'reverse', `tcp:${port}`, `tcp:${port}`)

await runWithSandbox(['run:android'], 'opens on the phone once it is built, which takes some minutes the first time')
