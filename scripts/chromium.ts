import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The shell without windows comes first: a journey costs it half the work. */
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const folders = (process.env.PATH ?? '').split(delimiter)

const onPath = () => names.flatMap((name) => folders.map((folder: string) => join(folder, name))).find((file) => existsSync(file))

/** The browser for the journeys: the one that CHROMIUM names, or one on the PATH; Debian installs it when it is missing. */
export function findChromium(): string {
  const found = process.env.CHROMIUM || onPath()
  if (found) return found
  if (process.getuid?.() !== 0 || !existsSync('/etc/debian_version')) {
    throw new Error('The journeys need Chromium: install it, or name its file in CHROMIUM')
  }
  const apt = (...options: string[]) =>
    execFileSync('apt-get', options, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })
  apt('update')
  apt('install', '-y', 'chromium-headless-shell', 'fonts-noto-cjk', 'fonts-noto-core')
  return onPath()!
}
