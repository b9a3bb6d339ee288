/*
 * Works the screens that keep recipe groups and put a recipe into them: naming, sorting, deleting
 * and ticking, for the merchant's groups and for those of a store. `name` fills the open dialog,
 * and `openForRecipe` loads a recipe before its screen opens. The journeys prepare the sandbox
 * world, in places let the server refuse, fail or answer late at a chosen moment, and compare the
 * rows shown with the stored groups or the requests sent.
 */
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import { drag } from '../finger'
import { expect, type Phone, test } from '../phone'
import { recipePage } from './recipePage'

const GROUPS = '/recipe/merchant/recipe/group'
const SELECT = '/recipe/v2/store/recipe/group/select'

async function name(phone: Phone, typed: string, language?: 'zh' | 'en') {
  // Does not wait for an outcome: a refused name leaves the dialog open, and the next call
  // replaces the text.
  await phone.page.getByRole('dialog').getByRole('textbox').fill(typed)
  await recipePage(phone, language).button('确定').click()
}

/** Opens a screen as the editor does, for 番茄炒蛋 of the groups 招牌菜 and 小炒. */
async function openForRecipe(phone: Phone, route: string, params: object) {
  const recipe = recipeNamed(phone.sandbox.world, '番茄炒蛋')
  await phone.openSignedIn('noodle')
  // The parameters name no recipe, so the screen depends on the details that are loaded into the
  // app's state here.
  await phone.dispatch({ type: 'recipe/getDetail', payload: { recipeId: recipe.recipeId } })
  await phone.navigate(route, params)
  return recipe
}

for (const language of ['zh', 'en'] as const) {
  test(`a group needs a short name of its own, and there are at most 50 (${language})`, async ({ phone }) => {
    const { open, rows, text, button, pick, sent } = recipePage(phone, language)
    const { groups } = kitchenIn(phone.sandbox.world, '1002')
    // 47 more groups leave room for a single one, so the creation below reaches 50.
    for (let id = -47; id < 0; id++) groups.push({ id, groupName: `组${-id}` })
    await open('noodle', '1002')
    await button('菜谱管理').click()
    await pick('商家分组管理')
    await button('新增分组').click()
    // An ideographic and a plain space count as empty, nine characters pass the limit by one, and
    // 凉菜 is there already.
    for (const [typed, refusal] of [
      ['\u3000 ', '分组名称不能为空'],
      ['一二三四五六七八九', '最多限制8个字'],
      ['凉菜', '该分组已存在'],
    ] as const) {
      await name(phone, typed, language)
      await expect(text(refusal)).toBeVisible()
    }
    // Refuses one creation. The typed text stays as it was, spaces included, and the next press
    // sends it again.
    phone.sandbox.control.refuse(`${GROUPS}/create`, 'busy', 1)
    await name(phone, ' 一二三四五六七八 ', language)
    await expect(text('busy')).toBeVisible()
    await expect(phone.page.getByRole('textbox')).toHaveValue(' 一二三四五六七八 ')
    await button('确定').click()
    await expect(phone.page.getByRole('dialog')).toBeHidden()
    await expect(rows.filter({ hasText: '一二三四五六七八' })).toHaveCount(1)
    await button('新增分组').click()
    await expect(text('最多50个分组')).toBeVisible()
    const request = { merchantId: '1002', groupName: '一二三四五六七八' }
    // Two requests, the refused and the accepted: the names turned down by the app itself were not
    // sent, and the spaces are cut off.
    expect(sent(`${GROUPS}/create`)).toEqual([request, request])
  })
}

