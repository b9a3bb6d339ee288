/*
 * Measures the canvas of lanes while a timer runs, while one block is dragged and while a group
 * is. The timer is stopped before the first drag, and the canvas is scrolled back to its top
 * before the second, so that each figure has one cause and both drags begin alike.
 */
import type { Page } from '@playwright/test'

import { block, button, enterLanes, hold } from '../../journeys/lanes/lanesPage'
import { drawsDuring } from '../measuring/components'
import type { Measure, Row } from '../measuring/Measure'
import { framesDuring } from '../measuring/timing'

/** Takes a block down to the lower edge, rests there while the canvas scrolls, and lets go. */
async function dragToEdge(page: Page, what: string, title: string): Promise<Row[]> {
  const held = await hold(page, block(page, title).first())
  await page.waitForTimeout(300)
  let latePercent = 0
  // One drag gives both figures: the frames are measured within the span in which draws are
  // counted, and their share is carried out through `latePercent`. Taking hold and letting go lie
  // outside that span.
  const { redrawn } = await drawsDuring(page, 'Block', async () => {
    const frames = await framesDuring(page, async () => {
      // The distance depends on where the block was taken: from y 300 it is 500.
      await held.moveBy(800 - held.at().y, 40)
      await page.waitForTimeout(3000)
    })
    latePercent = frames.latePercent
  })
  await held.lift()
  return [
    { what: `late frames while ${what} is dragged among 300 steps`, figure: latePercent, unit: '%', atMost: 0 },
    { what: `blocks redrawn while ${what} is dragged`, figure: redrawn, atMost: 0 },
  ]
}

export const measure: Measure = async ({ signedIn }) => {
  const phone = await signedIn('noodle', '1001')
  const { page } = phone
  await enterLanes(phone, '慢炖牛腩')
  await button(page, '计时器').click()
  await button(page, '开始计时').click()
  const timing = await drawsDuring(page, 'Block', () => page.waitForTimeout(3000))
  await button(page, '停止计时').click()

  const single = await dragToEdge(page, 'a block', '食用油')
  await page.getByRole('region').evaluate((canvas) => (canvas.scrollTop = 0))
  await button(page, '同步调整').click()
  const group = await dragToEdge(page, 'a group', '八角')
  return [...single, ...group, { what: 'blocks redrawn while the timer runs', figure: timing.redrawn, atMost: 0 }]
}
