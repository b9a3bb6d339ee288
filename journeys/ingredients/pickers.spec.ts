/*
 * Opens the ingredient pickers as a recipe screen would and checks what they hand back. openPicker
 * puts the picker above another screen and has its onSelect push each result to a global list in
 * the page, and the function it returns reads that list. An expected [[row]] therefore means one
 * call with one row. The routes tell whether the picker closed once, and held, late or failing
 * answers bring about the overlaps.
 */
import { combinations } from '../../sandbox/recipes/combinations'
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import { expect, type Phone, test } from '../phone'

const ALL = '/recipe/user/ingredient/v2/queryAll'

/** Opens a picker for 番茄炒蛋, above another screen, so that one screen too many can't close unnoticed. Gives what was picked. */
async function openPicker(phone: Phone, route: string, params: object = {}) {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  // Loads the recipe into the store first, as the picker's results depend on the recipe at hand.
  await phone.dispatch({ type: 'recipe/getDetail', payload: { recipeId: recipeNamed(sandbox.world, '番茄炒蛋').recipeId } })
  await phone.navigate('About')
  await page.evaluate('picks = []')
  await reopen(phone, route, params)
  return () => page.evaluate('picks')
}

/**
 * Sent as source text because a function such as onSelect can't be passed to evaluate as an
 * argument. The params go through JSON, so they must be plain data. Results are added to the
 * existing list, which reopen doesn't clear.
 */
const reopen = ({ page }: Phone, route: string, params: object = {}) =>
  page.evaluate(`app.navigate('${route}', { ...${JSON.stringify(params)}, onSelect: (rows) => picks.push(rows) })`)

const box = ({ page }: Phone, name: string) => page.getByRole('radiogroup', { name })
const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })

test('an item that is created in the picker is handed back once and is recent from then on', async ({ phone }) => {
  const { page, sandbox } = phone
  const picks = await openPicker(phone, 'SelectIngredientV2')
  // The blanks around the name are cut off and the lone bracket is kept: ' 盐( ' is offered and
  // saved as 盐(.
  await page.getByPlaceholder('请输入用料进行搜索…').fill(' 盐( ')
  await button(phone, '创建“盐(”').click()
  await button(phone, '确定').click()
  await expect(page.getByText('请选择分类')).toBeVisible()
  // The kind is changed after the state was chosen. The form then asks for a feeding mode, which
  // the new kind requires.
  for (const name of ['食材', '固态', '调料']) await page.getByRole('radio', { name, exact: true }).click()
  await button(phone, '确定').click()
  await expect(page.getByText('请选择投料方式')).toBeVisible()
  await page.getByRole('radio', { name: '自动' }).click()
  await button(phone, '确定').click()

  await expect.poll(phone.routes).toEqual(['Main', 'About'])
  // The library has its newest item first, so index 0 is the one just created.
  const { ingredientCode } = kitchenIn(sandbox.world, '1001').library[0]!
  expect(await picks()).toMatchObject([[{ ingredientCode, ingredientName: '盐(', combinationCode: combinations.k5.code }]])
  await expect.poll(async () => (await phone.state()).recipe.autoSupportList).toContain(ingredientCode)

  // Opens the picker with the new item preselected, which shows that it is listed as recent and
  // found by its code.
  await reopen(phone, 'SelectIngredientV2', { ingredientType: 1, initSelected: { ingredientCode } })
  await expect(box(phone, '最近使用').getByRole('radio', { name: '盐(' })).toBeChecked()
  await button(phone, '清空最近使用').click()
  await button(phone, '确认').click()
  await expect(page.getByText('没有最近使用调料')).toBeVisible()
})

test('an item whose form was left while it was saved is found, and not offered anew', async ({ phone }) => {
  const { page, sandbox } = phone
  await openPicker(phone, 'SelectIngredientV2', { ingredientType: 0 })
  await page.getByPlaceholder('请输入食材进行搜索…').fill('野山椒')
  await button(phone, '创建“野山椒”').click()
  await page.getByRole('radio', { name: '固态' }).click()
  // The form is left while the save is pending. When the answer comes, the picker below has to
  // list the item by itself and withdraw the offer to create it.
  const answer = sandbox.control.holdAnswer('/recipe/user/ingredient/add')
  await button(phone, '确定').click()
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main', 'About', 'SelectIngredientV2'])
  answer()
  await expect(page.getByRole('radio', { name: '野山椒' })).toBeVisible()
  await expect(button(phone, '创建“野山椒”')).toHaveCount(0)
})

