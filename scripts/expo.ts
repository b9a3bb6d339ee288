import { type ChildProcess, spawn } from 'node:child_process'

/** Runs Expo's command line with the given settings, without internet and without reading a .env file by itself. */
export const runExpo = (settings: Record<string, string>, ...options: string[]): ChildProcess =>
  spawn(process.execPath, ['node_modules/expo/bin/cli', ...options], {
    stdio: 'inherit',
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1', ...settings },
  })

export const finished = (child: ChildProcess) =>
  new Promise<void>((resolve, reject) => {
    child.once('error', reject)
    child.once('exit', (code) => (code === 0 ? resolve() : reject(new Error(`expo ended with ${code}`))))
  })
