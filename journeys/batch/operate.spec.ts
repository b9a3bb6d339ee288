/*
 * Runs the batch operations on ticked recipes, from drafts and deletion to sharing, copying and
 * handing over the edit right. Tests prepare the sandbox world or its faults, tick rows, confirm,
 * and then check the screen along with the requests that were sent. Sharing and copying run as
 * tasks whose state the app reads at `TASK`, so `keepWorking` and one-time faults there decide how
 * long a task lasts and what a read of it returns. Held answers let a test act while a request is
 * still open.
 */
import { kitchenIn, liveRecipes, recipeNamed } from '../../sandbox/recipes/kitchens'
import { expect, type Phone, test } from '../phone'
import { LIST } from '../recipes/recipePage'
import { batchPage, TASK } from './batchPage'

/** The task under way goes on until the function that this gives is called. */
function keepWorking({ sandbox: { control } }: Phone) {
  control.answerWith(TASK, { taskState: 'TASK_STATUS_DEALING' })
  return control.clearFaults
}

for (const language of ['zh', 'en'] as const) {
  test(`ten formal recipes become drafts, and an eleventh is refused (${language})`, async ({ phone }) => {
    const app = batchPage(phone, language)
    await app.open()
    await app.openBatch('设置草稿')
    // A page size of 30 tells the batch screen's request apart from others to the same path.
    // Exactly one is expected, and it covers statuses 0 and 1.
    expect(app.sent(LIST).filter((body) => (body as { size: number }).size === 30)).toMatchObject([{ recipeStatusIn: [0, 1] }])
    await app.tick('快捷选择').click()
    // The quick selection has filled the limit of ten with rows 0 to 9, so position 10 is the
    // eleventh dish and is refused.
    await app.tickRows(10)
    await expect(phone.page.getByText(app.t('一次最多选择{{num}}条进行操作').replace('{{num}}', '10'))).toBeVisible()

    await app.button('设为草稿').click()
    await expect(app.dialog).toContainText(`${app.t('设置成功：')}10${app.t('设置失败：')}0`)
    await app.answer('我知道了')
    await expect(app.row('番茄炒蛋')).toHaveCount(0)
    await expect(app.button('设为草稿')).toBeDisabled()
    await phone.page.keyboard.press('Escape')
    await expect(app.row('番茄炒蛋')).toContainText(app.t('草稿'))
  })
}

test('the quick selection deletes exactly what is ticked', async ({ phone }) => {
  const app = batchPage(phone)
  const ids = liveRecipes(kitchenIn(phone.sandbox.world, '1003')).map(({ merchantRecipeId }) => merchantRecipeId)
  await app.open('chain')
  await app.openBatch('删除')
  // The order of ticking matters, because the request below lists the ids in that order: 2, 0,
  // then what the quick selection adds.
  await app.tickRows(2, 0)
  await app.tick('快捷选择').click()
  await expect(app.count('30/50')).toBeVisible()
  // Row 5 is already ticked, so this click unticks it and 29 are left. The next page then fills
  // the selection up to 50 without taking row 5 again.
  await app.tickRows(5)
  await app.loadPages(LIST, 2)
  await expect(app.count('50/50')).toBeVisible()

  await app.button('删除').click()
  await app.answer('确定')
  await expect(app.dialog).toContainText('删除成功：50删除失败：0')
  // Five ids from rows 2, 0, 1, 3 and 4, then rows 6 to 50, which are 45: 50 in all, with row 5
  // left out.
  const ticked = [ids[2], ids[0], ids[1], ids[3], ids[4], ...ids.slice(6, 51)]
  expect(app.sent('/recipe/orgRecipe/recipe/delete')).toEqual([{ merchantRecipeIds: ticked }])
})

