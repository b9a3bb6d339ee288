/*
 * Plays how stoves and woks are brought into the app: scanning, giving a stove the network,
 * binding it to a store and pairing a wok with it. The played radio supplies the devices and can
 * notify or drop a link, while the sandbox stands for the server. Most waits are moved on by the
 * page's clock, which has to be installed before the app opens. Each test checks the screen, and
 * many also check the bytes written or the requests sent.
 */
import { DEVICES } from '../devices/devicePage'
import { expect, type Phone, test } from '../phone'
import { provisioningPage, STOVE } from './provisioningPage'

const [NEW, OTHER, SILENT] = ['C4:7F:51:0B:00:01', 'C4:7F:51:0B:00:02', 'C4:7F:51:0B:00:03']
const BIND = '/catering/iot/device/bindByDeviceCgid'
/**
 * An answer in the same frame as the writes: 170 is AA in hexadecimal, the fourth byte counts the
 * bytes of the body, here two, and one more byte closes the frame.
 */
const JOINED = [170, 2, 0, 2, 0, 0, 0]
const LOST = '设备连接异常，请返回设备列表重新添加设备'

/** The form of a connected stove, with the phone's own network in it. */
async function openForm(phone: Phone, bleId: string, password: string) {
  const screen = provisioningPage(phone)
  await screen.openRoute('SetWiFi', { bleId })
  await expect(screen.field('请输入WIFI名称')).toHaveValue('后厨')
  // A connected stove gets one write before any button is pressed. Callers count on it: the
  // network data is then the second.
  await expect.poll(screen.writes).toHaveLength(1)
  await screen.field('请输入WIFI密码').fill(password)
  return screen
}

for (const language of ['zh', 'en'] as const) {
  test(`a new stove is found, given the network and bound to a store (${language})`, async ({ phone, page, sandbox }) => {
    const { button, text, field, line, writes, endScan, open, search, t } = provisioningPage(phone, language)
    // Done by hand because this test enters through open and not through openRoute. Without the
    // clock endScan couldn't let the scan's ten seconds pass.
    await page.clock.install()
    await open()
    await button('添加设备').click()
    await page.getByRole('button', { name: /电磁灶|induction stove/ }).click()
    await button('下一步').click()
    await expect(text('正在搜索商用台式电磁灶…')).toBeVisible()
    await endScan()
    // A colon picks out the lines that show an address.
    await expect(line(':')).toHaveCount(4)
    await expect(line('C4:7F:51:0A:00:01')).toContainText(t('已添加'))
    await line(NEW).getByRole('button').click()

    await expect(field('请输入WIFI名称')).toHaveValue('后厨')
    await field('请输入WIFI密码').fill('12345678')
    await button('下一步').click()
    await expect(text('配网成功')).toBeVisible()
    // The second frame holds the network: 10 is sixteen in decimal, made up of two length bytes,
    // six bytes of UTF-8 for 后厨 and eight for the password. 06 and 08 are those two lengths.
    expect(await writes()).toEqual(['AA 01 00 00 00', 'AA 02 01 10 06 08 E5 90 8E E5 8E A8 31 32 33 34 35 36 37 38 00'])

    // The first store is offered at the start. The test picks the second, so the binding proves
    // that the choice was sent and not the preset.
    const [first, second] = sandbox.world.merchants[0]!.orgs.filter(({ orgType }) => orgType === 11)
    await button(first!.orgName).click()
    await page.getByRole('radio').nth(1).click()
    await button('完成').click()
    await expect(page.getByRole('alert').filter({ hasText: t('添加成功') })).toBeVisible()
    await expect.poll(phone.routes).toEqual(['Main'])
    expect(sandbox.control.requests(BIND).map(({ query }) => query)).toEqual([{ deviceCgid: 'CG00Q1000001', bindStoreId: second!.orgId }])
    // The new stove's alias ends in the last three bytes of its address: C4:7F:51:0B:00:01 gives
    // 0B0001.
    await search('输入设备别名搜索', '0B0001')
    await expect(text('小炒炉 0B0001')).toBeVisible()

    // The password may go to the stove but must not stay in the phone's storage or reach the
    // server. The record of Bluetooth writes doesn't disturb the search, as it lists bytes as
    // separate numbers.
    const traces = await page.evaluate(() => JSON.stringify([{ ...localStorage }, phoneRecord]))
    expect(traces + JSON.stringify(sandbox.control.requests())).not.toMatch(/\D12345678\D/)
  })
}

