/*
 * Checks how users get into a merchant's space: by applying and being accepted or turned away, or
 * by being searched for and invited with a role and a scope of stores. The local open() signs an
 * account in, with other rights if wanted, and goes to "AddSpaceUser"; the tests of the scope
 * picker open that screen directly and receive its result through a callback. Held answers keep a
 * request running while the test presses something, and the sandbox's requests and world show what
 * really took effect.
 */
import { Auth, type Permission } from '../../src/core/auth'
import { atOnce } from '../controls'
import { expect, type Phone, test } from '../phone'

const invitePath = '/catering-auth/employee/merchant/app/merchantInviteUserJoin'
const query = '/catering-auth/employee/merchant/app/merchantQueryApprovalProcess'

const open = async (phone: Phone, username: string, spaceId: string, ...rights: Permission[]) => {
  const { memberships } = phone.sandbox.world.accounts.find((account) => account.username === username)!
  // Replaced before the sign-in, so that the app already reads the new rights. Without any given,
  // the membership keeps its own.
  if (rights.length) memberships.find((membership) => membership.spaceId === spaceId)!.permissions = rights
  await phone.openSignedIn(username, spaceId)
  await phone.navigate('AddSpaceUser')
}

test('all who wait can be reached, and turned away', async ({ phone }) => {
  const { page, sandbox } = phone
  await open(phone, 'noodle', '1001')
  // This account serves as the end of the list: it must come into view after all scrolling, and is
  // the one turned away.
  const last = sandbox.world.accounts.find(({ username }) => username === 'cook200')!
  // The wheel acts where the mouse is, so the pointer has to rest on the list first.
  await page.getByText('赵伟').hover()
  // Who comes now moves the others by one.
  const rejected = sandbox.world.applications.find(({ approStatus }) => approStatus === 2)!
  // Put in front after the first entries were shown, so that later pages begin one place off. The
  // count of 100 below would show an entry that came twice.
  sandbox.world.applications.unshift({ ...rejected, processId: 'new', approStatus: 0 })
  // Each scroll may load more and push the end away again, so scrolling and looking are repeated
  // together, with a short wait for each look.
  await expect(async () => {
    await page.mouse.wheel(0, 2000)
    await expect(page.getByText('到底了')).toBeInViewport({ timeout: 200 })
  }).toPass({ intervals: [100] })
  await expect(page.getByText(last.mobile)).toBeInViewport()
  await expect(page.getByRole('button', { name: '拒绝' })).toHaveCount(100)

  await page.getByRole('button', { name: '拒绝' }).last().tap()
  await expect(page.getByText('操作成功')).toBeVisible()
  expect(sandbox.world.applications.find(({ userUid }) => userUid === last.userUid)?.approStatus).toBe(2)
  await page.getByRole('button', { name: '历史添加账号' }).tap()
  await expect(page.getByText(last.mobile)).toBeVisible()
  // Closes the history, so that the heading is that of the screen below again.
  await page.keyboard.press('Escape')
  await expect(page.getByRole('heading')).toHaveText('添加空间账号')
})

test('while the list is read again after a rejection, a press reaches nobody, also when the answer got lost', async ({ phone }) => {
  const { page, sandbox } = phone
  await open(phone, 'noodle', '1001')
  // Measured now, for a press at bare coordinates later. A locator's tap() would wait until the
  // button can be pressed, and so hide what is tested.
  const { x, y } = (await page.getByRole('button', { name: '同意' }).first().boundingBox())!
  // Set after the first list has arrived, so it holds the reading that follows the rejection.
  const sendList = sandbox.control.holdAnswer(query)
  // The rejection takes effect and only its answer is lost: the app reports a network failure, yet
  // the person is gone from the next list.
  sandbox.control.addFault({ path: '/catering-auth/employee/merchant/web/merchantRejectUserApply', lost: true, times: 1 })
  await page.getByRole('button', { name: '拒绝' }).first().tap()
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  await page.touchscreen.tap(x + 9, y + 9)
  sendList()
  await expect(page.getByText('赵伟')).toBeHidden()
  // Had the press reached somebody, "CreateSpaceUser" would be open now.
  expect(await phone.routes()).toEqual(['Main', 'AddSpaceUser'])
  await page.getByRole('button', { name: '同意' }).first().tap()
  await expect.poll(phone.routes).toEqual(['Main', 'AddSpaceUser', 'CreateSpaceUser'])
})

