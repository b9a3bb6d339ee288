/*
 * Presses controls faster, later or more awkwardly than a user should and checks that each
 * intended press counts once. The doubleTap helper repeats a tap at a fixed place under a page
 * clock that the test has installed beforehand. Other tests need finer timing: they hold back an
 * answer, send raw touch events through a CDP session or block the page's main thread. Results are
 * read from the routes, the sandbox's data or the state of the controls. The last test is about a
 * failed load of a screen's code.
 */
import type { Locator } from '@playwright/test'

import { DOUBLE_TAP } from '../src/components/basics/doubleTap'
import { batchPage } from './batch/batchPage'
import { atOnce } from './controls'
import { devicePage } from './devices/devicePage'
import { DURATION } from './orders/merchant'
import { expect, test } from './phone'

/** Two quick taps on the place where a control is at first; what the first one does shows before the second. */
async function doubleTap(control: Locator, isDone: () => Promise<void>) {
  const page = control.page()
  // A trial click waits until the control is visible, still and not covered, but doesn't press it.
  // The box measured next is then its final place.
  await control.click({ trial: true })
  const { x, y, width, height } = (await control.boundingBox())!
  // Taps bare coordinates, not the control. The second tap thus hits whatever has moved there,
  // where a locator's tap would follow the control or wait for it.
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await atOnce(page, async () => {
    await tap()
    // Lets 200 ms pass for the page's timers. It needs page.clock.install() to have been called
    // before.
    await page.clock.runFor(200)
    await isDone()
    await tap()
  })
}

test('the row that moves up under the finger is not rejected too', async ({ phone }) => {
  const { page, sandbox } = phone
  // Installed before the app loads, so that its timers run on the controlled clock from the start.
  await page.clock.install()
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('AddSpaceUser')
  const rejected = () => sandbox.world.applications.filter(({ approStatus }) => approStatus === 2).length
  const before = rejected()
  await doubleTap(page.getByRole('button', { name: '拒绝' }).first(), () => expect(page.getByText('赵伟')).toBeHidden())
  // Waiting until the message has come and gone gives a wrongly accepted second rejection time to
  // reach the sandbox before the count.
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(page.getByText('操作成功')).toBeHidden()
  expect(rejected()).toBe(before + 1)
})

test('the back arrow closes one screen', async ({ phone }) => {
  const { page } = phone
  await page.clock.install()
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('UserInfo')
  await phone.navigate('ModifyUserName')
  await expect(page.getByPlaceholder('请输入姓名…')).toBeVisible()
  // After the first tap the arrow in the same place belongs to UserInfo. A second press that
  // counted would leave Main alone.
  await doubleTap(page.getByRole('button', { name: '返回' }), () => expect.poll(phone.routes).toEqual(['Main', 'UserInfo']))
  await page.getByRole('button', { name: /^姓名/ }).tap()
  // Shows that UserInfo is still open and takes presses again, and that the one tap opens one
  // screen.
  await expect.poll(phone.routes).toEqual(['Main', 'UserInfo', 'ModifyUserName'])
})

test('a late second press spends no package that has only just come up under it', async ({ phone, page }) => {
  const { openDevice, text, button, sent } = devicePage(phone)
  const [way, offer] = [text('分配时长'), button('分配 1 份')]
  await openDevice('3号炒锅')
  // Measured before the tap, as the synthetic click below has to carry the place of the first
  // press.
  const { x, y } = (await way.boundingBox())!
  const answer = phone.sandbox.control.holdAnswer(`${DURATION}/getMerchantAssets`)
  await way.tap()
  // Lets the time span for double taps run out, so that time alone no longer marks the next press
  // as a second one.
  await page.waitForTimeout(DOUBLE_TAP.time)
  // Not awaited here: the loop must already be running in the page when the answer is released. It
  // looks at the button once per frame and clicks in the very frame in which it finds it enabled,
  // which a click sent from the test could not do reliably.
  const press = offer.evaluate(
    (button, place) =>
      new Promise<void>((resolve) =>
        requestAnimationFrame(function look() {
          if (button.ariaDisabled === 'true') return void requestAnimationFrame(look)
          // The click lies 9 pixels inside the corner of the first button, as if the finger had
          // never moved.
          button.dispatchEvent(new MouseEvent('click', { bubbles: true, ...place }))
          resolve()
        }),
      ),
    { clientX: x + 9, clientY: y + 9 },
  )
  answer()
  await press
  // A proper tap afterwards must work. Had the early click counted as well, two assignments would
  // have been sent instead of one.
  await offer.tap()
  await expect(text('操作成功')).toBeVisible()
  expect(sent(`${DURATION}/assign2Device`)).toHaveLength(1)
})

