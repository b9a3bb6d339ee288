/*
 * Times how a picker of organisations opens, ticks and searches, and counts its mounted, redrawn
 * and blank rows. `measure` works it three times in turn and takes the median of each figure,
 * except for the blank frames, where the worst run counts. The steps of `workPicker` have to keep
 * their order, since each starts from the state that the one before it left.
 */
import type { Page } from '@playwright/test'

import { drag } from '../../journeys/finger'
import { drawsDuring, mountedNow } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { median, timeUntil } from '../measuring/timing'

/** The picker with 3,000 organisations. */
export const measure: Measure = async ({ openPiece }) => {
  const runs: Awaited<ReturnType<typeof workPicker>>[] = []
  for (let run = 0; run < 3; run++) runs.push(await workPicker(await openPiece('OrgPickers')))
  const usual = (field: keyof (typeof runs)[0]) => median(runs.map((run) => run[field]))
  return [
    { what: 'the picker of 3,000 organisations opens', figure: usual('open'), unit: 'ms', atMost: 1000 },
    { what: 'the tick of the root shows on all rows', figure: usual('tick'), unit: 'ms', atMost: 100 },
    { what: 'rows mounted', figure: usual('rows') },
    { what: 'rows redrawn for the tick', figure: usual('redrawn') },
    { what: 'a search lists what it found', figure: usual('search'), unit: 'ms', atMost: 100 },
    { what: 'frames with blank rows while scrolling', figure: Math.max(...runs.map((run) => run.blank)), atMost: 0 },
  ]
}

async function workPicker(page: Page) {
  const opener = page.getByText('any of 3,000')
  const panel = page.getByRole('dialog')
  await opener.waitFor()
  // The pause lets the step before come to rest, so that its remains are not timed. `holds` reads
  // the page's document, so it must not use variables from here.
  const time = async (act: () => Promise<void>, holds: () => boolean) => {
    await page.waitForTimeout(700)
    return timeUntil(page, act, holds)
  }
  const open = await time(
    () => opener.tap({ force: true }),
    () => document.querySelectorAll('[role=dialog] [role=checkbox]').length > 8,
  )
  const tickRoot = () => panel.getByRole('checkbox', { name: '千味食堂', exact: true }).tap({ force: true })
  // More than 8 ticked rows show that the tick has spread from the root to the rows below it.
  const tick = await time(tickRoot, () => document.querySelectorAll('[role=dialog] [role=checkbox][aria-checked=true]').length > 8)
  const rows = await mountedNow(page, 'FoldingOrgRow')
  // The second tap takes the tick away again, and it is this change whose redraws are counted. It
  // also leaves nothing ticked for the search.
  const { redrawn } = await drawsDuring(page, 'FoldingOrgRow', () =>
    time(tickRoot, () => !document.querySelector('[role=dialog] [aria-checked=true]')),
  )

  // Looks at four heights in each frame, and counts the frame as blank if one of them shows no row
  // with its number of devices. The loop keeps itself going in the page until `isOver` is set
  // through the handle.
  const watch = await page.evaluateHandle(() => {
    const seen = { blank: 0, isOver: false }
    const hasRow = (y: number) =>
      /台设备/.test(document.elementFromPoint(120, y)?.closest('[role=dialog] div[style*="top"]')?.textContent ?? '')
    requestAnimationFrame(function look() {
      if (![150, 250, 350, 450].every(hasRow)) seen.blank++
      if (!seen.isOver) requestAnimationFrame(look)
    })
    return seen
  })
  for (let fling = 0; fling < 6; fling++) {
    await drag(page, { x: 150, y: 480 }, { x: 150, y: 180 }, 80)
    await page.waitForTimeout(300)
  }
  // `Object.assign` returns the object it changed, so one call ends the loop and fetches the
  // count.
  const { blank } = await watch.evaluate((seen) => Object.assign(seen, { isOver: true }))

  await panel.getByRole('textbox').fill('88号')
  // Splitting gives one part more than there are matches, so more than 5 parts mean at least 5
  // matches in the dialog.
  const search = await time(
    () => page.keyboard.press('Enter'),
    () => document.querySelector('[role=dialog]')!.textContent!.split('88号').length > 5,
  )
  return { open, tick, rows, redrawn, search, blank }
}
