/*
 * Counts the rows that each view of a monthly report mounts when it opens, and the late frames
 * while its store cards are flicked. The views follow each other on one page. Each count is taken
 * after the loading is over and before that view is scrolled, so it tells how many rows the view
 * starts with.
 */
import { mountedNow } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { flick, framesDuring } from '../measuring/timing'

/** A monthly report of a chain with 2,259 stores and 1,000 recipes. */
export const measure: Measure = async ({ signedIn }) => {
  const phone = await signedIn('chain')
  const { page } = phone
  const rowsOpened = async (row: string) => {
    // This also holds if the text is not there at all, so a view that has already loaded passes at
    // once.
    await page.getByText('加载中').first().waitFor({ state: 'detached' })
    await page.waitForTimeout(1500)
    return mountedNow(page, row)
  }
  await phone.navigate('MessageCenter')
  await page.getByRole('tab', { name: '已读' }).tap()
  await page.getByText('月数据报告').first().tap()
  await page
    .getByText(/^千味食堂\d+号店$/)
    .first()
    .waitFor()
  const cards = await rowsOpened('StoreCard')
  const { latePercent } = await framesDuring(page, () => flick(page, { times: 8 }))

  await page.getByRole('button', { name: '图表' }).last().tap()
  await page.getByText('平均烹饪次数').waitFor()
  const stores = await rowsOpened('StoreBars')
  await page.getByRole('tab', { name: '菜谱明细' }).tap()
  await page.getByRole('heading', { name: '烹饪次数' }).waitFor()
  // The last count is taken while this array is built, with the tab of the recipes still open.
  return [
    { what: 'late frames while 2,259 store cards are scrolled', figure: latePercent, unit: '%', atMost: 1 },
    { what: 'rows mounted when the store cards open', figure: cards, atMost: 100 },
    { what: 'rows mounted when the store chart opens', figure: stores, atMost: 100 },
    { what: 'rows mounted when the bars of 1,000 recipes open', figure: await rowsOpened('RankBar'), atMost: 100 },
  ]
}
