/*
 * Moves runs and packages between a merchant and its devices, and checks the records and settings
 * that go with them. Most journeys set up the ledgers in the sandbox, act through the pages, and
 * then compare the tips with the balances or with the bodies sent. Several change the ledgers or
 * hold an answer while a page is open, so that what the page shows is out of date.
 */
import type { Page } from '@playwright/test'

import { correctRuns, updateAccount } from '../../sandbox/quotas/ledgers'
import { expect, test } from '../phone'
import { inApril } from '../records/statistics'
import { DURATION, merchantOn, RUNS } from './merchant'

const [WOK, WOK_IN_DEBT] = ['CG1001000001', 'CG1001000002']

test('runs go to a device as far as the merchant has them', async ({ phone }) => {
  const { page, sandbox } = phone
  await inApril(phone)
  const user = await merchantOn(phone)
  const account = () => updateAccount(sandbox.world, '1001')
  // correctRuns takes a difference, so this brings the free runs to exactly 5, whatever the
  // account held before.
  correctRuns(sandbox.world, '1001', 5 - account().unassigned)
  await phone.navigate('DistriAndBackRunAccredit', { type: 'distri', deviceCgid: WOK })
  await expect(user.text('商家剩余未分配次数').locator('..')).toHaveText(/5$/)

  // The open page still believes in 5 free runs while the account has 3. That is how a request for
  // 5 gets past the page and is met in part.
  correctRuns(sandbox.world, '1001', -2)
  // Letters are dropped, so 12a3 counts as 123. The first two entries are stopped in the page, as
  // the single body below shows; the third is sent.
  for (const [typed, tip] of [
    ['12a3', '商家剩余未分配次数不足123次'],
    ['0', '请输入大于0的次数'],
    ['5', '期望分配5次，成功分配3次'],
  ] as const) {
    await page.getByRole('textbox').fill(typed)
    await user.press('确定')
    await user.isTold(tip)
  }
  await user.isOn()
  expect(user.sent(`${RUNS}/assign2Device`)).toEqual([{ merchantId: '1001', deviceId: WOK, operationRunQuantity: '5' }])
  // 263 is the 260 that the device starts with and the 3 runs that were left.
  expect([account().unassigned, account().balanceOf(WOK)]).toEqual([0, 263])
})

test('runs come back from a device once, however often the button is pressed', async ({ phone }) => {
  await inApril(phone)
  const user = await merchantOn(phone)
  const account = () => updateAccount(phone.sandbox.world, '1001')
  const before = account().unassigned
  await phone.navigate('DistriAndBackRunAccredit', { type: 'back', deviceCgid: WOK })
  await expect(user.text('260')).toBeVisible()
  // One more than the 260 shown, the smallest number that has to be turned down.
  await phone.page.getByRole('textbox').fill('261')
  await user.press('确定')
  await user.isTold('设备未使用授权次数不足261次')

  await phone.page.getByRole('textbox').fill('7')
  // Three quick clicks may give back 7 runs, not 14 or 21: the device goes from 260 to 253 and the
  // merchant gains the same 7.
  await user.button('确定').click({ clickCount: 3 })
  await user.isTold('成功收回7次')
  await user.isOn()
  expect([account().unassigned, account().balanceOf(WOK)]).toEqual([before + 7, 253])
})

test('automatic assignment is on only once the server says so', async ({ phone }) => {
  await inApril(phone)
  const UPDATE = `${RUNS}/updateAutoAssignCfg`
  // Held before the account opens, because the setting is asked for while it loads. Until answer()
  // is called, the sheet has nothing to confirm and its button stays disabled.
  const answer = phone.sandbox.control.holdAnswer(`${RUNS}/getAutoAssignCfg`)
  const user = await merchantOn(phone)
  const toggle = phone.page.getByRole('switch')
  await user.press('设置')
  await expect(user.button('确定')).toBeDisabled()
  answer()
  // What is touched here but not confirmed is nothing to the switch.
  await user.choose('20')
  await user.press('关闭')
  // The first attempt to switch on is refused, so a switch that turned before the answer would be
  // caught by the check below.
  user.refuseOnce(UPDATE, '暂不可用')
  await toggle.click()
  await user.isTold('暂不可用')
  await expect(toggle).not.toBeChecked()

  await toggle.click()
  await user.isTold('设置成功！')
  await expect(toggle).toBeChecked()
  // Switching on assigns at once. A balance of 47 fits a debt of 3 covered by one portion of 50.
  expect(updateAccount(phone.sandbox.world, '1001').balanceOf(WOK_IN_DEBT)).toBe(47)

  await user.press('设置')
  await user.choose('100 次')
  await user.press('确定')
  // slice(1) leaves out the refused attempt. The next body still carries 50 and 10, although 20
  // was chosen in the sheet that was closed. The last one changes the amount and has no enable, so
  // it does not touch the switch.
  await expect
    .poll(() => user.sent(UPDATE).slice(1))
    .toEqual([
      { merchantId: '1001', enable: true, assignQuantityPer: 50, runQuantityBalanceLowerThan: 10 },
      { merchantId: '1001', assignQuantityPer: 100, runQuantityBalanceLowerThan: 10 },
    ])
})

