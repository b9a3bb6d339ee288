/*
 * Checks that screens stay usable, and tell the truth, when the user leaves before the server has
 * answered. Several tests share one pattern: holdAnswer keeps a path waiting, the test acts and
 * leaves the screen, and calling the function it returned lets the answer through. The hold has to
 * be set before the action that sends the request. Escape stands for going back, and phone.routes
 * shows which screens are then left on the stack. The rest cover an open menu and pictures that
 * never load.
 */
import { pickPhoto, pressSwitch } from '../controls'
import { devicePage } from '../devices/devicePage'
import { expect, test } from '../phone'

test('going back gives up a stalled upload, and what was typed stays', async ({ phone, page }) => {
  const name = page.getByRole('textbox', { name: '门店名称' })
  await phone.openSignedIn('noodle')
  await phone.navigate('StoreEdit')
  await name.fill('湖边店')
  // Held before the photo is picked, since otherwise the upload could be over before the message
  // is looked for.
  const answer = phone.sandbox.control.holdAnswer('/upload')
  await pickPhoto(phone, async () => {
    await page.getByRole('button', { name: '门店头像' }).click()
    await page.getByText('从照片图库中选择').click()
    await page.getByRole('button', { name: '同意' }).click()
  })
  await expect(page.getByText('图片上传中...')).toBeVisible()
  // The arrow of the header lies below the message.
  await page.mouse.click(24, 50)
  await expect(page.getByText('图片上传中...')).toBeHidden()
  await expect(name).toHaveValue('湖边店')
  // The answer to the upload that was given up comes while the form is still open. The next Escape
  // then meets the question about unsaved input, and 直接退出 leaves without saving.
  answer()
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '直接退出' }).click()
  await expect.poll(phone.routes).toEqual(['Main'])
})

test('a save that is refused tells so to who has left its form', async ({ phone, page }) => {
  const create = '/merchant/merchantOrg/createHierarchy'
  await phone.openSignedIn('noodle')
  await phone.navigate('EditOrg', { parent: '1001-R' })
  await page.getByRole('textbox', { name: '组织名称' }).fill('华东区')
  const answer = phone.sandbox.control.holdAnswer(create)
  await page.getByRole('button', { name: '保存' }).click()
  // The form may be left only once the request has reached the sandbox; going back earlier could
  // test a save that was never sent.
  await expect.poll(() => phone.sandbox.control.requests(create)).toHaveLength(1)
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main'])
  answer()
  // The form is already gone from the routes here, so the refusal has to show on the screen that
  // is now in front.
  await expect(page.getByRole('alert')).toHaveText('组织名称已存在')
})

test('a form that was saved while another screen was in front is gone on the return to it', async ({ phone, page }) => {
  const create = '/merchant/merchantOrg/createHierarchy'
  // Counts the readings of the organisation tree so far. It is a function so that expect.poll can
  // count anew on each try.
  const trees = () => phone.sandbox.control.requests('/catering-auth/employee/merchant/app/listOrgUnderAuthScope').length
  await phone.openSignedIn('noodle')
  await phone.navigate('EditOrg', { parent: '1001-R' })
  await page.getByRole('textbox', { name: '组织名称' }).fill('湖边区')
  const answer = phone.sandbox.control.holdAnswer(create)
  await page.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => phone.sandbox.control.requests(create)).toHaveLength(1)
  // As a pushed message does.
  await phone.navigate('About')
  // Taken after the form and About are open and before the answer is let go, so that earlier
  // readings of the tree don't pass for the one that follows the save.
  const before = trees()
  answer()
  // It is saved, and the tree is read for the screens below.
  await expect.poll(trees).toBeGreaterThan(before)
  // One Escape closes About. The saved form below it must go as well, so the routes end at Main
  // and not at EditOrg.
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main'])
})

// The const assertion keeps each role a literal, which getByRole asks for and the comparison with
// 'switch' relies on.
for (const [name, role, path] of [
  ['自动分配', 'switch', '/recipe-operation/runServer/toB/assets/runQuantity/merchant/app/updateAutoAssignCfg'],
  ['同步店铺菜谱', 'checkbox', '/recipe/store/device/recipe/autoAssignRecipe'],
] as const) {
  test(`"${name}" shows what the server accepted while another screen was in front`, async ({ phone, page }) => {
    // Screens lower in the stack can hold controls of the same role, so only a visible one counts.
    // The locator is looked up again at each use and so still fits after About has come and gone.
    const change = page.getByRole(role).filter({ visible: true })
    await devicePage(phone).openDevice('1号炒锅', '设备菜谱')
    // The checkbox is on the device page that was just opened; the switch needs one more screen.
    if (role === 'switch') await phone.navigate('RunAccreditAccount')
    await expect(change).not.toBeChecked()
    const answer = phone.sandbox.control.holdAnswer(path)
    await pressSwitch(phone, change, path)
    // As a pushed message does.
    await phone.navigate('About')
    answer()
    await expect(page.getByRole('alert')).toBeHidden()
    await page.keyboard.press('Escape')
    await expect(change).toBeChecked()
  })
}

test('with a menu open, going back closes it and nothing else', async ({ phone, page }) => {
  const { goTo, button } = devicePage(phone)
  const menu = page.getByRole('menu')
  await phone.openSignedIn('noodle')
  await goTo('菜谱管理')
  await button('新建菜谱').click()
  await expect(menu).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(menu).toBeHidden()
  await expect(button('新建菜谱')).toBeVisible()
})

test('a pack can be bought while its description pictures hang', async ({ phone, page }) => {
  await phone.openSignedIn('noodle')
  // The handler neither answers nor aborts, so requests for these pictures stay open for the whole
  // test.
  await page.route(/kung-pao-chicken/, () => {})
  await phone.navigate('ServicePkgDetail', { id: 'chain-packs' })
  await expect(page.getByText('商品介绍')).toBeVisible()
  await page.getByRole('button', { name: '立即购买' }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'ServicePkgDetail', 'ServiceBuy'])
})

test('a stove that is slow to tell its recipes holds nobody on its pages', async ({ phone, page }) => {
  const { button, openDevice, tab } = devicePage(phone)
  const answer = phone.sandbox.control.holdAnswer('/recipe/iot/QXStove/getRecipe')
  await openDevice('1号小炒炉', '菜谱管理')
  // The busy button proves that the recipes are still being read when the test changes the tab and
  // leaves.
  await expect(button('刷新')).toHaveAttribute('aria-busy', 'true')
  await tab('基本信息').click()
  await page.keyboard.press('Escape')
  await expect.poll(phone.routes).toEqual(['Main'])
  answer()
})
