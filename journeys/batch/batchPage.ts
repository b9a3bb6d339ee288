/*
 * Extends the recipe page helper with what the batch screens add: row checkboxes, the dialog, the
 * count of ticks and scrolling for more pages. Dialog answers and the count pass through `app.t`,
 * so the same steps can run in Chinese or English.
 */
import { expect, type Phone } from '../phone'
import { recipePage } from '../recipes/recipePage'

export const TASK = '/task-backend/merchant/task/get'
export const ORG_LIST = '/recipe/orgRecipe/queryOrgRecipe'

/** What a user finds on the screens where recipes are ticked. */
export function batchPage(phone: Phone, language: 'zh' | 'en' = 'zh') {
  const { page } = phone
  const app = recipePage(phone, language)
  const boxes = app.rows.getByRole('checkbox')
  const dialog = page.getByRole('dialog')
  return {
    ...app,
    boxes,
    dialog,
    async openBatch(entry: string) {
      await app.button('菜谱管理').click()
      await app.pick(entry)
      await expect(boxes.first()).toBeVisible()
    },
    async tickRows(...rows: (string | number)[]) {
      // A number is a zero-based position among the checkboxes, a string a recipe name. Clicks run
      // in turn and toggle, so a ticked row is unticked.
      for (const row of rows) await (typeof row === 'number' ? boxes.nth(row) : app.row(row).getByRole('checkbox')).click()
    },
    answer: (name: string) => dialog.getByRole('button', { name: app.t(name), exact: true }).click(),
    count: (text: string) => page.getByText(`${app.t('已选')} ${text}`, { exact: true }),
    /** Scrolls until the server has been asked for so many pages of a list. */
    async loadPages(path: string, pages: number) {
      // Scrolling repeats, with 200 ms between tries, because one turn of the wheel may load no
      // page; it ends when a recorded body has `page` equal to `pages`.
      await expect(async () => {
        await page.mouse.move(200, 500)
        await page.mouse.wheel(0, 4000)
        expect(app.sent(path)).toContainEqual(expect.objectContaining({ page: pages }))
      }).toPass({ intervals: [200] })
    },
  }
}