test('a found user is invited with a scope and the right to edit a part of its recipes', async ({ phone }) => {
  const { page, sandbox } = phone
  await open(phone, 'noodle', '1002')
  await page.getByRole('tab', { name: '搜索添加用户' }).tap()
  const field = page.getByPlaceholder('请输入手机号或账号添加空间用户')
  // Names match in part by default, so without exact this would also find the button that confirms
  // the form.
  const add = page.getByRole('button', { name: '添加', exact: true })
  await field.fill('chef')
  await field.blur()
  await expect(add).toBeVisible()
  await field.clear()
  await expect(page.getByText('请输入关键词搜索')).toBeVisible()
  // The blanks around the name mustn't keep the user from being found.
  await field.fill(' chef ')
  await field.press('Enter')
  await add.tap()

  const submit = page.getByRole('button', { name: '确认添加' })
  await submit.tap()
  await expect(page.getByText('请先选择账号类型')).toBeVisible()
  await page.getByRole('button', { name: '选择账号类型' }).tap()
  // The sheet slides in.
  await expect(page.getByRole('radio', { name: '商家账号' })).toBeInViewport({ ratio: 1 })
  await page.getByRole('radio', { name: '商家账号' }).tap()
  await page.getByText('选择角色').tap()
  await page.getByRole('radio', { name: '财务' }).tap()
  await page.getByText('账号管理范围').tap()
  await page.getByText('重新设置管理范围').tap()
  const confirm = page.getByRole('button', { name: '确定' })
  await confirm.tap()
  await expect(page.getByText('请选择至少一个组织或门店')).toBeVisible()
  // Exact, as the name of the main store contains that of the whole space.
  await page.getByRole('checkbox', { name: '饺子铺', exact: true }).tap()
  await confirm.tap()
  await expect(page.getByText('请选择您可修改菜谱的组织')).toBeVisible()
  // The step for recipes lies over the one for the scope, and both list this store. It is tapped
  // once in the whole test, so the request at the end also proves that the choice outlived going
  // back and the second visit.
  await page.getByRole('checkbox', { name: '饺子铺总店' }).last().tap()
  // A look back at the step before.
  await page.keyboard.press('Escape')
  await expect(page.getByText('请选择您可修改菜谱的组织')).toBeHidden()
  // Works without last() because the upper step has gone: Playwright refuses to tap when a locator
  // matches two elements.
  await confirm.tap()
  await expect(page.getByText('请选择您可修改菜谱的组织')).toBeVisible()
  await confirm.last().tap()
  await expect.poll(phone.routes).toEqual(['Main', 'AddSpaceUser', 'CreateSpaceUser'])
  await expect(page.getByText('已设定')).toBeVisible()
  // A second visit that changes nothing.
  await page.getByText('账号管理范围').tap()
  await page.getByText('重新设置管理范围').tap()
  await confirm.tap()
  await expect(page.getByText('请选择您可修改菜谱的组织')).toBeVisible()
  await confirm.last().tap()
  await expect.poll(phone.routes).toEqual(['Main', 'AddSpaceUser', 'CreateSpaceUser'])
  await page.getByRole('switch').tap()

  // Fails the first try only. The second press sends the same form without anything being filled
  // in again.
  sandbox.control.addFault({ path: invitePath, status: 500, body: { msg: '服务繁忙' }, times: 1 })
  await submit.tap()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await submit.tap()
  await expect(page.getByText('添加成功')).toBeVisible()
  // Compared in full, so a surplus field fails too. The scope names the whole space by 1002-R,
  // while the right to edit recipes is narrowed to 1002-2.
  expect(sandbox.control.requests(invitePath).at(-1)?.body).toEqual({
    employeeType: 10,
    orgIds: ['1002-R'],
    orgIds4RecipeEdit: ['1002-2'],
    roleId: 'r3',
    userUid: 'u4',
    mobile: '13800138003',
    name: '陈大厨',
    username: 'chef',
    remarks: '',
    subDataReport: true,
  })
  await expect(page.getByText('已添加')).toBeVisible()
})

