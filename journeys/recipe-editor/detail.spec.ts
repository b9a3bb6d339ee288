/*
 * Follows the recipe's detail page in the roles it can be opened in: for a recipe of one's own,
 * from the organisations' list, from the mall, and from a selection for buying several at once.
 * The route's parameters choose the role, and with it the buttons on offer. The tests sign in,
 * open the page by the recipe's id, and check the screen against the requests sent and the
 * sandbox's records. Some change a record while another screen is on top, which shows whether the
 * page reads again on return.
 */
import { goodsNamed } from '../../sandbox/mall/goods'
import { expect, type Phone, test } from '../phone'
import { editorPage, SPEC } from './editorPage'

const DETAIL = '/recipe/merchant/recipe/getDetail'
const BUY = '/recipe/merchant/recipe/goods/order/buy'

const openGoods = (phone: Phone, name: string) =>
  phone.navigate('RecipeDetail', { recipeId: goodsNamed(phone.sandbox.world, name).recipe.recipeId, from: 'Store' })

test('a chip changes every section, and the tabs lead and follow, also after the editor', async ({ phone, page, sandbox }) => {
  const { signIn, recipe, text, chip, line, button, answer } = editorPage(phone)
  const pork = recipe('糖醋里脊')
  // Three decimals on purpose: the page rounds 1.256 to 1.26.
  Object.assign(pork.specs[0]!, { specValue: 1.256, specCopies: 2 })
  await signIn()
  await phone.navigate('RecipeDetail', { recipeId: pork.recipeId })
  await expect(text('菜谱规格（出品量：1.26kg，份数：2份）')).toBeVisible()
  await chip('大份').click()
  await expect(line('炸里脊')).toContainText('700g')
  await expect(text('炸里脊：700克')).toBeVisible()
  // The first answer holds the data of every spec, so changing the chip must not ask again.
  expect(sandbox.control.requests(DETAIL)).toHaveLength(1)

  const tab = (name: string) => page.getByRole('tab', { name, exact: true })
  const heading = page.getByRole('heading', { name: '备菜', exact: true })
  const leadsAndFollows = async () => {
    await tab('备菜').click()
    // Dividing by 40 and rounding allows some play: the heading counts as arrived anywhere from
    // 100 to just under 140 pixels from the top.
    await expect.poll(async () => Math.round((await heading.boundingBox())!.y / 40)).toBe(3)
    await page.mouse.move(200, 400)
    // Scrolls up in small steps until the tab before it is selected. The short timeout keeps each
    // failed attempt brief, so that the next step follows soon.
    await expect(async () => {
      await page.mouse.wheel(0, -10)
      await page.mouse.wheel(0, -30)
      await expect(tab('用料')).toHaveAttribute('aria-selected', 'true', { timeout: 400 })
    }).toPass()
  }
  await leadsAndFollows()
  await page.mouse.wheel(0, 9000)
  await expect(tab('烹饪')).toHaveAttribute('aria-selected', 'true')

  await button('编辑菜谱').click()
  await answer('确认')
  await expect(button('提交测试')).toBeEnabled()
  // Emptied behind the editor's back. The page has to read the recipe again on return, yet keep
  // the chosen spec.
  pork.recipeDesc = ''
  await button('返回').click()
  await expect(page.getByText('外酥里嫩')).toBeHidden()
  await expect(chip('大份')).toBeChecked()
  // Repeated because the missing description has moved the sections, so positions measured earlier
  // would now lead to the wrong place.
  await leadsAndFollows()

  await chip('小份').click()
  await text('沥去余油，趁热装入菜盒。').click()
  // The second copy of the text belongs to what the tap has opened; after Escape only the one in
  // the page is left.
  await expect(text('沥去余油，趁热装入菜盒。')).toHaveCount(2)
  await page.keyboard.press('Escape')
  await expect(text('沥去余油，趁热装入菜盒。')).toHaveCount(1)
  await text('2分30秒').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeDetail', 'RecipeRecord'])
})

