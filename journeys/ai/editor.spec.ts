/*
 * Drives the recipe text editor through a phone fixture backed by a sandbox server, and judges it
 * by what the screen shows, by the stack of open routes and by the request bodies the sandbox
 * recorded. Text moves from the free text field through recognition into step, ingredient and
 * preparation tabs, and a save carries it on to the lanes. Faults, refusals and held answers are
 * registered before the tap that sends the request concerned, because a later one would miss it.
 * Several tests read the sandbox's own data as well, to prove which spec or version was really
 * stored.
 */
import type { Page } from '@playwright/test'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { readLaneSteps } from '../../src/screens/lanes/shared/laneProgram'
import { button } from '../controls'
import { expect, test } from '../phone'
import { freeText, fromMenu, idsOf, openEditor, tab } from './writing'

const IDENTIFY = '/recipe/ai/recipe/identify'
const SAVE = '/recipe/ai/recipe/save'
const GET = '/recipe/ai/recipe/get'
/**
 * The locator is looked up again at each use, so one call can span re-renders and reloads.
 */
const steps = (page: Page) => page.getByRole('textbox', { name: '烹饪步骤' })

test('a typed text becomes sections, and the corrected ones become the lanes', async ({ phone, page }) => {
  await openEditor(phone, '麻婆豆腐')
  await button(page, '生成').tap()
  // Generating with an empty field must stop at this message. The exact comparison of the
  // recognition bodies further down also proves that this first tap sent nothing.
  await expect(page.getByText('请输入文本')).toBeVisible()
  const content = '热锅至180度，放油30克\n下牛柳1500克，加盐5克，中速搅拌40秒'
  await freeText(page).fill(content)
  await button(page, '生成').tap()

  await button(page, '技法明细').tap()
  await expect(page.getByText('180度', { exact: true })).toHaveCSS('color', 'rgb(253, 116, 0)')
  await expect(page.getByText('40秒', { exact: true })).toHaveCSS('color', 'rgb(163, 65, 255)')
  expect(phone.sandbox.control.bodies(IDENTIFY)).toEqual([{ specId: idsOf(phone, '麻婆豆腐').specId, content }])
  await button(page, '关闭').tap()
  // This line is added after recognition, so the ingredient list below must still hold a single
  // entry, with 1500克 shown as 1.5千克. The peppers count only once a save has the text recognised
  // again.
  await steps(page).fill(`${content}\n加青椒200克，翻炒30秒`)
  await tab(page, '用料统计').tap()
  await expect(page.getByRole('list', { name: '食材' }).getByRole('listitem')).toHaveText('牛柳1.5千克')

  await tab(page, '备菜处理').tap()
  await button(page, '新增一条').tap()
  await page.getByText('2.备菜处理').tap()
  await page.getByRole('textbox', { name: '备菜处理' }).fill('青椒切块')
  await page.keyboard.press('Enter')
  await button(page, '调整备菜').tap()
  // Deleting the first row moves the typed one up, so the number 2 disappears while 青椒切块 stays and
  // becomes the whole prepareText of the save.
  await button(page, '删除').first().tap()
  await expect(page.getByText('2.备菜处理')).toBeHidden()

  await fromMenu(page, '泳道')
  await expect(page.getByText('保存后步骤将同步到泳道，确认保存？')).toBeVisible()
  await button(page, '保存并进入').tap()
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor', 'RecipeRecord'])
  // The 200克 exist only in the line typed after recognition, so finding them on the lanes proves
  // that the save recognised the corrected text. Attached is enough, as the step need not be
  // scrolled into view.
  await expect(page.getByText(/青椒.*200/).last()).toBeAttached()
  // An array in toMatchObject must also agree in length, so this stands for exactly one save. In
  // the pattern, [^]* runs across line breaks, which a plain dot would not.
  expect(phone.sandbox.control.bodies(SAVE)).toMatchObject([
    {
      forceIdentify: true,
      prepareText: '青椒切块',
      originalText: expect.stringMatching(/^1）用料清单\n[^]*盐5克\n\n2\) 备菜处理：\n青椒切块/),
    },
  ])

  await button(page, '返回').tap()
  await tab(page, '用料统计').tap()
  await expect(page.getByRole('list', { name: '食材' })).toContainText('青椒')
  await button(page, '保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The empty object accepts the first save, already checked above, and keeps the count at two.
  // Nothing was typed since that save, so the second one does not force recognition.
  expect(phone.sandbox.control.bodies(SAVE)).toMatchObject([{}, { forceIdentify: false }])
})

