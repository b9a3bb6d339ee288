/*
 * Checks how an account gets into a space, changes to another and leaves one, above all when
 * answers fail, are lost or come late. Tests of the first choice start with openSpaceChoice, the
 * others mostly with openSignedIn. spaceNow is the common measure of a finished change: it reads
 * the space from three places in the app's state, which must agree. Since a change runs on after
 * the click, its result is polled, while a fixed wait stands where nothing more may happen.
 */
import { keepSignIn } from '../controls'
import { expect, type Phone, test } from '../phone'

const oauth = '/uaa/oauth/token/bySpace'

/** As after every sign-in: tokens are held, and no space is chosen yet. */
async function openSpaceChoice(phone: Phone, username: string) {
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await phone.open()
  // The app has to be up before its state is changed from outside and a screen is opened in it.
  await expect.poll(phone.routes).toEqual(['Main'])
  await phone.dispatch({ type: 'app/updateState', payload: phone.sandbox.control.signIn(username, '') })
  await phone.navigate('SpaceSelectorPage')
}

const accountOf = ({ sandbox }: Phone, name: string) => sandbox.world.accounts.find(({ username }) => username === name)!

/** The merchant or user that the tokens, the user's record and the tree name. */
async function spaceNow(phone: Phone) {
  const { app, user, org } = await phone.state()
  // The middle one of the token's three parts is JSON in base64, and names the space the token was
  // issued for.
  const { spaceId } = JSON.parse(atob(app.accessToken!.split('.')[1]!))
  // The tree may not be loaded yet, which gives undefined for its label, so callers poll until all
  // three agree.
  return [spaceId, user.chefInfo.merchantId, org.appTreeHandler?.dataSource[0]?.label]
}

test('a new account waits until it is set up, and then chooses its space', async ({ phone }) => {
  const { page, sandbox } = phone
  // Set before the app opens, so that its first check already finds the account unfinished.
  accountOf(phone, 'noodle').readyAt = Infinity
  await openSpaceChoice(phone, 'noodle')
  await expect(page.getByText('数据初始化中')).toBeVisible()
  const checks = () => sandbox.control.requests('/catering/user/checkRegisterStatus').length
  await expect.poll(checks).toBeGreaterThan(0)
  // Nothing is awaited between this count and the change of readyAt, so no check can slip in
  // between. If 3 were made by now, 4 is the most allowed: the first good answer must end the
  // asking.
  const unanswered = checks()
  accountOf(phone, 'noodle').readyAt = 0
  await expect(page.getByText('商家空间')).toBeVisible()
  await expect(page.getByText('个人空间')).toBeVisible()
  expect(checks()).toBeLessThanOrEqual(unanswered + 1)

  await page.getByRole('button', { name: '饺子铺' }).click()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The list must hold exactly this one body, so a second request for the same change would fail
  // here.
  expect(sandbox.control.bodies(oauth)).toEqual([expect.objectContaining({ grant_type: 'refresh_token', spaceId: '1002', spaceType: 0 })])
  await expect.poll(() => spaceNow(phone)).toEqual(['1002', '1002', '饺子铺'])
})

