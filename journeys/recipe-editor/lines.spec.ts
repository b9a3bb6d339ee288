/*
 * Follows the ingredient lines of a spec through the editor: amounts and units, the weight that
 * comes from them, replacing, sorting, deleting, and saves that come late or are refused. The
 * journeys prepare the sandbox world, open the editor with `edit` and then compare the screen, the
 * requests sent or the stored spec. Specs taken from the world beforehand are the objects that
 * saves change, so they are polled where an answer may still be on its way.
 */
import { usedInSteps } from '../../sandbox/recipes/records'
import { drag } from '../finger'
import { expect, test } from '../phone'
import { editorPage, LINE, SPEC } from './editorPage'

const RECORD = '/recipe/recipe/modifyRecord/create'

test('the weight follows the foods until it is typed, and leaving notes the change once', async ({ phone }) => {
  const { edit, recipe, lines, line, field, sent, button, pickIngredient, enterQuantity, enterWeight } = editorPage(phone)
  const [spec] = recipe('新菜构思').specs
  await edit(recipe('新菜构思'))
  await pickIngredient(lines('食材').first(), '牛肉')
  // The comma counts as a decimal point: 1,5 kg is stored as 1500 g and makes the weight 1.5.
  await enterQuantity(line('牛肉'), '1,5', ['g', /（kg）/])
  await expect(field('出品量')).toHaveValue('1.5')
  expect(spec).toMatchObject({ specValue: 1.5, specValueSource: 2, lines: [{ ingredientQuantity: 1500 }] })

  await enterWeight('2')
  // Source 1 marks a typed weight, 2 one that follows the lines. From here on a new amount of 牛肉
  // must leave the 2 alone.
  await expect.poll(() => spec).toMatchObject({ specValue: 2, specValueSource: 1 })
  await enterQuantity(line('牛肉'), '1.2')
  await expect(line('牛肉')).toContainText('1.2')
  expect(sent(RECORD)).toEqual([])
  await button('返回').click()
  await expect.poll(() => sent(RECORD)).toEqual([{ recipeId: recipe('新菜构思').recipeId, modifyType: 13 }])
  expect(spec!.specValue).toBe(2)
})

test('a weight or servings that is refused or not saved gives way to the saved one, and stops the test', async ({ phone, sandbox }) => {
  const { edit, stew, field, text, button, sent, enterWeight, pickServings } = editorPage(phone)
  await edit(stew())
  await enterWeight('11')
  await expect(text('取值范围：0.1～10')).toBeVisible()
  await expect(field('出品量')).toHaveValue('0.5')
  await pickServings('1 份', -1)
  await expect(text('取值范围：0.5～20.5')).toBeVisible()
  await pickServings('1 份', 2)
  await expect.poll(() => sent(`${SPEC}/update`)).toHaveLength(1)
  // The servings have to be saved first, or the refusal set next could hit them instead of the
  // weight.
  await expect(text('正在保存')).toBeHidden()

  sandbox.control.refuse(`${SPEC}/update`, '服务繁忙')
  // The field is not left here; the press on the button ends the typing. As that save is refused,
  // the submission goes no further.
  await field('出品量').fill('3')
  await button('提交测试').click()
  await expect(text('服务繁忙')).toBeVisible()
  await expect(field('出品量')).toHaveValue('0.5')
  expect(sent(`${LINE}/getInconsistent`)).toEqual([])
})

test('what the steps use is a least amount, also once it has been replaced', async ({ phone }) => {
  const { edit, stew, line, dialog, text, answer, field, enterQuantity, pickIngredient } = editorPage(phone)
  const recipe = stew()
  await edit(recipe)
  await pickIngredient(line('牛肉'), '羊肉')
  await expect(text('是否替换原有用料，同时使用该用料')).toBeVisible()
  await answer('确认')
  // The steps used 300 g of 牛肉, and this least amount passes to 羊肉: 250 is refused with the dialog
  // left open, 400 is taken.
  await enterQuantity(line('羊肉'), '250')
  await expect(text('使用量不能小于泳道用量300克')).toBeVisible()
  await expect(text('使用量不能小于泳道用量300克')).toBeHidden()
  await dialog.getByRole('textbox').fill('400')
  await answer('确定')
  await expect(line('羊肉')).toContainText('400')
  await expect(field('出品量')).toHaveValue('0.5')
  expect(usedInSteps(recipe.specs[0]!).map(({ ingredientName }) => ingredientName)).toEqual(['羊肉', '土豆', '盐'])
})

