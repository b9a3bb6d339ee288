/*
 * Covers the recipe editor from the creation of a recipe to its test, with the forms for name,
 * description, device and preparations in between. A test acts on the screen through the page
 * object and then compares the routes, the requests sent and the sandbox's records. Since those
 * records are live, a test can prepare a recipe before it is opened, or change it while a form is
 * open to see that a save touches no other field. Held and failing answers show what the app does
 * while it has to wait.
 */
import { goodsNamed } from '../../sandbox/mall/goods'
import { drag } from '../finger'
import { canvas } from '../lanes/lanesPage'
import { expect, test } from '../phone'
import { editorPage } from './editorPage'

const CREATE = '/recipe/orgRecipe/recipe/create'
const COMPILE = '/recipe/orgRecipe/recipe/compile'
const MODE = '/merchant/policy/merchant/getRecipeIsoMode'
const PREPARATION = '/recipe/v2/recipe/preparation'

test('a recipe is created once, also when the answer got lost, gets its cover and a food, and is tested', async ({ phone, page }) => {
  // Triples the time allowed, as this journey runs from an empty form to a passed test.
  test.slow()
  const editor = editorPage(phone)
  const { signIn, field, row, chip, button, text, sent, lines, line, recipe, answer } = editor
  await signIn()
  await phone.navigate('RecipeCreate', { createType: 'RecipeEdit' })
  // Blanks alone don't count as a name. The button comes to life once a device is chosen, and
  // pressing it then gives the message about the name.
  await field('菜谱名称').fill('  ')
  await expect(button('下一步')).toBeDisabled()
  await row('适用设备').click()
  await chip('R28 智能炒锅').click()
  await button('下一步').click()
  await expect(text('菜谱名称不能为空')).toBeVisible()
  await field('菜谱名称').fill('红烧肉')
  // The recipe is made but the app hears nothing of it. Neither the double click nor the next
  // press may create another, which the single request checked below proves.
  phone.sandbox.control.addFault({ path: CREATE, times: 1, lost: true })
  await button('下一步').dblclick()
  await expect(text('当前网络不可用')).toBeVisible()
  await button('下一步').click()

  await editor.uploadPhoto(button('上传菜谱图片'))
  const deviceProduct = { combinationCode: recipe('红烧肉').combinationCode, productNames: ['R28 智能炒锅'] }
  expect(sent(CREATE)).toEqual([{ recipeName: '红烧肉', deviceProduct, orgId: '', specCopies: 1, copiesUnitCode: '1' }])
  await expect(button('上传菜谱图片').locator('img')).toHaveAttribute('src', new RegExp(recipe('红烧肉').images[0]!))

  await editor.pickIngredient(lines('食材').first(), '五花肉')
  await editor.enterQuantity(line('五花肉'), '500')
  await button('提交测试').click()
  await expect(page.getByText('五花肉：预设用量500克，步骤内已用0克')).toBeVisible()
  await answer('继续提交测试')
  // Nothing has been recorded yet, and the test does not pass. It does further down, once the
  // cooking process is there.
  await expect(text('测试未通过')).toBeVisible()
  await answer('我知道了')

  await row('烹饪过程').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit', 'RecipeRecord'])
  // Hovering waits until the drawing area is there and has stopped moving; the click that follows
  // goes to a bare point and would not wait.
  await canvas(page).hover()
  await page.mouse.click(200, 400)
  await page.getByPlaceholder('添加内容').fill('下锅')
  await button('保存').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit', 'RecipeRecord'])
  // The first 保存 closed only the entry and stayed on the recording screen. This one, with its
  // confirmation, saves the recording and goes back to the editor.
  await button('保存').click()
  await button('确定').click()
  await expect(row('烹饪过程')).toContainText('已录制')
  await button('提交测试').click()
  await answer('继续提交测试')
  await expect(text('测试成功')).toBeVisible()
  await expect(button('编辑菜谱')).toBeVisible()
  expect(await phone.routes()).toEqual(['Main', 'RecipeDetail'])
})

