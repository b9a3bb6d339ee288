/*
 * Walks through the technique library: creating, editing, copying, filtering and categorising
 * techniques, at recipe and at merchant level. Changes are made on screen and then compared with
 * the sandbox's glossary or with the bodies it recorded, so a wrong value shows even where the
 * screen looks right. Lost, late and failing answers are set up on the glossary paths just before
 * the step they should hit. Techniques are found by name in the sandbox when needed, which also
 * gives the ids for opening a screen directly.
 */
import type { Page } from '@playwright/test'

import { button } from '../controls'
import { expect, type Phone, test } from '../phone'
import { fromMenu, openEditor, tab } from './writing'

const GLOSSARY = '/recipe/nlp/glossary'
const chip = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
/**
 * Searches at the moment of the call and takes the first match, so a rename or save is seen by the
 * next call but not by a result taken earlier. The name must exist, as the assertion hides
 * undefined.
 */
const named = ({ sandbox }: Phone, name: string) => sandbox.world.glossary.techniques.find((technique) => technique.name === name)!

async function openLibrary(phone: Phone) {
  await openEditor(phone, '宫保鸡丁')
  await button(phone.page, '技法').tap()
  // Waiting for a known technique ensures that the list has loaded before a test acts on it.
  await expect(button(phone.page, '鸡丁滑油')).toBeVisible()
}

async function addMaterial(page: Page, name: string, grams: string) {
  // The last field belongs to the newest row. The amount button is not narrowed in that way, so
  // just one button may carry the name 使用量 when this runs.
  await page.getByPlaceholder('添加用料').last().fill(name)
  await page.getByRole('button', { name: '使用量' }).tap()
  await page.getByRole('dialog').getByRole('textbox').fill(grams)
  await button(page, '确定').tap()
}

test('a technique is made of set steps, which keep their texts when the catalogue fails', async ({ phone, page, sandbox }) => {
  await openLibrary(phone)
  await button(page, '添加').tap()
  await page.getByPlaceholder('请填写技法名称').fill('快炒')
  await expect(button(page, '保存')).toBeDisabled()
  await button(page, '步骤设置').tap()
  await button(page, '火力').tap()
  await chip(page, '3000w').tap()
  await button(page, '用料').tap()
  await addMaterial(page, '盐', '5')
  await button(page, '再增加一行').tap()
  // Salt is entered twice on purpose: 5 and 3 must be merged into 盐 8克 in the summary.
  await addMaterial(page, '盐', '3')
  await button(page, '锅状态').tap()
  await chip(page, '静止转锅').tap()
  await button(page, '保存').tap()

  const settings = page.getByRole('button', { name: '功率：3000w 用料：盐 8克 转锅速度：静止转锅' })
  await settings.tap()
  await expect(chip(page, '静止转锅')).toBeChecked()
  // A look changes nothing.
  await tab(page, '温度').tap()
  await button(page, '时长').tap()
  await button(page, '返回').tap()
  // The catalogue keeps failing from here on, so the save below has to rely on the texts already
  // held in the step.
  sandbox.control.addFault({ path: `${GLOSSARY}/getParams`, status: 503 })
  await settings.tap()
  await expect(page.getByText('服务不可用!')).toBeVisible()
  await button(page, '保存').tap()

  await button(page, '添加步骤').tap()
  // This step has a description but no parameters. It triggers the warning and is dropped on
  // saving, which is why one step is expected at the end.
  await page.getByRole('textbox', { name: '步骤2' }).fill('只有说明')
  await button(page, '保存').tap()
  await expect(page.getByText('有技法步骤未设置具体参数，保存后将自动删除此步骤')).toBeVisible()
  await button(page, '继续保存').tap()
  await expect(button(page, '快炒')).toBeVisible()
  // Array lengths count here, so one step with three settings in this order is required. The pot's
  // value of 0 must be sent as a real choice, not dropped as empty.
  expect(named(phone, '快炒')).toMatchObject({
    level: 'recipe',
    steps: [{ fixVars: [{ format: '功率：3000w' }, { format: '用料：盐 8克' }, { id: 'pot', value: 0, format: '转锅速度：静止转锅' }] }],
  })
})

