/*
 * Tries what a user can do with a single recipe from its row: edit, test, disable, delete, share
 * and convert it. Tests change the recipe in the sandbox's world while the page still shows the
 * old one, and hold answers back to fix the order of events; the function that holdAnswer returns
 * lets the answer go. Outcomes are read from the texts on screen, from the bodies sent and from
 * phone.routes, which tells whether a press has led to another screen. Holds and faults must be in
 * place before the press they are meant for.
 */
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import { answerNews } from '../controls'
import { expect, test } from '../phone'
import { recipePage } from './recipePage'

const ACTIONS = '/recipe/orgRecipe/recipe'

test('a draft that has become formal meanwhile asks before it is edited, as often as it is pressed', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, row, text, button, sent } = recipePage(phone)
  const question = text('当前菜谱已设置为正式菜谱，是否要设为草稿')
  await open('noodle', '1002')
  await expect(row('清炒时蔬')).toContainText('草稿')
  // Object.assign changes the sandbox's own recipe and returns it, so the server now has a formal
  // one while the page still shows a draft.
  const { merchantRecipeId } = Object.assign(recipeNamed(sandbox.world, '清炒时蔬', '1002'), { recipeStatus: 0 })
  await text('清炒时蔬').click()
  await expect(question).toBeVisible()
  // A click beside the question closes it without an answer, and the next press has to bring it up
  // again.
  await page.mouse.click(195, 60)
  await expect(question).toBeHidden()
  await text('清炒时蔬').click()
  await button('确认').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  // One body for two questions: the dismissed one has sent nothing.
  expect(sent(`${ACTIONS}/setDraft`)).toEqual([{ merchantRecipeIds: [merchantRecipeId] }])
})

test('who may not edit is shown a draft that has become formal, and told of one that has not', async ({ phone }) => {
  const { open, text, sent } = recipePage(phone)
  const { control, world } = phone.sandbox
  await open(control.addAccount({ without: ['rapp_my_recipe_test_update'] }).username)
  await text('小炒牛肉').click()
  await expect(text('该账号没有编辑菜谱的权限')).toBeVisible()
  // The page isn't told of this. The same press that was refused before now leads to the details,
  // so the status must have been asked for anew.
  recipeNamed(world, '小炒牛肉').recipeStatus = 1
  await text('小炒牛肉').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeDetail'])
  // Someone without the right to edit must not turn the formal recipe back into a draft by
  // pressing it.
  expect(sent(`${ACTIONS}/setDraft`)).toEqual([])
})

test('a formal recipe is edited only after a question, unless it has become a draft', async ({ phone }) => {
  const { open, text, button, rowAction, sent } = recipePage(phone)
  const dumplings = recipeNamed(phone.sandbox.world, '鲜肉水饺', '1002')
  // Set before the opening, so that the list is loaded with a formal recipe.
  dumplings.recipeStatus = 1
  await open('noodle', '1002')
  await expect(text('鲜肉水饺')).toBeVisible()
  // A colleague has tested it anew.
  dumplings.recipeStatus = 0
  await rowAction('鲜肉水饺', '编辑')
  // Status 0 brings the question just as 1 would; only -1, set below, lets the user straight in.
  await expect(text('编辑提示')).toBeVisible()
  await button('取消').click()
  dumplings.recipeStatus = -1
  await rowAction('鲜肉水饺', '编辑')
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeEdit'])
  // The list in the app's state has taken over the new status, although no request from here made
  // the recipe a draft.
  expect((await phone.state()).home.recipeList[0]!.recipeStatus).toBe(-1)
  expect(sent(`${ACTIONS}/setDraft`)).toEqual([])
})