test('a recipe in words is created for the studio’s machine, in the chosen organisation', async ({ phone }) => {
  const { signIn, isolate, chooseOrg, field, row, button, recipe } = editorPage(phone)
  isolate()
  await signIn()
  // The createType is also the screen that follows the creation, which is why the route checked
  // below ends in NaturalEditor.
  await phone.navigate('RecipeCreate', { createType: 'NaturalEditor' })
  await field('菜谱名称').fill('红烧肉')
  await row('菜谱修改权').click()
  await chooseOrg('面馆第2店')
  await expect(row('菜谱修改权')).toContainText('面馆第2店')
  await button('下一步').click()
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor'])
  expect(recipe('红烧肉').orgId).toBe('1001-2')

  await phone.navigate('RecipeEdit', { recipeId: recipe('红烧肉').recipeId })
  await expect(button('泳道图形')).toBeVisible()
  await expect(button('智能语言编写')).toBeVisible()
})

test('a new recipe names no organisation that is gone', async ({ phone }) => {
  const { signIn, isolate, field, row, button, sent } = editorPage(phone)
  isolate()
  // The first organisation in the account's scope doesn't exist. It must neither be shown nor
  // sent, and the other one isn't quietly put in its place: the request goes out without an orgId.
  await signIn({ as: phone.sandbox.control.addAccount({ recipeScope: ['1001-gone', '1001-2'] }).username })
  await phone.navigate('RecipeCreate', { createType: 'NaturalEditor' })
  await field('菜谱名称').fill('红烧肉')
  await expect(row('菜谱修改权')).toContainText('请选择')
  await button('下一步').click()
  await expect.poll(phone.routes).toEqual(['Main', 'NaturalEditor'])
  expect(sent(CREATE).map(({ orgId }) => orgId)).toEqual([undefined])
})

test('a copy, a purchase and a new recipe wait for word on whether each organisation keeps its own recipes', async ({ phone }) => {
  const { control, world } = phone.sandbox
  const { signIn, isolate, field, row, button, text, recipe, sent } = editorPage(phone)
  isolate()
  await signIn({ as: 'south2' })
  // Only one query fails. As long as the app doesn't know the mode it must ask again when the
  // button is pressed, and not copy or buy without an organisation.
  control.addFault({ path: MODE, status: 500, times: 1 })
  for (const [title, opening] of [
    ['创建副本', { recipeId: recipe('番茄炒蛋').recipeId }],
    ['添加', { recipeId: goodsNamed(world, '名厨番茄炒蛋').recipe.recipeId, from: 'Store' }],
  ] as const) {
    await phone.navigate('RecipeDetail', opening)
    await button(title).click()
    await expect(text('选择菜谱修改权')).toBeVisible()
  }
  expect([...sent('/recipe/orgRecipe/recipe/copy'), ...sent('/recipe/merchant/recipe/goods/order/buy')]).toEqual([])

  // Two failures, so that pressing 下一步 still finds no word on the mode. The error is shown and no
  // recipe is created.
  control.addFault({ path: MODE, status: 500, times: 2 })
  await phone.navigate('RecipeCreate', { createType: 'NaturalEditor' })
  await field('菜谱名称').fill('红烧肉')
  await button('下一步').click()
  await expect(text('服务器发生错误')).toBeVisible()
  expect(sent(CREATE)).toEqual([])
  // The mode is known by now, but the creation itself is refused once. The organisation has to
  // appear in the form and go along with both attempts, hence the two equal ids.
  control.refuse(CREATE, '请稍后再试', 1)
  await button('下一步').click()
  await expect(text('请稍后再试')).toBeVisible()
  await expect(row('菜谱修改权')).toContainText('面馆第2店')
  await button('下一步').click()
  await expect.poll(phone.routes).toContain('NaturalEditor')
  expect(sent(CREATE).map(({ orgId }) => orgId)).toEqual(['1001-2', '1001-2'])
})

