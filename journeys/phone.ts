import { expect, type Page, test as base } from '@playwright/test'

import { type Sandbox, startSandbox } from '../sandbox/sandbox'
import { loopback, origins, ports } from '../sandbox/settings'
import { findChromium } from '../scripts/chromium'
import { serveFolder } from '../scripts/serve'
import type { Action, ActionType, RootState } from '../src/core/state'
import { tapDeliberately } from './deliberateTaps'

/** A phone with the app, and what a person or a test can do with it. */
export type Phone = {
  page: Page
  sandbox: Sandbox
  /** Opens the app, or starts it again. */
  open(): Promise<void>
  /** Puts values into the phone's storage; before `open`. */
  keep(values: Record<string, unknown>): Promise<void>
  /** Consents given and tokens held, as after an earlier sign-in; opens the app with the user's records loaded. */
  openSignedIn(username: string, spaceId?: string): Promise<void>
  dispatch<T extends ActionType>(action: Action<T>): Promise<unknown>
  navigate(name: string, params?: object): Promise<void>
  state(): Promise<RootState>
  routes(): Promise<string[]>
  /** What the played parts of the phone were asked to do. */
  record(what: string): Promise<unknown[][]>
}

type Worker = { sandbox: Sandbox; site: string; kitSite: string }

/** Opens one piece of the kit in its states, in a language of the app. */
export type OpenPiece = (piece: string, language?: string) => Promise<void>

const serve =
  (folder: string) =>
  // eslint-disable-next-line no-empty-pattern
  async ({}, use: (address: string) => Promise<void>) => {
    const site = await serveFolder(folder)
    await use(`http://localhost:${site.port}/`)
    site.stop()
  }

/** The build knows the sandbox by its usual ports; this browser finds the given one there. */
export function browserFor(sandbox: Sandbox) {
  const rules = origins.map((origin) => `MAP localhost:${ports[origin]} ${loopback}:${sandbox.ports[origin]}`)
  return {
    executablePath: findChromium(),
    args: [
      `--host-resolver-rules=${rules.join(', ')}`,
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  }
}

/** The user has refused the camera for good; before the page opens. */
export async function blockCamera(page: Page) {
  // Whatever isn't granted is refused, though the browser's test camera doesn't ask.
  await page.context().grantPermissions([])
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('Permission denied', 'NotAllowedError'))
  })
}

export function phoneOn(page: Page, sandbox: Sandbox, site: string): Phone {
  const app = <T>(call: string, ...values: unknown[]): Promise<T> =>
    page.evaluate(
      ([name, given]) =>
        (globalThis as never as { app: Record<string, (...v: unknown[]) => T> }).app[name as string]!(...(given as unknown[])),
      [call, values] as const,
    )
  const phone: Phone = {
    page,
    sandbox,
    async open() {
      await page.goto(site)
      await page.waitForFunction(() => 'app' in globalThis)
    },
    async keep(values) {
      if (!page.url().startsWith(site)) await page.goto(`${site}favicon.ico`)
      await page.evaluate(
        (entries) => entries.forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))),
        Object.entries(values),
      )
    },
    async openSignedIn(username, spaceId) {
      await phone.keep({ HAS_ACCEPT_KEY: true, root: { version: 0 }, 'secure:tokens': sandbox.control.signIn(username, spaceId) })
      await phone.open()
      await page.waitForFunction(`app.routes().join() === 'Main'`)
      await phone.dispatch({ type: 'user/getUser' })
      await phone.dispatch({ type: 'user/chefInfo', payload: { from: 'mine' } })
    },
    dispatch: (action) => app('dispatch', action),
    navigate: (name, params) => app('navigate', name, params),
    state: () => app('getState'),
    routes: () => app('routes'),
    record: (what) =>
      page.evaluate((asked) => (globalThis.phoneRecord ?? []).filter((entry) => entry.what === asked).map((entry) => entry.with), what),
  }
  return phone
}

export const test = base.extend<{ phone: Phone; openPiece: OpenPiece }, Worker>({
  sandbox: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const sandbox = await startSandbox()
      await use(sandbox)
      await sandbox.stop()
    },
    { scope: 'worker' },
  ],
  site: [serve(process.env.JOURNEY_SITE ?? 'dist/web'), { scope: 'worker' }],
  kitSite: [serve(process.env.JOURNEY_KIT ?? 'dist/kit'), { scope: 'worker' }],
  launchOptions: [({ sandbox }, use) => use(browserFor(sandbox)), { scope: 'worker' }],
  page: async ({ page }, use) => {
    await tapDeliberately(page)
    await use(page)
  },
  openPiece: async ({ page, sandbox, kitSite }, use) => {
    sandbox.renew()
    await use(async (piece, language = 'zh') => {
      await page.goto(`${kitSite}?piece=${piece}&language=${language}`)
      await page.getByText(/\S/).first().waitFor()
    })
  },
  phone: async ({ page, sandbox, site }, use) => {
    sandbox.renew()
    await use(phoneOn(page, sandbox, site))
  },
})

export { expect }
