/*
 * Takes two figures on one phone, one after the other: the rows redrawn when a device is ticked,
 * and the requests sent while an order waits for payment. The order is placed directly in the
 * sandbox and then opened by its id, so no purchase has to be clicked through.
 */
import type { Phone } from '../../journeys/phone'
import { placeOrder } from '../../sandbox/quotas/orders'
import { drawsDuring, mountedNow } from '../measuring/components'
import type { Measure } from '../measuring/Measure'

/** The choice among 200 devices, and the detail of an order that waits for payment. */
export const measure: Measure = async ({ signedIn }) => {
  const phone = await signedIn('chain')
  return [
    { what: 'rows redrawn when one of 200 devices is ticked', figure: await tickDevice(phone), atLeast: 1, atMost: 1 },
    { what: 'requests of a waiting order in 30 s of countdown', figure: await watchCountdown(phone), atMost: 0 },
  ]
}

async function tickDevice({ page, navigate }: Phone) {
  await navigate('SelectDevices', { sku: { qty: 1, unit: 'MONTH' } })
  await page.getByText('设备别名：1号炒锅').waitFor()
  await page.mouse.move(200, 400)
  // Goes on until all 200 rows are mounted at once, so that the tick could redraw each of them.
  while ((await mountedNow(page, 'AssignableDevice')) < 200) {
    await page.mouse.wheel(0, 5000)
    await page.waitForTimeout(300)
  }
  const row = page.locator('[role=checkbox]', { hasText: '设备别名：199号炒锅' })
  await row.scrollIntoViewIfNeeded()
  await page.waitForTimeout(1500)
  const { redrawn } = await drawsDuring(page, 'AssignableDevice', async () => {
    await row.click()
    // Waits for the tick on this very row, so that the counting does not end before the tick is
    // drawn.
    await row.and(page.locator('[aria-checked=true]')).waitFor()
  })
  return redrawn
}

async function watchCountdown({ page, navigate, sandbox: { world, control } }: Phone) {
  const { orderId } = placeOrder(
    world.ledgersOf('1003'),
    '1003',
    { goodsId: 'run', goodsNum: 3, paymentCode: 'wxpay' },
    'chain',
    world.now(),
  )
  await navigate('Main')
  await navigate('OrderDetail', { orderId })
  await page.getByText('内付款').waitFor()
  // Requests to other paths are left out, and the count taken once the order shows is subtracted:
  // 12 before and 12 after give 0.
  const toServer = () => control.requests().filter(({ path }) => path.includes('/runServer/')).length
  const before = toServer()
  await page.waitForTimeout(30_000)
  return toServer() - before
}