test('the preview leaves the editor as it was, and a test that only the service can help offers its phone', async ({ phone }) => {
  const { edit, recipe, button, text } = editorPage(phone)
  await edit(recipe('试做香菇青菜'))
  // Loads the service's number beforehand, so that the message of the failed test can show it.
  await phone.dispatch({ type: 'app/getServicePhone' })
  await button('预览').click()
  await button('编辑菜谱').click()
  await button('提交测试').click()
  await expect(text('4008001234')).toBeVisible()
  // The editing button in the preview goes back to the editor that was already open; a second one
  // would show up in the routes.
  expect(await phone.routes()).toEqual(['Main', 'RecipeEdit'])
})

test('going back over the cover of a test asks about what was typed below it', async ({ phone, page, sandbox }) => {
  const { signIn, text, button, recipe } = editorPage(phone)
  await signIn()
  await phone.navigate('RecipeDesc')
  await page.getByRole('textbox').filter({ visible: true }).fill('先煎后炒')
  // Holding the answer keeps the cover on the screen. The dispatched test can't finish until then,
  // so its promise is kept and awaited only after the release; awaiting it earlier would block for
  // good.
  const answer = sandbox.control.holdAnswer(COMPILE)
  const { recipeId, merchantRecipeId } = recipe('小炒牛肉')
  // The user has answered the question of a test whose screen they had left.
  const tested = phone.dispatch({ type: 'recipe/testRecipe', payload: { type: 'normal', data: { recipeId, merchantRecipeId } } })
  await expect(text('测试提交中...')).toBeVisible()
  // A tap at a bare point reaches whatever lies on top there, while a click on the button would
  // wait for the cover to go away.
  await page.touchscreen.tap(20, 24)
  await expect(button('保存并退出')).toBeVisible()
  await expect(text('测试提交中...')).toBeHidden()
  expect(await phone.routes()).toEqual(['Main', 'RecipeDesc'])
  answer()
  await tested
})

test('a spec without a weight stops the test, until its food has given it one', async ({ phone }) => {
  const { edit, recipe, button, text, chip, line, sent, enterQuantity } = editorPage(phone)
  // Set before the recipe is opened, on the third spec, which is not the one shown first. The
  // message therefore has to name the spec.
  recipe('番茄炒蛋').specs[2]!.specValue = null
  await edit(recipe('番茄炒蛋'))
  await button('提交测试').click()
  await expect(text('大份：请输入出品量')).toBeVisible()
  expect(sent(COMPILE)).toEqual([])

  await chip('大份').click()
  await expect(line('鸡蛋')).toContainText('400')
  // Changing the food from 400 to 410 gives the spec a weight again. The next test gets past that
  // check and on to its question about 大份.
  await enterQuantity(line('鸡蛋'), '410')
  await chip('小份').click()
  await expect(chip('小份')).toBeChecked()
  await button('提交测试').click()
  await expect(text('菜谱规格：大份')).toBeVisible()
})

test('a finger on the ingredients scrolls the page', async ({ phone, page }) => {
  const { edit, recipe, line } = editorPage(phone)
  await edit(recipe('宫保鸡丁'))
  const food = line('大葱')
  await food.scrollIntoViewIfNeeded()
  // The position is taken after scrolling the food into view. The finger then moves up 160 pixels
  // starting on the food itself, and more than 100 of them have to become scrolling.
  const { x, y } = (await food.boundingBox())!
  await drag(page, { x: x + 60, y: y + 10 }, { x: x + 60, y: y - 150 }, 300)
  await expect.poll(async () => (await food.boundingBox())!.y).toBeLessThan(y - 100)
})