test('who waits for ever can leave, also with no screen below', async ({ phone }) => {
  const { page, sandbox } = phone
  accountOf(phone, 'chef').readyAt = Infinity
  await openSpaceChoice(phone, 'chef')
  // Here "Main" lies below, so going back simply uncovers it, with the account still signed in.
  await page.getByRole('button', { name: '返回' }).click()
  await expect.poll(phone.routes).toEqual(['Main'])

  // Now the space screen is the only one, and going back has nowhere to lead. The app must sign
  // out and build "Main" and "Login" instead.
  await page.evaluate(() => app!.resetRoot({ index: 0, routes: [{ name: 'SpaceSelectorPage' }] }))
  await expect(page.getByText('数据初始化中')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  expect((await phone.state()).app.accessToken).toBe('')
  const asked = sandbox.control.requests('/catering/user/checkRegisterStatus').length
  // Longer than a moment on purpose: asking that still went on in the background would raise the
  // count.
  await page.waitForTimeout(2500)
  expect(sandbox.control.requests('/catering/user/checkRegisterStatus')).toHaveLength(asked)
})

test('a single space is entered by itself, once', async ({ phone }) => {
  const { page, sandbox } = phone
  // The refusal comes with status 200 and a code in the body, so the app must look beyond the HTTP
  // status. It hits the entry that the app begins by itself.
  sandbox.control.addFault({ path: oauth, status: 200, body: { vsCode: 5, vsMsg: '空间维护中' }, times: 1 })
  await openSpaceChoice(phone, 'chef')
  await expect(page.getByRole('alert')).toHaveText('空间维护中')
  await page.getByRole('button', { name: '陈大厨的空间' }).click()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The automatic try and the press on the button. A screen that kept trying by itself would have
  // sent more.
  expect(sandbox.control.requests(oauth)).toHaveLength(2)
  // For this account's space no tree of stores is asked for.
  expect(sandbox.control.requests('/catering-auth/employee/merchant/app/listOrgUnderAuthScope')).toEqual([])
})

test('a list of spaces that fails to load, or is empty, says so', async ({ phone }) => {
  const { page, sandbox } = phone
  const path = '/catering-auth/user/getUserJoinedSpaceList'
  sandbox.control.addFault({ path, status: 500, times: 1 })
  // Takes effect after the single failure above: the first load fails, the second is empty, the
  // third is real.
  sandbox.control.answerWith(path, {}, 1)
  await openSpaceChoice(phone, 'noodle')
  // Puts the mouse over the list, so that the wheel, turned upwards, loads it again.
  await page.getByText('加载空间失败').hover()
  await page.mouse.wheel(0, -200)
  // The notice of the empty list is itself what one presses for another try.
  await page.getByText('暂未获取到可用空间').click()
  await expect(page.getByText('商家空间')).toBeVisible()
})

test('without a network the change of space offers to load again', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  // Stays until it is cleared, so a repeated request of the app would fail as well.
  sandbox.control.addFault({ path: '/catering-auth/user/getUserJoinedSpaceList', drop: true })
  await phone.navigate('SpaceChangePage')
  const again = page.getByText('加载失败,点击重新加载')
  await expect(again).toBeVisible()
  sandbox.control.clearFaults()
  await again.click()
  await expect(page.getByText('饺子铺')).toBeVisible()
})

test('who has no merchant’s space reads so where they are managed', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('chef')
  await phone.navigate('SpaceChangePage')
  await expect(page.getByRole('button', { name: '陈大厨的空间' })).toBeVisible()
  const notice = page.getByText('暂未获取到可用空间')
  // The account's own space fills the list, so nothing is missing yet. Managing leaves such spaces
  // out, and only then is the list empty.
  await expect(notice).toBeHidden()
  await page.getByRole('button', { name: '管理' }).click()
  await expect(notice).toBeVisible()
})

test('after a change of space everything names the new one, whatever answers late', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await phone.dispatch({ type: 'org/getOrgMaps' })
  // A selection from the old space's tree, which must not survive the change.
  await phone.dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: ['1001-E'] } })
  const treePath = '/catering-auth/employee/merchant/app/listOrgUnderAuthScope'
  // Two answers for the old space are kept back: a load of its tree and a renewal of its tokens.
  // Each is released at a moment when it could overwrite the new space.
  const [sendOldTree, sendOldTokens] = [sandbox.control.holdAnswer(treePath), sandbox.control.holdAnswer('/uaa/oauth/token')]
  const loads = sandbox.control.requests(treePath).length
  // Kept as a promise, since its answer is held; it is awaited once the old tree has been sent.
  const oldLoad = phone.dispatch({ type: 'org/getOrgMaps' })
  // The load must have left with the old tokens before the change begins, or it would ask for the
  // new space.
  await expect.poll(() => sandbox.control.requests(treePath)).toHaveLength(loads + 1)

  await phone.navigate('SpaceChangePage')
  await expect(page.getByRole('button', { name: '饺子铺' })).toBeVisible()
  // With one second left the tokens count as running out, so the next request makes the app renew
  // them first.
  await phone.dispatch({ type: 'app/updateState', payload: { expiresTime: Date.now() + 1000 } })
  // Only there to set off the renewal. It may fail when the space changes under it, and an
  // unhandled rejection would end the test.
  void phone.dispatch({ type: 'user/getUser' }).catch(() => {})
  await expect.poll(() => sandbox.control.requests('/uaa/oauth/token')).toHaveLength(1)
  await page.getByRole('button', { name: '饺子铺' }).click()
  // Released after the click, so that the renewed tokens of the old space arrive with the change
  // already begun.
  sendOldTokens()
  await expect.poll(() => spaceNow(phone)).toEqual(['1002', '1002', '饺子铺'])
  await expect.poll(phone.routes).toEqual(['Main'])
  // The new space is complete by now, and the old tree comes last of all. Only the first load was
  // held, so the new tree could arrive before it.
  sendOldTree()
  await oldLoad
  expect(await spaceNow(phone)).toEqual(['1002', '1002', '饺子铺'])
  expect((await phone.state()).org.appTreeSelectedKeys).toEqual([])
  await page.getByRole('tab', { name: '首页' }).click()
  await expect(page.getByRole('button', { name: '饺子铺', exact: true })).toBeVisible()
  await expect(page.getByText(/面馆/)).toHaveCount(0)
})