test('a page that failed is asked for again, and of two quick presses only the first counts', async ({ phone }) => {
  const { page, sandbox } = phone
  const picks = await openPicker(phone, 'SelectIngredientV2', { ingredientType: 0 })
  const chips = box(phone, '常用食材').getByRole('radio')
  await expect(chips).toHaveCount(50)
  // Set after the first 50 chips have arrived, so the single failure hits the request for the next
  // page.
  sandbox.control.addFault({ path: ALL, status: 500, times: 1 })
  // The first press fails and leaves 50 chips, the second asks for the same page again and makes
  // 100. Waiting for the button to come back keeps the presses apart.
  for (const count of [50, 100]) {
    await button(phone, '加载更多').click()
    await expect(button(phone, '加载更多')).toBeVisible()
    await expect(chips).toHaveCount(count)
  }
  await button(phone, '加载更多').click()
  await expect(page.getByText('暂无更多数据')).toBeVisible()
  // Page 1 appears twice, for the failure and its repetition. A page number raised before the
  // answer would have skipped it.
  expect(sandbox.control.requests(ALL).map(({ query }) => query.page)).toEqual(['0', '1', '1', '2'])

  // Clicks the second and third chip in one run of script, so the page has no pause between them
  // in which to close the picker. Separate clicks from the test would leave such a pause.
  await chips.evaluateAll((all) => all.slice(1, 3).forEach((chip) => (chip as HTMLElement).click()))
  await expect.poll(phone.routes).toEqual(['Main', 'About'])
  expect(await picks()).toMatchObject([[{ ingredientName: '鸡蛋' }]])
})

test('the rows are those of the last keyword, and an exact match offers no creation', async ({ phone }) => {
  const { page, sandbox } = phone
  await openPicker(phone, 'SelectIngredientV2', { ingredientType: 0 })
  await expect(page.getByRole('radio', { name: '牛腩' })).toBeVisible()
  // Set once the first rows are there, so the one delay of 1500 ms falls on the search for 牛 and
  // the next search overtakes it.
  sandbox.control.addFault({ path: ALL, late: 1500, times: 1 })
  const search = page.getByPlaceholder('请输入食材进行搜索…')
  // Listens before the search begins. The address is decoded because the keyword is
  // percent-encoded in it.
  const lateAnswer = page.waitForResponse((response) => decodeURI(response.url()).includes('Like=牛'))
  await search.fill('牛')
  // Waits until the first keyword has really been sent. Typing on at once could replace it before
  // any request was made, and there would be no late answer to ignore.
  await expect.poll(() => sandbox.control.requests(ALL).length).toBe(2)
  await search.fill('鸡蛋')
  await (await lateAnswer).finished()
  // Checked after the late answer is complete. The array of one demands a single row, so any row
  // for 牛 would fail it.
  await expect(page.getByRole('radio')).toHaveText([/鸡蛋/])
  await expect(page.getByRole('button', { name: /创建/ })).toHaveCount(0)
})

test('the library picker hands back a typed name with the kind that was asked for', async ({ phone }) => {
  const { page } = phone
  const picks = await openPicker(phone, 'SelectIngredient')
  await page.getByPlaceholder('输入食材或调料进行搜索').first().fill(' 野山椒 ')
  await button(phone, '直接选择“野山椒”').click()
  await page.getByRole('radio', { name: '调料' }).click()
  await button(phone, '确定').click()
  await expect.poll(phone.routes).toEqual(['Main', 'About'])
  // The name comes back without its blanks, together with the kind chosen in the dialog and marked
  // as custom.
  expect(await picks()).toEqual([[{ ingredientCode: '', ingredientName: '野山椒', ingredientType: 1, custom: true }]])
})

test('its merchant tab adds an official item by its name, and forgets the search when the form is left', async ({ phone }) => {
  const { page, sandbox } = phone
  await openPicker(phone, 'SelectIngredient', { ingredientType: 1 })
  await page.getByRole('tab', { name: '商家食材库' }).click()
  // Both tabs have a search field with this hint, and the last is that of the merchant tab.
  const search = page.getByPlaceholder('输入调料进行搜索').last()
  const openForm = async () => {
    await search.fill('蜂蜜')
    await button(phone, '直接添加“蜂蜜”').click()
    await expect(page.getByText('半液半固')).toBeVisible()
  }
  await openForm()
  // Leaving the form empties the search, whereas saving, further down, keeps the keyword.
  await page.keyboard.press('Escape')
  await expect(search).toHaveValue('')

  await openForm()
  await button(phone, '确定').click()
  await expect.poll(phone.routes).toEqual(['Main', 'About', 'SelectIngredient'])
  await expect(page.getByText('调料为空')).toBeVisible()
  await expect(search).toHaveValue('蜂蜜')
  // Just the name was typed, yet the item is stored as an official one, with customized 0 and a
  // feeding mode that nobody chose in the form.
  expect(kitchenIn(sandbox.world, '1001').library[0]).toMatchObject({ ingredientName: '蜂蜜', customized: 0, auto: 1 })
})
