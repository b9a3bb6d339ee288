/*
 * Gives the tests of the recipes their locators and actions for one phone and one language. Tests
 * name things in Chinese, and t puts in the English text where the app's table has one. Locators
 * are looked up anew at each use, so they can be made before open is called.
 */
import { enTranslation } from '../../src/i18n/tables/en'
import type { Phone } from '../phone'

export const LIST = '/recipe/orgRecipe/queryMyRecipe'

/** What a user finds on the tab of the recipes, by the Chinese texts, also when the app speaks English. */
export function recipePage(phone: Phone, language: 'zh' | 'en' = 'zh') {
  const { page, sandbox } = phone
  // A text that the table lacks, or has as an empty string, stays as it was given.
  const t = (text: string) => (language === 'en' && (enTranslation as Record<string, string>)[text]) || text
  const rows = page.getByRole('listitem').filter({ visible: true })
  const row = (name: string) => rows.filter({ has: page.getByText(name, { exact: true }) }).first()
  const button = (name: string) => page.getByRole('button', { name: t(name), exact: true }).filter({ visible: true })
  const pick = (entry: string) => page.getByRole('menuitem', { name: t(entry), exact: true }).click()
  return {
    t,
    rows,
    row,
    button,
    pick,
    text: (text: string) => page.getByText(t(text), { exact: true }).filter({ visible: true }),
    // Takes the last of several boxes with the same name, and unlike button doesn't ask whether it
    // is visible.
    tick: (name: string) => page.getByRole('checkbox', { name: t(name), exact: true }).last(),
    /** The bodies that went to a path. */
    sent: (path: string) => sandbox.control.bodies(path),
    async open(username = 'noodle', spaceId?: string) {
      // Has to come before the app opens, so that it starts in this language.
      await phone.keep({ '@lng': language })
      await phone.openSignedIn(username, spaceId)
      await page.getByRole('tab', { name: language === 'en' ? t('菜谱管理（缩）') : '菜谱管理', exact: true }).click()
    },
    async search(text: string) {
      await page.getByPlaceholder(t('输入菜谱名称…')).filter({ visible: true }).fill(text)
      await page.keyboard.press('Enter')
    },
    // The recipe's name is data and is looked for as given; only the button and the entry are
    // translated.
    async rowAction(name: string, entry: string) {
      await row(name)
        .getByRole('button', { name: t('更多'), exact: true })
        .click()
      await pick(entry)
    },
  }
}
