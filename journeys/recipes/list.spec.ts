/*
 * Drives the list of recipes in a browser page against the sandbox. A test takes its locators and
 * actions from recipePage, acts as a user would, and compares what is on screen with the bodies
 * that went to LIST and with the kitchen in the sandbox's world. Changing that kitchen in the
 * middle of a test stands for a change on the server. A fault has to be added before the press
 * that sends the request it is meant for.
 */
import { kitchenIn, liveRecipes } from '../../sandbox/recipes/kitchens'
import { atOnce, leaveAndReturn } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'
import { LIST, recipePage } from './recipePage'

const GATE = '/recipe/user/showPage'

for (const language of ['zh', 'en'] as const) {
  test(`the first visit asks once, and a wheel reaches every recipe (${language})`, async ({ phone }) => {
    const { page, sandbox } = phone
    const { open, rows, text, sent } = recipePage(phone, language)
    await open()
    await expect(rows).toHaveCount(15)
    const first = { type: 'refresh', page: 1, size: 15, recipeType: 3, enabled: true, recipeStatusIn: [-1, 0, 1], recipeNameLike: '' }
    // An array in toMatchObject must also agree in length, so this shows that one request has gone
    // out so far.
    expect(sent(LIST)).toMatchObject([first])
    // toMatchObject passes over extra properties, so the absence needs its own check.
    expect(sent(LIST)[0]).not.toHaveProperty('recipeName')

    await page.mouse.move(150, 500)
    // A turn of the wheel gets no further than the rows loaded so far, so it is repeated until the
    // closing text is in view. The short inner timeout keeps a miss from holding up the next turn.
    await expect(async () => {
      await page.mouse.wheel(0, 2000)
      await expect(text('我是有底线的')).toBeInViewport({ timeout: 200 })
    }).toPass({ intervals: [50] })
    const total = liveRecipes(kitchenIn(sandbox.world, '1001')).filter(({ enabled }) => enabled).length
    await expect(rows).toHaveCount(total)
    // With 15 rows a page, 31 recipes would take 3 requests. One more would mean a page asked for
    // twice or beyond the end.
    expect(sent(LIST)).toHaveLength(Math.ceil(total / 15))
  })
}

test('the rows follow the drawer, the order and the newest search', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, rows, row, button, tick, search, sent } = recipePage(phone)
  await open()
  await expect(rows).toHaveCount(15)
  await button('筛选').click()
  await tick('停用').click()
  await tick('草稿').click()
  await button('确定').click()
  await expect(row('番茄炒蛋')).toBeHidden()
  // slice(1) leaves out the request of the opening. A single one may follow, so the two ticks send
  // nothing before 确定 is pressed.
  await expect.poll(() => sent(LIST).slice(1)).toMatchObject([{ enabled: '', recipeStatusIn: [-1] }])

  await button('筛选').click()
  await expect(tick('草稿')).toBeChecked()
  // Leaving the drawer this way drops the filter, although 草稿 was still ticked in it: the last
  // request has the opening values again.
  await page.keyboard.press('Escape')
  await expect(row('番茄炒蛋')).toBeVisible()
  expect(sent(LIST).at(-1)).toMatchObject({ enabled: true, recipeStatusIn: [-1, 0, 1] })

  await button('按默认排序').click()
  await page.getByRole('radio', { name: '按创建时间顺序' }).click()
  await expect.poll(() => sent(LIST).at(-1)).toMatchObject({ direction: 'ASC', sortWord: 'createTime' })

  // Only one answer is delayed, that to 牛, so the answer to the newer search for 鸡 overtakes it.
  sandbox.control.addFault({ path: LIST, late: 2000, times: 1 })
  // Set up before the search, because waitForResponse doesn't see answers that came earlier.
  const late = page.waitForResponse((answer) => answer.request().postData()?.includes('牛') ?? false)
  await search('牛')
  // The slow request must be out before the next search, or the delay would fall on 鸡.
  await expect.poll(() => sent(LIST).at(-1)).toMatchObject({ recipeNameLike: '牛' })
  await search('鸡')
  // Until the outdated answer is in, the rows can't show whether it replaces the newer ones.
  await late
  await expect(rows.first()).toContainText('鸡')
  await expect(rows.filter({ hasNotText: '鸡' })).toHaveCount(0)
  await expect(page.getByRole('heading', { name: '菜谱列表' })).toHaveText(`菜谱列表${await rows.count()}`)

  // Blanks alone count as no search: the field is emptied and the name goes out as ''.
  await search('   ')
  await expect(page.getByPlaceholder('输入菜谱名称…')).toHaveValue('')
  await expect.poll(() => sent(LIST).at(-1)).toMatchObject({ recipeNameLike: '' })
})