test('nothing can be written or saved before the stored recipe has come', async ({ phone, page, sandbox }) => {
  // The fault is spent after one answer, which lets the tap on the reload text succeed.
  sandbox.control.addFault({ path: GET, status: 500, times: 1 })
  await openEditor(phone, '宫保鸡丁')
  await expect(page.getByText('加载失败,点击重新加载')).toBeVisible()
  await expect(button(page, '保存')).toBeDisabled()
  // With no text box at all, nothing can be typed that the late recipe would overwrite.
  await expect(page.getByRole('textbox')).toHaveCount(0)
  await page.getByText('加载失败,点击重新加载').tap()
  await expect(steps(page)).toHaveValue(/下鸡腿肉350克/)
})

test('a recipe that the server refuses is left with the reason', async ({ phone, page, sandbox }) => {
  sandbox.control.refuse('/recipe/merchant/recipe/getDetail', '菜谱已被回收')
  await openEditor(phone, '宫保鸡丁')
  await expect(page.getByText('菜谱已被回收')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main'])
})

test('an earlier version can be looked at, and is saved on the way out; a failed save keeps it', async ({ phone, page, sandbox }) => {
  await openEditor(phone, '宫保鸡丁')
  await expect(steps(page)).toHaveValue(/干辣椒8克/)
  await fromMenu(page, '编辑记录')
  const versions = page.getByRole('dialog').getByRole('listitem')
  // An array of patterns fixes both the number of rows and their order: the latest version first,
  // then two earlier ones.
  await expect(versions).toHaveText([/最新版预览$/, /\d预览$/, /\d预览$/])
  await versions.nth(1).getByText('预览').tap()
  await expect(steps(page)).toHaveValue(/干辣椒12克/)
  await fromMenu(page, '编辑记录')
  await expect(versions.nth(1)).toContainText('当前版本')
  await button(page, '关闭').tap()

  // The last argument limits the refusal to one answer. The first save fails, and the one on the
  // way out goes through.
  sandbox.control.refuse(SAVE, '稍后再试', 1)
  await button(page, '保存').tap()
  await button(page, '确认保存').tap()
  await expect(page.getByText('稍后再试')).toBeVisible()
  // The exit question proves that the refused save did not mark the previewed version as stored.
  await button(page, '返回').tap()
  await expect(page.getByText('退出确认')).toBeVisible()
  await button(page, '保存并退出').tap()
  await button(page, '确认保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  // Reads the sandbox's stored recipe rather than the screen: 12克 belongs to the previewed
  // version, while the latest one had 8克.
  expect(sandbox.world.aiRecipes.get(idsOf(phone, '宫保鸡丁').specId)?.saved?.stepText).toContain('干辣椒12克')
})

test('typed words give way to an earlier version only after a question', async ({ phone, page, sandbox }) => {
  await openEditor(phone, '宫保鸡丁')
  const versions = page.getByRole('dialog', { name: '历史版本' }).getByRole('listitem')
  const preview = async (row: number) => {
    await fromMenu(page, '编辑记录')
    await versions.nth(row).getByText('预览').tap()
  }
  await steps(page).fill('放油10克')
  await preview(1)
  await button(page, '取消').tap()
  await expect(steps(page)).toHaveValue('放油10克')
  // Cancelling leaves the version list open, so the row is tapped directly here; the helper would
  // try to open the menu again.
  await versions.nth(1).getByText('预览').tap()
  await button(page, '继续').tap()
  await expect(steps(page)).toHaveValue(/干辣椒12克/)
  // No question is answered this time, because the text on screen came from a version and was not
  // typed.
  await preview(2)
  await expect(steps(page)).toHaveValue(/白糖25克/)

  // The list from before the save has other rows.
  sandbox.control.addFault({ path: '/recipe/ai/recipe/identify/getLog', delay: 3000 })
  await fromMenu(page, '泳道')
  await button(page, '保存并进入').tap()
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor', 'RecipeRecord'])
  await button(page, '返回').tap()
  await steps(page).fill('放油20克')
  // The sugar text was in row 2 before the save and must now be in row 0. A tap served from the
  // old list would bring back another version, and the delayed log answer leaves time for that
  // mistake to show.
  await preview(0)
  await button(page, '继续').tap()
  await expect(steps(page)).toHaveValue(/白糖25克/)
})

test('no stopped generation and no back button costs a typed word', async ({ phone, page, sandbox }) => {
  await openEditor(phone, '宫保鸡丁')
  await steps(page).fill('放油10克')
  // Thirty seconds keep the recognition pending until it is stopped, so the test never races its
  // answer.
  sandbox.control.addFault({ path: IDENTIFY, delay: 30_000 })
  await button(page, '生成').tap()
  await expect(page.getByText('正在生成')).toBeVisible()
  await button(page, '停止').tap()
  await expect(steps(page)).toBeEditable()
  await page.keyboard.press('Escape')
  await expect(page.getByText('退出确认')).toBeVisible()
  await expect(steps(page)).toHaveValue('放油10克')
})

test('a text is saved to the spec that it was opened for, and the back button waits for it', async ({ phone, page, sandbox }) => {
  const { recipeId, specs } = recipeNamed(sandbox.world, '番茄炒蛋')
  const large = specs.find(({ specName }) => specName === '大份')!
  const { specId } = large
  await phone.openSignedIn('noodle')
  await phone.navigate('RecipeEdit', { recipeId })
  // The screen below is set to the large spec, so that its fields show the result of the save once
  // the editor has closed.
  await page.getByRole('radio', { name: '大份' }).tap()
  await expect(page.getByRole('radio', { name: '大份' })).toBeChecked()
  await phone.navigate('NaturalEditor', { recipeId, specId })
  await freeText(page).fill('下牛柳500克，翻炒30秒')
  // A page below reads its recipe again.
  await phone.dispatch({ type: 'recipe/getDetail', payload: { recipeId } })

  await button(page, '保存').tap()
  // Registered after the first tap, which merely opens the confirmation, and before the second,
  // which sends the request. The returned function releases the answer.
  const letThrough = sandbox.control.holdAnswer(SAVE)
  await button(page, '确认保存').tap()
  await expect(page.getByText('正在保存')).toBeVisible()
  await page.keyboard.press('Escape')
  // Back was pressed while the save was open, so the editor must still be on the stack; it goes
  // once the answer is released.
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit', 'NaturalEditor'])
  letThrough()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  await expect(page.getByText('牛柳', { exact: true })).toBeVisible()
  await expect(page.getByRole('textbox', { name: '出品量' })).toHaveValue('0.5')
  expect(large.specValue).toBe(0.5)
  // The reload above named the recipe but no spec, and the save must still carry the id the editor
  // was opened with.
  expect(sandbox.control.bodies(SAVE)).toMatchObject([{ specId }])
})

test('steps on the lanes are replaced only after a question, but for those of the last save', async ({ phone, page, sandbox }) => {
  const spec = recipeNamed(sandbox.world, '宫保鸡丁').specs[0]!
  await openEditor(phone, '宫保鸡丁')
  await steps(page).fill('下牛柳500克，翻炒30秒')
  await fromMenu(page, '泳道')
  await button(page, '直接进入').tap()
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor', 'RecipeRecord'])
  // A changed program is submitted as if the user had edited the lanes, so they now hold steps
  // that did not come from this editor.
  const edited = { ...spec.program, promptSteps: [] }
  await phone.dispatch({ type: 'record/submit', payload: { ...idsOf(phone, '宫保鸡丁'), steps: readLaneSteps(edited) } })
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor'])

  await button(page, '保存').tap()
  await expect(page.getByText(/^泳道中已有步骤/)).toBeVisible()
  await button(page, '取消').tap()
  await expect(steps(page)).toHaveValue('下牛柳500克，翻炒30秒')
  // Neither entering the lanes directly nor the cancelled question may have sent a save.
  expect(sandbox.control.bodies(SAVE)).toEqual([])

  await fromMenu(page, '泳道')
  // The step list is refused once on the way to the lanes. The steps there still come from this
  // editor's last save, and a failed read must not make them look foreign.
  sandbox.control.refuse('/recipe/v2_2/recipe/step/list', '服务繁忙', 1)
  await button(page, '保存并进入').tap()
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor', 'RecipeRecord'])
  await button(page, '返回').tap()
  // No confirmation is tapped here. If the question came up again, the route would never return to
  // Main.
  await button(page, '保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  expect(sandbox.control.bodies(SAVE)).toHaveLength(2)
})

test('two preparations deleted in quick succession are both gone', async ({ phone, page }) => {
  await openEditor(phone, '宫保鸡丁')
  await tab(page, '备菜处理').tap()
  await button(page, '新增一条').tap()
  await button(page, '调整备菜').tap()
  await expect(button(page, '删除')).toHaveCount(3)
  // A dispatched click skips Playwright's wait for a stable element, so the second click can
  // follow at once. The third button exists only while the first removed row is still drawn; the
  // middle row, 大葱切段, has to survive.
  await button(page, '删除').nth(0).dispatchEvent('click')
  await button(page, '删除').nth(2).dispatchEvent('click')
  await expect(button(page, '删除')).toHaveCount(1)
  await expect(page.getByText('大葱切段')).toBeVisible()
})

test('a preparation that was pasted in two lines stays one', async ({ phone, page }) => {
  await openEditor(phone, '宫保鸡丁')
  await tab(page, '备菜处理').tap()
  await page.getByText('大葱切段').tap()
  // The inner line break must become a space and the trailing one must vanish. Leaving the tab and
  // returning then shows the text as it was kept, where a leftover break could split it into two
  // rows.
  await page.getByRole('textbox', { name: '备菜处理' }).fill('大葱切段\n泡水\n')
  await button(page, '确定').tap()
  await tab(page, '用料统计').tap()
  await tab(page, '备菜处理').tap()
  await expect(page.getByText('大葱切段 泡水')).toBeVisible()
})

test('a refresh that is refused after a save closes no other screen', async ({ phone, page, sandbox }) => {
  await phone.openSignedIn('noodle')
  await phone.navigate('RecipeEdit', { recipeId: idsOf(phone, '宫保鸡丁').recipeId })
  await button(page, '智能语言编写').tap()
  await expect(steps(page)).toBeEditable()
  // Set after the editor has loaded, since opening a recipe uses the same request. It stays in
  // force, so the refresh after the save is refused too.
  sandbox.control.refuse('/recipe/merchant/recipe/getDetail')
  await button(page, '保存').tap()
  await button(page, '确认保存').tap()
  await expect(page.getByText('加载失败,点击重新加载')).toBeVisible()
  // When a recipe is being opened, such a refusal closes the editor. Here the editor has already
  // gone, and a second step back would wrongly close RecipeEdit.
  expect(await phone.routes()).toEqual(['Main', 'RecipeEdit'])
})
