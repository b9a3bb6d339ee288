/*
 * Counts the result rows that a search mounts when 999 ingredients match it. They are added to the
 * sandbox's library before the picker is opened, and each name contains the text that is searched
 * for.
 */
import { kitchenIn } from '../../sandbox/recipes/kitchens'
import { mountedNow } from '../measuring/components'
import type { Measure } from '../measuring/Measure'

export const measure: Measure = async ({ signedIn, sandbox }) => {
  const { page } = await signedIn('noodle')
  const { library } = kitchenIn(sandbox.world, '1001')
  for (let number = 1; number <= 999; number++) {
    library.push({
      ingredientCode: `FF${number}`,
      ingredientName: `试制${number}号`,
      ingredientType: 1,
      ingredientState: 1,
      customized: 1,
      auto: 0,
    })
  }
  // Given as source text, because `onSelect` is a function and could not be handed to the page as
  // an argument.
  await page.evaluate(`app.navigate('SelectIngredientV2', { ingredientType: 1, onSelect() {} })`)
  await page.getByPlaceholder('请输入调料进行搜索…').fill('试制')
  await page.getByText('创建“试制”').waitFor()
  // The list draws the rows below the visible ones when it has the time.
  await page.waitForTimeout(2000)
  return [{ what: 'rows mounted by a search for ingredients with 999 hits', figure: await mountedNow(page, 'ResultRow'), atMost: 150 }]
}
