/*
 * Measures two long lists: devices while they are scrolled, and selected recipes when one loses
 * its tick. The array in `measure` awaits its figures in order, so the second list is opened only
 * after the first is done and the two do not slow each other down. The recipes are put into the
 * sandbox's kitchen before the phone that shows them is opened.
 */
import { drag } from '../../journeys/finger'
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import { drawsDuring } from '../measuring/components'
import type { Bench, Measure } from '../measuring/Measure'
import { flick, framesDuring } from '../measuring/timing'

export const measure: Measure = async (bench) => [
  { what: 'late frames while 1,000 devices are scrolled and their pages arrive', figure: await lateFrames(bench), unit: '%', atMost: 1 },
  { what: 'rows redrawn when one of 200 selected recipes is unticked', figure: await rowsRedrawn(bench), atMost: 1 },
]

async function lateFrames({ signedIn }: Bench) {
  const { page } = await signedIn('chain')
  await page.getByRole('tab', { name: '我的设备' }).click()
  await page.getByText('1号炒锅', { exact: true }).waitFor()
  await page.waitForTimeout(1000)
  return (await framesDuring(page, () => flick(page, { times: 8 }))).latePercent
}

async function rowsRedrawn({ newPhone, sandbox: { world, control } }: Bench) {
  const kitchen = kitchenIn(world, '1001')
  const model = recipeNamed(world, '番茄炒蛋')
  // Each copy shares the model's fields but takes the next id from the kitchen's own counter, so
  // no two copies have the same one.
  for (let number = 1; number <= 200; number++)
    kitchen.recipes.push({ ...model, recipeId: ++kitchen.lastId, recipeName: `试制${number}号` })

  const phone = await newPhone()
  const { page } = phone
  await phone.openSignedIn('noodle')
  await phone.dispatch({ type: 'runAccredit/updateState', payload: { currentDevice: { deviceCgid: world.devices[0]!.cgid } } })
  await phone.navigate('DistriRecipe')
  await page.getByRole('checkbox').filter({ hasText: '分组' }).first().waitFor()
  await page.getByText('全选').click()
  // Progress is read from the requests and not from the rows on the page: the scrolling goes on
  // until page 10 has been asked for.
  const pages = () => control.requests('/recipe/store/device/recipe/selectAssignList').map(({ body }) => (body as { page: number }).page)
  while (!pages().includes(10)) {
    await drag(page, { x: 195, y: 700 }, { x: 195, y: 250 }, 50)
    await page.mouse.move(195, 400)
    await page.mouse.wheel(0, 3000)
  }
  // The list comes to rest, and draws the rows around the visible ones.
  await page.waitForTimeout(3000)

  // The tap hits whichever row lies in the middle of the screen. That the box for all loses its
  // tick shows that a row was unticked.
  const { redrawn } = await drawsDuring(page, 'RecipeItem', async () => {
    await page.touchscreen.tap(195, 400)
    await page.getByRole('checkbox', { name: '全选', checked: false }).waitFor()
  })
  return redrawn
}
