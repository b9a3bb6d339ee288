/*
 * Drives the batch pages in a browser against a sandbox whose records each test can change
 * directly. One journey converts recipes in bulk, the other three gather chosen specs into a
 * recipe that the editor then shows. A test takes its recipes from the world, brings the app to
 * the page with a navigation or a dispatched state, acts through batchPage, and then compares the
 * bodies that were sent or the stack of routes. Changes to the world reach the app only with its
 * next answer, so their place among the steps matters.
 */
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import { expect, test } from '../phone'
import { batchPage, TASK } from './batchPage'

const AGGREGATE = '/recipe/orgRecipe/recipe/agg'

test('a hundred recipes are converted, without those that cannot be or were unticked', async ({ phone }) => {
  const app = batchPage(phone)
  const [list, convert] = ['/recipe/recipe/k5r28/queryMyRecipe', '/recipe/recipe/k5r28/batchConvPower']
  const { recipes } = kitchenIn(phone.sandbox.world, '1003')
  // Both share the combination code of the first recipe, which matches itself, so the unticked one
  // is recipes[0] and the unfinished one the next of its kind.
  const [unticked, unfinished] = recipes.filter(({ combinationCode }) => combinationCode === recipes[0]!.combinationCode)
  // Without steps in any of its specs the recipe can't be converted. It has to happen before the
  // app opens, so that the first list already shows its box disabled.
  unfinished!.specs.forEach(({ program }) => (program.completeSteps = []))
  await app.open('chain')
  await phone.navigate('SelectRecipeConvert', { selectedAuthOrg: { key: '1003-2' } })
  await expect(app.boxes.nth(1)).toBeDisabled()
  await app.tick('快捷选择').click()
  await app.tickRows(0)
  await app.loadPages(list, 6)
  await expect(app.count('100/100')).toBeVisible()

  await app.button('立即转换').click()
  await app.answer('收起')
  await expect(phone.page.getByText('可在任务中心查看进度')).toBeVisible()
  const [{ orgId, recipeIds }] = app.sent(convert) as [{ orgId: string; recipeIds: number[] }]
  // The set counts distinct ids, so a repeated one could not help to make up the hundred.
  expect([orgId, new Set(recipeIds).size]).toEqual(['1003-2', 100])
  expect(recipeIds.filter((id) => id === unticked!.recipeId || id === unfinished!.recipeId)).toEqual([])
})

test('specs are gathered into the recipe of the editor once, also when a poll fails', async ({ phone }) => {
  const app = batchPage(phone)
  const { world, control } = phone.sandbox
  const [target, rice] = [recipeNamed(world, '番茄炒蛋'), recipeNamed(world, '扬州炒饭')]
  target.recipeStatus = -1
  const spec = (name: string) => app.row('扬州炒饭').getByRole('checkbox', { name, exact: true })
  await phone.openSignedIn('noodle')
  await phone.navigate('RecipeEdit', { recipeId: target.recipeId })
  await expect(app.text('中份').first()).toBeVisible()
  await phone.navigate('SelectRecipeSpec', { recipeId: target.recipeId, orgId: target.orgId, maxNum: 2 })
  // With maxNum 2 the third press is turned down with a message, and only the first two specs are
  // chosen.
  for (const name of ['10人份', '3人份', '小份']) await spec(name).click()
  await expect(app.text('最多选择2个规格')).toBeVisible()

  // The HTTP status stays 200 and the failure stands in the body. It happens once, so the second
  // press of the button gets through.
  control.addFault({ path: TASK, times: 1, status: 200, body: { code: 500, msg: '任务服务繁忙' } })
  await app.button('下一步').click()
  await expect(app.text('任务服务繁忙')).toBeVisible()
  await app.button('下一步').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  await expect.poll(async () => JSON.stringify((await phone.state()).recipe)).toContain('10人份')
  const specIds = [rice.specs[4]!.specId, rice.specs[3]!.specId]
  // One body after two presses: the retry goes on with the task that was begun instead of starting
  // another. The ids keep the order of the presses, index 4 before 3.
  expect(app.sent(AGGREGATE)).toEqual([{ merchantId: '1001', recipeName: '', recipeId: target.recipeId, orgId: '1001-R', specIds }])
  expect(app.sent('/recipe/recipe/modifyRecord/create')).toEqual([{ recipeId: target.recipeId, modifyType: 24 }])
})

test('a chosen spec whose recipe was deleted makes room for another, and the rest is gathered', async ({ phone }) => {
  const app = batchPage(phone)
  const { world } = phone.sandbox
  const [target, rice] = [recipeNamed(world, '番茄炒蛋'), recipeNamed(world, '扬州炒饭')]
  const others = app.rows.filter({ hasNotText: rice.recipeName })
  await phone.openSignedIn('noodle')
  await phone.dispatch({
    type: 'recipe/updateState',
    payload: { recipeData: { deviceProduct: { combinationCode: target.combinationCode } } },
  })
  await phone.navigate('SelectRecipeSpec', { recipeName: '拼盘', orgId: target.orgId, maxNum: 2 })
  await app.row(rice.recipeName).getByRole('checkbox').first().click()
  await others.nth(0).getByRole('checkbox').first().click()
  rice.deletedAt = world.now()
  await app.search('')
  await expect(app.row(rice.recipeName)).toHaveCount(0)
  // Two specs were chosen already, so this third one is accepted only if that of the deleted
  // recipe has left the choice.
  await others.nth(1).getByRole('checkbox').first().click()
  await expect(others.nth(1).getByRole('checkbox').first()).toBeChecked()
  await expect(app.count('2/2')).toBeVisible()
  await app.button('下一步').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
})

test('a new recipe of a personal space opens in the editor, with a word about a spec that failed', async ({ phone }) => {
  const app = batchPage(phone)
  const { world } = phone.sandbox
  const { combinationCode } = recipeNamed(world, '醋溜土豆丝', 'p4')
  await phone.openSignedIn('chef')
  await phone.dispatch({ type: 'recipe/updateState', payload: { recipeData: { deviceProduct: { combinationCode } } } })
  await phone.navigate('SelectRecipeSpec', { recipeName: '拼盘', orgId: '', maxNum: 2 })
  // The stove takes one spec only.
  await app.tickRows(0, 1)
  await app.button('下一步').click()
  await expect(app.text('请求失败')).toBeVisible()
  await expect(app.text('拼盘').first()).toBeVisible()
  expect(await phone.routes()).toEqual(['Main', 'RecipeEdit'])
})