test('nothing can be done during a change from the top panel, and what was open or begun ends with its space', async ({ phone }) => {
  const { page, sandbox } = phone
  const task = '/task-backend/merchant/task/get'
  await phone.openSignedIn('noodle')
  // The task stays unfinished in every answer, so the app has a reason to go on asking.
  sandbox.control.answerWith(task, { taskState: 'TASK_STATUS_DEALING' })
  await phone.navigate('BatchOperation', { type: 'Copy' })
  await page.getByRole('checkbox', { name: /番茄炒蛋/ }).click()
  await page.getByRole('button', { name: '下一步' }).click()
  // One failed reading comes on top, for the moment the app begins to ask about the task.
  sandbox.control.addFault({ path: task, times: 1, status: 500 })
  await page.getByRole('button', { name: '跳过' }).click()
  await expect.poll(() => sandbox.control.requests(task).length).toBeGreaterThan(0)
  // Leaves the screens of the copy, though the task begun there isn't finished.
  await page.evaluate(() => app!.resetRoot({ index: 0, routes: [{ name: 'Main' }] }))

  await page.getByRole('button', { name: '面馆集团' }).click()
  await page.getByRole('button', { name: '切换空间' }).click()
  const panel = page.getByRole('dialog').filter({ hasText: '选择空间' })
  await panel.getByRole('button', { name: '饺子铺' }).click()
  // Held from just before the confirmation, so that everything up to answer() happens during the
  // change.
  const answer = sandbox.control.holdAnswer(oauth)
  await panel.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => sandbox.control.requests(oauth)).toHaveLength(1)
  // The same key closes the panel when no change is running, as the test of the panel shows.
  await page.keyboard.press('Escape')
  await expect(panel).toBeVisible()
  // A trial goes through the checks for a click without clicking. That it fails within half a
  // second means the button can't be reached.
  await expect(panel.getByRole('button', { name: '饺子铺' }).click({ trial: true, timeout: 500 })).rejects.toThrow()
  // An answer that the user still waited for may open another screen meanwhile.
  await phone.navigate('ServiceMall')
  answer()
  await expect.poll(phone.routes).toEqual(['Main'])
  await expect.poll(() => spaceNow(phone)).toEqual(['1002', '1002', '饺子铺'])
  // Counted after the change; four seconds without another reading show that the asking ended with
  // the old space.
  const reads = sandbox.control.requests(task).length
  await page.waitForTimeout(4000)
  expect(sandbox.control.requests(task)).toHaveLength(reads)
})

test('a sign-in that runs out on a deep screen leaves nothing below "Login" but "Main", and no question over it', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('StoreList')
  await page.getByText('面馆第1店').click()
  await page.getByRole('button', { name: '删除' }).click()
  // Answers 401 up to twice, so that a repeated try of the deletion fails too.
  sandbox.control.addFault({ path: '/merchant/merchantStore/delete', status: 401, times: 2 })
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  // The question about the deletion was open when the sign-in ended, and mustn't hang over the
  // login screen.
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // Going back must find a "Main" without a user, not the list of the old stores.
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('欢迎使用Zerapan')).toBeVisible()
  await expect(page.getByText(/面馆/)).toHaveCount(0)
})