test('a recipe is disabled, copied into an organisation, and deleted', async ({ phone }) => {
  const { signIn, recipe, button, answer, text, sent, isolate, chooseOrg } = editorPage(phone)
  const eggs = recipe('番茄炒蛋')
  isolate()
  const choose = async (entry: string) => {
    await button('更多').click()
    await answer(entry)
    await answer('确认')
  }
  await signIn()
  await phone.navigate('RecipeDetail', { recipeId: eggs.recipeId })
  await choose('停用')
  // Waits for the second read of the recipe, so that the menu is opened again on its new state.
  await expect.poll(() => sent(DETAIL).length).toBeGreaterThan(1)
  await choose('启用')
  await expect(text('启用成功')).toBeVisible()
  await button('创建副本').click()
  await chooseOrg('面馆第2店')
  await expect(text('创建副本成功')).toBeVisible()
  phone.sandbox.control.refuse('/recipe/orgRecipe/recipe/delete', '菜谱使用中', 1)
  await choose('删除')
  await expect(text('菜谱使用中')).toBeVisible()
  // No need to go through the menu again: the question stays open after the refusal, and
  // confirming it a second time deletes the recipe.
  await answer('确认')
  await expect.poll(phone.routes).toEqual(['Main'])
  expect([eggs.deletedAt, recipe('番茄炒蛋-副本').orgId]).toEqual([expect.any(Number), '1001-2'])
})

test('rights decide on the sections, and the organisations’ list only reads', async ({ phone, page, sandbox }) => {
  const { signIn, recipe, button, text } = editorPage(phone)
  const { username } = sandbox.control.addAccount({ without: ['rapp_recipe_preparation', 'rapp_recipe_step'] })
  await signIn({ as: username })
  await phone.navigate('RecipeDetail', { recipeId: recipe('番茄炒蛋').recipeId, from: 'OrgManager' })
  await button('更多').click()
  await expect(text('无可用功能')).toBeVisible()
  // Only visible tabs count, because screens lower in the stack can have tabs as well. The two
  // missing rights take away the sections for preparations and cooking.
  await expect(page.getByRole('tab').filter({ visible: true })).toHaveText(['菜谱', '用料'])
  await expect(button('创建副本')).toBeHidden()
})

test('a recipe of the mall is bought once, by a user with a phone, while it is on sale', async ({ phone, sandbox }) => {
  const { signIn, button, text, answer, sent, recipe } = editorPage(phone)
  await signIn()
  await openGoods(phone, '名厨油焖大虾')
  await button('添加').click()
  await expect(text('您将要花费￥12.50购买该菜谱 是否确认购买？')).toBeVisible()
  await answer('确认')
  await expect(text('已添加至我的菜谱')).toBeVisible()
  await expect(button('已添加')).toBeDisabled()
  // Comparing the whole list also proves that there was no second order.
  expect(sent(BUY)).toEqual([{ orderFrom: 2, goodsId: goodsNamed(sandbox.world, '名厨油焖大虾').goodsId, orgId: '' }])
  expect(recipe('名厨油焖大虾').specs).toHaveLength(2)

  await openGoods(phone, '名厨干煸四季豆')
  await expect(text('菜谱已下架')).toBeVisible()
  await expect(button('添加')).toBeHidden()

  // Taken away after signing in, directly in the account, so that buying has to lead to the page
  // that binds a phone.
  sandbox.world.accounts.find(({ username }) => username === 'noodle')!.mobile = ''
  await openGoods(phone, '名厨番茄炒蛋')
  await button('添加').click()
  await expect.poll(phone.routes).toContain('PhoneBind')
})

test('opened from a selection, the button only changes that, and stays when it is full', async ({ phone, page, sandbox }) => {
  const { signIn, button, sent } = editorPage(phone)
  const { recipeId } = goodsNamed(sandbox.world, '名厨番茄炒蛋').recipe
  await signIn()
  // Passed as a string, because the callback has to live in the page beside app. It returns false
  // on the first call, as a full selection would, and true on the second, so the page stays once
  // and then closes.
  await page.evaluate(`globalThis.asked = 0; app.navigate('RecipeDetail',
    { recipeId: ${recipeId}, from: 'Store', batchPurchase: true, onAddToBatchPurchase: () => ++asked > 1 })`)
  await button('添加').click()
  await expect.poll(() => page.evaluate('asked')).toBe(1)
  await button('添加').click()
  await expect.poll(phone.routes).toEqual(['Main'])
  expect(sent(BUY)).toEqual([])
})

test('a weight typed just before Back is on the page that the user returns to', async ({ phone, page, sandbox }) => {
  const { signIn, stew, button, field, text } = editorPage(phone)
  const { recipeId } = stew()
  await signIn()
  await phone.navigate('RecipeDetail', { recipeId })
  await button('编辑菜谱').click()
  await field('出品量').fill('2')
  // The save takes a second, and the page below must not read the recipe before it is done, or it
  // would show the old weight.
  sandbox.control.addFault({ path: `${SPEC}/update`, delay: 1000 })
  await page.keyboard.press('Escape')
  await expect(text('菜谱规格（出品量：2kg，份数：1份）')).toBeVisible()
})
