/*
 * Checks the recipes that a device carries: assigning, taking back, following the store, filters,
 * permissions and swipes. What is expected is worked out from the sandbox's world with the
 * functions assignableTo and assignedTo, then compared with the page and the bodies sent. The
 * world changes with each accepted request, so a test that needs the earlier state reads it before
 * it acts. The lists are reached by two ways, from the device itself and from the recipe tab, and
 * some tests go both.
 */
import { assignableTo, assignedTo } from '../../sandbox/devices/carried'
import type { Recipe } from '../../sandbox/recipes/records'
import { drag } from '../finger'
import { expect, type Phone, test } from '../phone'
import { devicePage, RECIPES } from './devicePage'

/**
 * Has to stay the id of devices[0] in the world, which enabledOf reads, and of 1号炒锅, which the
 * tests open.
 */
const cgid = 'CG1001000001'
const idsOf = (recipes: Recipe[]) => recipes.map(({ recipeId }) => recipeId)
/**
 * Reads the world as it is at the moment of the call, so calls before and after a request may
 * differ.
 */
const enabledOf = (find: typeof assignedTo, { sandbox: { world } }: Phone) =>
  find(world, world.devices[0]!).filter(({ enabled }) => enabled)

for (const language of ['zh', 'en'] as const) {
  test(`select-all assigns the recipes that are not loaded too (${language})`, async ({ phone }) => {
    const { openDevice, tab, text, button, ticks, refuse, sent, t } = devicePage(phone, language)
    // Worked out before anything is assigned, since assigned recipes are no longer on offer.
    const offered = enabledOf(assignableTo, phone)
    const count = text(`${t('已选')} ${offered.length - 2} ${t('个菜谱').trim()}`)
    await openDevice('1号炒锅', '设备菜谱')
    await button('分配').click()
    await expect(ticks.first()).toBeVisible()
    await text('全选').click()
    // Takes the first two out of the full choice. They are expected as excludeRecipeIds below,
    // which relies on the page listing recipes in the order of the world.
    for (const index of [0, 1]) await ticks.nth(index).click()
    refuse(`${RECIPES}/batchAssign`, '设备忙')
    await button('分配').click()
    await expect(phone.page.getByRole('dialog')).toContainText(`${t('分配失败')}设备忙`)
    await button('我知道了').click()
    // The refusal leaves the choice as it was, so the next press can repeat it.
    await expect(count).toBeVisible()
    await button('分配').click()
    await expect(text('分配成功！')).toBeVisible()
    const body = { cgid, enabled: true, selectAll: true, excludeRecipeIds: idsOf(offered.slice(0, 2)), groupIds: [] }
    // Equal bodies for the refused and the accepted press. They carry selectAll and the exceptions
    // instead of a list of ids, which is how recipes on pages not yet loaded are included.
    expect(sent(`${RECIPES}/batchAssign`)).toEqual([body, body])
    await expect(button('分配')).toBeDisabled()
    await button('取消').click()
    // The device carried 30 enabled recipes before; with 12 on offer, 10 are added and the tab
    // shows 40.
    await expect(tab('启用（状态）')).toContainText(String(30 + offered.length - 2))
  })

  test(`select-all takes back only what the shown search finds (${language})`, async ({ phone }) => {
    const { openDevice, tab, text, button, ticks, search, sent, t } = devicePage(phone, language)
    const carried = enabledOf(assignedTo, phone)
    const found = carried.filter(({ recipeName }) => recipeName.includes('秘制'))
    await openDevice('1号炒锅', '设备菜谱')
    await button('回收').click()
    await expect(ticks.first()).toBeVisible()
    await text('全选').click()
    // While the search is under way nothing is listed, and nothing can be chosen.
    const answers = [0, 1].map(() => phone.sandbox.control.holdAnswer(`${RECIPES}/query`))
    await search('输入菜谱名称', '秘制')
    await text('全选').click()
    await expect(button('回收')).toBeDisabled()
    // Lets both held answers go; the rows can be pressed only once they are listed.
    answers.forEach((answer) => answer())
    await expect(ticks.first()).toContainText('秘制')
    for (const index of [0, 1]) await ticks.nth(index).click()
    await button('回收').click()
    await expect(text('操作成功！')).toBeVisible()
    const exceptRecipeIds = idsOf(found.slice(0, 2))
    // The search word has to go along with removeAll, or the request would reach beyond what was
    // found.
    expect(sent(`${RECIPES}/remove`)).toEqual([{ cgid, enabled: true, removeAll: true, exceptRecipeIds, recipeName: '秘制' }])
    // Everything but the found recipes from the third on is still there: of five found, three are
    // gone.
    expect(enabledOf(assignedTo, phone)).toEqual(carried.filter((recipe) => !found.slice(2).includes(recipe)))

    await phone.page.getByPlaceholder(t('输入菜谱名称')).filter({ visible: true }).clear()
    await expect(ticks.first()).toContainText('番茄炒蛋')
    await text('全选').click()
    await expect(button('回收')).toBeEnabled()
    await search('输入菜谱名称', '没有这道菜')
    // The sign before the 0 must not be a digit, so 10 or 30 would not pass for an empty list.
    await expect(tab('启用（状态）')).toHaveText(/\D0$/)
    // Everything was chosen before this search, yet with nothing found there is nothing to take
    // back.
    await expect(button('回收')).toBeDisabled()
  })

  test(`a device that follows its store is not changed by hand (${language})`, async ({ phone }) => {
    const { page } = phone
    const { openRecipeTab, row, tab, text, button, refuse, goTo, back } = devicePage(phone, language)
    const card = page.getByRole('listitem').filter({ hasText: '1号炒锅', visible: true })
    const expectDimmed = () => Promise.all(['回收', '更新', '分配'].map((title) => expect(button(title)).toBeDisabled()))
    // The page may use the clipboard only with these permissions, and the test reads it back
    // below.
    await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
    await openRecipeTab()
    await card.getByRole('button', { name: 'CGID' }).click()
    await text(`CGID: ${cgid}`).click()
    await expect(text('复制成功')).toBeVisible()
    expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(cgid)

    refuse(`${RECIPES}/autoAssignRecipe`, '设备忙')
    await card.getByRole('switch').click()
    await expect(text('设备忙')).toBeVisible()
    // A refused change must not leave the switch on; the refusal holds for one request, so the
    // next press succeeds.
    await expect(card.getByRole('switch')).not.toBeChecked()
    await card.getByRole('switch').click()
    await expect(card.getByRole('switch')).toBeChecked()
    // Presses a fixed spot near the top of the card instead of its middle, which opens the recipes
    // of the device.
    await card.click({ position: { x: 250, y: 20 } })
    await expectDimmed()
    expect(enabledOf(assignableTo, phone)).toEqual([])

    await back()
    await goTo('我的设备')
    await row('1号炒锅').click()
    await tab('设备菜谱').click()
    await expectDimmed()
    // Ends the following of the store, after which the update by hand is accepted again.
    await text('同步店铺菜谱').click()
    await button('更新').click()
    await expect(text('操作成功')).toBeVisible()
  })
}