test('during a slow search nothing is ticked or deleted, and the quick selection takes only what it shows', async ({ phone }) => {
  const app = batchPage(phone)
  await app.open()
  await app.openBatch('删除')
  await app.tickRows('番茄炒蛋')
  // The search's answer is held until `release` is called, so the steps between see the list while
  // it loads.
  const release = phone.sandbox.control.holdAnswer(LIST)
  await app.search('牛肉')
  await expect(app.boxes).toHaveCount(0)
  await expect(app.button('删除')).toBeDisabled()
  await app.tick('快捷选择').click()
  release()
  await expect(app.boxes.first()).toContainText('牛肉')
  // Still 1: the press on the quick selection during loading took nothing, and the earlier tick on
  // 番茄炒蛋 outlived the search.
  await expect(app.count('1/50')).toBeVisible()

  const found = liveRecipes(kitchenIn(phone.sandbox.world, '1001')).filter(({ recipeName }) => recipeName.includes('牛肉')).length
  await app.tick('快捷选择').click()
  // 番茄炒蛋 doesn't contain 牛肉, so the finds add to the one tick without overlap.
  await expect(app.count(`${1 + found}/50`)).toBeVisible()
  await app.search('没有这道菜')
  await expect(app.text('无相关菜谱')).toBeVisible()
  await expect(app.count(`${1 + found}/50`)).toBeVisible()
  await expect(app.tick('快捷选择')).not.toBeChecked()
})

test('dishes that were searched for one by one are deleted together, and ticked no more although no answer came', async ({ phone }) => {
  const app = batchPage(phone)
  const names = ['番茄炒蛋', '宫保鸡丁', '麻婆豆腐']
  const path = '/recipe/orgRecipe/recipe/delete'
  const merchantRecipeIds = names.map((name) => recipeNamed(phone.sandbox.world, name).merchantRecipeId)
  await app.open()
  await app.openBatch('删除')
  for (const name of names) {
    await app.search(name)
    // Waits until the boxes of other dishes are gone, so the tick lands on the list of this
    // search.
    await expect(app.boxes.filter({ hasNotText: name })).toHaveCount(0)
    await app.tickRows(name)
  }
  // The answer to the deletion never arrives, yet the dishes must leave the list and lose their
  // ticks, or a second press would ask for them again.
  phone.sandbox.control.addFault({ path, lost: true })
  await app.button('删除').click()
  await app.answer('确定')
  await expect(app.row('麻婆豆腐')).toHaveCount(0)
  await app.answer('取消')
  await expect(app.button('删除')).toBeDisabled()
  expect(app.sent(path)).toEqual([{ merchantRecipeIds }])
})

test('the bin restores what it can and names the rest', async ({ phone }) => {
  const app = batchPage(phone)
  const { recipes } = kitchenIn(phone.sandbox.world, '1001')
  // The bin's first two rows are expected to be the world's first two deleted recipes; the second
  // belongs to an organisation that no longer exists.
  const [kept, lost] = recipes.filter(({ deletedAt }) => deletedAt)
  await app.open()
  await app.openBatch('菜谱回收站')
  await app.tickRows(0, 1)
  await app.button('恢复').click()
  await app.answer('确认')
  await expect(app.dialog).toContainText(`菜谱：${lost!.recipeName}错误：所属组织已删除`)
  await expect(app.text('恢复成功')).toHaveCount(0)
  await app.answer('关闭')
  await expect(app.boxes).toHaveCount(11)
  await phone.page.keyboard.press('Escape')
  await app.search(kept!.recipeName)
  await expect(app.rows).toHaveText([new RegExp(kept!.recipeName)])
})

test('the list follows each filter, also without the creators and after a slow answer', async ({ phone }) => {
  const app = batchPage(phone)
  phone.sandbox.control.addFault({ path: '/recipe/orgRecipe/queryMyRecipeUserUid', status: 500 })
  await app.open()
  await app.openBatch('停用')
  // Delays the answer to the 正式 tick by 1.5 seconds, so it comes in after the answer to the later
  // search and must not replace it.
  phone.sandbox.control.addFault({ path: LIST, times: 1, late: 1500 })
  const slow = phone.page.waitForResponse((answer) => answer.url().endsWith(LIST) && answer.request().postDataJSON()?.recipeNameLike === '')
  await app.tick('正式').click()
  await app.search('红油')
  await slow
  await expect(app.boxes).toHaveText([/红油豆腐/])
  expect(app.sent(LIST).at(-1)).toMatchObject({ enabled: true, recipeStatusIn: [0, 1] })

  await app.tickRows(0)
  await app.button('停用').click()
  await expect(app.text('停用成功')).toBeVisible()
  await expect(app.text('无相关菜谱')).toBeVisible()
})

