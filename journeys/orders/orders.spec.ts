/*
 * Follows a merchant's orders through the countdown to payment, cancelling, the lists by state,
 * slow loading and a user without the right to spend. Orders are put into the sandbox by
 * waitingOrder and then handled through the pages. The bodies that reached the sandbox show how
 * often the app asked and for what.
 */
import { expect, test } from '../phone'
import { DURATION, merchantOn, ORDERS } from './merchant'

test('the pay window runs on the server clock and ends, also when answers are refused or slow', async ({ phone }) => {
  const { page, sandbox } = phone
  // The page runs 3 minutes behind the process that dates the order. Reckoned by the page's clock,
  // an order 14 minutes old would seem 11 minutes old and show 3 minutes more than the 00:xx
  // expected below.
  await page.clock.install({ time: Date.now() - 3 * 60_000 })
  const user = await merchantOn(phone)
  const { orderId } = user.waitingOrder(14 * 60_000)
  await phone.navigate('OrderDetail', { orderId })
  await expect(user.text(/^请在00:\d\d内付款$/)).toBeVisible()
  // A refusal and a delay are in place before both clocks move on by the same minute, so the order
  // runs out while its reads are hindered.
  user.refuseOnce(`${ORDERS}/get`)
  sandbox.control.addFault({ path: `${ORDERS}/get`, late: 2000 })
  sandbox.world.moveClock(60_000)
  await page.clock.fastForward(60_000)
  await expect(user.text('订单已取消')).toBeVisible()
})

test('an order can be cancelled again after a refusal, which also shows what a colleague has done to it', async ({ phone }) => {
  const user = await merchantOn(phone)
  const order = user.waitingOrder()
  await user.press('购买记录')
  await user.press(/待支付.*¥ 1.05/)
  await user.press('取消订单')
  await expect(user.text('确定要取消该订单吗?')).toBeVisible()
  user.refuseOnce(`${ORDERS}/cancel`, '订单处理中')
  await user.press('确定')
  await user.isTold('订单处理中')
  // Written straight into the sandbox, so the second request meets an order that no longer waits
  // for payment. The dialog is still open after the first refusal, and 确定 can be pressed again.
  order.isCancelled = true
  await user.press('确定')
  await user.isTold('只有待支付的订单可以取消')
  await expect(user.text('订单已取消')).toBeVisible()
  const request = { orderId: order.orderId, cancelReason: '' }
  expect(user.sent(`${ORDERS}/cancel`)).toEqual([request, request])

  await user.press('取消')
  await user.back()
  await expect(user.text('您今天还没有下单')).toBeVisible()
})

test('an order that was cancelled changes in its row without a new list', async ({ phone }) => {
  const user = await merchantOn(phone)
  user.waitingOrder()
  await user.press('购买记录')
  await user.press(/待支付.*¥ 1.05/)
  await user.press('取消订单')
  await user.press('确定')
  await expect(user.text('订单已取消')).toBeVisible()

  // Counted before going back, so that the one read made for the row stands out from those of the
  // detail page. The query keeps a single body, which shows that the list was not fetched again.
  const reads = user.sent(`${ORDERS}/get`).length
  await user.back()
  await expect(user.button(/已取消.*¥ 1.05/)).toBeVisible()
  expect(user.sent(`${ORDERS}/get`)).toHaveLength(reads + 1)
  expect(user.sent(`${ORDERS}/query`)).toEqual([{ orderSubState: ['10'], page: 1, size: 20 }])

  await phone.page.getByRole('tab', { name: '历史订单' }).click()
  await expect(user.button(/已完成.*¥ 17.50/).first()).toBeVisible()
  expect(user.sent(`${ORDERS}/query`).at(-1)).toEqual({ orderSubState: ['0', '41', '50'], page: 1, size: 20 })
})

test('orders and packages are not called missing before the server has answered', async ({ phone }) => {
  const { page } = phone
  const user = await merchantOn(phone)
  // A handler that neither answers nor continues leaves the request pending, so the pages stay as
  // they are before an answer.
  for (const path of [`${ORDERS}/query`, `${DURATION}/getMerchantAssets?*`]) await page.route(`**${path}`, () => {})
  const isLoading = async () => {
    await expect(user.text(/^加载中\.+$/).first()).toBeVisible()
    await expect(user.button('去购买')).toHaveCount(0)
  }
  await user.press('购买记录')
  await isLoading()
  await user.back()
  await page.getByRole('tab', { name: '运行授权时长' }).click()
  await user.press('分配套餐')
  await expect(user.button('下一步')).toBeDisabled()
  await isLoading()
})

test('who may not spend sees orders and goods without the buttons', async ({ phone }) => {
  const user = await merchantOn(phone, 'clerk')
  await expect(user.button('次数账户明细')).toBeVisible()
  await expect(phone.page.getByText(/^(自动分配|分配套餐)$/)).toHaveCount(0)
  await user.press('运行服务商城')
  await expect(user.group('月度套餐').getByRole('button', { name: '去购买' })).toBeVisible()
  for (const name of ['按次计费', '门店充值包']) await expect(user.group(name)).not.toContainText('去购买')
  await phone.navigate('OrderDetail', { orderId: user.waitingOrder().orderId })
  // Waiting for the state first matters: a count of 0 buttons would also hold on a page that has
  // not loaded yet.
  await expect(user.text('待支付')).toBeVisible()
  await expect(user.button(/马上支付|取消订单/)).toHaveCount(0)
})