test('a recipe that cannot be opened says why and is left', async ({ phone }) => {
  const { signIn, text } = editorPage(phone)
  await signIn()
  await phone.navigate('RecipeEdit', { recipeId: 1 })
  await expect(text('获取菜谱详情失败')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main'])
})

test('name, description, switch and device are saved where they are changed, and nothing else is', async ({ phone, page, sandbox }) => {
  const { edit, recipe, row, field, button, answer, text, chip } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  await edit(eggs)
  await row('菜谱名称').click()
  // Written while the form for the name is open. Saving the name must leave this text alone, and
  // the editor has to show it on return.
  eggs.recipeDesc = '同事写的简介'
  await field('菜谱名称').fill(' 番茄滑蛋 ')
  await page.keyboard.press('Escape')
  await answer('保存并退出')
  await expect(row('菜谱简介')).toContainText('同事写的简介')
  expect(eggs.recipeName).toBe('番茄滑蛋')
  await row('菜谱简介').click()
  eggs.recipeName = '同事的滑蛋'
  await page.getByPlaceholder('请填写菜谱简介...').fill('')
  // The second click must not send the user back twice: the editor's row has to be there
  // afterwards.
  await button('保存').dblclick()
  await expect(row('菜谱简介')).toContainText('请填写菜谱简介')
  expect(eggs).toMatchObject({ recipeName: '同事的滑蛋', recipeDesc: '' })

  // After a refusal the switch has to fall back to off, so that it shows what is stored, and the
  // next try has to work.
  sandbox.control.refuse('/recipe/recipe/enableDynamicSpecQty', '服务繁忙', 1)
  await page.getByRole('switch').click()
  await expect(text('服务繁忙')).toBeVisible()
  await expect(page.getByRole('switch')).not.toBeChecked()
  await page.getByRole('switch').click()
  await expect(page.getByRole('switch')).toBeChecked()

  await row('烹饪设备').click()
  await chip('搅拌炒锅').click()
  await expect(text('当前菜谱有3个规格，选择的烹饪设备最多支持2个菜谱规格，部分规格会被删除')).toBeVisible()
  await answer('确定')
  // This device takes two specs, so of three the last one goes. The range in the field's hint
  // changes with the device as well.
  await expect(page.getByRole('radio').filter({ visible: true })).toHaveText(['小份', '中份'])
  await expect(field('出品量')).toHaveAttribute('placeholder', '输入0.5-15')
})

test('preparations are saved in their new order without the empty ones, and never before they have loaded', async ({
  phone,
  page,
  sandbox,
}) => {
  const { edit, recipe, row, button, text, uploadPhoto } = editorPage(phone)
  const [spec] = recipe('新菜构思').specs
  await edit(recipe('新菜构思'))
  await row('添加备菜').click()
  const texts = page.getByPlaceholder('请输入备菜说明…')
  await texts.first().fill('A')
  await texts.last().fill('B')
  await uploadPhoto(button('上传备菜图片').last())
  await button('调整备菜').click()
  // Hovering waits until the button has settled after the change of mode; a position measured
  // earlier could miss the row to be dragged.
  await button('删除').last().hover()
  const { y } = (await button('删除').last().boundingBox())!
  await drag(page, { x: 360, y: y + 20 }, { x: 360, y: 90 }, 400)
  await expect(texts.first()).toHaveValue('B')
  await button('保存').click()
  await expect(row('添加备菜')).toContainText('2 步')
  // The index follows the new order, so B moves from last to 0 and takes its photo along. Only the
  // two filled rows are saved.
  const saved = [
    { description: 'B', index: 0, image: expect.any(String) },
    { description: 'A', index: 1, image: null },
  ]
  expect(spec!.preparations).toEqual(saved)

  // With the list refused there must be nothing to type in. A form that opened empty could be
  // saved over the two steps that exist.
  sandbox.control.refuse(`${PREPARATION}/list`)
  await row('添加备菜').click()
  await expect(text('获取数据失败')).toBeVisible()
  await expect(texts).toHaveCount(0)
  await page.keyboard.press('Escape')
  // Leaving asks nothing, because nothing could have been changed.
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  expect(spec!.preparations).toEqual(saved)
})