test('a load that fails can be tried again and takes no rows away; only the server says that there is no device', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, rows, text, search } = recipePage(phone)
  const pull = () => drag(page, { x: 150, y: 300 }, { x: 150, y: 600 }, 300)
  // The fault is used up by the opening, so the press on the retry text gets a proper answer.
  sandbox.control.addFault({ path: GATE, status: 500, times: 1 })
  await open('noodle', '1002')
  await text('数据加载失败,点击重新获取').click()
  await expect(rows).toHaveCount(3)

  // The same failure with rows already on screen: the message appears, and the three rows stay.
  sandbox.control.addFault({ path: GATE, status: 500, times: 1 })
  await pull()
  await expect(text('加载失败')).toBeVisible()
  await expect(rows).toHaveCount(3)

  // This is an answer and not a failure, and so it brings the text about the device instead of the
  // one about loading.
  kitchenIn(sandbox.world, '1002').showPage = false
  await search('饺')
  await expect(text('当前账号未绑定设备')).toBeVisible()
})

test('while there is no device each return asks again', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, rows, text } = recipePage(phone)
  const bottomTab = (name: string) => page.getByRole('tab', { name, exact: true }).click()
  const visit = () => bottomTab('首页').then(() => bottomTab('菜谱管理'))
  const asked = () => sandbox.control.requests(GATE).length
  const kitchen = kitchenIn(sandbox.world, '1002')
  kitchen.showPage = false
  await open('noodle', '1002')
  await expect(text('当前账号未绑定设备')).toBeVisible()
  // Both ways back are tried: by the tabs inside the app, and by leaving the app itself.
  for (const comeBack of [visit, () => leaveAndReturn(page)]) {
    // Counted anew before each return, so that the requests of the round before don't matter.
    const before = asked()
    await comeBack()
    await expect.poll(asked).toBe(before + 1)
    await expect(text('当前账号未绑定设备')).toBeVisible()
  }
  kitchen.showPage = true
  await visit()
  await expect(rows).toHaveCount(3)
})

test('the list loads and follows its filters while nothing else answers', async ({ phone }) => {
  const { page, sandbox } = phone
  const { control } = sandbox
  const { rows, row, tick } = recipePage(phone)
  // Without times these faults last for the whole test, and the promise two lines below never
  // resolves, so that request stays open.
  control.addFault({ path: '/merchant/policy/merchant/getRecipeIsoMode', status: 500 })
  control.addFault({ path: '/recipe/merchant/recipe/group/list', status: 500 })
  control.addFault({ path: '/recipe/product/combination/v3/list', late: new Promise(() => {}) })
  // Installed before the app opens, so that the app's timers run on this clock.
  await page.clock.install()
  await phone.openSignedIn('noodle', '1002')
  // So nothing that is waited for can time out.
  await atOnce(page, async () => {
    await page.getByRole('tab', { name: '菜谱管理', exact: true }).click()
    await expect(row('清炒时蔬')).toBeVisible()
    await tick('正式').click()
    // Fires the timers that fall due within a second. The filter must have reached the rows by
    // then.
    await page.clock.runFor(1000)
    await expect(rows).toHaveCount(2)
  })
})

