/*
 * Edits the recipe list of a stove on the phone and checks both what the page shows and what
 * reached the sandbox. Removals and additions gather on the page as marks that can be undone, and
 * 完成 sends them together in one request to SYNC. The sandbox's stove takes the change up after a
 * delay on the sandbox's own clock, so a test moves that clock and then presses 刷新. The last two
 * tests leave editing aside and control the timing or content of the server's answers instead.
 */
import { loadOf, recipesForStove } from '../../sandbox/devices/carried'
import type { StoveChanges } from '../../src/services/deviceRecipes'
import { expect, test } from '../phone'
import { devicePage } from './devicePage'

const SYNC = '/recipe/iot/QXStove/updateRecipe'

for (const language of ['zh', 'en'] as const) {
  test(`the edits of a full stove outlast a refusal and a lost network (${language})`, async ({ phone }) => {
    const { page, sandbox } = phone
    const { openDevice, text, button, ticks, scroll, refuse, sent, t } = devicePage(phone, language)
    // Hidden list items are left out, so that first and nth count from the top of what the user
    // sees.
    const rows = page.getByRole('listitem').filter({ visible: true })
    // A locator is evaluated anew at each use, so a box drops out of this set once it is ticked or
    // disabled, and first() then means the next one that can still be ticked.
    const free = ticks.and(page.getByRole('checkbox', { disabled: false, checked: false }))
    await openDevice('1号小炒炉', '菜谱管理')
    await button('管理').click()
    // The index has to advance because a removed row stays in its place with a mark. Clicking the
    // first row each time would find no 删除 button there after the first round.
    for (let index = 0; index < 5; index++)
      await rows
        .nth(index)
        .getByRole('button', { name: t('删除'), exact: true })
        .click()
    await text('添加').click()
    for (let added = 0; added < 5; added++) {
      // count() doesn't wait, so the block is retried as a whole. A pass that finds no free box
      // scrolls for more rows and fails, and the next one looks again.
      await expect(async () => {
        if (!(await free.count())) await scroll()
        expect(await free.count()).toBeGreaterThan(0)
      }).toPass()
      await free.first().click()
    }
    await button('确定').click()
    await expect(button('取消添加')).toHaveCount(5)
    // Takes the first text of the row that consists of Han characters alone and isn't exactly 新增.
    // The lookahead rejects just that one word: 新增 is skipped, while a longer name that begins
    // with it would still match.
    const firstAdded = await rows
      .first()
      .getByText(/^(?!新增$)\p{Script=Han}+$/u)
      .first()
      .innerText()

    // Three presses of 完成 follow: the first is refused, the second finds no network, and the third
    // gets through. The ten marks have to survive both failures, since nothing is edited again in
    // between.
    refuse(SYNC, '设备忙')
    await button('完成').click()
    await expect(text('设备忙')).toBeVisible()
    await page.context().setOffline(true)
    await button('完成').click()
    await expect(text('当前网络不可用')).toBeVisible()
    await page.context().setOffline(false)
    await expect(button('撤销删除')).toHaveCount(5)
    await button('完成').click()
    await expect(text('同步成功，请稍后刷新查看')).toBeVisible()
    // The press made offline leaves no entry with the sandbox, so the second entry is the request
    // of the third press. Its equality with the first shows that no edit was lost or doubled on
    // the way.
    const [refused, taken] = sent(SYNC) as StoveChanges[]
    expect(taken).toEqual(refused)
    expect([taken!.add.length, taken!.update.length, taken!.del.length]).toEqual([5, 0, 5])

    // Success means that the change was accepted, not that the stove has it already. This check
    // must come before the clock moves, or the added recipe could rightly be there.
    await expect(rows.first()).not.toContainText(firstAdded)
    sandbox.world.moveClock(6000)
    await button('刷新').click()
    await expect(rows.first()).toContainText(firstAdded)
  })
}

// The stove starts with 38 recipes. One removal and three additions make 38 - 1 + 3 = 40, which is
// just allowed.
test('a stove never gets more than 40 recipes, and leaving it drops the edits', async ({ phone }) => {
  const { page } = phone
  const { openDevice, row, tab, text, button, ticks, search, sent, back } = devicePage(phone)
  const free = ticks.and(page.getByRole('checkbox', { disabled: false, checked: false }))
  await openDevice('2号小炒炉', '菜谱管理')
  await button('管理').click()
  await page.getByRole('listitem').first().getByRole('button').click()
  await text('添加').click()
  await search('输入菜谱名称', '明档')
  // Waits for the search results, since a tick made earlier could land on a row of the unfiltered
  // list.
  await expect(ticks.first()).toContainText('明档')
  // The fourth tick would make 41, so it is turned down with a message and three additions remain.
  for (let tick = 0; tick < 4; tick++) await free.first().click()
  await expect(text('设备已超出 40 道菜谱数据')).toBeVisible()
  await button('确定').click()
  await expect(button('取消添加')).toHaveCount(3)
  // Undoing the removal brings the total to 38 + 3 = 41 without passing the check made at ticking.
  // 完成 therefore has to check again, and it does so before anything is sent.
  await button('撤销删除').click()
  await button('完成').click()
  await expect(text('设备不能超过 40 道菜谱数据')).toBeVisible()
  await expect(button('取消添加')).toHaveCount(3)
  expect(sent(SYNC)).toEqual([])

  await back()
  // Another stove is opened after leaving. Its empty list and its 管理 button show that neither the
  // additions nor the editing mode came along.
  await row('明档小炒炉').click()
  await tab('菜谱管理').click()
  await expect(text('暂无菜谱')).toBeVisible()
  await expect(button('管理')).toBeVisible()
})

