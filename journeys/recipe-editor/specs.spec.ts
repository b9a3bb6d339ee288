/*
 * Takes the specs of a recipe through their screens: renaming, deleting, adding, copying and
 * converting them, with a last journey for the tastes. The others open the editor with `edit`, go
 * on by pressing or by navigating to a route directly, and then check the screen, what was sent
 * under `SPEC` or the specs in the sandbox world. Faults and a lost network are set shortly before
 * the press that they are meant for, as a fault with `times` is used up by matching requests.
 */
import { expect, test } from '../phone'
import { editorPage, SPEC } from './editorPage'

test('a rename leaves deletions pending, and the last spec stays', async ({ phone, page }) => {
  const { edit, recipe, button, text, dialog, answer, chip, sent } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  await edit(eggs)
  await button('管理规格').click()
  await button('调整规格').click()
  await button('删除').first().click()
  await expect(button('小份')).toBeHidden()
  await button('中份').click()
  // 小份 is gone from the screen but its deletion is still pending, so the name remains taken.
  await dialog.getByRole('textbox').fill('小份')
  await answer('确认')
  await expect(text('菜谱规格不允许同名')).toBeVisible()
  await dialog.getByRole('textbox').fill(' 例份 ')
  await answer('确认')
  await expect(button('例份')).toBeVisible()
  await expect(dialog).toBeHidden()
  // The store still has all three: confirming a name does not carry out the pending deletion.
  expect(eggs.specs).toHaveLength(3)

  // Pressed from the last to the first within one call, without the waits between clicks: 大份 goes,
  // and 例份 is refused as the one that remains.
  await button('删除').evaluateAll((marks) => marks.reverse().forEach((mark) => (mark as HTMLElement).click()))
  await expect(text('至少保留一个菜谱规格')).toBeVisible()
  await expect(button('大份')).toBeHidden()
  await button('完成调整').click()
  await expect(text('是否保存修改的数据')).toBeVisible()
  await answer('确认')
  await expect.poll(() => sent(`${SPEC}/delAndSort`)).toMatchObject([{ specs: [{ specName: '例份', specNameSource: 2 }] }])
  await expect(text('正在保存')).toBeHidden()
  await page.keyboard.press('Escape')
  await expect(chip('例份')).toBeChecked()
})

test('the menu adds, copies and works out specs', async ({ phone, page }) => {
  const { edit, stew, button, text, chip, line, field, sent } = editorPage(phone)
  const recipe = stew()
  const { recipeId } = recipe
  const add = async (way: string) => {
    // The menu of the step before has to be gone, since its entries could be taken for those of
    // the next one.
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await button('新增规格').click()
    await page.getByRole('dialog').getByRole('button', { name: way }).click()
  }
  await edit(recipe)
  await add('新增规格')
  await expect(chip('规格2')).toBeVisible()
  await add('复制规格')
  await button('确定').click()
  await expect(text('请选择规格')).toBeVisible()
  // The last of that name, as the editor behind shows a chip 标准份 too.
  await chip('标准份').last().click()
  await button('确定').click()
  await expect(chip('规格3')).toHaveCount(1)

  await add('智能转化')
  await expect(button('保存')).toBeDisabled()
  await field('出品量').fill('1.5')
  await button('保存').click()
  await chip('规格4').click()
  // From 0.5 to 1.5 is threefold, so 300 g of 牛肉 become 900.
  await expect(line('牛肉')).toContainText('900')
  const one = { recipeId, specCopies: 1, copiesUnitCode: '1' }
  // Gathered by kind, not by time. The copy names its source spec, while the conversion sends the
  // wanted weight and no source.
  expect(['create', 'copy', 'conv'].flatMap((way) => sent(`${SPEC}/${way}`))).toEqual([
    { ...one, specNameSource: 1, specValueSource: 2 },
    { ...one, specNameSource: 1, srcSpecId: recipe.specs[0]!.specId },
    { ...one, merchantId: '1001', specValue: 1.5 },
  ])

  for (const spec of recipe.specs) Object.assign(spec, { lines: [], specValue: null })
  await add('智能转化')
  await expect(page.getByText('菜谱所有规格无用料清单或出品量无法转化')).toBeVisible()
  await expect(button('保存')).toBeHidden()
})

