/*
 * Follows one recipe from its editor into the lanes and on to the detail page, to check that a
 * failed load keeps the user in the editor and that a changed end reaches both pages.
 */
import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { expect, test } from '../phone'
import { block, button, turnWheel } from './lanesPage'

test('the editor opens the lanes once they have loaded, and the detail page shows what was saved', async ({ phone, page }) => {
  const { world, control } = phone.sandbox
  const { recipeId } = recipeNamed(world, '菜盒青椒肉丝')
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('RecipeEdit', { recipeId })
  // Only the first load fails, so the second press can open the lanes.
  control.refuse('/recipe/recipe/lane/config', undefined, 1)
  await button(page, /烹饪过程/).click()
  await expect(page.getByText('获取步骤时发生错误！')).toBeVisible()
  expect(await phone.routes()).toEqual(['Main', 'RecipeEdit'])

  await button(page, /烹饪过程/).click()
  await block(page, '烹饪结束(预计2分30秒)').click()
  // Three seconds on top of 2:30 give the 2:33 expected on both pages.
  await turnWheel(page, '秒', 3)
  await button(page, '确定').click()
  await button(page, '保存').click()
  await expect(button(page, /烹饪过程/)).toContainText('2分33秒')

  await phone.navigate('RecipeDetail', { recipeId })
  await button(page, /的烹饪流程/).click()
  await expect(block(page, '烹饪结束(预计2分33秒)')).toBeAttached()
  await block(page, '一号菜盒').click()
  await expect(page.getByRole('dialog')).toContainText('轻轻抖动')
})
