/*
 * Finds out whether charts outlive a change of filter and some scrolling, and counts the rows that
 * a long page of stores mounts on opening. The drawings present before the change are kept by a
 * handle in the page and looked at again after it.
 */
import { mountedNow } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { flick } from '../measuring/timing'

/** The data center and the analysis of a chain of 2,259 stores. */
export const measure: Measure = async ({ signedIn }) => {
  const phone = await signedIn('chain')
  const { page } = phone
  await phone.navigate('Main', { screen: 'DataCenter' })
  await page.getByRole('tab', { name: '保养统计' }).tap()
  await page.getByRole('figure').filter({ hasText: '完成洗锅' }).waitFor()
  await page.getByRole('figure').nth(2).locator('svg').waitFor()

  // Each chart that is created brings a drawing of its own.
  const standing = await page.evaluateHandle(() => Array.from(document.querySelectorAll('[role=figure] svg')))
  await page.getByRole('button', { name: '全部', exact: true }).tap()
  await page.getByRole('menuitem', { name: '未完成' }).tap()
  await page
    .getByRole('listitem', { name: '养锅', exact: true })
    .getByText(/^[1-9]/)
    .waitFor()
  await flick(page, { times: 2 })
  // A drawing that was replaced is no longer connected to the document. Of 6 drawings noted
  // before, 2 replaced ones give 2; a chart that is only added does not count.
  const created = await standing.evaluate((before) => before.filter((drawing) => !drawing.isConnected).length)

  await phone.navigate('CookDataAnalysis')
  await page
    .getByRole('button', { name: /^千味食堂\d+号店/ })
    .first()
    .waitFor()
  await page.waitForTimeout(1000)
  return [
    { what: 'charts created while the upkeep filter is changed and the page scrolled', figure: created, atMost: 0 },
    { what: 'rows mounted when the 2,259 stores open', figure: await mountedNow(page, 'StoreFigures'), atMost: 100 },
  ]
}