test('an account is found by its name, although phones like to begin with a capital', async ({ phone }) => {
  const { page } = phone
  await open(phone, 'noodle', '1002')
  await page.getByRole('tab', { name: '搜索添加用户' }).tap()
  const field = page.getByPlaceholder('请输入手机号或账号添加空间用户')
  // A browser on a desk doesn't capitalise by itself, so the test does it unless the field forbids
  // it. Either that attribute or a search that ignores case lets it pass.
  await field.fill((await field.getAttribute('autocapitalize')) === 'none' ? 'chef' : 'Chef')
  await field.press('Enter')
  await expect(page.getByText('陈大厨')).toBeVisible()
})

test("another account's scope is copied, as far as the user's own goes", async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('south3')
  // Not awaited here: the promise settles when the screen calls onChange, which the steps below
  // bring about. It yields the list of arguments, so the keys of the scope come first and those
  // for recipes second.
  const taken = page.evaluate(
    () => new Promise((onChange) => app!.navigate('OrgSelectWayPage', { keys: [], onChange: (...given) => onChange(given) })),
  )
  await page.getByText('复制其他账号的管理范围进行调整').tap()
  await page.getByRole('button', { name: 'noodle' }).tap()
  await expect(page.getByRole('checkbox', { name: '面馆集团' })).toBeDisabled()
  await page.getByRole('checkbox', { name: '面馆第24店' }).scrollIntoViewIfNeeded()
  // The copied stores come ticked, so this tap takes store 24 out, and it must be missing from the
  // result.
  await page.getByRole('checkbox', { name: '面馆第24店' }).tap()
  const neighbour = page.getByRole('checkbox', { name: '面馆第22店' })
  const { x, y } = (await neighbour.boundingBox())!
  // Keeps the confirmation running, so that the tap on the neighbour falls into it and must change
  // nothing.
  const sendMode = sandbox.control.holdAnswer('/merchant/policy/merchant/getRecipeIsoMode')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByRole('progressbar')).toBeVisible()
  await page.touchscreen.tap(x + 9, y + 9)
  await expect(neighbour).toBeChecked()
  sendMode()
  // Index 0 gives 1001-2 and index 10 gives 1001-22: the even stores without 24, and with 22 still
  // among them.
  const stores = Array.from({ length: 11 }, (_, index) => `1001-${2 * index + 2}`)
  expect(await taken).toEqual([stores, stores])
  expect(await phone.routes()).toEqual(['Main'])
})

