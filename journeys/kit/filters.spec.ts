/*
 * Follows a choice from the panel or drop-down where it is made to the bar that shows it and the
 * log that reports it. Leaving a panel by a press beside it must lose the choice, while confirming
 * must hand it over.
 */
import { expect, test } from '../phone'

test('a filter’s panel works on a copy: only "确定" hands it over, with all options', async ({ page, openPiece }) => {
  await openPiece('FilterBars')
  const groups = page.getByRole('button', { name: '商家菜谱分组' }).first()
  const soup = page.getByRole('checkbox', { name: '汤羹' })
  const tag = page.getByRole('checkbox', { name: '正式' }).first()

  await groups.tap()
  await soup.tap()
  const place = (await tag.boundingBox())!
  // The press lands on the tag that lies under the open panel. It may close the panel but must not
  // reach the tag, so bare coordinates are used: a locator would wait for the tag to be uncovered.
  await page.touchscreen.tap(place.x + 10, place.y + 20)
  await expect(page.getByText('onClose')).toBeVisible()
  await expect(soup).toBeHidden()
  await expect(tag).not.toBeChecked()

  await groups.tap()
  await expect(soup).not.toBeChecked()
  await soup.tap()
  await page.getByRole('checkbox', { name: '早餐' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  // Two boxes were ticked, and all 13 options are handed over with them.
  await expect(page.getByText('groups: 2 of 13')).toBeVisible()
  await expect(groups).toHaveText(/商家菜谱分组2/)

  await tag.tap()
  await expect(page.getByText('formal: 1 of 1')).toBeVisible()
  await expect(tag).toBeChecked()
})

test('a drop-down opens under its label and closes by a choice, a press beside it and its owner’s signal', async ({ page, openPiece }) => {
  await openPiece('FilterBars')
  const order = page.getByRole('button', { name: /^按/ }).first()
  await order.tap()
  const latest = page.getByRole('radio', { name: '按创建时间倒序' })
  const label = (await order.boundingBox())!
  // The first option's top edge may not lie above the label's bottom edge.
  expect((await page.getByRole('radio').first().boundingBox())!.y).toBeGreaterThanOrEqual(label.y + label.height)
  await latest.tap()
  await expect(order).toHaveText(/按创建时间倒序/)
  await expect(page.getByText('DropDown closed')).toBeVisible()

  await page.getByRole('button', { name: /^0 / }).tap()
  await page.getByText('signal', { exact: true }).tap()
  await expect(page.getByText('DropDown closed by signal')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})
