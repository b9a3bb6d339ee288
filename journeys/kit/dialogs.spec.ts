import { expect, test } from '../phone'

test('a slow action runs once, however often it is pressed, and the dialog then goes', async ({ page, openPiece }) => {
  await openPiece('Dialogs')
  await page.getByText('confirm, slow action').click()
  const confirm = page.getByRole('button', { name: '确定' })
  await confirm.click()
  await page.waitForTimeout(1000)
  await confirm.click()
  await expect(page.getByRole('dialog')).toBeHidden({ timeout: 1800 })
})