test('a later visit drops the filter by a group that is gone', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, rows, button, tick } = recipePage(phone)
  await page.clock.install()
  await open('noodle', '1002')
  await button('商家菜谱分组').click()
  await tick('水饺').click()
  await button('确定').click()
  await expect(rows).toHaveCount(1)

  const revisit = async () => {
    await page.getByRole('tab', { name: '组织菜谱' }).click()
    await page.getByRole('tab', { name: '我的菜谱' }).click()
  }
  // This visit still finds the group. It is removed only afterwards, and ten seconds pass before
  // the next visit, which must show all three rows again.
  await revisit()
  kitchenIn(sandbox.world, '1002').groups.shift()
  await page.clock.fastForward(10_000)
  await revisit()
  await expect(rows).toHaveCount(3)
})

test('another space starts without the old filters, and there a copy goes to the chosen store', async ({ phone }) => {
  const { page } = phone
  const { open, rows, row, button, tick, text, search, rowAction, sent } = recipePage(phone)
  await open()
  await button('商家菜谱分组').click()
  await tick('招牌菜').click()
  await button('确定').click()
  await search('番茄')
  await expect(rows).toHaveCount(1)

  await button('面馆集团').click()
  await button('切换空间').click()
  const spaces = page.getByRole('dialog').filter({ hasText: '选择空间' })
  await spaces.getByRole('button', { name: '饺子铺' }).click()
  await spaces.getByRole('button', { name: '确定' }).click()
  await expect(button('饺子铺')).toBeVisible()
  await page.getByRole('tab', { name: '菜谱管理' }).click()
  // Either of the old filters would leave fewer rows, so three rows and an empty field show that
  // neither came along.
  await expect(rows).toHaveCount(3)
  await expect(page.getByPlaceholder('输入菜谱名称…')).toHaveValue('')

  await rowAction('鲜肉水饺', '创建副本')
  await expect(text('选择菜谱修改权')).toBeVisible()
  await tick('饺子铺总店').click()
  await button('确定').click()
  await expect(rows).toHaveCount(4)
  // Read after the copying: the copy stands in front, which moves the recipe it was made from to
  // index 1.
  const { recipeId } = kitchenIn(phone.sandbox.world, '1002').recipes[1]!
  expect(sent('/recipe/orgRecipe/recipe/copy')).toEqual([{ recipeId, orgId: '1002-1' }])

  await expect(text('创建副本成功')).toBeHidden()
  await rowAction('鲜肉水饺', '设置修改权')
  await tick('饺子铺总店').click()
  await button('确定').click()
  await expect(row('鲜肉水饺')).toContainText('饺子铺总店')
})

test('who may only look gets no menus', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, row, button } = recipePage(phone)
  await open(sandbox.control.addAccount({ permissions: ['rapp_my_recipe_list', 'rapp_my_ingredients_library'] }).username)
  // The checks for absence below would pass on an empty page too, so a row has to be there first.
  await expect(row('番茄炒蛋')).toBeVisible()
  await expect(page.getByRole('tablist').first().getByRole('tab')).toHaveText(['我的菜谱', '食材库'])
  for (const name of ['更多', '新建菜谱', '分配菜谱']) await expect(button(name)).toHaveCount(0)
})

test("a store's account filters by the groups of its store, and shares nothing", async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, button, tick, sent } = recipePage(phone)
  await open('shop')
  await button('门店菜谱分组').click()
  await tick('午市').click()
  await button('确定').click()
  const lunch = kitchenIn(sandbox.world, '1001').groups.find(({ groupName }) => groupName === '午市')!
  await expect.poll(() => sent(LIST).at(-1)).toMatchObject({ groupIds: [lunch.id] })
  await expect(button('商家菜谱分组')).toHaveCount(0)
  await button('菜谱管理').click()
  // Seeing this entry first proves that the menu is open, so the missing 分享菜谱 means something.
  await expect(page.getByRole('menuitem', { name: '门店分组管理' })).toBeVisible()
  await expect(page.getByRole('menuitem', { name: '分享菜谱' })).toHaveCount(0)
})