test('a dragged order stays only when the server has taken it, and so does a deletion', async ({ phone }) => {
  const { page, sandbox } = phone
  const { rows, row, text, button } = recipePage(phone)
  const dragFirstDown = async () => {
    await button('删除').first().click({ trial: true })
    // From the middle of the first row to 2.5 heights, which is two rows further down.
    const { y, height } = (await rows.first().boundingBox())!
    await drag(page, { x: 360, y: y + height / 2 }, { x: 360, y: y + height * 2.5 }, 300)
  }
  await phone.openSignedIn('noodle')
  await phone.navigate('MerchantGroupManage', { canSelect: false })
  await button('管理分组').click()
  sandbox.control.refuse(`${GROUPS}/updateGroupSort`, undefined, 1)
  await dragFirstDown()
  await expect(text('保存失败')).toBeVisible()
  await expect(rows).toContainText(['招牌菜', '小炒', '主食', '素菜', '夜宵'])

  await dragFirstDown()
  await expect.poll(() => kitchenIn(sandbox.world, '1001').groups[0]!.groupName).toBe('小炒')
  await button('删除').last().click()
  await button('确认').click()
  await expect(row('夜宵')).toBeHidden()
  await button('返回').click()
  // Left and opened anew, to see whether order and deletion last beyond the screen on which they
  // were made.
  await phone.navigate('MerchantGroupManage', { canSelect: false })
  await expect(rows).toHaveText(['小炒', '主食', '招牌菜', '素菜'])
})

test('a finger moves the group that it has taken hold of, though the list is read again meanwhile', async ({ phone }) => {
  const { page, sandbox } = phone
  const { rows, button } = recipePage(phone)
  const kitchen = kitchenIn(sandbox.world, '1001')
  const SET_DRAFT = '/recipe/orgRecipe/recipe/setDraft'
  await phone.openSignedIn('noodle')
  await phone.navigate('MerchantGroupManage', { canSelect: false })
  await button('管理分组').click()
  await button('删除').first().click({ trial: true })
  // 小炒 is second; from 0.5 to 2.7 heights it passes two rows, 主食 and 素菜.
  const { y, height } = (await rows.filter({ hasText: '小炒' }).boundingBox())!
  await drag(page, { x: 360, y: y + height / 2 }, { x: 360, y: y + height * 2.7 }, 300, async () => {
    // A colleague deletes the first one, and a change whose answer gets lost has everything read again.
    kitchen.groups.shift()
    sandbox.control.addFault({ path: SET_DRAFT, lost: true, times: 1 })
    // Counted before the change, so that the poll below proves a new reading during the drag.
    const reads = sandbox.control.requests(`${GROUPS}/list`).length
    await phone.dispatch({ type: 'home/changeRecipeStateDraft', payload: { recipeId: 1, merchantRecipeId: 1 } })
    await expect.poll(() => sandbox.control.requests(`${GROUPS}/list`).length).toBeGreaterThan(reads)
  })
  // By position the second row would now be 主食, as the first group is gone; 小炒 is what must have
  // moved.
  await expect(rows).toContainText(['主食', '素菜', '小炒', '夜宵'])
  // The list also holds groups of stores, hence the first four.
  expect(kitchen.groups.slice(0, 4).map(({ groupName }) => groupName)).toEqual(['主食', '素菜', '小炒', '夜宵'])
})

test('each store has groups of its own', async ({ phone }) => {
  const { page } = phone
  const { rows, button, sent } = recipePage(phone)
  await phone.openSignedIn('noodle')
  await phone.navigate('StoreGroupManageV2', { canSelect: false })
  await expect(rows).toHaveText(['午市', '晚市'])
  await button('面馆第1店').click()
  await page.getByRole('radio', { name: '面馆第2店' }).click()
  await expect(rows).toHaveText(['外卖'])
  await button('新增分组').click()
  await name(phone, '堂食')
  await expect(rows).toHaveCount(2)
  expect(sent('/recipe/v2/store/recipe/group/create')).toEqual([{ storeId: '1001-2', groupName: '堂食' }])
})

