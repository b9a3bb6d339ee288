/*
 * Tests the recipe editor where saving, loading and leaving get in each other's way. The sandbox
 * refuses, delays, holds or loses an answer while the test goes on using the screen, and the
 * result is checked on screen and in the sandbox's records. The recipes taken from the page object
 * are those live records: a save shows up in them, and a test writes to them directly to play a
 * second user. A fault has to be planted just before the action it is meant for, since an earlier
 * request to the same path would use it up.
 */
import { usedInSteps } from '../../sandbox/recipes/records'
import { expect, test } from '../phone'
import { recipePage } from '../recipes/recipePage'
import { editorPage, LINE, SPEC } from './editorPage'

const DETAIL = '/recipe/merchant/recipe/getDetail'
const SORT = `${LINE}/updateBatchDelAndSort`

test('each way out first saves what was deleted, and stops when that fails', async ({ phone, page, sandbox }) => {
  const { edit, recipe, line, button, chip, answer, text } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  const [small] = eggs.specs
  small!.program.ingredientSteps = []
  const names = () => small!.lines.map(({ ingredientName }) => ingredientName)
  // The delete buttons don't say which food they belong to, so the position in the sandbox's list
  // picks the button. This holds only while the screen and the records list the same foods in the
  // same order, with no deletion still unsaved.
  const remove = async (name: string) => {
    await button('调整用料').click()
    const place = names().indexOf(name)
    await button('删除').nth(place).click()
  }
  await edit(eggs)

  await remove('白糖')
  // Refused twice, so the submitted test fails to save and has to stop. The deletion must survive
  // that and still reach the records by the time the editor has been left.
  sandbox.control.refuse(SORT, '服务繁忙', 2)
  await button('提交测试').click()
  await expect(text('服务繁忙')).toBeVisible()
  await expect(text('服务繁忙')).toBeHidden()
  await page.keyboard.press('Escape')
  await answer('保存并退出')
  await expect.poll(phone.routes).toEqual(['Main'])
  expect(names()).toEqual(['鸡蛋', '番茄', '食用油', '盐'])

  await phone.navigate('RecipeEdit', { recipeId: eggs.recipeId })
  await remove('盐')
  // Changing the spec is a way out too: it has to save the deletion although 完成调整 was never
  // pressed.
  await chip('中份').click()
  await expect(chip('中份')).toBeChecked()
  expect(names()).toEqual(['鸡蛋', '番茄', '食用油'])
  await chip('小份').click()
  await expect(line('食用油')).toBeVisible()
  await remove('食用油')
  await button('预览').click()
  // Of the five foods 白糖 and 盐 are already gone, and the preview has to save the deletion of 食用油
  // before it reads the recipe, which leaves two.
  await expect(text('共 2 种')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(chip('小份')).toBeChecked()
  await expect(button('调整用料')).toBeVisible()
})

test('late answers take nothing off the screen, and nothing that the user has not deleted goes', async ({ phone, page, sandbox }) => {
  const { edit, recipe, line, lines, row, chip, button, pickIngredient, enterQuantity } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  const [, medium] = eggs.specs
  medium!.program.ingredientSteps = []
  await edit(eggs)
  await chip('中份').click()
  await row('添加备菜').click()
  await page.getByPlaceholder('请输入备菜说明…').first().fill('洗净')
  // Keeps the recipe's next read pending while the user adds a food and types a quantity. When the
  // answer is released it is older than the screen, and must not reset the spec, the new line or
  // the number.
  const release = sandbox.control.holdAnswer(DETAIL)
  await button('保存').click()
  await button('新增一行').first().click()
  await pickIngredient(lines('食材').last(), '青椒')
  await enterQuantity(line('鸡蛋'), '999')
  await expect(line('鸡蛋')).toContainText('999')
  release()
  // Waits until the recipe has been asked for at least four times, so that the checks below come
  // after the repeated reads and not before them.
  await expect.poll(() => sandbox.control.requests(DETAIL).length).toBeGreaterThan(3)
  await expect(chip('中份')).toBeChecked()
  await expect(line('青椒')).toBeVisible()

  await button('调整用料').click()
  await button('删除').last().click()
  await expect(line('白糖')).toBeHidden()
  // Another phone has added a line that this one doesn't know.
  medium!.lines.push({ ...medium!.lines[0]!, id: 99, ingredientName: '虾仁', ingredientCode: 'x' })
  await button('完成调整').click()
  await expect(button('调整用料')).toBeVisible()
  await expect(line('虾仁')).toBeVisible()
  // Only 白糖 may go. A save that sent the lines to keep, and let the rest be dropped, would also
  // remove 虾仁, which this phone had not seen when it saved.
  expect(medium!.lines.map(({ ingredientName }) => ingredientName)).toEqual(['鸡蛋', '番茄', '青椒', '食用油', '盐', '虾仁'])
})

test('what was made is seen although its answer got lost, and a weight that could not be saved is made up for', async ({
  phone,
  page,
  sandbox,
}) => {
  const { edit, recipe, lines, line, chip, button, answer, field, text, pickIngredient, enterQuantity, sent } = editorPage(phone)
  const draft = recipe('新菜构思')
  // The request does its work in the sandbox but its answer never arrives, once. The app can't
  // tell this from a request that failed, and has to read the recipe to find out.
  const lose = (path: string) => sandbox.control.addFault({ path, times: 1, lost: true })
  await edit(draft)
  lose(`${LINE}/create`)
  await pickIngredient(lines('食材').first(), '牛肉')
  await expect(line('牛肉')).toBeVisible()
  // The 1500 g of the food are saved, but the spec's weight that follows from them, 1.5 kg, is
  // refused. It stays null until 提交测试 sends it again, ahead of the question about the quantities.
  sandbox.control.refuse(`${SPEC}/update`, '服务繁忙', 1)
  await enterQuantity(line('牛肉'), '1500')
  await expect(text('服务繁忙')).toBeVisible()
  await expect(text('服务繁忙')).toBeHidden()
  expect(draft.specs[0]!.specValue).toBeNull()
  await button('提交测试').click()
  await expect(page.getByText('牛肉：预设用量1.5千克，步骤内已用0克')).toBeVisible()
  expect(draft.specs[0]!.specValue).toBe(1.5)
  await page.keyboard.press('Escape')

  lose(`${SPEC}/create`)
  await button('新增规格').click()
  await answer('新增规格')
  await expect(chip('规格2')).toBeVisible()
  await expect(text('选择操作')).toBeHidden()
  lose(`${SPEC}/conv`)
  await button('新增规格').click()
  await answer('智能转化')
  await field('出品量').fill('3')
  await button('保存').click()
  await expect(text('当前网络不可用').first()).toBeVisible()
  // The first attempt did make the spec, although it ended in a network error. The second has to
  // find 规格3 and finish without converting again, or there would be one spec too many.
  await button('保存').click()
  await expect(chip('规格3')).toBeVisible()
  expect(sent(`${SPEC}/conv`)).toHaveLength(1)
})

test('what a colleague changes meanwhile stays, whatever is saved here', async ({ phone }) => {
  const { edit, stew, line, text, field, dialog, button, answer, pickServings, enterQuantity } = editorPage(phone)
  const recipe = stew()
  const [spec] = recipe.specs
  // Writes straight into the sandbox's record, so the open editor still holds the old values when
  // it saves its own change.
  const colleague = (changed: Partial<typeof spec>) => Object.assign(spec!, changed)
  await edit(recipe)
  colleague({ specValue: 1, specValueSource: 1 })
  // Servings go from 1 to 3. Saving them must not send the weight the editor remembers, and the
  // colleague's weight of 1 has to appear in the field.
  await pickServings('1 份', 2)
  await expect(field('出品量')).toHaveValue('1')
  expect(spec).toMatchObject({ specValue: 1, specCopies: 3 })

  colleague({ specValue: 2, specCopies: 5 })
  await enterQuantity(line('牛肉'), '400')
  await expect(field('出品量')).toHaveValue('2')
  await text('管理规格').click()
  await button('标准份').click()
  // Changed while the dialog for the name is open, so the weight of 2 read just before is already
  // out of date when the name is saved.
  colleague({ specValue: 1.5 })
  await dialog.getByRole('textbox').fill('例份')
  await answer('确认')
  await expect(button('例份')).toBeVisible()
  expect(spec).toMatchObject({
    specName: '例份',
    specValue: 1.5,
    specValueSource: 1,
    specCopies: 5,
    lines: [{ ingredientQuantity: 400 }, {}, {}],
  })

  await button('返回').click()
  // The second line now holds another food, while the screen still says 土豆. The 250 must not land
  // on 山药: the save fails, and after cancelling the line shows 山药 with its own 200g.
  Object.assign(spec!.lines[1]!, { ingredientCode: '0101', ingredientName: '山药' })
  await enterQuantity(line('土豆'), '250')
  await expect(text('保存失败')).toBeVisible()
  await answer('取消')
  await expect(line('山药')).toContainText('200g')
})

test('a conversion and a copy start from the weight that belongs to the foods', async ({ phone, page, sandbox }) => {
  const { edit, stew, recipe: recipeIn, line, field, text, button, answer, enterQuantity } = editorPage(phone)
  const { search, rowAction } = recipePage(phone)
  const recipe = stew()
  recipe.specs[0]!.program = {}
  await edit(recipe)
  // The food is saved as 800 g but the weight that goes with it is not, so the stored weight no
  // longer fits the foods when the recipe is opened again.
  sandbox.control.refuse(`${SPEC}/update`, '服务繁忙', 1)
  await enterQuantity(line('牛肉'), '800')
  await expect(text('服务繁忙')).toBeVisible()
  // The app starts again, and the user signs in anew.
  await edit(recipe)
  await button('新增规格').click()
  await answer('智能转化')
  await field('出品量').fill('2')
  await button('保存').click()
  // 1600 is 800 × 2, so the conversion to 2 kg counted from 1 kg, the weight that belongs to the
  // changed foods, and not from the stored one.
  await expect.poll(() => recipe.specs[1]?.lines[0]?.ingredientQuantity).toBe(1600)

  await expect(text('正在保存')).toBeHidden()
  // The new weight takes four seconds to save, and the copy is asked for in the meantime. It has
  // to wait for that save, or it would be made with the weight from before the 3.
  sandbox.control.addFault({ path: `${SPEC}/update`, delay: 4000, times: 1 })
  await field('出品量').fill('3')
  await button('返回').click()
  await page.getByRole('tab', { name: '菜谱管理' }).click()
  await search('新菜构思')
  await rowAction('新菜构思', '创建副本')
  await expect(text('创建副本成功')).toBeVisible()
  expect(recipeIn('新菜构思-副本').specs[0]!.specValue).toBe(3)
})

test('a refused weight stops the test, which covers the screen until its question', async ({ phone, sandbox }) => {
  const { edit, recipe, line, field, button, text, sent } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  const [small] = eggs.specs
  small!.program.ingredientSteps = []
  await edit(eggs)
  await button('调整用料').click()
  await button('删除').last().click()
  await expect(line('白糖')).toBeHidden()
  // Out of range, so the test stops at the weight. The list stays in its adjusting mode, with the
  // deleted food still pending for the next attempt.
  await field('出品量').fill('999')
  await button('提交测试').click()
  await expect(text('取值范围：0.1～10')).toBeVisible()
  await expect(button('完成调整')).toBeVisible()

  // Held so that the loading cover can be seen before the question replaces it. By the time this
  // request goes out, the weight of 0.77 and the list of four foods must both be saved.
  const answerTest = sandbox.control.holdAnswer(`${LINE}/getInconsistent`)
  await field('出品量').fill('0.77')
  await button('提交测试').click()
  await expect.poll(() => sent(`${LINE}/getInconsistent`)).toHaveLength(1)
  await expect(text('正在加载')).toBeVisible()
  expect(small).toMatchObject({ specValue: 0.77, lines: { length: 4 } })
  answerTest()
  await expect(text('温馨提示')).toBeVisible()
})

test('after a change of device nothing can be used before the recipe has been read', async ({ phone, sandbox }) => {
  const { edit, recipe, row, chip, answer, button, text } = editorPage(phone)
  await edit(recipe('番茄炒蛋'))
  await row('烹饪设备').click()
  await chip('搅拌炒锅').click()
  // Planted after the editor has loaded, so it is the read following the change of device that
  // fails. Until a read succeeds, the screen would offer specs that the new device may not have.
  sandbox.control.addFault({ path: DETAIL, drop: true })
  await answer('确定')
  await expect(text('加载失败,点击重新加载')).toBeVisible()
  await expect(button('提交测试')).toBeDisabled()
  sandbox.control.clearFaults()
  await text('加载失败,点击重新加载').click()
  await expect(chip('大份')).toBeHidden()
  await expect(button('提交测试')).toBeEnabled()
})

test('the weight keeps to what each machine takes, and is whole again after a small one', async ({ phone }) => {
  const { edit, recipe, row, chip, field, answer } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  for (const used of usedInSteps(eggs.specs[0]!)) used.ingredientQuantity! *= 5
  await edit(eggs)
  // The order matters. If the 2 that the first machine shows became the new starting point, the
  // second machine could not come back to 2.5.
  for (const [machine, weight] of [
    ['智能灶 + 蓝牙锅', '2'],
    ['K5 智能炒锅', '2.5'],
  ] as const) {
    await row('烹饪设备').click()
    await chip(machine).click()
    await answer('确定')
    await expect(field('出品量')).toHaveValue(weight)
  }
})

test('a recipe that is deleted in its preview takes the editor along', async ({ phone }) => {
  const { edit, recipe, button, answer } = editorPage(phone)
  await edit(recipe('番茄炒蛋'))
  await button('预览').click()
  await button('更多').click()
  await answer('删除')
  await answer('确认')
  // Both the preview and the editor below it have to go, since neither has a recipe left to show.
  await expect.poll(phone.routes).toEqual(['Main'])
})

test('a test without an answer leaves the editor once it has passed, and only then', async ({ phone, sandbox }) => {
  const { edit, stew, button, text } = editorPage(phone)
  const path = '/recipe/orgRecipe/recipe/compile'
  await edit(stew())
  // The two failures look alike to the app but mean different things: after the 500 nothing has
  // passed and the editor stays, while the lost answer belongs to a test that did pass, so the
  // detail page takes the editor's place.
  sandbox.control.addFault({ path, times: 1, status: 500 })
  await button('提交测试').click()
  await expect(text('服务器发生错误')).toBeVisible()
  sandbox.control.addFault({ path, times: 1, lost: true })
  await button('提交测试').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeDetail'])
})
