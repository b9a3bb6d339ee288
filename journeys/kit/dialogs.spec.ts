/*
 * Presses the confirming button of a dialog again one second into its slow action, and expects a
 * single save and a closed dialog.
 */
import { atOnce } from '../controls'
import { expect, test } from '../phone'

test('a slow action runs once, however often it is pressed, and the dialog then goes', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('Dialogs')
  await page.getByText('confirm, slow action').tap()
  const confirm = page.getByRole('button', { name: '确定' })
  await atOnce(page, async () => {
    await confirm.tap()
    await page.clock.runFor(1000)
    await confirm.tap()
  })
  await expect(page.getByText('saved: 1')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  // A second save would need time to finish, so the count is read again later.
  await page.waitForTimeout(1500)
  await expect(page.getByText('saved: 1')).toBeVisible()
})