test('a finger presses what it came down on, also when that slides away under it', async ({ phone, page }) => {
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('CookRecord')
  const [filter, reset] = ['筛选', '重置'].map((name) => page.getByRole('button', { name, exact: true })) as [Locator, Locator]
  await filter.tap()
  const choice = page.getByRole('checkbox', { name: '烹饪终止' })
  await choice.tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await filter.tap()
  // Makes sure that the choice was kept when the filter closed, so that its absence at the end is
  // due to the reset.
  await expect(choice).toBeChecked()
  await reset.click({ trial: true })
  const { x, y, width, height } = (await reset.boundingBox())!
  // As soon as the finger is down, the button's parent shifts left by half its width. When the
  // finger lifts, the button is no longer under it, yet the press has to count.
  await reset.evaluate((button) => button.addEventListener('touchstart', () => (button.parentElement!.style.translate = '-50%')))
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await filter.tap()
  await expect(choice).not.toBeChecked()
})

test('quick taps on a busy page press one row each', async ({ phone, page }) => {
  const app = batchPage(phone)
  await app.open()
  await app.openBatch('删除')
  const rows = [app.boxes.nth(0), app.boxes.nth(1)]
  // Measured before the page is blocked, since measuring needs the main thread and would wait
  // until it is free.
  const places = await Promise.all(rows.map((row) => row.boundingBox()))
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  // The timer lets evaluate return first, and then the loop keeps the main thread busy for 500 ms.
  // Without the timer the call would come back only after the loop, and the taps would meet an
  // idle page.
  await page.evaluate(
    () =>
      void setTimeout(() => {
        for (const start = Date.now(); Date.now() - start < 500;);
      }),
  )
  // The four events are sent without waiting for one another, in the order down, up, down, up.
  // They pile up while the page is busy and are then handled in quick succession.
  await Promise.all(places.flatMap((place) => [touch('touchStart', { x: place!.x + 99, y: place!.y + 20 }), touch('touchEnd')]))
  for (const row of rows) await expect(row).toBeChecked()
})

test('a question that comes up under a resting finger waits for an answer, and Enter gives it', async ({ phone, page }) => {
  await phone.openSignedIn('noodle', '1001')
  await phone.navigate('UserInfo')
  const [ask, cancel] = ['退出登录', '取消'].map((name) => page.getByRole('button', { name })) as [Locator, Locator]
  await expect(ask).toBeInViewport()
  const finger = await page.context().newCDPSession(page)
  // The finger goes down and stays there, so the question opened by Enter appears under it. The
  // touchEnd further down must not count as an answer.
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 200, y: 800 }] })
  await ask.press('Enter')
  await expect(cancel).toBeVisible()
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await cancel.tap()
  await expect(cancel).toBeHidden()

  // The second round opens the question by touch and answers it by key.
  await ask.tap()
  await cancel.press('Enter')
  await expect(cancel).toBeHidden()
})

test('a screen whose code could not be loaded offers to load it again', async ({ phone }) => {
  const { page } = phone
  await phone.openSignedIn('noodle', '1001')
  // Fails the first request for the screen's code and lets later ones through. It has to be in
  // place before the navigation that causes the request.
  await page.route('**/Language-*.js', (route) => route.abort(), { times: 1 })
  await phone.navigate('Language')
  await page.getByText('加载失败,点击重新加载').tap()
  await expect(page.getByRole('radio', { name: 'English' })).toBeVisible()
})
