/*
 * Blows one recipe of the sandbox up to a large size, then looks at its page for late frames and
 * redrawn sections, and at its editor for requests and redrawn lines. The recipe is changed before
 * either page is opened, and both are opened by the same id. The editor comes last, since it
 * alters a quantity.
 */
import { linesFor } from '../../sandbox/recipes/dishes'
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import { officialIngredients } from '../../sandbox/recipes/pantry'
import { drawsDuring } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { flick, framesDuring } from '../measuring/timing'

/** A spec of 30 lines, 10 photos and 40 steps, on its page and in the editor. */
export const measure: Measure = async ({ signedIn, sandbox }) => {
  const phone = await signedIn('noodle')
  const { page } = phone
  const { recipeId, images, specs } = recipeNamed(sandbox.world, '番茄炒蛋')
  const foods = officialIngredients.slice(0, 30).map((food) => ({ ...food, ingredientQuantity: 20 }))
  // The spec is changed in place, so its fields that are not named here stay as they were.
  Object.assign(specs[0]!, {
    lines: linesFor(kitchenIn(sandbox.world, '1001'), foods),
    preparations: Array.from({ length: 10 }, (_, index) => ({ index, image: images[0], description: '洗净，切块。' })),
    program: { promptSteps: Array.from({ length: 40 }, (_, index) => ({ id: index + 1, index, data: { description: '翻炒均匀' } })) },
  })
  await Promise.all([phone.dispatch({ type: 'app/getUnits' }), phone.dispatch({ type: 'app/getUnitFuns' })])

  await phone.navigate('RecipeDetail', { recipeId })
  await page.getByText('第40步').waitFor()
  await page.waitForTimeout(1500)
  const frames = await framesDuring(page, () => flick(page, { times: 4 }))
  // Back at the top, the second round of flicks has the same way to go as the first.
  await page.getByRole('button', { name: '回到顶部' }).click()
  const sections = await drawsDuring(page, 'IngredientSection', () => flick(page, { times: 3 }))

  await phone.navigate('RecipeEdit', { recipeId })
  await page.getByRole('button', { name: '20 g' }).first().click()
  await page.getByRole('dialog').getByRole('textbox').fill('50')
  // Taken after the quantity is typed, so that the difference holds only what is sent from the
  // confirmation on.
  const before = sandbox.control.requests().length
  await page.getByRole('button', { name: '确定' }).click()
  const weight = page.getByRole('textbox', { name: '出品量' })
  // One of the 30 foods now has 50 and the other 29 have 20, which makes 630, shown here as 0.63.
  // The pause after it leaves time for requests that follow late.
  while ((await weight.inputValue()) !== '0.63') await page.waitForTimeout(100)
  await page.waitForTimeout(500)
  const requests = sandbox.control.requests().length - before
  // Typed key by key, so that the lines have to stand two changes of the field; `fill` would make
  // one of them.
  const lines = await drawsDuring(page, 'IngredientLine', () => weight.pressSequentially('12'))

  return [
    { what: 'late frames while a recipe’s page scrolls', figure: frames.latePercent, unit: '%', atMost: 1 },
    { what: 'sections redrawn by that', figure: sections.redrawn, atMost: 0 },
    { what: 'requests for saving a food’s quantity', figure: requests, atMost: 2 },
    { what: 'lines redrawn by typing the output weight', figure: lines.redrawn, atMost: 0 },
  ]
}
