/*
 * Counts the pictures of an article that are drawn again by a like and by the preview, then the
 * late frames while the article is flicked. The preview is closed with Escape and the message of
 * the like has to be gone before the frames are measured, so that the flicks find the article
 * alone.
 */
import { fileUrl } from '../../sandbox/courses/articles'
import { drawsDuring } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { flick, framesDuring } from '../measuring/timing'

export const measure: Measure = async ({ signedIn }) => {
  const phone = await signedIn('noodle')
  const { page } = phone
  await phone.navigate('Article', { detail: { id: 4, title: '装盘图鉴', contentUrl: fileUrl('courses/articles/4.html') } })
  await page.getByRole('img', { name: '装盘示例 30' }).locator('img').waitFor({ state: 'attached' })
  await page.waitForTimeout(1500)

  const { redrawn } = await drawsDuring(page, 'CustomImageRenderer', async () => {
    await page.getByRole('button', { name: '点赞 0' }).tap()
    await page.getByText('点赞成功').waitFor()
    // Without `exact` the name would match the pictures 10 to 19 as well.
    await page.getByRole('img', { name: '装盘示例 1', exact: true }).tap()
    await page.getByText('1 / 30').waitFor()
  })
  await page.keyboard.press('Escape')
  await page.getByText('点赞成功').waitFor({ state: 'hidden' })
  const { latePercent } = await framesDuring(page, () => flick(page, { times: 10 }))
  return [
    { what: 'pictures of an article redrawn by a like and the preview', figure: redrawn, atMost: 0 },
    { what: 'late frames in an article with 30 pictures', figure: latePercent, unit: '%', atMost: 1 },
  ]
}