test('who cancels while a recipe becomes a draft stays on the list', async ({ phone }) => {
  const { open, button, row, rowAction } = recipePage(phone)
  await open('noodle', '1002')
  // Keeps the change to a draft unanswered, so that 取消 can be pressed while it is under way.
  const answer = phone.sandbox.control.holdAnswer(`${ACTIONS}/setDraft`)
  await rowAction('鲜肉水饺', '编辑')
  await button('确认').click()
  await button('取消').click()
  answer()
  // Waiting for the row to change makes sure that the answer has been dealt with. Without this the
  // check of the routes could pass before a late jump to the editor.
  await expect(row('鲜肉水饺')).toContainText('草稿')
  expect(await phone.routes()).toEqual(['Main'])
})

test('a test tells of amounts that differ, of a recipe that fails it, and makes a formal one of a draft', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, row, text, button, search, rowAction, sent } = recipePage(phone)
  sandbox.world.compileTime = 0
  await open()
  await rowAction('小炒牛肉', '提交测试')
  // By then the user may be at work on another recipe.
  await expect(page.getByRole('dialog')).toContainText('小炒牛肉')
  // 500 g are preset and the steps use 450 g, so 50 g are left over and the user is asked before
  // the test goes on.
  await expect(page.getByRole('dialog')).toContainText('牛肉：预设用量500克，步骤内已用450克')
  await button('继续提交测试').click()
  await expect(text('测试成功')).toBeVisible()
  await expect(row('小炒牛肉')).not.toContainText('草稿')
  const { merchantRecipeId } = recipeNamed(sandbox.world, '小炒牛肉')
  // A single body shows that nothing was sent for testing before the user agreed.
  expect(sent(`${ACTIONS}/compile`)).toEqual([{ merchantRecipeIds: [merchantRecipeId], enableEmptyCopies: true }])

  await search('未录完')
  // Waits until the search has taken effect, so that the menu isn't opened in a list about to
  // change.
  await expect(row('小炒牛肉')).toBeHidden()
  await rowAction('未录完的土豆丝', '提交测试')
  await expect(text('测试未通过')).toBeVisible()
})

test('as long as a recipe is tested nothing opens it for editing; after that it asks about a draft', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, text, button, rowAction } = recipePage(phone)
  const beef = recipeNamed(sandbox.world, '小炒牛肉')
  const notice = text('测试提交中...')
  const leaveTest = async () => {
    await expect(notice).toBeVisible()
    await page.keyboard.press('Escape')
    await expect(notice).toBeHidden()
    await page.getByRole('tab', { name: '菜谱管理' }).click()
  }
  // The press is already under way when it is handed in. Refused means that the notice comes back,
  // goes away by itself, and the routes are what they were.
  const isRefused = async (press: Promise<void>, ...routes: string[]) => {
    await press
    await expect(notice).toBeVisible()
    await expect(notice).toBeHidden()
    expect(await phone.routes()).toEqual(['Main', ...routes])
  }
  sandbox.world.compileTime = 0
  await open()
  // A test has two stretches of waiting, for the comparison of amounts and for the test itself.
  // Each is held, so that editing can be tried in both.
  const checked = sandbox.control.holdAnswer('/recipe/v2/recipe/ingredient/getInconsistent')
  const tested = sandbox.control.holdAnswer(`${ACTIONS}/compile`)
  await rowAction('小炒牛肉', '提交测试')
  await leaveTest()
  await isRefused(text('小炒牛肉').click())
  checked()
  await answerNews(button('继续提交测试'))
  await leaveTest()
  // What is held back is only the answer.
  await expect.poll(() => beef.recipeStatus).toBe(0)
  // A draft would open for editing without a question, so a refusal from here on can only come
  // from the test still running.
  beef.recipeStatus = -1
  await phone.navigate('OrgRecipeManager', { orgId: '1001-R', orgType: 10, orgName: '面馆', isLeaf: false, isTop: true })
  // The lock has to hold on other screens too, here in the recipes of an organisation and below on
  // the page of the recipe.
  await isRefused(rowAction('小炒牛肉', '编辑'), 'OrgRecipeManager')
  await phone.navigate('RecipeDetail', { recipeId: beef.recipeId })
  await isRefused(button('编辑菜谱').click(), 'OrgRecipeManager', 'RecipeDetail')

  // Back to the tested status before the answer is let go, so that the server agrees with the
  // outcome.
  beef.recipeStatus = 0
  // The page can't be read again.
  sandbox.control.refuse('/recipe/merchant/recipe/getDetail')
  tested()
  await expect(text('测试成功')).toBeVisible()
  // The details are refused by now, so the page can know that the recipe is formal only from the
  // outcome of the test.
  await button('编辑菜谱').click()
  await expect(text('编辑提示')).toBeVisible()
  await button('取消').click()
  await phone.navigate('Main')
  await rowAction('小炒牛肉', '编辑')
  await expect(text('编辑提示')).toBeVisible()
})