test('an app that ends on the way into another space opens with nothing of the old one', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  // A promise that never settles keeps this answer out for good. The change stops halfway: the new
  // tokens are stored, the new user's record is not there.
  sandbox.control.addFault({ path: '/recipe/chef/chefInfo', late: new Promise(() => {}) })
  await phone.navigate('SpaceChangePage')
  await page.getByRole('button', { name: '饺子铺' }).click()
  // Gives pairs of key and value, the tokens second, so that the same result can be turned into an
  // object for keep().
  const saved = () => page.evaluate(() => ['root', 'secure:tokens'].map((key) => [key, JSON.parse(localStorage.getItem(key)!)]))
  const savedSpace = async () => JSON.parse(atob((await saved())[1]![1].accessToken.split('.')[1])).spaceId
  // The change counts as halfway once the stored tokens name the new space; leaving earlier would
  // test nothing.
  await expect.poll(savedSpace).toBe('1002')
  // A page that is left still hears that its requests failed; an app that is killed doesn't.
  const left = await saved()
  await page.goto('about:blank')
  // Writes the copy back over whatever the page stored while it was being left.
  await phone.keep(Object.fromEntries(left))
  await phone.open()
  await expect(page.getByText('欢迎使用Zerapan')).toBeVisible()
  const { userInfo, chefInfo, storeInfo } = (await phone.state()).user
  // Empty records are right here: those of the old space would be wrong beside the new tokens, and
  // the new ones never came.
  expect([userInfo, chefInfo, storeInfo]).toEqual([{}, {}, {}])
})

test('who leaves the current space goes on in the default one', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('advisor', '1001')
  await phone.navigate('SpaceChangePage')
  await page.getByRole('button', { name: '管理' }).click()
  await expect(page.getByText('个人空间')).toBeHidden()
  const leave = page.getByRole('button', { name: '退出空间' })
  // With nothing marked there is no space to leave, so the button rests until the next click.
  await expect(leave).toBeDisabled()
  await page.getByRole('button', { name: '面馆集团' }).click()
  await leave.click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('alert')).toHaveText('退出成功')
  await expect(page.getByRole('button', { name: '面馆集团' })).toBeHidden()
  // Leaving is followed by a whole change into the default space, with tokens, record and tree.
  await expect.poll(() => spaceNow(phone)).toEqual(['1002', '1002', '饺子铺'])

  await page.getByRole('button', { name: '完成' }).click()
  await expect(page.getByRole('button', { name: '饺子铺' })).toHaveAttribute('aria-selected', 'true')
})

