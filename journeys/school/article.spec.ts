/*
 * Opens articles in the app and checks how their HTML is fetched, drawn and kept from doing harm.
 * openArticle signs in and navigates straight to the article with a hand-made detail, whose
 * contentUrl points into the sandbox. The tests then look at the drawn page, the recorded requests
 * and the stack of routes.
 */
import type { Locator } from '@playwright/test'

import { fileUrl } from '../../sandbox/courses/articles'
import { publishCourse } from '../../sandbox/courses/editing'
import { expect, type Phone, test } from '../phone'

const [FIRST_START, HOSTILE] = [12, 48]
const pathOf = (id: number) => `courses/articles/${id}.html`

async function openArticle(phone: Phone, id: number) {
  await phone.openSignedIn('noodle')
  // likeCount is handed over here, which is where the '点赞 3' of the last test comes from.
  await phone.navigate('Article', { detail: { id, title: '一篇教程', likeCount: 3, contentUrl: fileUrl(pathOf(id)) } })
}

const boxOf = async (element: Locator) => (await element.boundingBox())!

test('an article is fetched without secrets, and shows its pictures and links', async ({ phone }) => {
  const { page, sandbox } = phone
  await openArticle(phone, FIRST_START)
  await expect.poll(async () => (await boxOf(page.getByRole('img', { name: '添加设备' }))).width).toBe(179)
  const { headers } = sandbox.control.requests(`/${pathOf(FIRST_START)}`)[0]!
  // Header names are matched in lower case; an authorization header or one that starts with 'vs-'
  // would show up in the list.
  expect(Object.keys(headers).filter((name) => /^(authorization|vs-)/.test(name))).toEqual([])

  await page.getByRole('img', { name: '装入调料' }).tap()
  // The viewer opens at the picture that was tapped, the third of five.
  await expect(page.getByText('3 / 5')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByText('3 / 5')).toBeHidden()

  await page.getByText('售后服务指南').tap()
  await page.frameLocator('iframe').getByRole('link', { name: '保修范围' }).tap()
  await expect(page.frameLocator('iframe').getByText('整机保修一年')).toBeVisible()
  // One step back leaves the web page altogether, although a link was followed inside its frame.
  await page.getByRole('button', { name: '返回' }).tap()
  await expect.poll(phone.routes).toEqual(['Main', 'Article'])
})

test('lines are as high as their style says', async ({ phone }) => {
  // Each pair is the markup and the expected height in pixels. A factor counts on the size of the
  // text itself: 16 × 2 = 32, 20 × 1.5 = 30, and 200% set on the div gives the 18px span 36.
  // Without a line-height, 16px text gets 24.
  const cases = [
    ['<p style="font-size:16px;line-height:2">$</p>', 32],
    ['<p style="font-size:16px;line-height:28px">$</p>', 28],
    ['<p style="font-size:16px">$</p>', 24],
    ['<p style="font-size:20px;line-height:1.5em"><b>$</b></p>', 30],
    ['<div style="line-height:200%"><p><span style="font-size:18px">$</span></p></div>', 36],
    ['$', 21],
  ] as const
  const { id } = publishCourse(phone.sandbox.world, { html: cases.map(([html], at) => html.replace('$', `line ${at}`)).join('') })
  await openArticle(phone, id)
  for (const [at, [, height]] of cases.entries()) await expect(phone.page.getByText(`line ${at}`)).toHaveCSS('line-height', `${height}px`)
})

test('a video takes its position into the full screen and back', async ({ phone }) => {
  const { page } = phone
  const locks = async () => (await phone.record('orientation')).flat()
  const positionOf = (video: Locator) => video.evaluate((element: HTMLVideoElement) => element.currentTime)
  // Taps the bar at a share of its width, so the place holds for a bar of any length.
  const seek = async (bar: Locator, share: number) => bar.tap({ position: { x: (await boxOf(bar)).width * share, y: 22 } })
  await openArticle(phone, FIRST_START)
  const [videos, bars] = [page.locator('video'), page.getByRole('progressbar')]
  await expect(page.getByRole('button', { name: '继续' })).toHaveCount(2)
  await seek(bars.first(), 0.3)
  await expect.poll(() => positionOf(videos.first())).toBeGreaterThan(0)
  const entered = await positionOf(videos.first())

  await page.getByRole('button', { name: '展开' }).first().tap()
  // The page has two videos of its own; the full screen adds a third, at index 2. It must start
  // within 0.05 seconds of where the small one stood.
  await expect.poll(() => positionOf(videos.nth(2))).toBeCloseTo(entered, 1)
  await seek(bars.last(), 0.8)
  // From 0.3 to 0.8 of the bar is a factor of about 2.7, so more than twice the old position
  // proves that the second seek worked.
  await expect.poll(() => positionOf(videos.nth(2))).toBeGreaterThan(entered * 2)
  const left = await positionOf(videos.nth(2))
  await page.getByRole('button', { name: '收起' }).tap()
  await expect.poll(() => positionOf(videos.first())).toBeCloseTo(left, 1)
  await expect(videos.first()).toHaveJSProperty('paused', true)
  expect(await locks()).toEqual(['landscapeLeft', 'portrait'])

  await page.getByRole('button', { name: '展开' }).last().tap()
  await page.getByRole('button', { name: '收起' }).tap()
  // Opening and closing the other video adds a single 'portrait' and no 'landscapeLeft'.
  await expect.poll(locks).toEqual(['landscapeLeft', 'portrait', 'portrait'])
})

test('a hostile article runs nothing, leads nowhere and fits the screen', async ({ phone }) => {
  const { page } = phone
  await openArticle(phone, HOSTILE)
  await expect(page.getByText('没有闭合的标签')).toBeAttached()
  await expect(page.getByText('陌生标签')).toBeAttached()
  for (const link of ['页内跳转', '写邮件', '相对地址', '脚本地址', '残缺地址']) {
    await page.getByText(link, { exact: true }).tap()
    await expect(page.getByText('访问地址不合规，不能访问')).toBeVisible()
  }
  expect(await phone.routes()).toEqual(['Main', 'Article'])
  expect(await page.evaluate(`window.hacked`)).toBeUndefined()
  await expect(page.locator('iframe')).toHaveCount(0)
  // Neither script nor style source may turn up as readable text.
  await expect(page.getByText(/hacked|display/)).toHaveCount(0)
  for (const wide of [page.getByText('很宽的一行'), page.getByRole('img', { name: '很大的图片' })]) {
    const { x, width } = await boxOf(wide)
    // The right edge may lie at 374 at most, which leaves a margin of 16.
    expect(x + width).toBeLessThanOrEqual(390 - 16)
  }
})

// Neither a 401 nor a body with code 0 from this host may be taken for the end of the sign-in.
for (const fault of [{ status: 401 }, { status: 200, body: { code: 0 } }]) {
  test(`when the article's host answers ${JSON.stringify(fault)}, the user stays signed in and the buttons work`, async ({ phone }) => {
    const { page, sandbox } = phone
    // The answer is held back so that the loading text can be seen before answer() lets it go.
    const answer = sandbox.control.holdAnswer(`/${pathOf(FIRST_START)}`, fault)
    await openArticle(phone, FIRST_START)
    await expect(page.getByText('加载中...')).toBeVisible()
    answer()
    await page.getByRole('button', { name: '点赞 3' }).tap()
    await expect(page.getByRole('button', { name: '点赞 4' })).toBeVisible()
    expect(await phone.routes()).toEqual(['Main', 'Article'])
  })
}
