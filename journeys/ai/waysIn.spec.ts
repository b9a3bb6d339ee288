/*
 * Checks the routes by which a user reaches the text editor: the menu for a new recipe, the edit
 * screen of a spec, and the lanes of a recipe's page, where the text is read-only. Two more tests
 * cover the menu entry itself, which depends on a list of users fetched from the server.
 */
import { button } from '../controls'
import { expect, test } from '../phone'
import { recipePage } from '../recipes/recipePage'
import { freeText, idsOf, tab } from './writing'

test('a new recipe in words opens in the editor, and its text is saved', async ({ phone, page }) => {
  const recipes = recipePage(phone)
  await recipes.open()
  await recipes.button('新建菜谱').tap()
  await recipes.pick('自然语言菜谱')
  await page.getByPlaceholder('请填写').fill('清炒豆苗')
  await button(page, '下一步').tap()
  await freeText(page).fill('热锅至160度\n下豆苗300克，翻炒30秒')
  await expect(page.getByRole('heading', { name: '清炒豆苗' })).toBeVisible()
  await button(page, '保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  // `下豆苗300克` yields the single ingredient of weight 300; the heating line and the stirring add
  // none.
  expect(phone.sandbox.world.aiRecipes.get(idsOf(phone, '清炒豆苗').specId)?.saved?.ingredients).toEqual([{ name: '豆苗', weight: 300 }])
})

test('a spec leads to the editor, and shows the materials that were saved there', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('RecipeEdit', { recipeId: idsOf(phone, '麻婆豆腐').recipeId })
  await button(page, '智能语言编写').tap()
  await freeText(page).fill('功率3000w\n下牛柳500克，翻炒30秒')
  await button(page, '保存').tap()
  await button(page, '确认保存').tap()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  await expect(page.getByText('牛柳', { exact: true })).toBeVisible()
})

test('from the lanes of a recipe’s page the text can only be read', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('RecipeDetail', { recipeId: idsOf(phone, '宫保鸡丁').recipeId })
  await page.getByText('的烹饪流程').tap()
  await button(page, '查看文本').tap()
  await expect(page.getByRole('textbox', { name: '烹饪步骤' })).not.toBeEditable()
  await tab(page, '备菜处理').tap()
  await expect(page.getByRole('button', { name: '大葱切段' })).toBeDisabled()
  // The anchors match whole names, so a button with a longer name that merely contains one of
  // these words doesn't count.
  await expect(page.getByRole('button', { name: /^(保存|生成|新增一条)$/ })).toHaveCount(0)
  await button(page, '查看泳道').tap()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeDetail', 'RecipeRecord'])
})

test('the way in is there again after the list of users could not be read', async ({ phone, page, sandbox }) => {
  const path = '/recipe_studio_users.json'
  sandbox.control.addFault({ path, drop: true, times: 1 })
  const recipes = recipePage(phone)
  await recipes.open()
  // The dropped request must have been made before the user moves on; otherwise the fault could
  // hit the later attempt and the entry would stay away.
  await expect.poll(() => sandbox.control.requests(path)).toHaveLength(1)
  await phone.navigate('MyTask')
  await page.keyboard.press('Escape')
  await recipes.button('新建菜谱').tap()
  await expect(page.getByRole('menuitem', { name: '自然语言菜谱' })).toBeVisible()
})

test('who is not listed finds no way in', async ({ phone, page }) => {
  // Listening starts before the page opens, since an answer that came earlier would be missed.
  const listed = page.waitForResponse(/recipe_studio_users/)
  const recipes = recipePage(phone)
  await recipes.open('east')
  await listed
  await recipes.button('新建菜谱').tap()
  // An unopened menu has no items either, so the count of zero below means something only once an
  // item is visible.
  await expect(page.getByRole('menuitem').first()).toBeVisible()
  await expect(page.getByRole('menuitem', { name: '自然语言菜谱' })).toHaveCount(0)
})