test('without the permission there is no way in', async ({ phone, sandbox }) => {
  const { open, button, row } = provisioningPage(phone)
  await open(sandbox.control.addAccount({ without: ['rapp_my_device_add'] }).username)
  // Waits for a device to be listed; before that the button would be missing for everybody.
  await row('1号小炒炉').waitFor()
  await expect(button('添加设备')).toHaveCount(0)
})

test('the form takes only what a stove can take, and keeps it after a refusal', async ({ phone, page }) => {
  const { button, field, text } = await openForm(phone, NEW, '1234567')
  const [name, password] = [field('请输入WIFI名称'), field('请输入WIFI密码')]
  await expect(button('下一步')).toBeDisabled()
  // In UTF-8 these take 150 and 105 bytes. With the two length bytes that makes 257, more than the
  // 255 that the frame's single byte for the body's length can express.
  await name.fill('厨'.repeat(50))
  await password.fill('密'.repeat(35))
  await expect(button('下一步')).toBeDisabled()

  await button('选择WiFi').click()
  // The network that the phone has joined, and below it each other that has a name.
  await expect(page.getByRole('button', { name: /后厨|前厅|Guest/ })).toHaveText([/后厨/, /后厨-5G/, /前厅/, /Guest/])
  await button('前厅').click()
  await password.fill('not-the-one')
  await button('下一步').click()
  await expect(text('fail')).toBeVisible()
  // More than one button can answer to this name, so the filter takes the one that shows it as
  // text.
  await button('返回').filter({ hasText: '返回' }).click()
  await expect(name).toHaveValue('前厅')
  await expect(password).toHaveValue('not-the-one')
})

test("a typed name of a network doesn't give way to that of the phone's own", async ({ phone, page }) => {
  const { openRoute, button, field, back } = provisioningPage(phone)
  await openRoute('SetWiFi', { bleId: NEW })
  await field('请输入WIFI名称').fill('前厅')
  // Gives the reading of the phone's own network time to finish. The list that shows 后厨 confirms
  // that the name is known, and still it must not replace the typed one.
  await page.clock.runFor(1000)
  await button('选择WiFi').click()
  await expect(button('后厨')).toBeVisible()
  await back()
  await expect(field('请输入WIFI名称')).toHaveValue('前厅')
})

test('a silent stove fails after a minute; its late answer counts, but nothing is bound without its id', async ({
  phone,
  page,
  sandbox,
}) => {
  const { button, text, radio, writes } = await openForm(phone, SILENT, '12345678')
  await button('下一步').click()
  await expect.poll(writes).toHaveLength(2)
  // Half a minute stops the progress at 99%, and only the full minute counts as a failure. The
  // second write is awaited first, so that the wait has begun before the clock moves.
  await page.clock.fastForward(30_000)
  await expect(text('99%')).toBeVisible()
  await page.clock.fastForward(30_000)
  await expect(text('fail')).toBeVisible()

  // None of these may upset the screen: nothing at all, a lone first byte, a frame that announces
  // nine bytes and brings none, and a complete one whose FF and FE can't occur in UTF-8.
  for (const bytes of [[], [170], [170, 1, 0, 9, 0], [170, 1, 0, 8, 0, 0, 2, 0, 0, 0, 0xff, 0xfe, 0]]) await radio('notify', SILENT, bytes)
  await radio('notify', SILENT, JOINED)
  // The late answer has turned the failure into a success, but the stove's id never came.
  // Finishing therefore ends in the message, with no request to bind.
  await button('完成').click()
  await expect(page.getByText(LOST)).toBeVisible()
  await expect.poll(async () => (await writes()).at(-1)).toBe('AA 01 05 00 00')
  await expect(text('配网成功')).toBeVisible()
  expect(sandbox.control.requests(BIND)).toEqual([])
})