// Stores 1 and 3 are in the scope; the test takes 1 out and puts 5 in. If both could be edited,
// the new store 5 may be as well. If only 1 could, nothing is left, and if only 3 could, it stays
// alone.
for (const [place, before, after] of [
  ['all of it', ['1001-1', '1001-3'], ['1001-3', '1001-5']],
  ['the store that leaves it', ['1001-1'], []],
  ['the store that stays', ['1001-3'], ['1001-3']],
] as const) {
  test(`a scope is corrected whose account could edit recipes in ${place}`, async ({ phone }) => {
    const { page, sandbox } = phone
    // In this mode confirming the scope leads to a second step for recipes, where the test
    // confirms what the app proposes.
    sandbox.world.merchants[0]!.recipeIsoMode = 1
    await phone.openSignedIn('noodle')
    // The function runs in the browser and can't see the test's variables, so the keys are handed
    // over as an argument.
    const taken = page.evaluate(
      (recipeEditKeys) =>
        new Promise((onChange) =>
          app!.navigate('OrgSelectWayPage', {
            keys: ['1001-1', '1001-3'],
            recipeEditKeys,
            onChange: (...given) => onChange(given),
          }),
        ),
      [...before],
    )
    await page.getByText('重新设置管理范围').tap()
    // Each tap turns a box over: store 1 was ticked and loses its tick, store 5 gains one.
    for (const name of ['面馆第1店', '面馆第5店']) await page.getByRole('checkbox', { name, exact: true }).tap()
    await page.getByRole('button', { name: '确定' }).tap()
    await expect(page.getByText('请选择您可修改菜谱的组织')).toBeVisible()
    await page.getByRole('button', { name: '确定' }).last().tap()
    expect(await taken).toEqual([['1001-3', '1001-5'], after])
  })
}

const { 我的空间扫码审核, 我的空间扫码查看, 我的空间手动添加 } = Auth
/**
 * asks is how often the list of applicants may be requested. Reviewing without the right to view
 * must not request it at all. The first case needs some right, as open() leaves the permissions
 * alone when it gets none.
 */
const cases: { rights: Permission[]; texts: string[]; hidden: string[]; asks: number }[] = [
  { rights: ['rapp_org'], texts: ['暂无权限'], hidden: ['历史添加账号'], asks: 0 },
  { rights: [我的空间手动添加], texts: ['搜索添加用户', '请输入关键词搜索'], hidden: ['审核添加用户'], asks: 0 },
  { rights: [我的空间扫码审核], texts: ['暂无查看权限'], hidden: ['搜索添加用户', '申请加入商家空间用户'], asks: 0 },
  { rights: [我的空间扫码审核, 我的空间扫码查看], texts: ['申请加入商家空间用户', '无操作权限'], hidden: ['同意'], asks: 1 },
]
for (const { rights, texts, hidden, asks } of cases) {
  test(`with the rights ${rights.join(', ')} the screen says ${texts.join(', ')}`, async ({ phone }) => {
    const { page, sandbox } = phone
    await open(phone, 'noodle', '1001', ...rights)
    for (const text of texts) await expect(page.getByText(text).first()).toBeVisible()
    for (const text of hidden) await expect(page.getByText(text)).toBeHidden()
    // Counted after the texts have appeared, when the screen has settled on what this user may
    // see.
    expect(sandbox.control.requests(query)).toHaveLength(asks)
  })
}

test("the space's code serves for a minute, and is then fetched anew", async ({ phone }) => {
  const { page, sandbox } = phone
  // Installed before the app opens, so that the timer of the code runs on this clock.
  await page.clock.install()
  await open(phone, 'noodle', '1002')
  const code = page.getByRole('dialog').locator('path')
  let first: string | null = null
  await atOnce(page, async () => {
    await page.getByText('申请加入商家空间用户').tap()
    first = await code.getAttribute('d')
    // 59 seconds are still within the minute; the next 1.5 lead to 60.5, just past it.
    await page.clock.runFor(59_000)
    await expect(page.getByText('二维码已失效')).toBeHidden()
    await page.clock.runFor(1500)
    await expect(page.getByText('二维码已失效')).toBeVisible()
  })
  await page.getByRole('dialog').getByRole('button', { name: '刷新' }).tap()
  await expect(page.getByText('二维码已失效')).toBeHidden()
  // The code is drawn as a path, so another drawing means another content.
  await expect(code).not.toHaveAttribute('d', first!)
  // One for opening the dialog and one for the refresh; running out by itself fetches nothing.
  expect(sandbox.control.requests('/merchant/space/generateSpaceQrcode')).toHaveLength(2)
})
