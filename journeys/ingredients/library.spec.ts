/*
 * Adds, changes, removes and searches items in a merchant's ingredient library. openLibrary signs
 * in and waits for a known row, so the tests that use it start from a loaded list, and rowOf and
 * button find things by their exact text. The sandbox delays or holds answers to create overlaps,
 * and its record of requests shows what was sent and how often.
 */
import { drag } from '../finger'
import { expect, type Phone, test } from '../phone'

const LIST = '/recipe/user/ingredient/v2/query'
const ADD = '/recipe/user/ingredient/add'

async function openLibrary(phone: Phone, username = 'noodle') {
  await phone.openSignedIn(username)
  await phone.navigate('MyIngredientLibrary')
  await expect(rowOf(phone, '招牌红油')).toBeVisible()
}

/**
 * The exact match is on a text inside the row, so an item whose name only contains the given one
 * isn't taken for it.
 */
const rowOf = ({ page }: Phone, name: string) => page.getByRole('listitem').filter({ has: page.getByText(name, { exact: true }) })
const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })

test('a new seasoning takes nothing from an official one that was given up, and is sent once', async ({ phone }) => {
  const { page, sandbox } = phone
  await openLibrary(phone)
  await button(phone, '新建食材').click()
  const name = page.getByPlaceholder('请填写调料名称…')
  await expect(name).toBeInViewport({ ratio: 1 })
  // A pull of 350 pixels downwards must neither close the form nor squeeze the name field, whose
  // height is checked after it.
  await drag(page, { x: 200, y: 250 }, { x: 200, y: 600 }, 300)
  await expect(page.getByRole('radio', { name: '食用油' })).toBeVisible()
  expect(await name.boundingBox()).toMatchObject({ height: 44 })
  await name.fill('醋')
  await page.getByRole('radio', { name: '陈醋' }).click()
  await button(phone, '下一步').click()
  // The official item brings its feeding mode along. Escape then gives it up, and none of this may
  // show in the item created next.
  await expect(page.getByRole('radio', { name: '自动' })).toBeChecked()
  await page.keyboard.press('Escape')

  await expect(name).toHaveValue('')
  await name.fill('秘制酱(辣)')
  await button(phone, '创建“秘制酱(辣)”').click()
  await button(phone, '确定').click()
  // The form asks for the state, so nothing was carried over from the official item.
  await expect(page.getByText('请选择形态')).toBeVisible()
  await page.getByRole('radio', { name: '液态' }).click()
  await page.getByRole('radio', { name: '自动' }).click()
  // Delays the answer by 300 ms, so that the second click of the double click falls while the
  // first request is still under way.
  sandbox.control.addFault({ path: ADD, late: 300 })
  await button(phone, '确定').dblclick()

  await expect(rowOf(phone, '秘制酱(辣)')).toContainText('自动自定义克/液体')
  expect(await phone.routes()).toEqual(['Main', 'MyIngredientLibrary'])
  // The list has one body, which proves the single request, and toEqual allows no further fields
  // in it.
  expect(sandbox.control.bodies(ADD)).toEqual([
    {
      ...{ side: 1, merchant: true, customized: 1, ingredientCode: '', ingredientName: '秘制酱(辣)' },
      ...{ ingredientState: 2, ingredientType: 1, auto: 1, ingredientUnit: '克' },
    },
  ])

  // The same name a second time is turned down, and the user stays on the name form instead of
  // being led on.
  await button(phone, '新建食材').click()
  await name.fill('秘制酱(辣)')
  await button(phone, '创建“秘制酱(辣)”').click()
  await expect(page.getByText('你已添加, 请勿重复提交')).toBeVisible()
  expect((await phone.routes()).at(-1)).toBe('InputIngredientName')
})

test('an addition has the kind of its tab, whatever an earlier one left, and shows even when the form was left early', async ({
  phone,
}) => {
  const { page, sandbox } = phone
  await openLibrary(phone)
  await page.getByRole('tab', { name: '食材', exact: true }).click()
  // Puts leftovers of another screen into the store: a different kind and a combination code. The
  // request checked at the end must contain neither.
  await phone.dispatch({ type: 'customIngredientLibrary/updateState', payload: { ingredientType: 1, combinationCode: 'of a picker' } })
  await button(phone, '新建食材').click()
  await page.getByPlaceholder('请填写食材名称…').fill('莲藕')
  await page.getByRole('radio', { name: '莲藕' }).click()
  await button(phone, '下一步').click()

  // Keeps the addition pending while the form is left.
  const answer = sandbox.control.holdAnswer(ADD)
  await button(phone, '确定').click()
  // Counted while the answer is held, so the two further list requests expected below come after
  // it.
  const loads = sandbox.control.requests(LIST).length
  const before = ['Main', 'MyIngredientLibrary', 'InputIngredientName']
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(before)
  answer()
  await expect.poll(() => sandbox.control.requests(LIST).length).toBe(loads + 2)
  // The late answer must not go back once more on its own, since the user has already left the
  // form and that step would close the name screen.
  expect(await phone.routes()).toEqual(before)
  await page.keyboard.press('Escape')
  await expect(rowOf(phone, '莲藕')).toContainText('官方')
  const sent = sandbox.control.requests(ADD)[0]?.body
  expect(sent).toMatchObject({ customized: 0, ingredientType: 0, auto: 0 })
  expect(sent).not.toHaveProperty('combinationCode')
})