test('a stove that a colleague has filled meanwhile shows what it holds, under the additions and with the marks', async ({ phone }) => {
  const { world } = phone.sandbox
  const { openDevice, text, button, ticks, sent } = devicePage(phone)
  const rows = phone.page.getByRole('listitem').filter({ visible: true })
  await openDevice('2号小炒炉', '菜谱管理')
  await button('管理').click()
  await rows.first().getByRole('button').click()
  await text('添加').click()
  const free = ticks.and(phone.page.getByRole('checkbox', { disabled: false, checked: false }))
  for (let tick = 0; tick < 2; tick++) await free.last().click()
  await button('确定').click()
  await expect(button('取消添加')).toHaveCount(2)

  const stove = world.devices.find(({ alias }) => alias === '2号小炒炉')!
  const { held } = loadOf(world, stove)
  // Leaves recipes that the stove can cook but doesn't hold yet, so that the two put in below are
  // no duplicates of held ones.
  const isNew = ({ recipeId }: { recipeId: number }) => !held.some((one) => one.recipeId === recipeId)
  const news = recipesForStove(world, stove).filter(isNew).slice(-2)
  // Changes the sandbox behind the page's back: 38 held recipes become 40, and with one removal
  // and two additions the result would be 41. The new ones go to the head of the list, so the
  // first of them shows at index 2, right below the two additions.
  held.unshift(...news.map(({ recipeId }) => ({ recipeId, takenAt: world.now() })))
  await button('完成').click()
  await expect(text('设备不能超过 40 道菜谱数据')).toBeVisible()
  await expect(rows.nth(2)).toContainText(news[0]!.recipeName)
  await expect(button('取消添加')).toHaveCount(2)
  await expect(button('撤销删除')).toHaveCount(1)
  expect(sent(SYNC)).toEqual([])
})

test('the facts of a stove count the recipes that it has taken up', async ({ phone }) => {
  const { openDevice, tab, text, button } = devicePage(phone)
  await openDevice('2号小炒炉', '菜谱管理')
  await button('管理').click()
  await phone.page.getByRole('listitem').first().getByRole('button').click()
  await button('完成').click()
  await expect(button('刷新')).toBeVisible()
  // Without this step the refresh would come before the stove has taken up the removal, and the
  // count would not yet be 38 - 1 = 37.
  phone.sandbox.world.moveClock(6000)
  await button('刷新').click()
  await tab('基本信息').click()
  await expect(text('37个')).toBeVisible()
})

test('a list that came while another screen covered the stove is there on the way back', async ({ phone }) => {
  const { openDevice, tab, text } = devicePage(phone)
  // The answer must be held before the device is opened, because opening it is what sends the
  // request.
  const answer = phone.sandbox.control.holdAnswer('/recipe/iot/QXStove/getRecipe')
  await openDevice('1号小炒炉')
  await phone.navigate('About')
  // Starts listening before the answer is released, so that the response can't slip by. finished()
  // then waits for the whole body, which thus arrives while the other screen is still on top.
  const arrived = phone.page.waitForResponse(/getRecipe/)
  answer()
  await (await arrived).finished()
  await phone.page.keyboard.press('Escape')
  await tab('菜谱管理').click()
  await expect(phone.page.getByRole('listitem').filter({ visible: true }).first()).toBeVisible()
  await expect(text('数据加载失败,点击重新获取')).toBeHidden()
})

test("the dispenser follows the server's mode, not the record's", async ({ phone }) => {
  const { openDevice, text } = devicePage(phone)
  const dispense = phone.page.getByRole('button', { name: '量化投料' })
  // Set before the device is opened, so that the page's first question about the state already
  // gets this mode.
  phone.sandbox.control.answerWith('/recipe/iot/QXStove/getState', { feederState: 0 })
  await openDevice('1号小炒炉', '设备控制')
  await expect(dispense).toContainText('单机模式')
  await expect(dispense).toBeDisabled()
  await expect(text('D8:3A:DD:1B:00:01')).toBeVisible()
})
