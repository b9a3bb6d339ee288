/*
 * Checks the list of devices: its two kinds with their counts, filters, search, paging and the
 * names of states. The tests compare the numbers on the tabs with the bodies sent to the query
 * path, because a wrong scope or a needless request shows only there. Those that count requests or
 * change the world first wait until both kinds have been counted, or an early answer would blur
 * the result.
 */
import { expect, test } from '../phone'
import { devicePage, DEVICES } from './devicePage'

for (const language of ['zh', 'en'] as const) {
  test(`both kinds are counted, and a type narrows only its own (${language})`, async ({ phone }) => {
    const { open, tab, row, button, sent } = devicePage(phone, language)
    await open()
    await expect(tab('后厨设备（简）')).toContainText('52')
    await expect(tab('前厅设备（简）')).toContainText('9')
    const storeIds = (await phone.state()).org!.allStoreIds
    expect(sent(DEVICES)).toHaveLength(2)
    expect(sent(DEVICES)).toContainEqual({ page: 0, size: 20, storeIds, businessCategory: 'COOK_BUSINESS' })
    // The kind that isn't shown is asked for with size 1, as only its count is needed. The two
    // requests may go out in either order.
    expect(sent(DEVICES)).toContainEqual({ page: 0, size: 1, storeIds, businessCategory: 'WEIGH_BUSINESS' })

    await button('筛选').click()
    await phone.page.getByRole('checkbox', { name: 'Q1' }).click()
    await button('确定').click()
    // The space before the 3 and the end after it rule out counts such as 13 or 30.
    await expect(tab('后厨设备（简）')).toHaveText(/ 3$/)
    await expect(row('1号小炒炉')).toContainText('D8:3A:DD:1B:00:01')
    await tab('前厅设备（简）').click()
    await expect(row('前厅称重台')).toBeVisible()
    // With the other tab in front, the type chosen before no longer narrows this count.
    await expect(tab('后厨设备（简）')).toContainText('52')
  })
}

for (const [username, spaceId, storeIds, alias] of [
  ['shop', '1001', ['1001-1'], '1号炒锅'],
  ['noodle', 'p1', undefined, '家里的小炒炉'],
] as const) {
  test(`${username} in ${spaceId} asks only for the own devices`, async ({ phone }) => {
    const { open, row, tab, sent } = devicePage(phone)
    await open(username, spaceId)
    await expect(row(alias)).toBeVisible()
    // The row was awaited above, so at least one body is there to check. For the personal space
    // the expected value is undefined: storeIds must be missing.
    for (const body of sent(DEVICES)) expect((body as { storeIds?: string[] }).storeIds).toEqual(storeIds)
    await expect(tab('前厅设备（简）')).toHaveCount(storeIds ? 1 : 0)
  })
}

test('an organisation without stores has no devices to ask for', async ({ phone }) => {
  const { open, row, tab, text, sent } = devicePage(phone)
  await open()
  await expect(row('1号炒锅')).toBeVisible()
  await expect(tab('前厅设备（简）')).toContainText('9')
  // Taken only after both kinds have been answered, so that no request of the start is counted as
  // a later one.
  const asked = sent(DEVICES).length
  await phone.dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: ['1001-E'], appTreeSelectedStores: [] } })
  await expect(text('暂无设备')).toBeVisible()
  await expect(tab('前厅设备（简）')).toHaveText(/ 0$/)
  expect(sent(DEVICES)).toHaveLength(asked)
})

test('a late answer does not replace a newer search, and a failed page is asked for again', async ({ phone }) => {
  const { page, sandbox } = phone
  const { open, tab, row, search, scrollTo, sent } = devicePage(phone)
  await open()
  await expect(row('1号炒锅')).toBeVisible()
  await expect(tab('前厅设备（简）')).toContainText('9')
  // Another phone has taken one away.
  const { devices } = sandbox.world
  // Lowers the count from 9 to 8 in the world alone; the app can learn of it only by asking again.
  devices.splice(devices.indexOf(devices.find(({ alias }) => alias === '前厅称重台')!), 1)
  sandbox.control.addFault({ path: DEVICES, times: 2, late: 3000 })
  // Listens before the search begins, or the answer could be missed. The quotes pick the request
  // for exactly this word.
  const late = page.waitForResponse((answer) => answer.request().postData()?.includes('"炒"') ?? false)
  await search('输入设备别名搜索', '炒')
  await search('输入设备别名搜索', '1号')
  await expect(tab('后厨设备（简）')).toHaveText(/ 2$/)
  await expect(tab('前厅设备（简）')).toHaveText(/ 8$/)
  // The older answer has now arrived in full, and the list must still hold the two devices of the
  // newer search.
  await (await late).finished()
  await expect(page.getByText(/^CG1001/)).toHaveText(['CG1001000001', 'CG1001000006'])

  // Blanks alone count as no search, so all 52 come back.
  await search('输入设备别名搜索', '  ')
  await expect(tab('后厨设备（简）')).toContainText('52')
  sandbox.control.addFault({ path: DEVICES, status: 500 })
  await scrollTo('加载失败')
  sandbox.control.clearFaults()
  await scrollTo('我是有底线的')
  const pages = (sent(DEVICES) as { page: number }[]).map((body) => body.page).filter(Boolean)
  // Page 0 was filtered out. With 52 devices in pages of 20, page 1 is asked for at least twice,
  // having failed first, and page 2 once: 112 or 1112 would match.
  expect(pages.join('')).toMatch(/^11+2$/)
})

test('the names of the states that failed are asked for again when the user comes back', async ({ phone }) => {
  const { open, goTo, row, text } = devicePage(phone)
  // The dictionary never answers, so the row appears without the name of its state.
  phone.sandbox.control.addFault({ path: '/catering/public/basic/data/dict/find', lost: true })
  await open()
  await expect(row('后厨大锅灶')).toBeVisible()
  await expect(text('已锁机')).toHaveCount(0)
  phone.sandbox.control.clearFaults()
  await goTo('菜谱管理')
  await goTo('我的设备')
  await expect(row('后厨大锅灶')).toContainText('已锁机')
})