test('only the drop of its own link ends the wait for a stove, which is then connected again', async ({ phone }) => {
  const { button, text, radio, writes, openRoute, field, back } = provisioningPage(phone)
  await openRoute('SetWiFi', { bleId: OTHER })
  await expect.poll(writes).toHaveLength(1)
  await back()
  await expect.poll(phone.routes).toEqual(['Main'])
  await phone.navigate('SetWiFi', { bleId: SILENT })
  await expect(field('请输入WIFI名称')).toHaveValue('后厨')
  // One write for each of the two stoves connected so far; the network data has not been sent yet.
  await expect.poll(writes).toHaveLength(2)
  await field('请输入WIFI密码').fill('12345678')
  await button('下一步').click()

  // The stove left behind reports success and then drops its link. Neither may touch the wait for
  // the other one, which goes on to 99%.
  await radio('notify', OTHER, JOINED)
  await radio('dropLink', OTHER)
  await expect(text('大概需时24s')).toBeVisible()
  await phone.page.clock.fastForward(30_000)
  await expect(text('99%')).toBeVisible()
  // Here the failure comes after half a minute and not a whole one, so it is the dropped link that
  // causes it. The app then connects the same stove once more, hence the second SILENT in the
  // record.
  await radio('dropLink', SILENT)
  await expect(text('fail')).toBeVisible()
  await expect.poll(() => phone.record('bluetooth.connect')).toEqual([[OTHER], [SILENT], [SILENT]])

  await radio('turnSwitch', 'bluetooth', false)
  await button('重试').click()
  await expect(phone.page.getByRole('dialog')).toContainText(LOST)
})

test('a stove is never bound without its store, and a binding whose answer is lost is tried again', async ({ phone, page, sandbox }) => {
  const STORES = '/catering-auth/employee/merchant/app/listStoreOrgUnderAuthScope'
  // The stove can join the network without the list of stores, but finishing stays disabled until
  // a reload has brought one.
  sandbox.control.addFault({ path: STORES, status: 500 })
  const { button, text } = await openForm(phone, NEW, '12345678')
  await button('下一步').click()
  await expect(text('配网成功')).toBeVisible()
  await expect(button('完成')).toBeDisabled()
  sandbox.control.clearFaults()
  await text('加载失败,点击重新加载').click()

  // The fault strikes once, so the second press succeeds. Both requests must name the same store,
  // the first in the list, as no other was chosen.
  sandbox.control.addFault({ path: BIND, times: 1, status: 500 })
  await button('完成').click()
  await expect(page.getByText('服务器发生错误')).toBeVisible()
  await button('完成').click()
  await expect(page.getByText('添加成功')).toBeVisible()
  await page.clock.runFor(1000)
  await expect.poll(phone.routes).toEqual(['Main'])
  const bindStoreId = sandbox.world.merchants[0]!.orgs.find(({ orgType }) => orgType === 11)!.orgId
  expect(sandbox.control.requests(BIND).map(({ query }) => query.bindStoreId)).toEqual([bindStoreId, bindStoreId])
})

for (const [whose, spaceId, isRefused] of [
  ['a merchant without a store', '1001', true],
  ['a personal space', 'personal', false],
] as const)
  test(`the form says at once that a stove needs a store (${whose})`, async ({ phone, page, sandbox }) => {
    const { openRoute, button, text, field } = provisioningPage(phone)
    // When isRefused is false the spread adds nothing, and the account keeps its default scope.
    const { username } = sandbox.control.addAccount({ spaceId, ...(isRefused && { scope: ['1001-W'] }) })
    // Listening starts before the screen opens, or the answer could slip by. Waiting for it
    // matters most in the personal space, where the notice must be absent: before the answer it
    // would be absent anyway.
    const stores = page.waitForResponse(/listStoreOrgUnderAuthScope$/)
    await openRoute('SetWiFi', { bleId: NEW }, username)
    await (await stores).finished()
    await expect(text('您还没创建店铺，不能进行该操作！')).toBeVisible({ visible: isRefused })
    await field('请输入WIFI名称').fill('后厨')
    await field('请输入WIFI密码').fill('12345678')
    await expect(button('下一步')).toBeEnabled({ enabled: !isRefused })
  })