test('a weight that is corrected after a lost answer makes a spec of its own, and no weight makes two', async ({ phone }) => {
  const { edit, stew, button, answer, field, text, sent } = editorPage(phone)
  const recipe = stew()
  await edit(recipe)
  await button('新增规格').click()
  await answer('智能转化')
  // The sandbox carries out the next two conversions but their answers get lost, so the app is not
  // told that 2 and 2.5 were made.
  phone.sandbox.control.addFault({ path: `${SPEC}/conv`, times: 2, lost: true })
  for (const [at, weight] of ['2', '2.5'].entries()) {
    await field('出品量').fill(weight)
    await button('保存').click()
    await expect.poll(() => sent(`${SPEC}/conv`)).toHaveLength(at + 1)
    await expect(text('正在保存')).toBeHidden()
  }
  // A return to the first weight must not make a second spec of 2.
  await field('出品量').fill('2')
  await button('保存').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  expect(recipe.specs.map(({ specValue, lines }) => [specValue, lines[0]!.ingredientQuantity])).toEqual([
    [0.5, 300],
    [2, 1200],
    [2.5, 1500],
  ])
})

test('a spec that found no network is sent again, though a colleague has added one', async ({ phone, page }) => {
  const { edit, stew, button, answer, field, text } = editorPage(phone)
  const recipe = stew()
  const { specs } = recipe
  await edit(recipe)
  await button('新增规格').click()
  await answer('智能转化')
  await field('出品量').fill('2')
  await page.context().setOffline(true)
  await button('保存').click()
  await expect(text('当前网络不可用').first()).toBeVisible()
  await page.context().setOffline(false)
  // A spec that turns up between the two attempts must not pass for the one that was being made,
  // whose request found no network.
  specs.push({ ...structuredClone(specs[0]!), specId: 1, specName: '例份' })
  await button('保存').click()
  await expect.poll(() => specs.map(({ specValue }) => specValue)).toEqual([0.5, 0.5, 2])
})

test('a copy without a weight is made once, though its answer got lost', async ({ phone }) => {
  const { edit, stew, recipe, button, field, text, sent } = editorPage(phone)
  const source = recipe('红烧牛肉面')
  source.specs.splice(1)
  await edit(stew())
  await phone.navigate('SpecCopyFromRecipe', { recipeId: source.recipeId })
  await field('新规格名称').fill('例份')
  await field('出品量').last().fill('')
  phone.sandbox.control.addFault({ path: `${SPEC}/copy`, times: 1, lost: true })
  await button('确定').click()
  await expect(text('当前网络不可用').first()).toBeVisible()
  await expect(text('正在保存')).toBeHidden()
  // The copy was already made by the request whose answer got lost; this press leads on without
  // sending another.
  await button('确定').click()
  await expect.poll(phone.routes).toContain('SpecManage')
  expect(sent(`${SPEC}/copy`)).toMatchObject([{ specValue: '' }])
})

test('a press counts that ends the typing of a weight, or is on a chip as the row reaches the top', async ({ phone, page }) => {
  const { edit, recipe, field, text, button, line, dialog } = editorPage(phone)
  const dish = recipe('番茄炒蛋')
  await edit(dish)
  const add = button('新增规格')
  const top = async () => Math.round((await add.boundingBox())!.y)
  await page.mouse.move(200, 500)
  await expect(async () => {
    // Scrolls by what is missing to bring the button to 84. Repeated, as the page may not follow
    // at once.
    await page.mouse.wheel(0, (await top()) - 84)
    await expect.poll(top, { timeout: 500 }).toBe(84)
  }).toPass()
  await add.hover()
  await page.mouse.down()
  await page.mouse.wheel(0, 20)
  // Scrolling by 20 would take it from 84 to 64; it stops at 76, and a press begun before that
  // still opens the menu.
  await expect.poll(top).toBe(76)
  await page.mouse.up()
  await expect(text('选择操作')).toBeVisible()
  await page.keyboard.press('Escape')

  await field('出品量').fill('1.1')
  await line('鸡蛋').getByRole('button').last().click()
  await expect.poll(() => dish.specs[0]!.specValue).toBe(1.1)
  await expect(text('正在保存')).toBeHidden()
  // The save that ran meanwhile must not take the focus from the box that the same press opened.
  await expect(dialog.getByRole('textbox')).toBeFocused()
  await page.keyboard.press('Escape')

  await field('出品量').fill('1.2')
  await text('管理规格').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit', 'SpecManage'])
  expect(dish.specs[0]!.specValue).toBe(1.2)
})