test('what the account could not read is offered again, and never shown as 0 or off', async ({ phone }) => {
  const { page, sandbox } = phone
  const retries = page.getByText('加载失败,点击重新加载')
  // Without a number of times the faults last until clearFaults, and the runs and the setting each
  // show their own retry.
  for (const name of ['getMerchantAssets', 'getAutoAssignCfg']) sandbox.control.addFault({ path: `${RUNS}/${name}`, status: 500 })
  const user = await merchantOn(phone)
  await expect(retries).toHaveCount(2)
  await expect(page.getByRole('switch')).toHaveCount(0)
  sandbox.control.clearFaults()
  // A click loads one part again and leaves the other alone, so the retries go from 2 to 1 to 0.
  for (const left of [1, 0]) {
    await retries.first().click()
    await expect(retries).toHaveCount(left)
  }
  await expect(user.group('剩余未分配')).toContainText(String(updateAccount(sandbox.world, '1001').unassigned))
  await expect(page.getByRole('switch')).toBeVisible()
})

/**
 * Turns two wheels, the year first and then the month, by clicking the neighbour of the value
 * shown until the wanted one is reached. From 2026 to 2021 it clicks 2025, 2024, 2023, 2022 and
 * 2021. The wanted value has to be on the wheel, or the click finds nothing.
 */
async function pickMonth(page: Page, year: number, month: number) {
  await page.getByRole('button', { name: /^\d{4}年\d\d月$/ }).click()
  for (const [index, wanted] of [year, month].entries()) {
    const wheel = page.getByRole('slider').nth(index)
    // parseInt stops at the first character that is no digit, so the same loop serves years and
    // months.
    const shown = async () => parseInt((await wheel.getAttribute('aria-valuetext'))!)
    for (let now = await shown(); now !== wanted; now = await shown()) {
      await wheel.getByText(new RegExp(`^${now + Math.sign(wanted - now)}[年月]$`)).click()
      // The next neighbour is worked out from the value shown. Without this wait the loop could
      // read the old value and click the same text twice.
      await expect.poll(shown).not.toBe(now)
    }
  }
  await page.getByRole('button', { name: '完成' }).click()
}

test('records narrow by type and month, and never mix two months', async ({ phone }) => {
  const { page } = phone
  const [DETAIL, TASKS] = [`${RUNS}/record/queryDetail`, `${DURATION}/queryMerchantAssetsTask`]
  const user = await merchantOn(phone)
  const chooseAdditions = async () => {
    await user.press('全部类型')
    await user.choose('运营添加')
    await user.press('确定')
  }

  await user.press('次数账户明细')
  await expect(user.text('+50')).toBeVisible()
  user.refuseOnce(DETAIL, '稍后再试')
  await pickMonth(page, 2021, 3)
  await user.isTold('稍后再试')
  // The entries of the month before have to go even though the new month was refused, or they
  // would stand under the wrong heading.
  await expect(user.text('+50')).toHaveCount(0)
  await user.press('数据加载失败,点击重新获取')
  await expect(user.text('暂无明细')).toBeVisible()
  await chooseAdditions()
  // One choice in the sheet stands for two types here, 11 and 13. The bounds are the first and
  // last millisecond of March in UTC+8, whatever the time zone of the machine.
  await expect
    .poll(() => user.sent(DETAIL).at(-1))
    .toEqual({
      merchantId: '1001',
      page: 0,
      size: 20,
      operationTypes: ['11', '13'],
      operationTimeGE: Date.parse('2021-03-01T00:00:00.000+08:00'),
      operationTimeLE: Date.parse('2021-03-31T23:59:59.999+08:00'),
    })
  // None of the months read so far may lead to a request for a second page.
  expect(user.sent(DETAIL)).not.toContainEqual(expect.objectContaining({ page: 1 }))

  await phone.navigate('TimeOperationRecord')
  await chooseAdditions()
  await pickMonth(page, 2026, 3)
  // This path takes its bounds as ISO text in UTC, so March in UTC+8 begins at 16:00 on 28
  // February. It also takes a single type, where the other path has a list.
  await expect
    .poll(() => user.sent(TASKS).at(-1))
    .toMatchObject({
      page: 0,
      operationTypeEQ: 11,
      operationTimeGE: '2026-02-28T16:00:00.000Z',
      operationTimeLE: '2026-03-31T15:59:59.999Z',
    })
})

test('a long link in a note stays in its card', async ({ phone }) => {
  const { world } = phone.sandbox
  // The address ends in 120 characters without a space, which gives the line no ordinary place to
  // break. The ratio of 1 below asks for the whole text to be in view.
  const note = `https://example.com/${'a1b2c3'.repeat(20)}`
  world.ledgersOf('1001').runs.push({ type: 11, at: world.now(), quantity: 5, note })
  const user = await merchantOn(phone)
  await user.press('次数账户操作记录')
  await expect(user.text(note)).toBeInViewport({ ratio: 1 })
})