test('a long list of differing amounts leaves its buttons in view on a small phone, and takes 60 % of a tall one', async ({
  phone,
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const { open, rowAction, button } = recipePage(phone)
  // The names run from 配菜0 to 配菜29, so 配菜29 is the last entry and can be reached only by scrolling
  // if the list is cut off.
  const differing = Array.from({ length: 30 }, (_, at) => ({ specName: '标准份', ingredientName: `配菜${at}`, presetQuantity: 5 }))
  phone.sandbox.control.answerWith('/recipe/v2/recipe/ingredient/getInconsistent', differing)
  await open()
  await rowAction('小炒牛肉', '提交测试')
  // A ratio of 1 asks for the whole element in view, not just an edge of it.
  for (const part of [page.getByText('温馨提示'), button('继续提交测试')]) await expect(part).toBeInViewport({ ratio: 1 })
  await page.getByText('配菜29').scrollIntoViewIfNeeded()
  await expect(page.getByText('配菜29')).toBeInViewport()
  await page.setViewportSize({ width: 390, height: 1000 })
  const listHeight = () =>
    page.getByText('配菜29').evaluate((part) => {
      // Climbs from the text to the nearest parent that scrolls. Its clientHeight is the part in
      // view, not the length of the content.
      while (getComputedStyle(part).overflowY !== 'auto') part = part.parentElement!
      return part.clientHeight
    })
  // At most 600 of the 1000 pixels. It is polled because the layout may follow the new size a
  // little later.
  await expect.poll(listHeight).toBeLessThanOrEqual(0.6 * 1000)
})

for (const language of ['zh', 'en'] as const) {
  test(`a recipe is disabled or deleted after a question, and only when the server has done it (${language})`, async ({ phone }) => {
    const { page, sandbox } = phone
    const { t, open, rows, text, button, rowAction, sent } = recipePage(phone, language)
    await open('noodle', '1002')
    const { merchantRecipeId } = recipeNamed(sandbox.world, '鲜肉水饺', '1002')
    // The first attempt gets a regular answer that counts one failure. The app has to read the
    // counts, not just see that an answer came.
    sandbox.control.answerWith(`${ACTIONS}/delete`, { success: 0, fail: 1 }, 1)
    await rowAction('鲜肉水饺', '删除')
    // The question stays open after the failure, so the second round presses 确认 again without
    // going through the menu.
    for (const outcome of ['删除失败', '删除成功']) {
      await button('确认').click()
      await expect(text(outcome)).toBeVisible()
    }
    // The count behind the title goes from 3 to 2 only after the attempt that succeeded.
    await expect(page.getByRole('heading', { name: t('菜谱列表') })).toHaveText(`${t('菜谱列表')}2`)
    expect(sent(`${ACTIONS}/delete`)[1]).toEqual({ merchantRecipeIds: [merchantRecipeId] })

    await rowAction('炝拌土豆丝', '停用')
    await expect(text('本账号暂未绑定店铺,无法启用')).toBeVisible()
    // Without a store this press changes nothing: the recipe is still in the list for the same
    // action below. Once the state has a store, that action takes it away and leaves one row.
    await button('确认').click()
    await phone.dispatch({ type: 'user/updateState', payload: { storeInfo: { store_id: '1002-1' } } })
    await rowAction('炝拌土豆丝', '停用')
    await button('确认').click()
    await expect(rows).toHaveCount(1)
  })
}

test('a test and a conversion go on when the user leaves before the server has begun, and another conversion has to wait', async ({
  phone,
}) => {
  const { page, sandbox } = phone
  const { open, button, text, search, rowAction, sent } = recipePage(phone)
  const [check, convert] = ['/recipe/v2/recipe/ingredient/getInconsistent', '/recipe/recipe/k5r28/batchConvPower']
  const backToList = () => page.getByRole('tab', { name: '菜谱管理' }).click()
  await open()
  await search('试做')
  // Held so that the user is gone before the comparison of amounts has been answered.
  const begins = sandbox.control.holdAnswer(check)
  await rowAction('试做香菇青菜', '提交测试')
  await expect(text('测试提交中...')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(text('测试提交中...')).toBeHidden()
  begins()
  // The test itself must still be sent after the user has left.
  await expect.poll(() => sent('/recipe/orgRecipe/recipe/compile')).toHaveLength(1)
  // isVisible looks once and doesn't wait, so this says that the notice isn't back at this moment.
  expect(await text('测试提交中...').isVisible()).toBe(false)
  await expect(text('测试未通过')).toBeVisible()
  await answerNews(button('我知道了'))

  sandbox.world.compileTime = 0
  await backToList()
  await search('')
  // The same again with a recipe whose amounts differ: the question has to reach the user although
  // the notice was left.
  const checked = sandbox.control.holdAnswer(check)
  await rowAction('小炒牛肉', '提交测试')
  await expect(text('测试提交中...')).toBeVisible()
  await page.keyboard.press('Escape')
  checked()
  await answerNews(button('继续提交测试'))
  await expect(text('测试成功')).toBeVisible()

  await backToList()
  // The first conversion stays unanswered while the user leaves it and presses for a second one.
  const begun = sandbox.control.holdAnswer(convert)
  await rowAction('番茄炒蛋', '跨设备转换')
  await expect(text('正在处理')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(text('正在处理')).toBeHidden()
  await backToList()
  await rowAction('扬州炒饭', '跨设备转换')
  await expect(text('正在处理')).toBeVisible()
  begun()
  await expect(text('转换进度')).toBeVisible()
  // Progress is shown and yet only one request went out, so the second press has started nothing
  // of its own.
  expect(sent(convert)).toHaveLength(1)
})

test('a personal space searches for whom it shares with', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, text, button, rowAction, sent } = recipePage(phone)
  await open('chef')
  await rowAction('醋溜土豆丝', '分享菜谱')
  await button('确定').click()
  await expect(text('请先选择分享对象')).toBeVisible()
  // No list of spaces is fetched before the user has searched for something.
  expect(sent('/catering-auth/space/merchant/share/list')).toEqual([])

  // The blanks around the name must not keep the space from being found.
  await page.getByPlaceholder('请输入姓名、账号或手机号进行搜索').fill(' 饺子 ')
  await page.keyboard.press('Enter')
  await page.getByRole('radio', { name: '饺子铺' }).click()
  await button('确定').click()
  await expect(text('分享成功')).toBeVisible()
  const { recipeId } = recipeNamed(sandbox.world, '醋溜土豆丝', 'p4')
  expect(sent('/recipe/merchant/recipe/share')).toEqual([{ merchantId: '1002', recipeId }])
  // The shared recipe arrives at the head of the other kitchen's list.
  expect(kitchenIn(sandbox.world, '1002').recipes[0]!.recipeName).toBe('醋溜土豆丝')
})

test('where each store keeps its own recipes, a conversion first asks who gets the result', async ({ phone }) => {
  const { open, text, button, tick, rowAction, sent } = recipePage(phone)
  const { recipeId } = recipeNamed(phone.sandbox.world, '鲜肉水饺', '1002')
  // The first request for this setting fails, and the question about the store has to come all the
  // same.
  phone.sandbox.control.addFault({ path: '/merchant/policy/merchant/getRecipeIsoMode', status: 500, times: 1 })
  await open('noodle', '1002')
  await rowAction('鲜肉水饺', '跨设备转换')
  await tick('饺子铺车站店').click()
  await button('确定').click()
  await expect(text('大份')).toBeVisible()
  // The result is shown on the list itself; no other screen opens.
  expect(await phone.routes()).toEqual(['Main'])
  expect(sent('/recipe/recipe/k5r28/batchConvPower')).toEqual([{ merchantId: '1002', orgId: '1002-2', recipeIds: [recipeId] }])
})

test("what a store's account converts of the merchant's recipes goes to its own store", async ({ phone }) => {
  const { open, text, rowAction, sent } = recipePage(phone)
  await open('shop')
  await rowAction('番茄炒蛋', '跨设备转换')
  await expect(text('转换进度')).toBeVisible()
  // Nobody was asked for a store here, so the app has put in the account's own.
  expect(sent('/recipe/recipe/k5r28/batchConvPower')).toMatchObject([{ orgId: '1001-1' }])
})

test('a conversion is followed to its end, which is told of a collapsed one too', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, rows, text, button, rowAction } = recipePage(phone)
  const READ = '/task-backend/merchant/task/get'
  const reads = () => sandbox.control.requests(READ)
  // Makes 0 the first task's id. A check that takes 0 for a missing id would stop the following of
  // the task, hence the look at the query below.
  sandbox.world.tasks.nextId = 0
  // The counts come as JSON inside a string: 2 of 3 done is shown as 67%.
  const running = { taskState: 'TASK_STATUS_DEALING', taskResponse: '{"success":2,"total":3}' }
  sandbox.control.answerWith(READ, running)
  await page.clock.install()
  await open()
  await rowAction('番茄炒蛋', '跨设备转换')
  await expect(text('转换进度')).toBeVisible()
  await expect(text('67%')).toBeVisible()
  expect(reads()[0]!.query).toEqual({ merchantTaskId: '0' })
  // Moves the page's clock on so that the next reading falls due without real waiting.
  await page.clock.fastForward(3000)
  await expect.poll(() => reads().length).toBeGreaterThan(1)

  await button('收起').click()
  await expect(text('可在任务中心查看进度')).toBeVisible()
  // The wheel turns whatever lies under the pointer, so the pointer has to be over the list.
  await rows.last().hover()
  await page.mouse.wheel(0, 2000)
  // Index 20 is the 21st row, which is there only once a second page of 15 has been loaded.
  await expect(rows.nth(20)).toBeAttached()
  // Takes away the fixed answer, so that the tasks can come to their end in the sandbox.
  sandbox.control.clearFaults()

  await rowAction('扬州炒饭', '跨设备转换')
  await expect(text('10人份')).toBeVisible()
  await expect(text('可在任务中心查看进度')).toBeHidden()
  // The sandbox and the page have separate clocks. The first lets the tasks finish, the second
  // makes the page read them again.
  sandbox.world.moveClock(60_000)
  await page.clock.fastForward(3000)
  // The same words are expected twice, once as an alert and once in the open dialog, and are told
  // apart by their role.
  await expect(page.getByRole('alert')).toHaveText('转换完成')
  await expect(page.getByRole('dialog').getByText('转换完成')).toBeVisible()
  await expect(text('80%')).toBeVisible()
  await expect(page.getByText('出品量超出目标设备上限')).toHaveCSS('color', 'rgb(255, 77, 79)')
  await button('关闭').click()
  await expect(page.getByRole('dialog')).toBeHidden()
  // The row from the second page is still there, so the end of a conversion hasn't cut the list
  // back to its first page.
  await expect(rows.nth(20)).toBeAttached()
})