test('a filter counts at once, also while the groups that it could name are loading', async ({ phone }) => {
  const { page, sandbox } = phone
  const { openRecipeTab, button, text, sent } = devicePage(phone)
  await openRecipeTab()
  await expect(button('1号炒锅')).toBeVisible()
  // Set after the tab has opened, so that the groups come 4 seconds late for the list of the
  // device.
  sandbox.control.addFault({ path: '/recipe/merchant/recipe/group/list', late: 4000 })
  await button('1号炒锅').click({ position: { x: 250, y: 20 } })
  await expect(text('番茄炒蛋')).toBeVisible()
  await page.getByRole('checkbox', { name: '正式' }).click()
  const first = { cgid, page: 1, size: 10, enabled: true, recipeStatusIn: [-1, 0, 1], groupIds: [] }
  await expect(button('商家菜谱分组')).toBeVisible()
  // Exactly two requests: the first load and the filter, which drops -1 from the states. The late
  // groups must not cause a third.
  await expect.poll(() => sent(`${RECIPES}/query`)).toEqual([first, { ...first, recipeStatusIn: [0, 1] }])
})

test('a status that is taken off in the drawer is asked for no more', async ({ phone }) => {
  const { openDevice, button, tab, sent } = devicePage(phone)
  await openDevice('1号炒锅', '设备菜谱')
  await button('分配').click()
  // Both results are worked out before the loop. The first round ticks the status and leaves only
  // recipes with -1, the second takes it off and all are back.
  for (const wanted of [enabledOf(assignableTo, phone).filter(({ recipeStatus }) => recipeStatus === -1), enabledOf(assignableTo, phone)]) {
    await button('筛选').click()
    await phone.page.getByRole('checkbox', { name: '草稿', exact: true }).click()
    await button('确定').click()
    await expect(tab('启用（状态）')).toHaveText(`启用${wanted.length}`)
  }
  // The key recipeStatusIn has to be gone, not left empty. Either of the two lists may ask last,
  // so enabled can be true or false.
  expect(sent(`${RECIPES}/selectAssignList`).at(-1)).toEqual({ cgid, enabled: expect.any(Boolean), page: 1, size: 20, groupIds: [] })
})

