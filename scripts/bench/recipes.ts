/*
 * Counts the rows redrawn when a list of recipes grows, then the late frames while a much longer
 * one is flicked. The growth is caused by scrolling, as a user would. After that the list is
 * filled by dispatching to the app's store until enough recipes are in it, and only then are the
 * frames measured.
 */
import { drawsDuring } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { flick, framesDuring } from '../measuring/timing'

const LOADED = 300

/** The recipes of the canteen chain, which has a thousand. */
export const measure: Measure = async ({ signedIn }) => {
  const { page, dispatch } = await signedIn('chain')
  // The number is written into the source text, because the page cannot see the variable.
  const rowsDrawn = (count: number) => page.waitForFunction(`document.querySelectorAll('[role=listitem]').length >= ${count}`)
  await page.getByRole('tab', { name: '菜谱管理' }).tap()
  await rowsDrawn(15)
  await page.waitForTimeout(1000)

  const { redrawn } = await drawsDuring(page, 'RecipeItem', async () => {
    await page.mouse.move(150, 500)
    await page.mouse.wheel(0, 3000)
    await rowsDrawn(30)
  })

  while (await page.evaluate(`app.getState().home.recipeList.length < ${LOADED}`)) {
    await dispatch({ type: 'home/recipeList', payload: { type: 'more' } })
  }
  await page.waitForTimeout(1000)
  const { latePercent } = await framesDuring(page, () => flick(page, { times: 10, from: { x: 150, y: 700 }, to: { x: 150, y: 350 } }))

  return [
    { what: 'older recipes redrawn for a further page', figure: redrawn, atMost: 0 },
    { what: `late frames in a list of ${LOADED} recipes`, figure: latePercent, unit: '%', atMost: 1 },
  ]
}