for (const [route, params] of [
  ['GroupsAndTags', { showMerchantGroup: true }],
  ['MerchantGroupManage', { canSelect: true }],
] as const) {
  test(`ticks outlive a new group, and what is ticked is saved (${route})`, async ({ phone }) => {
    const { button, tick } = recipePage(phone)
    await openForRecipe(phone, route, params)
    await expect(button('保存')).toBeDisabled()
    // The recipe is in this group already, so the press takes the tick away.
    await tick('招牌菜').click()
    await tick('夜宵').click()
    await button('新增分组').click()
    await name(phone, '快手')
    // The new group comes in without a tick, and the list that grows must keep the unsaved ones.
    await expect(tick('快手')).not.toBeChecked()
    await expect(tick('夜宵')).toBeChecked()
    await button('保存').click()
    await expect.poll(phone.routes).toEqual(['Main'])
    const { groups } = kitchenIn(phone.sandbox.world, '1001')
    const { groupIds } = recipeNamed(phone.sandbox.world, '番茄炒蛋')
    expect(groups.filter(({ id }) => groupIds.includes(id)).map(({ groupName }) => groupName)).toEqual(['小炒', '夜宵'])
    expect((await phone.state()).recipe.recipeData.recipeGroups).toMatchObject([{ groupName: '小炒' }, { groupName: '夜宵' }])
  })
}

test('a tag that is saved on the way out leaves the groups alone while their list fails', async ({ phone }) => {
  const { page, sandbox } = phone
  const { button, sent } = recipePage(phone)
  const ofStore = kitchenIn(sandbox.world, '1001').groups.find(({ storeId }) => storeId)!
  // Added before the recipe is loaded, so its details contain a group of a store beside those of
  // the merchant.
  recipeNamed(sandbox.world, '番茄炒蛋').groupIds.unshift(ofStore.id)
  sandbox.control.addFault({ path: `${GROUPS}/list`, status: 500 })
  const { recipeId, groupIds, tagCodes } = { ...(await openForRecipe(phone, 'GroupsAndTags', { showMerchantGroup: true })) }
  await expect(button('加载失败,点击重新加载')).toBeVisible()
  await page.getByRole('tab', { name: '标签' }).click()
  await page.getByRole('checkbox', { checked: false }).last().click()
  await page.keyboard.press('Escape')
  await button('保存并退出').click()
  await expect.poll(phone.routes).toEqual(['Main'])

  const saves = sandbox.control.requests().filter(({ path }) => /updateAttributes|select$/.test(path))
  expect(saves.map(({ path }) => path)).toEqual(['/recipe/v2/recipe/updateAttributes', SELECT])
  expect(saves[0]!.body).toMatchObject({ recipeId, recipeTags: [...tagCodes, expect.any(String)] })
  // The tag is saved with the groups as they were, the store's included, although the list of
  // groups could not be read.
  expect(sent(SELECT)).toEqual([{ recipeId, groupIds }])
})

test('a name that is being typed is kept while a test ends badly, which is told afterwards', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, text, button, pick, rowAction, search } = recipePage(phone)
  sandbox.world.compileTime = 0
  await open()
  await search('未录完')
  // Keeps the answer back until `endTest` is called, so the test ends while the name is being
  // typed.
  const endTest = sandbox.control.holdAnswer('/recipe/orgRecipe/recipe/compile')
  await rowAction('未录完的土豆丝', '提交测试')
  await expect.poll(() => sandbox.control.requests('/recipe/orgRecipe/recipe/compile')).toHaveLength(1)
  await page.keyboard.press('Escape')
  await page.getByRole('tab', { name: '菜谱管理', exact: true }).click()
  await button('菜谱管理').click()
  await pick('商家分组管理')
  await button('新增分组').click()
  const field = page.getByRole('dialog').getByRole('textbox')
  await field.fill('深夜档')
  // Listened for before the answer is let go, or it could be missed; `finished` waits for its body
  // too.
  const ended = page.waitForResponse(/recipe\/compile$/)
  endTest()
  await (await ended).finished()
  await expect(field).toHaveValue('深夜档')
  await button('确定').click()
  // Told once the dialog is closed, so it does not push the typed name aside.
  await expect(text('测试未通过')).toBeVisible()
  await button('我知道了').click()
  await expect(text('深夜档')).toBeVisible()
})
