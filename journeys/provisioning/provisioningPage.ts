import type { Request } from '@playwright/test'

import { devicePage, DEVICES } from '../devices/devicePage'
import { expect, type Phone } from '../phone'

export const STOVE = 'CG1001000006'

/** What a user finds on the screens of stoves, woks and upkeep, and what a test can do to the played radio. */
export function provisioningPage(phone: Phone, language: 'zh' | 'en' = 'zh') {
  const { page } = phone
  const screen = devicePage(phone, language)
  const radio = (call: 'turnSwitch' | 'dropLink' | 'notify', ...values: unknown[]) =>
    page.evaluate(`radio.${call}(...${JSON.stringify(values)})`)
  let scans = 0
  const unanswered = new Set<Request>()
  page.on('request', (request) => request.url().endsWith(DEVICES) && unanswered.add(request))
  page.on('requestfinished', (request) => unanswered.delete(request))
  page.on('requestfailed', (request) => unanswered.delete(request))
  return {
    ...screen,
    radio,
    field: (placeholder: string) => page.getByPlaceholder(screen.t(placeholder)),
    key: (name: string) => page.getByRole('button', { name, exact: true }),
    line: (words: string) => page.getByRole('listitem').filter({ hasText: words, visible: true }),
    /** With a clock that the test can move on. */
    async openRoute(name: string, params?: object, username = 'noodle', spaceId?: string) {
      await page.clock.install()
      await phone.keep({ '@lng': language })
      await phone.openSignedIn(username, spaceId)
      await phone.navigate(name, params)
    },
    /** Lets the next scan begin, and its ten seconds pass. */
    async endScan() {
      await page.waitForFunction((count) => (phoneRecord ?? []).filter(({ what }) => what === 'bluetooth.scan').length > count, scans++)
      // Moving the clock on would time out a request that has no answer yet.
      await expect.poll(() => unanswered.size).toBe(0)
      await page.clock.fastForward(10_000)
    },
    /** In hexadecimal. */
    writes: async () =>
      (await phone.record('bluetooth.write')).map(([, bytes]) =>
        (bytes as number[]).map((byte) => byte.toString(16).toUpperCase().padStart(2, '0')).join(' '),
      ),
  }
}