test('feeding modes change, and items go unless a recipe uses them', async ({ phone }) => {
  const { page, sandbox } = phone
  await openLibrary(phone)
  await rowOf(phone, '自制葱油').getByText('手动').click()
  await button(phone, '自动').click()
  await expect(rowOf(phone, '自制葱油')).toContainText('自动')

  // In the first case the server refuses, so one row is left and the question stays open. The
  // other two remove their rows.
  const cases = [
    { name: '招牌红油', action: '删除', question: '确定要删除?', outcome: '该用料已被菜谱使用，无法删除', left: 1 },
    { name: '生抽', action: '移除', question: '确定要移除?', outcome: '移除成功', left: 0 },
    { name: '饺子蘸料', action: '已引用', question: '确定要删除?', outcome: '删除成功', left: 0 },
  ]
  for (const { name, action, question, outcome, left } of cases) {
    await rowOf(phone, name).getByRole('button', { name: action }).click()
    await expect(page.getByText(question)).toBeVisible()
    await button(phone, '确定').click()
    await expect(page.getByText(outcome)).toBeVisible()
    // After a refusal the dialog has to be closed by hand, or it would cover the row that the next
    // round presses.
    if (left) await button(phone, '取消').click()
    await expect(rowOf(phone, name)).toHaveCount(left)
  }
  // The last request belongs to the item whose button says 已引用, and it carries that item's own
  // value of customized.
  expect(sandbox.control.requests('/recipe/user/ingredient/del').at(-1)?.body).toMatchObject({ merchant: true, customized: 3 })
})

test('the list pages from 0, and a search that is cleared starts over', async ({ phone }) => {
  const { page, sandbox } = phone
  await openLibrary(phone)
  // The wheel acts on what lies under the mouse, so the pointer has to be over the list first.
  await rowOf(phone, '招牌红油').hover()
  await page.mouse.wheel(0, 3000)
  await expect(rowOf(phone, '芝麻酱')).toBeAttached()

  await page.getByPlaceholder('输入调料进行搜索…').fill('没有的')
  await expect(page.getByText('调料为空')).toBeVisible()
  await button(phone, '清空').click()
  await expect(rowOf(phone, '招牌红油')).toBeVisible()
  // Requests for the other kind are dropped by returning an empty array to flatMap. What remains
  // is the opening (0), the scroll (1), the search (0) and the cleared search (0), as strings
  // because they come from the query.
  const pages = sandbox.control.requests(LIST).flatMap(({ query }) => (query.ingredientType === '1' ? query.page : []))
  expect(pages).toEqual(['0', '1', '0', '0'])
})

test('the tab that stayed open follows what was removed from the home page', async ({ phone, page }) => {
  const bottomTab = (name: string) => page.getByRole('tab', { name, exact: true }).click()
  // The library can be open twice, in the bottom tab and above the home page, so rows of the
  // covered one are filtered out.
  const shown = (name: string) => rowOf(phone, name).filter({ visible: true })
  await phone.openSignedIn('noodle')
  await bottomTab('菜谱管理')
  await bottomTab('食材库')
  await expect(shown('生抽')).toBeVisible()
  await bottomTab('首页')
  await button(phone, '商家食材').click()
  await shown('生抽').getByRole('button', { name: '移除' }).click()
  await button(phone, '确定').click()
  await expect(shown('生抽')).toHaveCount(0)
  await page.keyboard.press('Escape')
  await bottomTab('菜谱管理')
  // Waits for a row that must be there before looking for the removed one. On a list still empty,
  // the count of 0 would pass for the wrong reason.
  await expect(shown('招牌红油')).toBeVisible()
  await expect(shown('生抽')).toHaveCount(0)
})

test('who may only look can change nothing', async ({ phone }) => {
  const { page, sandbox } = phone
  await openLibrary(phone, sandbox.control.addAccount({ permissions: ['rapp_my_ingredients_library'] }).username)
  // Pressing the row shows that it opens no way to change the item either.
  await rowOf(phone, '招牌红油').click()
  await expect(page.getByRole('button', { name: /新建食材|删除|取消/ })).toHaveCount(0)
})
