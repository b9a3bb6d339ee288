/*
 * Opens the popover screen of the kit and checks with taps when a menu appears, closes or stays,
 * and when text bound to a permission turns up. Every test opens the screen for itself through
 * `openPiece`, so none leans on what another left behind.
 */
import { atOnce } from '../controls'
import { expect, test } from '../phone'

test('a menu runs the chosen entry and goes; outside it a tap only closes it', async ({ page, openPiece }) => {
  await openPiece('Popovers')
  const trigger = page.getByRole('button', { name: 'menu' })
  const menu = page.getByRole('menu')
  await trigger.tap()
  await page.getByRole('menuitem', { name: '编辑' }).tap()
  await expect(page.getByRole('alert')).toHaveText('编辑')
  await expect(menu).toBeHidden()

  await trigger.tap()
  await expect(menu).toBeVisible()
  // The open menu may lie over 'Leave', so `force` skips the check that the element itself gets
  // the tap. The dialog that stays hidden below shows that the tap did not reach 'Leave'.
  await page.getByText('Leave', { exact: true }).tap({ force: true })
  await expect(menu).toBeHidden()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('a menu that holds its trigger stays when the trigger is tapped again', async ({ page, openPiece }) => {
  await openPiece('Popovers')
  const trigger = page.getByText('Held trigger')
  const menu = page.getByRole('menu')
  await trigger.tap()
  await expect(menu).toBeVisible()
  await trigger.tap({ force: true })
  // Just after the tap a menu on its way out could still be visible, so a wrong closing gets time
  // to show.
  await page.waitForTimeout(300)
  await expect(menu).toBeVisible()
  await page.touchscreen.tap(380, 20)
  await expect(menu).toBeHidden()
})

test('a menu goes with its trigger', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('Popovers')
  await atOnce(page, async () => {
    await page.getByRole('button', { name: 'short-lived' }).tap()
    await page.clock.runFor(500)
    await expect(page.getByRole('menu')).toBeVisible()
  })
  await expect(page.getByRole('menu')).toBeHidden()
})

test('what needs a permission shows as soon as it is granted', async ({ page, openPiece }) => {
  await openPiece('Popovers')
  await expect(page.getByText('Not allowed')).toBeVisible()
  await page.getByText('Grant').tap()
  await expect(page.getByText('Allowed', { exact: true })).toBeVisible()
  await expect(page.getByText('Not allowed')).toBeHidden()
})