test("a store's account stops its own recipes, and can't tick the others", async ({ phone }) => {
  const app = batchPage(phone)
  await app.open('shop')
  await app.openBatch('停用')
  await app.tickRows('番茄炒蛋')
  await expect(app.text('没有该菜谱的修改权')).toBeVisible()
  await app.tick('快捷选择').click()
  // Loads up to the third page, so that the quick selection can pass over the recipes of others
  // and gather the six the store may change.
  await app.loadPages(LIST, 3)
  await expect(app.count('6/50')).toBeVisible()
  await app.button('停用').click()
  await expect(app.text('停用成功')).toBeVisible()
})

test('the owner stops a dish of an old version whose store is gone', async ({ phone }) => {
  const app = batchPage(phone)
  const dish = recipeNamed(phone.sandbox.world, '旧版糖醋里脊')
  Object.assign(dish, { orgId: '1001-closed', formerOrgName: '面馆老街店' })
  await app.open()
  await app.openBatch('停用')
  await app.search(dish.recipeName)
  await app.tickRows(dish.recipeName)
  await app.button('停用').click()
  await expect(app.text('停用成功')).toBeVisible()
})

test.describe('a share of three', () => {
  async function share(phone: Phone) {
    const app = batchPage(phone)
    await app.button('分享').click()
    await phone.page.getByRole('radio', { name: /饺子铺/ }).click()
    await app.button('确定').click()
  }
  test.beforeEach(async ({ phone }) => {
    const app = batchPage(phone)
    // The fourth dish can't be shared, so its tick is refused and the share in each test has
    // three.
    recipeNamed(phone.sandbox.world, '红烧牛肉面').shareable = false
    await app.open()
    await app.openBatch('分享菜谱')
    await app.tickRows('番茄炒蛋', '宫保鸡丁', '麻婆豆腐', '红烧牛肉面')
    await expect(app.text('抱歉，该菜谱类型无法分享')).toBeVisible()
  })

  test('can be left, and tells at its end what failed', async ({ phone }) => {
    const { world } = phone.sandbox
    // Task ids start at 0, a falsy value, so a check for a missing id mustn't take it for none.
    // `failing` maps a recipe name to the reason it fails with.
    Object.assign(world.tasks, { nextId: 0, failing: { 宫保鸡丁: '菜谱不存在' } })
    const endWork = keepWorking(phone)
    await share(phone)
    await expect(phone.page.getByRole('progressbar', { name: '菜谱分享中' })).toBeVisible()
    await phone.page.keyboard.press('Escape')
    await expect.poll(phone.routes).toEqual(['Main'])
    endWork()
    await expect(phone.page.getByRole('dialog', { name: '菜谱数据' })).toContainText('分享成功：2分享失败：1失败菜谱名称：宫保鸡丁')
    // New recipes stand at the front: 番茄炒蛋 was shared first and 麻婆豆腐 after it, so the later one
    // leads.
    expect(kitchenIn(world, '1002').recipes.slice(0, 2)).toMatchObject([{ recipeName: '麻婆豆腐' }, { recipeName: '番茄炒蛋' }])
  })

  test('that may have begun is not begun again unasked', async ({ phone }) => {
    const app = batchPage(phone)
    const path = '/recipe/merchant/recipe/batchShare'
    // The server gets the request but its answer is lost, so the app can't know whether the share
    // has begun.
    phone.sandbox.control.addFault({ path, times: 1, lost: true })
    await share(phone)
    await expect(app.text('当前网络不可用')).toBeVisible()
    await share(phone)
    await expect(app.dialog.filter({ hasText: '可能已经成功' })).toBeVisible()
    expect(app.sent(path)).toHaveLength(1)
    await app.answer('确认')
    await expect(app.text('批量分享成功')).toBeVisible()
    expect(app.sent(path)).toHaveLength(2)
  })

  test('is followed further after a read that fails, and not begun again', async ({ phone }) => {
    const app = batchPage(phone)
    const path = '/recipe/merchant/recipe/batchShare'
    // The first read of the task fails, and later ones get the unfinished state set by
    // `keepWorking`.
    phone.sandbox.control.addFault({ path: TASK, times: 1, status: 200, body: { code: 500, msg: '任务服务繁忙' } })
    const endWork = keepWorking(phone)
    await share(phone)
    await expect(app.text('任务服务繁忙')).toBeVisible()
    await expect(app.count('3/50')).toBeVisible()
    // The ticks are unchanged, so this press picks up the running task; the single request counted
    // at the end proves that it started no other.
    await share(phone)
    await expect(phone.page.getByRole('progressbar', { name: '菜谱分享中' })).toBeVisible()
    endWork()
    await expect(app.text('批量分享成功')).toBeVisible()
    await expect(app.button('分享')).toBeDisabled()
    expect(app.sent(path)).toHaveLength(1)
  })

  test('leaves the ticks that were made since it began', async ({ phone }) => {
    const app = batchPage(phone)
    phone.sandbox.control.addFault({ path: TASK, times: 1, status: 200, body: { code: 500, msg: '任务服务繁忙' } })
    const endWork = keepWorking(phone)
    await share(phone)
    await expect(app.text('任务服务繁忙')).toBeVisible()
    await app.tickRows('扬州炒饭')
    endWork()
    await expect(app.text('批量分享成功')).toBeVisible()
    // Four were ticked; the three that were shared lose their ticks, which leaves 扬州炒饭.
    await expect(app.count('1/50')).toBeVisible()
    await expect(app.row('扬州炒饭').getByRole('checkbox')).toBeChecked()
  })

  test('tells the counts when it breaks down half-way', async ({ phone }) => {
    // Two of three are done before the breakdown, so the third counts as failed.
    phone.sandbox.world.tasks.nextBreakdown = { after: 2, reason: '' }
    await share(phone)
    await expect(phone.page.getByRole('dialog', { name: '菜谱数据' })).toContainText('分享成功：2分享失败：1')
  })

  test('is no success when it breaks down', async ({ phone }) => {
    const app = batchPage(phone)
    // Breaking down after 0 recipes leaves no partial result to tell, so a plain error is shown.
    phone.sandbox.world.tasks.nextBreakdown = { after: 0, reason: '' }
    await share(phone)
    await expect(app.text('请求失败')).toBeVisible()
    await expect(app.text('批量分享成功')).toHaveCount(0)
  })
})

