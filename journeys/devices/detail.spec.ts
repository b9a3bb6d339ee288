/*
 * Follows the detail page of one device through its actions: runs and packages, alias and store,
 * locking, removal and automatic assignment. Each test opens a device through devicePage, acts,
 * and compares what the page shows with the bodies that were sent. Refusals, delays and failing
 * reads are set up just before the press that they concern, since opening the page needs the same
 * server. Several tests then go back to check that the list shows the change as well.
 */
import { pressSwitch } from '../controls'
import { DURATION } from '../orders/merchant'
import { expect, test } from '../phone'
import { inApril } from '../records/statistics'
import { devicePage, DEVICES, RECIPES } from './devicePage'

/**
 * Red from 200 up, with green and blue of two digits at most: rgb(229, 62, 62) matches, rgb(229,
 * 162, 62) does not.
 */
const RED = /^rgb\(2\d\d, \d\d?, \d\d?\)$/

for (const language of ['zh', 'en'] as const) {
  test(`a device that owes runs has none to give back, and a package renews an expired one (${language})`, async ({ phone }) => {
    const { page } = phone
    const { openDevice, row, text, button, t, back } = devicePage(phone, language)
    await inApril(phone)
    await openDevice('2号炒锅')
    // An array asks for these titles in this order, one for each button.
    await expect(page.getByRole('toolbar').getByRole('button')).toContainText(
      ['分配次数', '收回次数', '次数明细', '分配时长', '更多'].map(t),
    )
    await expect(text(`-3${t('次')}`)).toHaveCSS('color', RED)
    await text('收回次数').click()
    await expect(text('设备剩余次数不足，无法操作')).toBeVisible()

    await back()
    await row('3号炒锅').click()
    await expect(text('已过期')).toHaveCSS('color', RED)
    await text('设备别名').click()
    await expect(text('设备离线')).toBeVisible()
    await text('分配时长').click()
    await button('分配 1 份').click()
    await expect(text('操作成功')).toBeVisible()
    // The number has to follow the word directly, so a negative rest such as -3 would not match.
    await expect(page.getByText(new RegExp(`^${t('剩余')}\\s*\\d+`))).toBeVisible()
  })

  test(`a new alias and a new store show in both lists (${language})`, async ({ phone }) => {
    const { page } = phone
    const { openDevice, row, tab, text, button, t, goTo, back } = devicePage(phone, language)
    const field = page.getByPlaceholder(t('请填写'))
    await openDevice('1号炒锅')
    await text('设备别名').click()
    await field.clear()
    await button('确认').click()
    await expect(text('设备别名不能为空')).toBeVisible()
    await field.pressSequentially('x'.repeat(37))
    expect(await field.inputValue()).toHaveLength(36)
    await field.fill('1号炒锅🔥')
    await button('确认').click()
    await expect(text('修改成功！')).toBeVisible()

    await text('门店名称').click()
    await expect(page.getByRole('radio', { checked: true })).toContainText('面馆第1店')
    await page.getByRole('radio', { name: '面馆第2店' }).click()
    await expect(text('绑定成功！')).toBeVisible()
    // Waits until the app's own state holds the new store before the page is left.
    await expect.poll(async () => (await phone.state()).runAccredit!.currentDevice.bindStoreId).toBe('1001-2')
    await back()
    await expect(row('1号炒锅🔥')).toContainText('面馆第2店')
    await goTo('菜谱管理')
    await tab('设备菜谱').click()
    await expect(button('1号炒锅🔥')).toBeVisible()
  })

  test(`a refused lock keeps the choice, and a lock shows in detail and list (${language})`, async ({ phone }) => {
    const STOP = '/device-ops/merchantApp/device/stopAndResumeOpt'
    const { openDevice, row, text, button, refuse, sent, t, back } = devicePage(phone, language)
    // Written out for both languages and not looked up with t: the names of states come from the
    // server's dictionary, as the last test in list.spec.ts shows.
    const locked = language === 'zh' ? '已锁机' : 'Locked'
    await openDevice('1号炒锅')
    await text('更多').click()
    await text('设备停复机').click()
    await expect(button('确定')).toBeDisabled()
    await phone.page.getByRole('radio', { name: t('锁机(菜谱烹饪、手动烹饪都不可用)') }).click()
    refuse(STOP)
    await button('确定').click()
    await expect(text('设备不存在')).toBeVisible()
    await button('确定').dblclick()
    await expect(text(locked)).toBeVisible()
    // One body was refused and one accepted. The double click adds only one, and the equal
    // stateExp shows that the choice outlived the refusal.
    expect(sent(STOP)).toEqual(Array(2).fill({ cgid: 'CG1001000001', stateExp: 3 }))
    await back()
    await expect(row('1号炒锅')).toContainText(locked)
  })
}

for (const { alias, presses, confirmation, path, done } of [
  { alias: '1号小炒炉', presses: ['删除'], confirmation: '确认', path: '/catering/iot/device/unBindByDeviceCgid', done: '删除成功！' },
  { alias: '2号炒锅', presses: ['更多', '解绑设备'], confirmation: '确定', path: '/catering/iot/merchant/unbind', done: '解绑成功！' },
]) {
  test(`${presses.at(-1)} is sent once, and the row is gone before the list has loaded again`, async ({ phone }) => {
    const { openDevice, row, text, button, sent } = devicePage(phone)
    await openDevice(alias)
    // Holds back the next answer for the list by 15 seconds, so a row that goes sooner was not
    // removed by a fresh list. Set any earlier, it would slow down openDevice.
    phone.sandbox.control.addFault({ path: DEVICES, delay: 15_000 })
    for (const title of presses) await text(title).first().click()
    await button(confirmation).dblclick()
    await expect(text(done)).toBeVisible()
    // Proves that the list is on the screen; on an empty page the count of 0 below would hold
    // without any removal.
    await expect(row('1号炒锅')).toBeVisible()
    await expect(row(alias)).toHaveCount(0)
    expect(sent(path)).toHaveLength(1)
  })
}

test('a switch shows what the server has accepted, though nothing can be read again', async ({ phone }) => {
  const { openDevice, tab, goTo, back } = devicePage(phone)
  const change = phone.page.getByRole('switch').filter({ visible: true }).first()
  const switchOn = async (path: string, readBy: string) => {
    await expect(change).not.toBeChecked()
    // From here on the state can't be read again, so a switch that shows as on has taken it from
    // the accepted change. The check for off comes first, while reading still works.
    phone.sandbox.control.addFault({ path: readBy, status: 500 })
    await pressSwitch(phone, change, path)
    await expect(change).toBeChecked()
  }
  await openDevice('2号炒锅')
  await switchOn(`${DURATION}/openAutoAssign`, '/catering/iot/device/get')
  await back()
  await goTo('菜谱管理')
  await tab('设备菜谱').click()
  await switchOn(`${RECIPES}/autoAssignRecipe`, `${RECIPES}/checkAutoAssign`)
})
