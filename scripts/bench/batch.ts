import { drawsDuring, mountedNow } from '../measuring/components'
import type { Measure } from '../measuring/Measure'

const LOADED = 300

/** The canteen chain, with its thousand recipes and 3,000 organisations. Both figures are counts, so it runs at full speed. */
export const measure: Measure = async ({ newPhone }) => {
  const { page, navigate, openSignedIn } = await newPhone()
  await openSignedIn('chain')
  // Searches by role take many seconds among so many rows.
  const boxes = page.locator('[role=listitem] [role=checkbox]')
  const scroll = async (by: number) => {
    await page.mouse.move(150, 500)
    await page.mouse.wheel(0, by)
    await page.waitForTimeout(200)
  }

  await navigate('SyncOrgs')
  await page.locator('[role=switch]').first().waitFor()
  let mounted = 0
  for (let turn = 0; turn < 6; turn++) {
    await scroll(9000)
    mounted = Math.max(mounted, await mountedNow(page, 'SyncRow'))
  }
  await page.keyboard.press('Escape')

  await navigate('BatchOperation', { type: 'Delete' })
  await boxes.first().waitFor()
  while ((await boxes.count()) < LOADED) await scroll(4000)
  await page.waitForTimeout(1000)
  const { redrawn } = await drawsDuring(page, 'SelectableRecipe', async () => {
    await boxes.nth(LOADED - 1).tap()
    await page.locator('[role=listitem] [aria-checked=true]').waitFor()
  })

  return [
    { what: `rows redrawn for a tick among ${LOADED} recipes`, figure: redrawn, atMost: 1 },
    { what: 'rows mounted of 3,000 sync switches', figure: mounted, atMost: 60 },
  ]
}
