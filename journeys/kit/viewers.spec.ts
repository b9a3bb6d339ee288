/*
 * Opens the photo viewer and the video player of the kit and works them with swipes, double
 * clicks, taps and seeks. The page clock is installed before the screen opens, so that later steps
 * can push its timers forward by hand. The photo test carries one viewer through its states in
 * order, so each step starts from the picture and zoom that the step before it left.
 */
import { atOnce } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'

test('photos are swiped, zoomed, pulled away and tapped away', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('MediaViewers')
  const open = () => page.getByText('photos, from the second').tap()
  const picture = page.locator('img[src$="kung-pao-chicken"]').last()
  const viewer = page.getByLabel('关闭')

  await open()
  await expect(page.getByText('2 / 4')).toBeVisible()
  await drag(page, { x: 300, y: 400 }, { x: 100, y: 400 })
  await expect(page.getByText('3 / 4')).toBeVisible()
  await expect(page.getByText('本步骤没有图片')).toBeInViewport()
  await drag(page, { x: 300, y: 400 }, { x: 100, y: 400 })
  await expect(page.getByText('4 / 4')).toBeVisible()
  await expect(page.locator('img[src$="cooks/1"]')).toBeInViewport({ ratio: 1 })
  await drag(page, { x: 100, y: 400 }, { x: 300, y: 400 })
  await expect(page.getByText('3 / 4')).toBeVisible()
  await expect(page.getByText('本步骤没有图片')).toBeInViewport({ ratio: 1 })
  await drag(page, { x: 100, y: 400 }, { x: 300, y: 400 })
  await expect(page.getByText('2 / 4')).toBeVisible()

  await expect(picture).toBeInViewport({ ratio: 1 })
  await page.mouse.dblclick(195, 422)
  await expect.poll(async () => (await picture.boundingBox())!.width).toBeGreaterThan(900)
  // On the enlarged picture a pull of 300 pixels moves it and does not close the viewer, though
  // 200 are enough further down at normal size.
  await drag(page, { x: 200, y: 200 }, { x: 200, y: 500 })
  await page.mouse.dblclick(195, 422)
  await expect.poll(async () => (await picture.boundingBox())!.width).toBe(390)

  await drag(page, { x: 200, y: 300 }, { x: 200, y: 400 })
  // A pull of 100 pixels is too short to close. The wait would let a late closing show before the
  // longer pull is tried.
  await page.waitForTimeout(500)
  await expect(viewer).toBeVisible()
  await drag(page, { x: 200, y: 300 }, { x: 200, y: 500 })
  await expect(viewer).toBeHidden()
  await open()
  await page.touchscreen.tap(195, 422)
  await expect(viewer).toBeHidden()

  // The second of two quick taps comes upon the viewer.
  const { x, y } = (await page.getByText('photos, from the second').boundingBox())!
  // Taps by coordinates measured beforehand, so the second tap lands on whatever covers the text
  // by then. A tap through the locator would wait for the text to be reachable.
  const tap = () => page.touchscreen.tap(x + 5, y + 5)
  await atOnce(page, async () => {
    await tap()
    await expect(viewer).toBeAttached()
    await tap()
  })
  // Runs the timers past the quick second tap, to show that it did not close the viewer. A tap
  // made after that does.
  await page.clock.runFor(600)
  await expect(viewer).toBeVisible()
  await tap()
  await expect(viewer).toBeHidden()
})

test('a video goes on where the other screen left it', async ({ page, openPiece }) => {
  await page.clock.install()
  await openPiece('MediaViewers')
  const bar = page.getByRole('progressbar')
  const seek = async (share: number) => {
    // The newest bar is used, since both screens have one while the video is expanded. A share
    // becomes a place in the 20 seconds: 0.53 gives 10.6, shown as 00:10, and 0.78 gives 15.6,
    // shown as 00:15.
    const { x, y, width, height } = (await bar.last().boundingBox())!
    await page.touchscreen.tap(x + width * share, y + height / 2)
  }
  await expect(page.getByText('00:20')).toBeVisible()
  await seek(0.53)
  await expect(page.getByText('00:10')).toBeVisible()
  await page.getByLabel('展开').tap()
  await expect(page.getByLabel('返回')).toBeVisible()
  await expect(page.getByText('00:10')).toHaveCount(2)
  // The video plays by itself, but the seconds that show, and the controls that go, follow the phone's clock.
  await atOnce(page, async () => {
    await page.getByLabel('继续').last().tap()
    await expect(async () => {
      // Each attempt moves the clock a quarter of a second and looks briefly. The pattern takes
      // 00:11 to 00:19, so a video that has run on further still passes.
      await page.clock.runFor(250)
      await expect(page.getByText(/^00:1[1-9]$/)).toBeVisible({ timeout: 100 })
    }).toPass()
    await seek(0.78)
    await page.keyboard.press('Escape')
  })
  await expect(page.getByLabel('返回')).toBeHidden()
  await expect(page.getByText('00:15')).toBeVisible()
})
