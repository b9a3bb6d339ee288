/*
 * Drives the pickers of organisations, for several at once and for a single one, and the tree of
 * those with recipes. The pickers hand their result to a callback inside the page, which leaves it
 * in a global variable for the test to read. The tree is opened as a piece by itself and follows a
 * change of the merchant's mode in the sandbox.
 */
import { keepSignIn } from '../controls'
import { expect, test } from '../phone'

declare global {
  // The callbacks run in the page and cannot reach variables of the test, so they leave what they
  // get here.
  var chosen: unknown
}

test('several organisations go back to who asked, and the picker closes', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  sandbox.control.addFault({ path: '/catering-auth/employee/merchant/app/listOrgUnderAuthScope', status: 500, times: 1 })
  // Navigates from within the page, because onChange is a function and could not be passed in from
  // the test.
  await page.evaluate(() => app!.navigate('SelectMutiOrg', { onChange: (keys) => (globalThis.chosen = keys), popN: 1, 级联: true }))
  const agree = page.getByRole('button', { name: '确定' })
  await page.getByRole('button', { name: '加载失败,点击重新加载' }).click()
  await page.getByRole('checkbox', { name: '华南区' }).click()
  await page.getByRole('checkbox', { name: '面馆第4店' }).click()
  // Taking one store out of a ticked region removes the tick of the region, while its other stores
  // stay chosen.
  await expect(page.getByRole('checkbox', { name: '华南区' })).not.toBeChecked()
  await page.getByPlaceholder('输入组织名称搜索…').fill('店')
  await page.keyboard.press('Enter')
  await page.getByRole('checkbox', { name: '面馆第1店', exact: true }).click()
  await agree.click()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The region holds the stores with even numbers, from 1001-2 for index 0 to 1001-24 for index
  // 11. Without 1001-4 and with 1001-1, which was ticked last, the result again has 12 keys.
  const even = Array.from({ length: 12 }, (_, index) => `1001-${2 * index + 2}`)
  expect(await page.evaluate(() => globalThis.chosen)).toEqual([...even.filter((key) => key !== '1001-4'), '1001-1'])
})

test('one organisation that may edit a recipe', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('south2')
  await page.evaluate(() => app!.navigate('SelectRecipeAuth', { onChange: ({ label }) => (globalThis.chosen = label), key: '1001-6' }))
  await expect(page.getByRole('checkbox', { name: '面馆第4店' })).toBeVisible()
  await page.getByRole('button', { name: '收起所有' }).click()
  await expect(page.getByRole('checkbox', { name: '面馆第4店' })).toBeHidden()
  await page.getByRole('button', { name: '展开所有' }).click()
  await page.getByRole('checkbox', { name: '面馆第4店' }).click()
  // The second click takes the tick away again, so there is nothing to hand over and the picker
  // asks for a choice.
  await page.getByRole('checkbox', { name: '面馆第4店' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('alert')).toHaveText('请选择')
  await page.getByRole('checkbox', { name: '面馆第2店' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => page.evaluate(() => globalThis.chosen)).toBe('面馆第2店')
  // Unlike the picker above, which was given popN, this one stays on the stack after handing over
  // its result.
  expect(await phone.routes()).toEqual(['Main', 'SelectRecipeAuth'])
})

test('the organisations with recipes: what opens, what folds, and what takes over from above', async ({ page, sandbox, openPiece }) => {
  // The sign-in has to be kept before the piece opens, as the piece loads its tree right away.
  await keepSignIn(page, sandbox.control.signIn('noodle', '1001'))
  sandbox.control.addFault({ path: '/catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeUse', status: 500, times: 1 })
  await openPiece('RecipeOrgs')
  await page.getByRole('button', { name: '加载失败,点击重新加载' }).click()

  // Recipes belong to the merchant as a whole: an organisation in between has none of its own.
  const store = page.getByRole('button', { name: '面馆第1店' })
  await page.getByRole('button', { name: '华东区' }).click()
  await expect(store).toBeHidden()
  await page.getByRole('button', { name: '华东区' }).click()
  await expect(store).toBeVisible()
  const field = page.getByPlaceholder('搜索组织/门店…')
  // Both regions have this character in their names, yet neither is found, because in this mode
  // they have no recipes of their own.
  await field.fill('华')
  await field.press('Enter')
  await expect(page.getByText('无相关组织/门店')).toBeVisible()

  // In this mode the regions count as well. The piece learns of it on the return, and the search
  // for 华 that was left standing now finds 华南区.
  sandbox.world.merchants[0]!.recipeIsoMode = 1
  await page.getByText('leave').click()
  await page.getByText('return').click()
  await expect(page.getByRole('button', { name: '华南区' })).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  await page.getByRole('button', { name: '华东区' }).click()
  await expect(store).toBeVisible()
})