test("another merchant's stove is refused", async ({ phone, page, sandbox }) => {
  const { button } = await openForm(phone, 'C4:7F:51:0A:00:01', '12345678')
  // The stove changes hands only after the form is open, so the app learns of it from the refused
  // binding.
  sandbox.world.devices.find(({ cgid }) => cgid === STOVE)!.merchantId = '1002'
  await button('下一步').click()
  await button('完成').click()
  await expect(page.getByText('设备已被其他商户绑定')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main'])
})

test('with Bluetooth off the user is reminded, and the scan starts when it is switched on', async ({ phone, page }) => {
  const { openRoute, button, text, radio, endScan } = provisioningPage(phone)
  // The switch is put into storage before the app starts, so the screen meets Bluetooth off from
  // the beginning.
  await phone.keep({ 'phone:switches': { bluetooth: false } })
  await openRoute('ScanLu')
  await expect(page.getByRole('dialog', { name: '启用提醒' })).toContainText('蓝牙')
  await button('知道了').click()
  await expect(text('没找到设备')).toBeVisible()
  await radio('turnSwitch', 'bluetooth', true)
  // The first scan on record must begin after the switch is turned on; endScan waits for it before
  // it moves the clock.
  await endScan()
  await expect(text('找到如下设备')).toBeVisible()
})

for (const [permission, name, message] of [
  ['bluetooth', '附近的设备', '请允许“附近的设备”权限'],
  ['preciseLocation', '精确位置', '连接电磁炉需要定位权限'],
] as const)
  test(`who refuses "${name}" is told so, and finds stoves after giving it in the settings`, async ({ phone, page }) => {
    const { openRoute, text, endScan } = provisioningPage(phone)
    await phone.keep({ 'phone:permissions': { [permission]: 'blocked' } })
    await openRoute('ScanLu')
    const refusal = page.getByRole('dialog', { name: '启用确认' })
    await expect(refusal).toContainText(message)
    await refusal.getByRole('button', { name: '去设置' }).click()
    await page.getByLabel(name).check()
    // Escape leads from the settings back to the app. No button is pressed there: the scan has to
    // start by itself on the return.
    await page.keyboard.press('Escape')
    await endScan()
    await expect(text('找到如下设备')).toBeVisible()
  })

test('with location off the name is typed, or read on return from the settings', async ({ phone, page }) => {
  const { openRoute, button, field, back } = provisioningPage(phone)
  await phone.keep({ 'phone:switches': { location: false } })
  await openRoute('SetWiFi', { bleId: NEW })
  await page.getByRole('dialog', { name: '获取wifi名称失败' }).getByRole('button', { name: '手动输入' }).click()
  await field('请输入WIFI名称').fill('后厨')
  await field('请输入WIFI密码').fill('12345678')
  await expect(button('下一步')).toBeEnabled()

  // Leaves the form and enters it again, so that the dialog comes back and its other way out can
  // be tried.
  await back()
  await expect.poll(phone.routes).toEqual(['Main'])
  await phone.navigate('SetWiFi', { bleId: NEW })
  await button('去设置').click()
  await page.getByLabel('开启定位服务').check()
  await page.keyboard.press('Escape')
  await expect(field('请输入WIFI名称')).toHaveValue('后厨')
})

test('a wok is bound, and takes the place of the paired one', async ({ phone, page, sandbox }) => {
  const { openDevice, button, text, line, back, endScan, sent, t } = provisioningPage(phone, 'en')
  const address = 'D8:3A:DD:1B:00:02'
  await page.clock.install()
  await openDevice('1号小炒炉', '设备控制')
  await button('蓝牙锅配对').click()
  await button('添加设备').click()
  await endScan()
  await expect(line(':')).toHaveText([/1B:00:01/, /1B:00:02/])
  // A double click must bind the wok once. The alias is made from the end of the address: 00:02
  // gives POT-0002.
  await line(address).getByRole('button').dblclick()
  await expect(line(address)).toContainText(t('已添加'))
  expect(sent('/catering/gen/device/merchantBind')).toEqual([
    { bindStoreId: '', deviceAlias: 'POT-0002', deviceExtendInfo: '', deviceId: address, productName: '蓝牙锅' },
  ])

  await back()
  // The stove still has its old wok. Choosing another brings the hint to part them first, and the
  // confirm button stays disabled until that is done.
  await page.getByRole('radio', { name: 'POT-0002' }).click()
  await expect(page.getByText(t('请先解除配对'))).toBeVisible()
  await expect(button('确定')).toBeDisabled()
  await button('解除配对').click()
  await expect(page.getByText(t('解除成功'))).toBeVisible()
  await page.getByRole('radio', { name: 'POT-0002' }).click()
  // The double click may neither pair twice nor go back two screens, so the device's details must
  // still be open afterwards.
  await button('确定').dblclick()
  await expect.poll(phone.routes).toEqual(['Main', 'DeviceDetail'])
  await expect(text(address).last()).toBeInViewport()
  expect(sandbox.control.requests('/recipe/iot/QXStove/matchPot')).toHaveLength(1)
})

test('a pairing whose answer is lost shows all the same, and so does a paired wok that nobody lists', async ({ phone, page, sandbox }) => {
  const { openRoute, button, line, sent } = provisioningPage(phone)
  const stove = sandbox.world.devices.find(({ cgid }) => cgid === STOVE)!
  const address = stove.potAddress!
  // The address is remembered before it is cleared: the stove now starts unpaired, and the same
  // wok can be chosen for it.
  stove.potAddress = null
  await openRoute('ConnectGuo', { deviceCgid: STOVE })
  await line(address).getByRole('radio').click()
  // The sandbox receives the pairing but its answer stays away. After the timeout the line must
  // show the wok as paired, so the app can't go by the failed call alone.
  sandbox.control.holdAnswer('/recipe/iot/QXStove/matchPot')
  await button('确定').click()
  await expect.poll(() => sent('/recipe/iot/QXStove/matchPot')).toHaveLength(1)
  await page.clock.fastForward(10_000)
  await expect(line(address)).toContainText('解除配对')

  // The list of woks is now empty. Going to another screen and back makes the app read again, and
  // the one line left comes from the stove's own record.
  sandbox.control.answerWith(DEVICES, { content: [] })
  await phone.navigate('About')
  await page.keyboard.press('Escape')
  await expect(line(':')).toHaveCount(1)
  // The stove can't be read again after the parting, and its wok must vanish from the screen all
  // the same.
  sandbox.control.addFault({ path: '/catering/iot/device/get', status: 500 })
  await button('解除配对').click()
  await expect(page.getByText('解除成功')).toBeVisible()
  await expect(line(':')).toHaveCount(0)
  expect(stove.potAddress).toBeNull()
})

test('a stove that a colleague has paired meanwhile can be parted from its wok', async ({ phone, page, sandbox }) => {
  const { openRoute, button, line } = provisioningPage(phone)
  const stove = sandbox.world.devices.find(({ cgid }) => cgid === STOVE)!
  const address = stove.potAddress!
  stove.potAddress = null
  await openRoute('ConnectGuo', { deviceCgid: STOVE })
  await line(address).getByRole('radio').click()
  // Set behind the app's back, after the screen has shown the stove as unpaired. The refusal must
  // also refresh the line, or the user would have no button to part the two.
  stove.potAddress = address
  await button('确定').click()
  await expect(page.getByText('请先解除配对')).toBeVisible()
  await expect(line(address)).toContainText('解除配对')
})

test('woks without a CGID are told apart by their addresses', async ({ phone, page, sandbox }) => {
  const { openRoute } = provisioningPage(phone)
  const content = ['甲', '乙'].map((name) => ({ deviceId: name, deviceAlias: name }))
  sandbox.control.answerWith(DEVICES, { content })
  // With no wok paired, a checked radio can come only from the click.
  sandbox.world.devices.find(({ cgid }) => cgid === STOVE)!.potAddress = null
  await openRoute('ConnectGuo', { deviceCgid: STOVE })
  await page.getByRole('radio', { name: '乙' }).click()
  // The locator must match exactly one radio, so the check would also fail if both woks, having no
  // CGID, were taken for the same one.
  await expect(page.getByRole('radio', { checked: true })).toHaveAccessibleName('乙')
})