test('a new technique is sent whole, and once though its answer is lost', async ({ phone, page, sandbox }) => {
  await openLibrary(phone)
  await button(page, '添加').tap()
  // Leaving by way of saving runs the same checks as the save button. The first attempt stops at
  // the missing name, the second at the missing settings, since the description 大火 alone is not
  // enough.
  const leave = async () => {
    await page.keyboard.press('Escape')
    await button(page, '保存并退出').tap()
  }
  await page.getByRole('textbox', { name: '步骤1' }).fill('大火')
  await leave()
  await expect(page.getByText('请填写技法名称', { exact: true })).toBeVisible()
  await page.getByPlaceholder('请填写技法名称').fill('快炒')
  await leave()
  await expect(page.getByText('请填写步骤设置')).toBeVisible()
  await button(page, '步骤设置').tap()
  await button(page, '火力').tap()
  await chip(page, '3000w').tap()
  await button(page, '保存').tap()

  // The request is recorded but its answer never arrives, so the app cannot know whether the
  // technique was stored.
  sandbox.control.addFault({ path: `${GLOSSARY}/save`, lost: true, times: 1 })
  await button(page, '保存').tap()
  await expect.poll(() => sandbox.control.bodies(`${GLOSSARY}/save`)).toHaveLength(1)
  await expect(page.getByText('保存中')).toBeHidden()
  await page.getByPlaceholder('请填写技法名称').fill('快炒青菜')
  await button(page, '保存').tap()
  await expect(button(page, '快炒青菜')).toBeVisible()
  // If the repeated save had created a second technique, 快炒 would still stand beside 快炒青菜. The
  // check relies on button matching whole names.
  await expect(button(page, '快炒')).toHaveCount(0)
})

test('a technique is edited only once it has come, in ounces, and what the app does not edit goes back unchanged', async ({
  phone,
  page,
  sandbox,
}) => {
  await phone.keep({ 单位制度: '英制' })
  await openLibrary(phone)
  for (const type of ['app/getUnits', 'app/getUnitFuns'] as const) await phone.dispatch({ type })
  // Taken before the edit, as the reference for what has to go back unchanged.
  const { steps, params } = named(phone, '鸡丁滑油')
  await button(page, '鸡丁滑油').tap()
  // The pattern leaves the digits after 1.4 open, so the exact rounding does not matter. At about
  // 28.35 grams to the ounce, 40 grams would give 1.41.
  await expect(page.getByText(/用料：食用油 1\.4\d* oz/)).toBeVisible()
  // Set after the detail screen has shown its data, so it hits the load made for editing. The save
  // button must be missing until the retry brings the technique.
  sandbox.control.addFault({ path: `${GLOSSARY}/getDetails`, status: 500, times: 1 })
  await button(page, '编辑').tap()
  await expect(page.getByText('加载失败,点击重新加载')).toBeVisible()
  await expect(button(page, '保存')).toHaveCount(0)
  await page.getByText('加载失败,点击重新加载').tap()
  await page.getByPlaceholder('请填写技法名称').fill('鸡丁过油')

  await button(page, '调整步骤').tap()
  await button(page, '删除').first().tap()
  // The dispatched click does not wait for the row removed just before to settle. Of three steps
  // the first and the last go, and the middle one, steps[1], remains.
  await button(page, '删除').last().dispatchEvent('click')
  await expect(button(page, '删除')).toHaveCount(1)
  // The last remaining step cannot be deleted; the message appears and the step is still in the
  // save below.
  await button(page, '删除').tap()
  await expect(page.getByText('至少添加一项', { exact: true })).toBeVisible()
  await button(page, '保存').tap()
  await expect(page.getByRole('heading', { name: '鸡丁过油' })).toBeVisible()
  expect(phone.sandbox.control.bodies(`${GLOSSARY}/save`)).toMatchObject([{ steps: [steps[1]], params }])
  await button(page, '返回').tap()
  await expect(button(page, '鸡丁过油')).toBeVisible()
})

test('a copy joins the merchant’s techniques, which page and narrow to the category chosen last', async ({ phone, page, sandbox }) => {
  await openLibrary(phone)
  await tab(page, '商家技法').tap()
  // The wheel acts on whatever lies under the pointer, so the list has to be hovered first.
  // Scrolling then brings in the page that holds 虾油底.
  await button(page, '宫保炒法').hover()
  await page.mouse.wheel(0, 2000)
  await expect(button(page, '虾油底')).toBeAttached()
  await tab(page, '菜谱技法').tap()
  await fromMenu(page, '复制')
  await button(page, '确定').tap()
  await expect(page.getByText('技法复制成功')).toBeVisible()
  await tab(page, '商家技法').tap()
  await expect(page.getByText('鸡丁滑油').last()).toBeInViewport()
  // The technique's id goes out as a number but the merchant's as a string, and the exact
  // comparison keeps it that way.
  expect(phone.sandbox.control.bodies(`${GLOSSARY}/copy`)).toEqual([{ id: expect.any(Number), targetLevel: 'merchant', targetId: '1001' }])

  // The filter button is labelled with the current category, so the caller passes what is shown
  // now: 全部分类 first, then 川菜.
  async function choose(shown: string, category: string) {
    await button(page, shown).tap()
    await page.getByText(category, { exact: true }).tap()
    await button(page, '确定').tap()
  }
  // The answer for 川菜 comes three seconds late, after the one for 底油. It must not replace the list
  // of the category chosen last.
  sandbox.control.addFault({ path: `${GLOSSARY}/query`, late: 3000, times: 1 })
  // Both answers come from the same address, so the late one is recognised by 宫保炒法 in its body.
  // The wait is set up before the first choice.
  const late = page.waitForResponse(async (answer) => answer.url().endsWith('/query') && (await answer.text()).includes('宫保炒法'))
  await choose('全部分类', '川菜')
  await choose('川菜', '底油')
  await late
  await fromMenu(page, '删除')
  await button(page, '立即删除').tap()
  // The pattern also matches names from other categories, such as 宫保炒法, so a list taken over by
  // the late answer would fail here. Order and number are compared as well.
  await expect(page.getByRole('button', { name: /(底|葱油|炒法|浇头)$/ })).toHaveText([
    '红油底',
    '蒜香底',
    '姜葱底',
    '花椒油底',
    '豆豉底',
    '虾油底',
  ])
})