test('a conversion checks its coefficients, and gives what its help promises', async ({ phone }) => {
  const { edit, stew, field, button, text, chip, sent } = editorPage(phone)
  const recipe = stew()
  await edit(recipe)
  await phone.navigate('SpecConvert')
  await field('新规格名称').fill('大份')
  await field('出品量').last().fill('0.75')
  await field('食材用量系数').fill('1.5')
  await field('食材用量系数').blur()
  const refusal = text('请输入食材用量系数，取值范围：0.1～1')
  await expect(refusal).toBeVisible()
  await expect(refusal).toBeHidden()
  await button('确定').click()
  await expect(refusal).toBeVisible()
  await field('食材用量系数').fill('0.75')
  await button('确定').click()
  await expect(chip('大份')).toBeVisible()
  expect(sent(`${SPEC}/copy`)).toMatchObject([
    { specCopies: '', specValue: 0.75, convCoeff: { srcSpecValue: 0.5, srcSpecCopies: 1, stepConvCoeff: 0.75, srcCopiesUnitCode: '1' } },
  ])
  // The weight grows by half, of which 0.75 is applied: 1 + 0.5 × 0.75 = 1.375 turns 300 into
  // 412.5 and 200 into 275. 盐 grows by a factor of 1.4, from 3 to 4.2.
  expect(recipe.specs[1]!.lines.map(({ ingredientQuantity }) => ingredientQuantity)).toEqual([412.5, 275, 4.2])
})

test('a spec is copied from the recipe itself, or from another one for the same machine', async ({ phone, page }) => {
  const { edit, stew, field, button, text, row, chip, sent } = editorPage(phone)
  const recipe = stew()
  await edit(recipe, { imperial: true })
  await phone.navigate('SpecManage')
  await phone.navigate('SpecCopy')
  await expect(text('已选规格（复制）')).toBeVisible()
  // Entered in pounds: 2 lb are sent as 0.907 kg.
  await field('出品量').fill('2')
  await button('保存').click()
  await expect(text('请选择菜谱规格')).toBeVisible()
  await row('规格名称').click()
  await chip('标准份').click()
  await button('保存').click()
  await expect(button('规格2')).toBeVisible()

  await phone.navigate('SelectFromRecipe')
  await page.getByRole('checkbox', { name: /^红烧牛肉面/ }).click()
  await expect(text('油焖大虾')).toBeHidden()
  await button('下一步').click()
  await row('菜谱规格').click()
  await chip('大份').click()
  await field('新规格名称').fill('面')
  await button('确定').click()
  await expect(button('面')).toBeVisible()
  expect(await phone.routes()).toEqual(['Main', 'RecipeEdit', 'SpecManage'])
  // For 面 just the name was typed, so its servings and weight come from 大份.
  expect(sent(`${SPEC}/copy`)).toMatchObject([{ specValue: 0.907 }, { specName: '面', specCopies: 2, specValue: 0.82 }])
})

test('tastes are handed back only when each has its own name and an amount', async ({ phone, page }) => {
  const { signIn, field, button, text, dialog, answer } = editorPage(phone)
  await signIn()
  // Handed over as source text, since `onSave` is a function that has to live in the page, where
  // it puts the result into a global.
  await page.evaluate(
    `app.navigate('TasteSetting', { data: [{ id: 'a', tasteName: '微辣', weight: 2 }], onSave: (all) => (globalThis.tastes = all) })`,
  )
  await expect(button('保存')).toBeDisabled()
  await button('新增口味').click()
  // The space at the end does not make it a different name. The missing amount is reported first,
  // the double name once there is an amount.
  await field('口味名称').last().fill('微辣 ')
  await button('保存').click()
  await expect(text('参数不可为空')).toBeVisible()
  await text('使用量').click()
  await dialog.getByRole('textbox').fill('4,5')
  await answer('确定')
  await button('保存').click()
  await expect(text('口味名称不可重复')).toBeVisible()
  await field('口味名称').last().fill('特辣')
  await button('返回').click()
  await answer('保存并退出')
  await expect.poll(() => page.evaluate('globalThis.tastes')).toMatchObject([{ id: 'a' }, { tasteName: '特辣', weight: 4.5 }])
})
