/*
 * Adds, renames, moves and deletes organisations through their pages, and checks the bodies sent
 * as well as the tree that shows afterwards. Held answers fix the order of events where a second
 * action has to start before the first is settled. Different accounts show what someone with a
 * smaller part of the tree may see and do.
 */
import { enTranslation } from '../../src/i18n/tables/en'
import { expect, test } from '../phone'

const create = '/merchant/merchantOrg/createHierarchy'
const update = '/merchant/merchantOrg/updateHierarchy'

// In Chinese a text is its own key, while in English it is looked up in the table of the app. A
// text passed to t has to be in that table, since the ! hides a missing entry.
for (const [language, t] of [
  ['zh', (text: string) => text],
  ['en', (text: string) => enTranslation[text]!],
] as const) {
  test(`an organisation is added once, and only with a name that is free (${language})`, async ({ phone }) => {
    const { page, sandbox } = phone
    await phone.keep({ '@lng': language })
    await phone.openSignedIn('noodle', '1001')
    await phone.navigate('OrgManage')
    await page.getByRole('button', { name: t('添加子组织') }).click()
    const name = page.getByRole('textbox', { name: /组织名称|Name/ })
    const save = page.getByRole('button', { name: t('保存') })
    await save.click()
    await expect(page.getByRole('alert')).toHaveText(t('请填写组织名称'))
    // The 21st character is not taken, as the field holds at most 20.
    await name.pressSequentially('一'.repeat(21))
    await expect(name).toHaveValue('一'.repeat(20))
    await name.fill('华东区')
    await save.click()
    await expect(page.getByRole('alert')).toHaveText(/组织名称已存在|name already exists/)

    const answer = sandbox.control.holdAnswer(create)
    await name.fill('华南')
    await save.click()
    // The two bodies are the taken name 华东区 and the new 华南; the empty name was stopped in the
    // page. Waiting here makes sure that the first save is under way before the second click.
    await expect.poll(() => phone.sandbox.control.bodies(create)).toHaveLength(2)
    // force skips the wait for a button that can be clicked, so the click is tried even if saving
    // has disabled it.
    await save.click({ force: true })
    answer()
    await expect(page.getByRole('button', { name: '华南', exact: true })).toBeVisible()
    expect(phone.sandbox.control.bodies(create).slice(1)).toEqual([
      { merchantId: '1001', name: '华南', parentOrgId: '1001-R', syncParentRecipe: true },
    ])
  })

  test(`deleting tells of the accounts, and the stores move up on every tab (${language})`, async ({ phone }) => {
    const { page, sandbox } = phone
    await phone.keep({ '@lng': language })
    await phone.openSignedIn('noodle', '1001')
    await phone.navigate('OrgManage')
    await page.getByRole('button', { name: '华南区' }).click()
    const remove = async () => {
      await page.getByRole('button', { name: t('管理组织') }).click()
      await page.getByRole('menuitem', { name: t('删除组织') }).click()
    }
    // The check before deleting fails once with HTTP 200 and a code in the body. The user has to
    // see its message, and the second attempt goes through.
    sandbox.control.addFault({
      path: '/catering-auth/employee/merchant/app/check4DeleteOrg',
      status: 200,
      body: { code: 1, msg: '系统忙' },
      times: 1,
    })
    await remove()
    await expect(page.getByRole('alert')).toHaveText('系统忙')
    await remove()
    // The table is keyed by the text with its placeholder, so the number may be put in only after
    // the translation.
    const warning = '当前组织已关联{{num}}个账号，删除后账号无法正常使用功能，并且删除后子组织和门店将自动归属上一级组织。确定删除?'
    await expect(page.getByRole('dialog')).toContainText(t(warning).replace('{{num}}', '3'))
    await page.getByRole('button', { name: t('确定删除'), exact: true }).click()
    await expect(page.getByText('面馆第2店')).toBeVisible()
    await expect(page.getByRole('button', { name: '华南区' })).toHaveCount(0)
    // Looks the store up in the state of the app, beyond what this page shows. It gives undefined
    // while there is no tree, and the poll then simply goes on.
    const store = async () => (await phone.state()).org.appTreeHandler?.dataSource.find(({ label }) => label === '面馆第2店')
    await expect.poll(store).toMatchObject({ parent: '1001-R' })
  })
}

test('whose parent the user may not see keeps it when it is renamed', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('south')
  await phone.navigate('OrgManage')
  await page.getByRole('button', { name: '管理组织' }).click()
  // No name is given, and a click needs a single match, so this also shows that the menu has just
  // one entry for this user.
  await page.getByRole('menuitem').click()
  const name = page.getByRole('textbox', { name: '组织名称' })
  await expect(name).toHaveValue('华南区')
  await expect(page.getByText('上级组织')).toHaveCount(0)
  await name.fill('岭南')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('岭南').last()).toBeVisible()
  // The parent is not shown in the form, yet its id goes out unchanged with the new name.
  expect(phone.sandbox.control.bodies(update)).toEqual([{ merchantId: '1001', name: '岭南', orgId: '1001-S', parentOrgId: '1001-R' }])
})

