/*
 * Gives the tests of devices one set of locators and steps, named by Chinese texts and translated
 * for the language under test. Signing in stores that language first, then the open functions go
 * on to a tab or a device. Locators are looked up anew at each use, so they stay valid across
 * screens. The sandbox's control supplies the bodies that were sent and the refusals.
 */
import { enTranslation } from '../../src/i18n/tables/en'
import { zhTranslation } from '../../src/i18n/tables/zh'
import { drag } from '../finger'
import { expect, type Phone } from '../phone'

export const DEVICES = '/catering/iot/device/query'
export const RECIPES = '/recipe/store/device/recipe'

/** What a user finds on the screens of devices, by the Chinese texts, also when the app speaks English. */
export function devicePage(phone: Phone, language: 'zh' | 'en' = 'zh') {
  const { page, sandbox } = phone
  const table: Record<string, string | undefined> = language === 'en' ? enTranslation : zhTranslation
  // A text without an entry is used as it stands.
  const t = (text: string) => table[text] ?? text
  const shown = { visible: true }
  // The other tabs stay drawn behind the current one.
  const inFront = page.locator(':not([aria-hidden="true"] *)')
  // Leaves out what lies in a hidden tab, which a search by text would find; searches by role skip
  // it by themselves.
  const text = (wanted: string) => page.getByText(t(wanted), { exact: true }).and(inFront).filter(shown)
  const button = (name: string) => page.getByRole('button', { name: t(name), exact: true }).filter(shown)
  const tab = (name: string) => page.getByRole('tab', { name: t(name) }).filter(shown)
  // The alias must match exactly within the row, so 1号炒锅 does not find a row named 1号炒锅🔥.
  const row = (alias: string) => page.getByRole('button').filter({ has: page.getByText(alias, { exact: true }), ...shown })
  const goTo = (name: string) => page.getByRole('tab', { name: t(`${name}（缩）`), exact: true }).click()
  const signIn = async (username = 'noodle', spaceId?: string) => {
    await phone.keep({ '@lng': language })
    await phone.openSignedIn(username, spaceId)
  }
  const open = async (username?: string, spaceId?: string) => {
    await signIn(username, spaceId)
    await goTo('我的设备')
  }
  const scroll = () => drag(page, { x: 195, y: 700 }, { x: 195, y: 330 }, 80)
  return {
    t,
    text,
    button,
    tab,
    row,
    open,
    goTo,
    // Waits after each press until the stack is one route shorter. With two screens to leave and
    // three routes, it waits for 2 and then for 1; a second press made too early could land on the
    // screen that is just going.
    async back(screens = 1) {
      for (let left = screens; left > 0; left--) {
        const { length } = await phone.routes()
        await button('返回').last().click()
        await expect.poll(phone.routes).toHaveLength(length - 1)
      }
    },
    scroll,
    /** The rows of recipes that can be ticked. */
    ticks: page.getByRole('checkbox').filter({ hasText: new RegExp(`${t('分组：')}|${t('未分组')}`), ...shown }),
    /** The bodies that went to a path. */
    sent: (path: string) => sandbox.control.bodies(path),
    // The 1 limits the refusal to a single request, so a test can press again and succeed.
    refuse: (path: string, msg?: string) => sandbox.control.refuse(path, msg, 1),
    async openDevice(alias: string, tabName?: string) {
      await open()
      await row(alias).click()
      await expect(text('绑定日期')).toBeVisible()
      if (tabName) await tab(tabName).click()
    },
    async openRecipeTab() {
      await signIn()
      await goTo('菜谱管理')
      await tab('设备菜谱').click()
    },
    async search(placeholder: string, words: string) {
      await page.getByPlaceholder(t(placeholder)).filter(shown).fill(words)
      await page.keyboard.press('Enter')
    },
    // Drags again and again, without a pause, until the text is in the page; each try gives it 200
    // ms to appear.
    scrollTo: (wanted: string) =>
      expect(async () => {
        await scroll()
        await expect(text(wanted)).toBeAttached({ timeout: 200 })
      }).toPass({ intervals: [0] }),
  }
}