test('what is typed counts once the drawer is confirmed, and no more once it is deleted', async ({ phone }) => {
  const { openDevice, button, sent } = devicePage(phone)
  const field = phone.page.getByPlaceholder('输入菜谱名称').filter({ visible: true })
  // Keeps the names asked for by the enabled list. An empty name counts too, as only a missing one
  // is dropped.
  const asked = () =>
    sent(`${RECIPES}/query`).flatMap(({ enabled, recipeName }) => (enabled && recipeName !== undefined ? [recipeName] : []))
  // Has to come before the app opens, so that its timers run on the clock that runFor moves on.
  await phone.page.clock.install()
  await openDevice('1号炒锅', '设备菜谱')
  await button('回收').click()
  await field.fill('秘制')
  // A pause in typing.
  await phone.page.clock.runFor(600)
  await button('筛选').click()
  await phone.page.getByRole('checkbox', { name: '正式', exact: true }).click()
  await button('确定').click()
  // One request alone: had the pause in typing asked as well, the word would stand here twice.
  await expect.poll(asked).toEqual(['秘制'])
  // Emptying the field asks again by itself, without the drawer and without Enter.
  await field.clear()
  await expect.poll(asked).toEqual(['秘制', ''])
})

test('the two lists of a device follow permissions of their own', async ({ phone }) => {
  const { open, goTo, back, row, tab, text, button } = devicePage(phone)
  const { username } = phone.sandbox.control.addAccount({
    without: ['rapp_recipe_device_sync_remove', 'rapp_recipe_device_sync_auto', 'rapp_device_recipe_sync_assign'],
  })
  // One locator for all three titles: compared with an array, it checks which buttons are there,
  // their order and that there are no more.
  const buttons = phone.page.getByRole('button', { name: /^(回收|更新|分配)$/ }).filter({ visible: true })
  await open(username)
  await row('1号炒锅').click()
  await tab('设备菜谱').click()
  await expect(buttons).toHaveText(['更新', '分配'])
  await expect(text('同步店铺菜谱')).toHaveCount(0)
  await back()
  await goTo('菜谱管理')
  await tab('设备菜谱').click()
  await button('1号炒锅').click({ position: { x: 250, y: 20 } })
  // The same device, reached from the recipe tab, may take back but not assign, the reverse of its
  // own page above.
  await expect(buttons).toHaveText(['回收', '更新'])
})

test('the count of a device is that of its lists once it follows its store', async ({ phone }) => {
  const { openDevice, tab, text } = devicePage(phone)
  await openDevice('1号炒锅', '设备菜谱')
  await expect(tab('设备菜谱')).toHaveText(/\D32$/)
  await text('同步店铺菜谱').click()
  await expect(text('操作成功！')).toBeVisible()
  // Counts enabled and disabled recipes together, as the tab of the device does.
  const { length } = assignedTo(phone.sandbox.world, phone.sandbox.world.devices[0]!)
  // Makes sure that the count really grows, or the last check could pass with the old number.
  expect(length).toBeGreaterThan(32)
  await expect(tab('设备菜谱')).toContainText(String(length))
})

test('a swipe turns the inner pages first, and the tabs of the device once there is none left', async ({ phone, page }) => {
  const { openDevice, tab } = devicePage(phone)
  const swipeRight = () => drag(page, { x: 100, y: 500 }, { x: 330, y: 500 })
  await openDevice('1号炒锅', '设备菜谱')
  // Starts on the second inner page, so the first swipe still has a page to turn to and the second
  // has none.
  await tab('停用（状态）').click()
  await expect(tab('停用（状态）')).toHaveAttribute('aria-selected', 'true')
  await swipeRight()
  await expect(tab('启用（状态）')).toHaveAttribute('aria-selected', 'true')
  // The outer tab must not have moved along with the inner page.
  await expect(tab('设备菜谱')).toHaveAttribute('aria-selected', 'true')
  await swipeRight()
  await expect(tab('设备菜谱')).toHaveAttribute('aria-selected', 'false')
})