test('two recipes are copied once for other machines, however often the user presses', async ({ phone }) => {
  const app = batchPage(phone)
  const path = '/recipe/orgRecipe/recipe/batchCopy'
  await app.open()
  await app.openBatch('创建副本')
  await app.tickRows('番茄炒蛋', '宫保鸡丁')
  await app.button('下一步').click()
  await phone.page.getByRole('radio', { name: '滚筒炒菜机' }).click()
  const answer = phone.sandbox.control.holdAnswer(path)
  await app.button('确定').click()
  await expect.poll(() => app.sent(path)).toHaveLength(1)
  await app.button('跳过').click()
  answer()

  await expect(app.text('批量创建副本成功')).toBeVisible()
  await expect(app.row('宫保鸡丁-副本')).toContainText('滚筒炒菜机')
  expect(await phone.routes()).toEqual(['Main'])
  // The one request is that of 确定, with the chosen machine in it; the press on 跳过 sent nothing.
  expect(app.sent(path)).toMatchObject([{ deviceProduct: { productNames: ['滚筒炒菜机', '调料机'] } }])
})

test('copies are made once and told, although the user leaves, comes back and asks again', async ({ phone }) => {
  const app = batchPage(phone)
  const path = '/recipe/orgRecipe/recipe/batchCopy'
  await app.open()
  await app.openBatch('创建副本')
  await app.tickRows('番茄炒蛋')
  const answer = phone.sandbox.control.holdAnswer(path)
  // Both visits press through to the copy while the first answer is held, so the count must stay
  // at one the second time.
  for (let visit = 0; visit < 2; visit++) {
    await app.button('下一步').click()
    await app.button('跳过').click()
    await expect.poll(() => app.sent(path)).toHaveLength(1)
    await phone.page.keyboard.press('Escape')
    await expect.poll(phone.routes).toEqual(['Main', 'BatchOperation'])
  }
  await phone.page.keyboard.press('Escape')
  answer()
  await expect(app.text('批量创建副本成功')).toBeVisible()
  await expect(app.row('番茄炒蛋-副本')).toBeVisible()
  expect(app.sent(path)).toHaveLength(1)
})