test('with late answers no line vanishes, and a save stays with its spec', async ({ phone, sandbox }) => {
  const { edit, recipe, lines, line, button, chip, dialog, pickIngredient, enterQuantity } = editorPage(phone)
  const [small, medium] = recipe('番茄炒蛋').specs
  small!.program.ingredientSteps = []
  const untouched = structuredClone(medium)
  await edit(recipe('番茄炒蛋'))
  for (const path of [`${LINE}/create`, `${LINE}/update`, `${SPEC}/update`]) sandbox.control.addFault({ path, late: 2000 })

  const addLine = () => button('新增一行').first().click()
  await addLine()
  await pickIngredient(lines('食材').last(), '青椒')
  await enterQuantity(lines('食材').last(), '100')
  await expect(dialog).toBeHidden()
  await addLine()
  await addLine()
  await expect.poll(async () => (await phone.state()).recipe.currentSpec.specValue).toBe(0.6)
  // Two lines from before, 青椒 and the two still empty ones: the late answer must not sweep those
  // away.
  await expect(lines('食材')).toHaveCount(5)

  await enterQuantity(line('青椒'), '200')
  await chip('中份').click()
  await expect(chip('中份')).toBeChecked()
  await expect(lines('食材')).toHaveCount(2)
  // 100 g more of 青椒 raise the small spec from 0.6 to 0.7, though the medium one is already open,
  // and that one stays as it was copied.
  expect([small!.specValue, small!.lines.at(-1)?.ingredientQuantity, medium]).toEqual([0.7, 200, untouched])
})

test('in ounces and pounds, in English, only what was changed is saved', async ({ phone }) => {
  const { edit, stew, line, answer, dialog, sent, field, enterQuantity } = editorPage(phone, 'en')
  await edit(stew(), { imperial: true })
  await expect(field('出品量')).toHaveValue('1.102')
  await line('牛肉').getByRole('button', { name: '10.58 oz' }).click()
  // Confirmed as shown: 300 g reads 10.58 oz, which would come back as about 299.94 g, so an
  // unchanged amount must not be sent.
  await answer('确定')
  await expect(dialog).toBeHidden()
  await enterQuantity(line('牛肉'), '1', ['oz', /（lb）/])
  await expect.poll(() => sent(`${LINE}/update`)).toMatchObject([{ ingredientQuantity: 453.592 }])
})

test('lines stay where a finger has dropped them, and where a colleague has put them', async ({ phone, page }) => {
  const { edit, stew, line, lines, button, sent, pickIngredient } = editorPage(phone)
  const recipe = stew()
  const [spec] = recipe.specs
  const names = () => spec!.lines.map(({ ingredientName }) => ingredientName)
  const take = async (place: ReturnType<typeof line>, rows: number) => {
    // A trial click presses nothing but waits until the button is visible and still, so the row is
    // measured in its settled place.
    await button('删除').first().click({ trial: true })
    const { y, height } = (await place.boundingBox())!
    await drag(page, { x: 360, y: y + height / 2 }, { x: 360, y: y + height * (rows + 0.5) }, 300)
  }
  await edit(recipe)
  spec!.lines.reverse()
  await button('预览').click()
  await expect(button('编辑菜谱')).toBeVisible()
  await page.keyboard.press('Escape')
  await button('调整用料').click()
  await button('完成调整').click()
  await expect(button('调整用料')).toBeVisible()
  // Sorting that moved nothing sends nothing, otherwise it would overwrite the order that the
  // reversal above stands for.
  expect(sent(`${LINE}/updateBatchDelAndSort`)).toEqual([])

  await button('调整用料').click()
  // Pressed before the row has landed.
  const pressed = button('完成调整').evaluate(
    (done: HTMLElement) =>
      new Promise<void>((resolve) => addEventListener('touchend', () => setTimeout(() => resolve(done.click()), 30), { once: true })),
  )
  await take(line('牛肉'), 1.2)
  // Awaited after the drag, because its listener fires on the touchend with which the drag
  // finishes.
  await pressed
  await expect.poll(names).toEqual(['土豆', '牛肉', '盐'])

  await button('新增一行').first().click()
  await button('调整用料').click()
  // From third place up to first. The line has no ingredient yet, and still its place counts once
  // 羊肉 is picked.
  await take(lines('食材').last(), -2.2)
  await button('完成调整').click()
  await pickIngredient(lines('食材').first(), '羊肉')
  await expect.poll(names).toEqual(['羊肉', '土豆', '牛肉', '盐'])
})

test('a deleted seasoning leaves the steps too', async ({ phone }) => {
  const { edit, stew, line, button, answer, sent } = editorPage(phone)
  const recipe = stew()
  const [spec] = recipe.specs
  const [beef, potato] = spec!.lines
  await edit(recipe)
  await button('调整用料').click()
  await button('删除').last().click()
  await answer('确认')
  await expect(line('盐')).toBeHidden()
  await button('完成调整').click()
  await expect(button('调整用料')).toBeVisible()
  // What is sent are the ids that stay, in their order; 盐 is deleted by its absence.
  expect(sent(`${LINE}/updateBatchDelAndSort`)).toEqual([{ specId: spec!.specId, ids: [beef!.id, potato!.id] }])
  // The second step used nothing but 盐 and goes with it.
  await expect.poll(async () => (await phone.state()).recipe.currentSpec.recipeLaneSteps?.ingredientSteps).toHaveLength(1)
})