test('an organisation moves only once the user has accepted that its recipes are cleared', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('EditOrg', { id: '1001-S' })
  // The first round declines and the second accepts. That the second still finds a button named
  // 面馆集团 shows that declining left the parent as it was.
  for (const answer of ['取消', '确认']) {
    await page.getByRole('button', { name: '面馆集团' }).click()
    await page.getByRole('dialog').getByText('下级').click()
    await page.getByRole('dialog').getByText('华东区').click()
    await expect(page.getByText('修改上级组织后，原分配的菜谱将被清空，确定修改？')).toBeVisible()
    await page.getByRole('button', { name: answer }).click()
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }
  await page.getByRole('button', { name: '保存' }).click()
  await expect
    .poll(() => phone.sandbox.control.bodies(update))
    .toEqual([{ merchantId: '1001', name: '华南区', orgId: '1001-S', parentOrgId: '1001-E' }])
})

test('an organisation that was moved stays there when it is renamed before its new place shows', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('OrgManage')
  await page.getByRole('button', { name: '华南区' }).click()
  const edit = async () => {
    await page.getByRole('button', { name: '管理组织' }).click()
    await page.getByRole('menuitem', { name: '编辑组织' }).click()
  }
  await edit()
  await page.getByRole('button', { name: '面馆集团' }).click()
  await page.getByRole('dialog').getByText('下级').click()
  await page.getByRole('dialog').getByText('华东区').click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // The answer to the move is held so that the tree read after it can be caught as well.
  const endMove = sandbox.control.holdAnswer(update)
  await page.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => phone.sandbox.control.bodies(update)).toHaveLength(1)
  // This hold has to be set before endMove(), as the saved move is what makes the app read the
  // tree again. The rename then starts while the old place still shows.
  const showTree = sandbox.control.holdAnswer('/catering-auth/employee/merchant/app/listOrgUnderAuthScope')
  endMove()

  await edit()
  await page.getByRole('textbox', { name: '组织名称' }).fill('岭南')
  await page.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => phone.sandbox.control.bodies(update)).toHaveLength(2)
  // The tree on screen still has 1001-R as the parent. Sending that would undo the move, so the
  // form has to know 1001-E already.
  expect(phone.sandbox.control.bodies(update).at(-1)).toEqual({ merchantId: '1001', name: '岭南', orgId: '1001-S', parentOrgId: '1001-E' })
  showTree()
  await expect(page.getByText('岭南').last()).toBeVisible()
})

test('the top of the tree has nothing above it to send', async ({ phone }) => {
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('EditOrg', { id: '1001-R' })
  await phone.page.getByRole('textbox', { name: '组织名称' }).fill('面馆')
  await phone.page.getByRole('button', { name: '保存' }).click()
  // The whole body is compared, so a parentOrgId, which the other renames carry, would fail here.
  await expect.poll(() => phone.sandbox.control.bodies(update)).toEqual([{ merchantId: '1001', name: '面馆', orgId: '1001-R' }])
})

test('each control needs authority over the organisation, deleting also over its parent', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('east')
  await phone.navigate('OrgManage')
  await page.getByRole('button', { name: '管理组织' }).click()
  // A list of one pattern also fixes the number of entries: this user may edit the region but is
  // not offered to delete it.
  await expect(page.getByRole('menuitem')).toHaveText([/编辑组织$/])
  await page.mouse.click(10, 300)
  await page.getByRole('button', { name: '面馆集团' }).click()
  // Shows that the level above has opened. The count of 0 below would otherwise pass before its
  // controls had a chance to appear.
  await page.getByRole('button', { name: '华东区' }).waitFor()
  await expect(page.getByRole('button', { name: /添加子组织|添加门店|管理组织/ })).toHaveCount(0)
})

test('a tree that fails to load can be loaded again', async ({ phone }) => {
  const { page, sandbox } = phone
  const path = '/catering-auth/employee/merchant/app/listOrgUnderAuthScope'
  sandbox.control.addFault({ path, status: 500 })
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('OrgManage')
  const again = page.getByRole('button', { name: '加载失败,点击重新加载' })
  await expect(again).toBeVisible()
  // Other parts of the app load the tree as well, and may bring it any time from now on.
  await again.hover()
  sandbox.control.clearFaults()
  // Bare mouse events act at the place hovered above. A click() would look for the button again
  // and could wait for one that is already gone.
  await page.mouse.down()
  await page.mouse.up()
  await expect(page.getByRole('button', { name: '华东区' })).toBeVisible()

  // This time the load fails after a tree has been shown: the retry appears, but the stores of the
  // open region stay on screen.
  sandbox.control.addFault({ path, status: 500 })
  await page.getByRole('button', { name: '华东区' }).click()
  await phone.dispatch({ type: 'org/getOrgMaps' })
  await expect(again).toBeVisible()
  await expect(page.getByText('面馆第1店')).toBeVisible()
})