test('copies whose progress could not be read close no screen at their end', async ({ phone }) => {
  const app = batchPage(phone)
  await app.open()
  await app.openBatch('创建副本')
  await app.tickRows('番茄炒蛋')
  await app.button('下一步').click()
  phone.sandbox.control.addFault({ path: TASK, times: 1, status: 200, body: { code: 500, msg: '任务服务繁忙' } })
  const endWork = keepWorking(phone)
  await app.button('跳过').click()
  await expect(app.text('任务服务繁忙')).toBeVisible()
  const machine = phone.page.getByRole('radio', { name: '滚筒炒菜机' })
  // By now the user works on the screen again, so the end of the copies may show its message but
  // must not close the screen or undo the choice.
  await machine.click()
  endWork()
  await expect(app.text('批量创建副本成功')).toBeVisible()
  await expect(machine).toBeChecked()
  expect(await phone.routes()).toEqual(['Main', 'BatchOperation', 'SelectDevicesOfCopy'])
})

test('copies that are done while the user searches join the search', async ({ phone }) => {
  const app = batchPage(phone)
  const path = '/recipe/orgRecipe/recipe/batchCopy'
  await app.open()
  await app.openBatch('创建副本')
  await app.tickRows('番茄炒蛋', '宫保鸡丁')
  const answer = phone.sandbox.control.holdAnswer(path)
  await app.button('下一步').click()
  await app.button('跳过').click()
  await expect.poll(() => app.sent(path)).toHaveLength(1)
  // Each Escape is followed by a wait for its routes, so the second press doesn't come before the
  // first screen has closed.
  for (const routes of [['Main', 'BatchOperation'], ['Main']]) {
    await phone.page.keyboard.press('Escape')
    await expect.poll(phone.routes).toEqual(routes)
  }
  await app.search('番茄')
  // The search must be in effect before the copies are released, or they would arrive in the full
  // list.
  await expect(app.rows.filter({ hasNotText: '番茄' })).toHaveCount(0)
  answer()
  await expect(app.row('番茄炒蛋-副本')).toBeVisible()
  await expect(app.rows.filter({ hasNotText: '番茄' })).toHaveCount(0)
})

test('recipes go to the stores of a region, and nowhere when it has none', async ({ phone }) => {
  const app = batchPage(phone)
  const path = '/recipe/orgRecipe/batchAssignUsable'
  const tickOrg = async (name: string) => {
    await phone.page.getByPlaceholder('输入组织名称搜索…').fill(name)
    await phone.page.keyboard.press('Enter')
    await phone.page.getByRole('checkbox', { name }).click()
  }
  await app.open()
  phone.sandbox.control.addFault({ path: '/catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeEdit', times: 1, status: 500 })
  await phone.navigate('BatchOperation', { type: 'Assign' })
  await app.tickRows('番茄炒蛋')
  await app.button('下一步').click()
  await tickOrg('西北筹备组')
  await app.button('确定').click()
  // 西北筹备组 has no stores, so the choice comes down to an empty list and no request is sent.
  await expect(app.text('未选中门店')).toBeVisible()
  expect(app.sent(path)).toEqual([])

  await tickOrg('华东区')
  await app.button('确定').click()
  await expect(app.text('操作成功')).toBeVisible()
  expect(await phone.routes()).toEqual(['Main'])
  const recipes = [{ recipeId: recipeNamed(phone.sandbox.world, '番茄炒蛋').recipeId, sourceOrgId: '1001-R' }]
  // The region counts as its stores, which have the odd numbers: 2 × 0 + 1 = 1 up to 2 × 11 + 1 =
  // 23, twelve in all.
  const targetOrgIds = Array.from({ length: 12 }, (_, at) => `1001-${2 * at + 1}`)
  expect(app.sent(path)).toEqual([{ recipes, targetOrgIds, merchantId: '1001' }])
})