test('a late list of packages marks its first kind, unless the user has chosen, and then marks no other', async ({ phone }) => {
  const { page, sandbox } = phone
  const user = await merchantOn(phone)
  const kind = (name: RegExp) => page.getByRole('radio', { name })
  // Lowers the merchant's stock of one-month packages behind the page's back, by an entry with a
  // negative quantity. Taking 1 leaves 14, and taking 14 later leaves none.
  const take = (quantity: number) =>
    sandbox.world
      .ledgersOf('1001')
      .packages.push({ taskId: 'taken', type: 12, at: 0, sku: { qty: 1, unit: 'MONTH' }, username: '', quantity: -quantity })
  await page.getByRole('tab', { name: '运行授权时长' }).click()
  await user.press('分配套餐')
  // This choice is dropped with the sheet: the next opening has to start with nothing ticked.
  await user.choose(/^3个月套餐/)
  await user.press('关闭')

  // Opens the sheet while its list is held back, and returns the function that lets the answer go.
  // The kinds can already be chosen, but none is ticked and the next step is closed.
  const openWithLateList = async () => {
    const answer = sandbox.control.holdAnswer(`${DURATION}/getMerchantAssets`)
    await user.press('分配套餐')
    await expect(kind(/^1年套餐/)).toBeVisible()
    await expect(page.getByRole('radio', { checked: true })).toHaveCount(0)
    await expect(user.button('下一步')).toBeDisabled()
    return answer
  }
  take(1)
  const sendList = await openWithLateList()
  await user.choose(/^1年套餐/)
  sendList()
  // The 14 left prove that the new list has arrived. Without this wait the check on the user's
  // choice could pass before the list had a chance to overrule it.
  await expect(kind(/^1个月套餐（剩余 14 份）/)).toBeVisible()
  await expect(kind(/^1年套餐/)).toBeChecked()
  await user.press('关闭')
  ;(await openWithLateList())()
  await expect(kind(/^1个月套餐/)).toBeChecked()

  // The last ones go while the sheet is open, and a change whose answer is lost has the list read anew.
  take(14)
  sandbox.control.addFault({ path: '/catering-auth/user/update', times: 1, lost: true })
  // The lost answer may make this dispatch reject. That is expected, and what counts is how the
  // open sheet reacts.
  await phone.dispatch({ type: 'user/updateUser', payload: { name: '张' } }).catch(() => {})
  await expect(kind(/^1个月套餐/)).toHaveCount(0)
  // The tick was on the kind that ran out and must not slip to another, or the user would assign
  // something never chosen.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0)
  await expect(user.button('下一步')).toBeDisabled()
})

test('packages go to all devices of a store and to those ticked before, and one that fails comes back', async ({ phone }) => {
  const { page, sandbox } = phone
  const user = await merchantOn(phone)
  const device = (alias: string) => page.getByRole('checkbox', { name: `设备别名：${alias}` })
  await page.getByRole('tab', { name: '运行授权时长' }).click()
  await user.press('分配套餐')
  await user.press('下一步')

  // This button lies inside the row that is itself the checkbox, so pressing it must not tick the
  // device.
  await device('1号炒锅').getByRole('button', { name: 'CGID' }).click()
  await user.press(`CGID: ${WOK}`)
  await expect(device('1号炒锅')).not.toBeChecked()
  await device('1号炒锅').click()
  await device('2号炒锅').click()
  // The filter hides the two woks ticked above without dropping them, and 全选 then adds the devices
  // of the store that shows.
  await user.press('筛选')
  await page.getByRole('checkbox', { name: '面馆第4店', exact: true }).click()
  await user.press('确定')
  await expect(device('1号炒锅')).toBeHidden()
  await page.getByRole('checkbox', { name: '全选' }).click()
  await expect(device('4店副炒锅')).toBeChecked()
  await user.press('确定分配')
  await user.press('查看分配详情')
  const ofStore = sandbox.world.devices.filter(({ alias }) => /^4店.炒锅/.test(alias)).map(({ cgid }) => cgid)
  // The order counts, as toEqual compares lists by position: first the two that were ticked by
  // hand, then those of the store as the sandbox lists them.
  const deviceIds = [WOK, WOK_IN_DEBT, ...ofStore]
  expect(user.sent(`${DURATION}/batchAssign2Device`)).toEqual([{ merchantId: '1001', deviceIds, skuQty: 1, skuUnit: 'MONTH' }])

  await expect(user.text('设备信息')).toBeVisible()
  sandbox.world.moveClock(10_000)
  // Pull and look are repeated together, as one drag may come too early to bring the result. The
  // short inner timeout leaves room for further tries.
  await expect(async () => {
    await user.pull()
    await expect(user.text('设备离线')).toBeVisible({ timeout: 2000 })
  }).toPass()
  await expect(user.text('设备名称：4店主炒锅').locator('..')).toContainText('成功')
  await user.back()
  await expect(user.group('剩余套餐')).toContainText('26')
})
