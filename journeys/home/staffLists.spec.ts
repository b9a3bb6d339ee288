/*
 * Looks at the viewport instead of mere visibility, because the list of the tab that isn't
 * selected can be laid out beside the open one and would count as visible there.
 */
import { expect, test } from '../phone'

test("accounts and roles stand under the merchant's tab or the stores'", async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('SubAccountManager')
  await expect(page.getByText('主账号', { exact: true })).toBeInViewport()
  await expect(page.getByText('王店长')).not.toBeInViewport()
  await page.getByRole('tab', { name: '门店账号' }).tap()
  await expect(page.getByText('王店长')).toBeInViewport()

  await phone.navigate('RoleManager')
  await page.getByRole('tab', { name: '门店角色' }).tap()
  await expect(page.getByText('店长', { exact: true })).toBeInViewport()
})