test('recipes go only where the user may edit some, and every store that is ticked gets them', async ({ phone }) => {
  const app = batchPage(phone)
  recipeNamed(phone.sandbox.world, '番茄炒蛋').orgId = '1001-2'
  await app.open('south2')
  await phone.navigate('BatchOperation', { type: 'Assign' })
  await app.tickRows('番茄炒蛋')
  await app.button('下一步').click()
  await expect(app.tick('面馆第6店')).toBeDisabled()
  await expect(app.tick('华南区')).toBeDisabled()
  for (const name of ['面馆第2店', '面馆第4店']) await app.tick(name).click()
  await app.button('确定').click()
  await expect(app.text('操作成功')).toBeVisible()
  expect(app.sent('/recipe/orgRecipe/batchAssignUsable')).toMatchObject([{ targetOrgIds: ['1001-2', '1001-4'] }])
})

test('nothing is taken back before it is known whether each organisation keeps its own recipes', async ({ phone }) => {
  const app = batchPage(phone)
  const { control, world } = phone.sandbox
  world.merchants[0]!.recipeIsoMode = 1
  recipeNamed(world, '番茄炒蛋').usableBy = ['1001-S']
  await app.open()
  // Both failures are used up by the time the error shows, so the next press on 下一步 gets the mode
  // and opens the picker.
  control.addFault({ path: '/merchant/policy/merchant/getRecipeIsoMode', status: 500, times: 2 })
  await phone.navigate('BatchOperation', { type: 'Remove' })
  await app.tickRows('番茄炒蛋')
  await app.button('下一步').click()
  await expect(app.text('服务器发生错误')).toBeVisible()
  expect(await phone.routes()).toEqual(['Main', 'BatchOperation'])
  await app.button('下一步').click()
  // Stores that follow their parent can't lose its recipes, so the picker marks them.
  await expect(app.text('面馆第4店').locator('../..')).toContainText('已开启同步上级菜谱')
  // `../..` climbs two elements from the name to its row, because the mark stands beside the name
  // and not in it.
  await expect(app.text('面馆第6店').locator('../..')).not.toContainText('已开启同步上级菜谱')
  await app.tick('华南区').click()
  await app.button('确定').click()
  // Here the region is sent as itself, not as the stores below it, unlike when recipes are
  // assigned.
  await expect.poll(() => app.sent('/recipe/orgRecipe/batchRemoveUsable')).toMatchObject([{ orgIds: ['1001-S'] }])
})

test('the edit right goes to one organisation, and a refusal leaves the picker open', async ({ phone }) => {
  const app = batchPage(phone)
  const path = '/recipe/orgRecipe/updateRecipeEditableOrg'
  await app.open()
  await phone.navigate('BatchOperation', { type: 'RecipeAuth' })
  await app.tickRows('番茄炒蛋')
  await app.button('下一步').click()
  await phone.page.getByRole('checkbox', { name: '面馆第1店', exact: true }).click()
  phone.sandbox.control.addFault({ path, times: 1, status: 200, body: { code: 403, msg: '没有该组织的权限' } })
  await app.button('确定').click()
  await expect(app.text('没有该组织的权限')).toBeVisible()

  // Pressed again without a new tick: the choice has survived the refusal, and the fault was for
  // one request.
  await app.button('确定').click()
  await expect(app.text('修改成功')).toBeVisible()
  expect(await phone.routes()).toEqual(['Main'])
  expect(recipeNamed(phone.sandbox.world, '番茄炒蛋').orgId).toBe('1001-1')
})
