/*
 * Drives the piece "ConfirmInput" from the outside: a tap on one of its rows brings up a dialog
 * with a text field, and what is confirmed there shows in the status as a quoted value and its
 * unit. Tests of typing read the field itself after each burst of keys, so they see which signs it
 * refused. Every test opens the piece anew, and none relies on what another left behind.
 */
import { atOnce } from '../controls'
import { expect, test } from '../phone'

test('a weight takes a comma for a point, refuses what is no weight, and warns of a large unit', async ({ page, openPiece }) => {
  await openPiece('ConfirmInput')
  await page.getByText('weight', { exact: true }).tap()
  const field = page.getByRole('textbox')
  await expect(field).toBeFocused()
  // One key at a time lets the field judge each sign: the comma turns "1" into "1.", 5 makes
  // "1.5", then the second point and the x are refused.
  await field.pressSequentially('1,5.x')
  await expect(field).toHaveValue('1.5')

  const notice = page.getByText('注意当前使用单位kg，请注意填写的用量')
  // Checked while the unit is still g, so that the later appearance can only come from the change
  // to kg.
  await expect(notice).toBeHidden()
  await page.getByRole('button', { name: 'g', exact: true }).tap()
  await page.getByText('千克（kg）').tap()
  await expect(notice).toBeVisible()

  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByRole('status')).toHaveText('"1.5" kg')
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('typing replaces the old value, and later adds to what was typed', async ({ page, openPiece }) => {
  await openPiece('ConfirmInput')
  await page.getByText('weight, kilograms at first').tap()
  const field = page.getByRole('textbox')
  await expect(field).toBeFocused()
  // The page's keyboard types into whatever has the focus and does not wait for the field, hence
  // the check for focus before it.
  await page.keyboard.type('6')
  await expect(field).toHaveValue('6')
  await field.blur()
  await field.tap()
  await page.keyboard.type('0')
  // Had the second visit replaced the value like the first, this would be "0".
  await expect(field).toHaveValue('60')
})

test('after a refused sign the next one takes its place, and a weight may begin with the point', async ({ page, openPiece }) => {
  await openPiece('ConfirmInput')
  await page.getByText('weight, kilograms at first').tap()
  const field = page.getByRole('textbox')
  await expect(field).toBeFocused()
  await page.keyboard.type('-.5')
  await expect(field).toHaveValue('.5')
  await page.keyboard.press('ArrowLeft')
  // The arrow puts the caret between the point and the 5. If refusing the x moved it to the end,
  // the 2 would give ".52".
  await page.keyboard.type('x2')
  await expect(field).toHaveValue('.25')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByRole('status')).toHaveText('"0.25" kg')
})

test('a refused amount keeps the dialog with what was typed', async ({ page, openPiece }) => {
  await openPiece('ConfirmInput')
  await page.getByText('weight, kilograms at first').tap()
  await page.getByRole('textbox').fill('')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('请填写使用量')).toBeVisible()
  await expect(page.getByRole('dialog')).toContainText('kg')
})

test('what is being sent takes no typing, and can be mended once it was refused', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('ConfirmInput')
  await page.getByText('text, refused after 2 s').tap()
  const field = page.getByRole('textbox')
  await field.pressSequentially('凉菜')
  // Measured beforehand, because the touch below goes to bare coordinates. A tap through the
  // locator would wait until the field can take it.
  const { x, y } = (await field.boundingBox())!
  await atOnce(page, async () => {
    await page.getByRole('button', { name: '确定' }).tap()
    // Half a second into the two that the refusal takes, so the touch and the key fall into the
    // sending.
    await page.clock.runFor(500)
    await page.touchscreen.tap(x + 20, y + 20)
    await page.keyboard.type('x')
  })
  await expect(page.getByText('请求失败')).toBeVisible()
  await expect(field).toHaveValue('凉菜')
  await field.tap()
  await page.keyboard.type('2')
  await expect(field).toHaveValue('凉菜2')
})

test('the back button closes the unit sheet, then the dialog, then the screen', async ({ page, openPiece }) => {
  await openPiece('ConfirmInput')
  await page.getByText('weight', { exact: true }).tap()
  await page.getByRole('button', { name: 'g', exact: true }).tap()
  const sheet = page.getByRole('dialog', { name: '选择单位' })
  const dialog = page.getByRole('dialog', { name: '填写使用量' })
  await expect(sheet).toBeVisible()
  await page.goBack()
  await expect(sheet).toBeHidden()
  await expect(dialog).toBeVisible()
  await page.goBack()
  await expect(dialog).toBeHidden()
  await expect(page.getByText('weight', { exact: true })).toBeInViewport()
  await page.goBack()
  await expect(page.getByRole('button', { name: 'Zerapan' })).toBeVisible()
})
