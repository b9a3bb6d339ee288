/*
 * Plays a user who writes a recipe as plain text in an editor that lives inside an iframe.
 * `openText` puts a text into the sandbox and then opens the screen, so a test starts from known
 * content. From there the tests edit, save, switch to the steps or go on to the lanes, and compare
 * what the page shows, which routes are open and which request bodies the sandbox has recorded.
 */
import type { Page } from '@playwright/test'

import { button } from '../controls'
import { expect, type Phone, test } from '../phone'
import { fromMenu, idsOf, tab } from './writing'

const NATURAL = '/recipe/natural-language'
/**
 * Locators on the page don't look into frames, hence the step through `contentFrame()`. `:visible`
 * leaves out frames that are hidden.
 */
const editor = (page: Page) => page.locator('iframe:visible').contentFrame().getByRole('textbox')

test.use({ permissions: ['clipboard-read', 'clipboard-write'] })

async function openText(phone: Phone, content: string) {
  const ids = idsOf(phone, '麻婆豆腐')
  phone.sandbox.world.specTexts.set(ids.specId, { content })
  await phone.openSignedIn('noodle')
  for (const type of ['recipe/getNatureDetail', 'record/init', 'record/initText'] as const) await phone.dispatch({ type, payload: ids })
  await phone.navigate('NaturalEdit', { recipeId: ids.recipeId })
}

test('a saved text is never live markup, and a save from the steps sends the text', async ({ phone, page }) => {
  // Inserted as HTML this would become an image without text whose `onerror` runs; the check for
  // the literal string fails in that case.
  await openText(phone, '<img src=x onerror=alert(1)>')
  await expect(editor(page)).toHaveText('<img src=x onerror=alert(1)>')
  await expect(button(page, '保存')).toBeDisabled()
  await fromMenu(page, '清空')
  await button(page, '确认清空').tap()
  await expect(editor(page)).toHaveText('')

  await editor(page).click()
  // The second line is no cooking step and has to come back in the dialog of unrecognised text.
  // The last line break puts the caret on an empty line, so the paste doesn't join the line above.
  await page.keyboard.type('热锅至180度\n胡说八道\n')
  await page.evaluate(() =>
    navigator.clipboard.write([
      new ClipboardItem({
        'text/html': new Blob(['<p>下牛肉500克</p><p><b>加盐5克</b></p>'], { type: 'text/html' }),
        'text/plain': new Blob(['下牛肉500克\r\n加盐5克'], { type: 'text/plain' }),
      }),
    ]),
  )
  await page.keyboard.press('Control+V')
  await expect(editor(page)).toContainText('加盐5克')
  await tab(page, '生成步骤').tap()
  await expect(page.getByRole('dialog', { name: '未识别文本' })).toContainText('胡说八道')
  await button(page, '知道了').tap()
  await expect(editor(page)).toContainText('步骤 1：热锅至180度')
  await expect(editor(page).getByText('牛肉', { exact: true })).toHaveCSS('color', 'rgb(64, 169, 255)')

  await button(page, '保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The paste carried bold markup and `\r\n`, yet the saved content has bare lines parted by `\n`,
  // and none of the `步骤 1：` labels that were on show when 保存 was pressed.
  expect(phone.sandbox.control.bodies(`${NATURAL}/recipe/save`)).toMatchObject([{ content: '热锅至180度\n胡说八道\n下牛肉500克\n加盐5克' }])
})

test('a changed text is turned into lanes, unless the server finds no step in it', async ({ phone, page }) => {
  await openText(phone, '随便')
  await editor(page).fill('随便炒炒')
  await fromMenu(page, '泳道')
  await expect(page.getByText('未识别到烹饪步骤')).toBeVisible()
  await page.getByRole('dialog').getByText('返回').tap()
  await editor(page).fill('功率3千瓦，热锅20秒\n下豆腐400克')
  await fromMenu(page, '泳道')
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeRecord'])
  // Heating lasts 20 seconds before the tofu goes in, so `热锅20秒` followed by `下豆腐400克` gives an
  // entry at index 20.
  expect((await phone.state()).record.ingredientSteps).toMatchObject([{ type: 'ingredientSteps', index: 20 }])
  await button(page, '保存').tap()
  await expect(page.getByText('保存成功')).toBeVisible()
})

test('the back button asks before a changed text is left', async ({ phone, page }) => {
  await openText(phone, '热锅')
  await expect(editor(page)).toHaveText('热锅')
  // Typing waits until loading is over, so a late answer can't write over the new text.
  await expect(page.getByText('正在加载')).toBeHidden()
  await editor(page).fill('热锅至180度')
  await expect(button(page, '保存')).toBeEnabled()
  await editor(page).press('Escape')
  await button(page, '确认保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  expect(phone.sandbox.control.bodies(`${NATURAL}/recipe/save`)).toMatchObject([{ content: '热锅至180度' }])
})

test('the sample is copied with its own line ends, once it has come', async ({ phone, page, sandbox }) => {
  // Fails one request: opening the sample shows the retry text, and the tap on it gets a real
  // answer.
  sandbox.control.addFault({ path: `${NATURAL}/recipe/text/getTemplate`, status: 500, times: 1 })
  await openText(phone, '')
  await fromMenu(page, '样例')
  await expect(page.getByText('加载失败,点击重新加载')).toBeVisible()
  await expect(button(page, '复制')).toHaveCount(0)
  await page.getByText('加载失败,点击重新加载').tap()
  await button(page, '复制').tap()
  await expect(page.getByText('已复制成功')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^热锅至180度\r\n放油40克/)
  await tab(page, '生成步骤').tap()
  await expect(editor(page)).toContainText('步骤 2：放油40克')
  await expect(button(page, '复制')).toHaveCount(0)
})