test('a category needs a name of its own, and is handed to the technique', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('TermEdit', { termId: named(phone, '红油底').id, level: 'merchant' })
  await page.getByRole('button', { name: '分类' }).tap()
  await button(page, '新增分类').tap()
  // Names are trimmed before they are judged: blanks count as empty, ' 川菜 ' collides with an
  // existing category, and ' 湘菜 ' is accepted as 湘菜. The dialog stays open after a refusal, so the
  // loop fills the same field again.
  for (const [name, shown] of [
    ['  ', '分类名称不能为空'],
    [' 川菜 ', '该分类已存在'],
    [' 湘菜 ', '湘菜'],
  ] as const) {
    await page.getByPlaceholder('请填写分类名称...').fill(name)
    await button(page, '确定').tap()
    await expect(page.getByText(shown)).toBeVisible()
  }
  await expect(button(page, '保存')).toBeDisabled()
  await chip(page, '湘菜').tap()
  await button(page, '管理分类').tap()
  // The category just added is the last one. It is renamed while selected, and the selection must
  // survive, as the save follows without a new choice.
  await button(page, '编辑').last().tap()
  await page.getByPlaceholder('请填写分类名称...').fill('湘味')
  await button(page, '确定').tap()
  await expect(chip(page, '湘味')).toBeVisible()
  await button(page, '保存').tap()
  await expect(page.getByRole('button', { name: '分类 湘味' })).toBeVisible()
  await page.keyboard.press('Escape')
  await button(page, '保存并退出').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The technique stores the category's id, so the rename leaves the link intact.
  expect(named(phone, '红油底').categoryId).toBe(phone.sandbox.world.glossary.categories.find(({ name }) => name === '湘味')!.id)
})

test('a category that was renamed has its new name in its techniques', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('TermDetail', { termId: named(phone, '红油底').id, level: 'merchant' })
  await expect(page.getByText('底油', { exact: true })).toBeVisible()
  await button(page, '编辑').tap()
  await page.getByRole('button', { name: '分类' }).tap()
  await button(page, '管理分类').tap()
  await button(page, '编辑').last().tap()
  await page.getByPlaceholder('请填写分类名称...').fill('料油')
  await button(page, '确定').tap()
  await expect(chip(page, '料油')).toBeVisible()
  // The first Escape leaves the category screen, the second the edit form. The technique itself
  // was not changed, so no exit question may hold up the way back.
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: '分类 料油' })).toBeVisible()
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main', 'TermDetail'])
  // The detail screen was open underneath all the time and must take over the new name without
  // being opened again.
  await expect(page.getByText('料油', { exact: true })).toBeVisible()
})

test('without the right there is no way to add a category', async ({ phone, page, sandbox }) => {
  await phone.openSignedIn(sandbox.control.addAccount({ without: ['rapp_recipe_group_create'] }).username)
  await phone.navigate('TermTypeGroups', { categoryType: 'merchant' })
  // Seeing this button first proves that the screen is drawn; otherwise the count of zero could
  // pass on an empty page.
  await expect(button(page, '管理分类')).toBeVisible()
  await expect(button(page, '新增分类')).toHaveCount(0)
})

test.describe('in English', () => {
  test.use({ locale: 'en-US' })

  test('settings are stored in Chinese', async ({ phone, page }) => {
    await phone.openSignedIn('noodle')
    await phone.navigate('TermEdit', { level: 'merchant' })
    await page.getByRole('button', { name: /Step Settings/i }).tap()
    await button(page, 'Duration').tap()
    await button(page, '00:00').tap()
    // The index picks the wheel and the value gives the presses: 1 on the minutes and 30 on the
    // seconds, which makes 01:30.
    for (const [wheel, rows] of [1, 30].entries()) {
      const slider = page.getByRole('slider').nth(wheel)
      for (let row = 1; row <= rows; row++) {
        await slider.press('ArrowDown')
        // Waiting for the value after each press keeps fast key presses from being lost while the
        // wheel moves.
        await expect(slider).toHaveAttribute('aria-valuetext', String(row))
      }
    }
    await page.getByRole('dialog').getByRole('button').last().tap()
    await expect(button(page, '01:30')).toBeVisible()
    await button(page, 'Save').tap()
    // 1 minute and 30 seconds become 90秒, and the stored text stays Chinese although the interface
    // is in English.
    await expect(button(page, '时长：90秒')).toBeVisible()
  })
})