test('who has left stays out, whatever fails afterwards', async ({ phone }) => {
  const { page, sandbox } = phone
  // Goes as far as agreeing to leave and waits for no outcome, since each of the three calls ends
  // differently.
  const leave = async (space: string) => {
    await phone.navigate('SpaceChangePage')
    await page.getByRole('button', { name: '管理' }).click()
    await page.getByRole('button', { name: space }).click()
    await page.getByRole('button', { name: '退出空间' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  }
  await phone.openSignedIn('noodle')
  // The owner is refused, and the reason appears in a dialog.
  await leave('饺子铺')
  await expect(page.getByRole('dialog')).toContainText('主账号不能退出自己的商家空间')

  // Meant for the step after leaving: the old space is gone, and the way into the next one is
  // refused once.
  sandbox.control.addFault({ path: oauth, status: 200, body: { vsCode: 5, vsMsg: '空间维护中' }, times: 1 })
  await phone.openSignedIn('advisor', '1001')
  await leave('面馆集团')
  await expect(page.getByRole('alert')).toHaveText('退出成功')
  // Without a space to stand in, no other screen may lie below the choice.
  await expect.poll(phone.routes).toEqual(['SpaceSelectorPage'])
  // A fresh start mustn't bring the space that was left back from storage.
  await phone.open()
  await expect(page.getByText('欢迎使用Zerapan')).toBeVisible()

  await phone.openSignedIn('east')
  await leave('面馆集团')
  await expect(page.getByRole('alert')).toHaveText('退出成功')
  // This account ends signed out after leaving, with the login over an empty "Main".
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
})

test('a list that lacks the current space leaves the user in it', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  // Given without a number of times, so no later reading names the current space either.
  sandbox.control.answerWith('/catering-auth/user/getUserJoinedSpaceList', {
    spaceList: [{ spaceId: '1002', spaceName: '饺子铺', spaceType: 0 }],
  })
  await phone.navigate('SpaceChangePage')
  await expect(page.getByRole('button', { name: '饺子铺' })).toBeVisible()
  // The failure would be a change by itself, so the app gets time for it before the routes and
  // tokens are read.
  await page.waitForTimeout(500)
  expect([await phone.routes(), (await spaceNow(phone))[0]]).toEqual([['Main', 'SpaceChangePage'], '1001'])
  expect(sandbox.control.requests(oauth)).toEqual([])
})

test('who has left the current space goes on in another, though the answer was lost', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('advisor', '1001')
  await phone.navigate('SpaceChangePage')
  await page.getByRole('button', { name: '管理' }).click()
  await page.getByRole('button', { name: '面馆集团' }).click()
  const leave = page.getByRole('button', { name: '退出空间' })
  const agree = page.getByRole('dialog').getByRole('button', { name: '确定' })
  await leave.click()
  // Both faults are set after the screen has loaded its list, so they meet the requests that
  // follow the confirmation. The account is out, but the app hears neither that nor which spaces
  // remain.
  sandbox.control.addFault({ path: '/catering-auth/employee/merchant/app/userQuitMerchantSpace', times: 1, lost: true })
  sandbox.control.addFault({ path: '/catering-auth/user/getUserJoinedSpaceList', times: 1, status: 500 })
  await agree.click()
  await expect(page.getByRole('dialog')).toContainText('当前网络不可用')
  // The same button now closes the dialog with the failure, after which leaving can be tried
  // again.
  await agree.click()
  // The second try is refused, as the first has succeeded.
  await leave.click()
  await agree.click()
  await expect.poll(() => spaceNow(phone)).toEqual(['1002', '1002', '饺子铺'])
  // The refusal of the second try must not be left standing as an error, since what the user
  // wanted has happened.
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('the default space moves its mark', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('advisor', '1001')
  await phone.navigate('SpaceChangePage')
  await page.getByRole('button', { name: '管理' }).click()
  await page.getByRole('button', { name: '面馆集团' }).click()
  await page.getByRole('button', { name: '设置默认登录商家' }).click()
  await expect(page.getByRole('alert')).toHaveText('设置成功')
  // The mark is part of the button's name, so it must have moved here.
  await expect(page.getByRole('button', { name: '面馆集团 (默认)' })).toHaveAttribute('aria-selected', 'true')
  // Exact, as a name with the mark behind it would match in part: the former default has to be
  // without it.
  await expect(page.getByRole('button', { name: '饺子铺', exact: true })).toBeVisible()
})

test('the panel keeps what was marked until the change succeeds', async ({ page, sandbox, openPiece }) => {
  // The tokens are kept before the panel is mounted, which here runs as a piece on its own and not
  // within the whole app.
  await keepSignIn(page, sandbox.control.signIn('advisor', '1001'))
  await openPiece('SpacePanel')
  const open = page.getByText('open')
  const panel = page.getByRole('dialog')
  const agree = panel.getByRole('button', { name: '确定' })
  await open.click()
  await expect(panel.getByRole('button', { name: '面馆集团' })).toHaveAttribute('aria-selected', 'true')
  // The current space is marked at first, and confirming it would change nothing.
  await expect(agree).toBeDisabled()
  await panel.getByRole('button', { name: '饺子铺' }).click()
  await page.keyboard.press('Escape')
  await expect(panel).toBeHidden()

  // The panel is opened again without marking anything. That the button can be pressed below shows
  // that the mark from before was kept.
  await open.click()
  sandbox.control.addFault({ path: oauth, status: 200, body: { vsCode: 5, vsMsg: '空间维护中' }, times: 1 })
  await agree.click()
  await expect(page.getByRole('alert')).toHaveText('空间维护中')
  // Waits for the first message to go, so that it can't lie over the second try.
  await expect(page.getByRole('alert')).toBeHidden()
  await agree.click()
  await expect(panel).toBeHidden()
  // The retry still names the marked space, although the first change was refused.
  expect(sandbox.control.requests(oauth).at(-1)!.body).toMatchObject({ spaceId: '1002', spaceType: 0 })
  await open.click()
  await expect(panel.getByRole('button', { name: '饺子铺' })).toHaveAttribute('aria-selected', 'true')
})
