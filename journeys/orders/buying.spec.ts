/*
 * Buys runs, packages and packs against a sandbox server and a simulated wallet, from the mall or
 * straight from the checkout. A purchase submits an order, asks for a prepayment and then opens
 * the wallet; the tests count the requests and the wallet starts to show that repeated presses,
 * refusals and late answers cause no second order or payment. What the wallet reports and what the
 * server knows are kept apart, since the two can disagree for a while.
 */
import { updateAccount } from '../../sandbox/quotas/ledgers'
import { leaveAndReturn } from '../controls'
import { expect, type Phone, test } from '../phone'
import { GOODS, merchantOn, ORDERS, PREPAY } from './merchant'

const SUBMIT = `${ORDERS}/submit`
/**
 * Spread into each expected order, because both fields are the same for every kind of goods.
 */
const source = { orderFrom: 2, orderSubFrom: 202 }

/**
 * Skips the mall and opens the checkout with three runs at 0.35, which makes 1.05. The quirks are
 * set in the page first, so that the wallet already has them when a payment starts.
 */
async function atCheckout(phone: Phone, quirks: typeof paymentQuirks = {}) {
  const user = await merchantOn(phone)
  await phone.page.evaluate((given) => void (globalThis.paymentQuirks = given), quirks)
  await phone.navigate('ServiceBuy', { type: 'count', selectedGood: { goodsId: 'run', goodsPrice: 0.35 }, times: '3' })
  return user
}

test('runs are ordered once however often the button is pressed, and arrive in the account', async ({ phone }) => {
  const { page, sandbox } = phone
  const user = await merchantOn(phone)
  const before = updateAccount(sandbox.world, '1001').unassigned
  await user.press('运行服务商城')
  await user.group('按次计费').getByRole('textbox').fill('3')
  await user.group('按次计费').getByRole('button', { name: '去购买' }).click()
  await expect(user.text('¥ 1.05')).toBeVisible()
  await user.choose('支付宝支付')
  // Three clicks in a row must give one order; the comparison of the sent bodies below would show
  // a second.
  await user.button('确认支付').click({ clickCount: 3 })
  await user.press('付款')
  await user.isTold('支付成功')
  await expect(user.text('订单已完成')).toBeVisible()

  const { orderId, orderSN } = sandbox.world.ledgersOf('1001').orders.at(-1)!
  expect(user.sent(SUBMIT)).toEqual([{ goodsDto: null, goodsId: 'run', goodsNum: '3', ...source, packageType: '0', paymentCode: 'alipay' }])
  expect(user.sent(PREPAY.alipay)).toEqual([{ orderId, appCode: 'VsRecipeApp' }])
  // The checkout is gone from the stack, so two steps back lead through the mall to the account.
  await user.isOn('ServiceMall', 'OrderDetail')
  await user.back()
  await user.back()
  await expect(user.group('剩余未分配')).toContainText(`${before + 3}`)
  await user.press('次数账户操作记录')
  await expect(page.getByText(orderSN).locator('../..')).toContainText('+3 次')
})

test('duration packages and packs are ordered each in its own form', async ({ phone }) => {
  const user = await merchantOn(phone)
  await expect(user.text('剩余套餐').locator('..')).toContainText('29')
  await user.press('运行服务商城')
  // One press on the plus raises the quantity to 2, which is why the count of 29 ends at 31.
  await user.group('月度套餐').getByRole('button', { name: '+' }).click()
  await user.group('月度套餐').getByRole('button', { name: '去购买' }).click()
  await user.press('确认支付')
  await user.press('付款')
  await expect(user.text('订单已完成')).toBeVisible()
  await user.back()

  await user
    .group('门店充值包')
    .getByRole('radio', { name: /^300次/ })
    .click()
  await user.group('门店充值包').getByRole('button', { name: '去购买' }).click()
  await expect(user.text('300 次')).toBeVisible()
  await expect(user.text('¥ 99.00')).toBeVisible()
  await user.press('确认支付')
  // The wallet refuses for lack of money. The order exists all the same and waits for payment.
  await user.press('余额不足')
  await user.isTold('支付异常')
  await expect(user.text('待支付')).toBeVisible()
  // The two forms differ in their types as well: a package sends its quantity as a string and the
  // pack sends a number and names itself in goodsDto.
  expect(user.sent(SUBMIT)).toEqual([
    { goodsDto: [{ goodsId: '' }], goodsId: 'month', goodsNum: '2', ...source, packageType: 0, paymentCode: 'wxpay' },
    { goodsDto: [{ goodsId: 'pack-300' }], goodsId: 'shop-packs', goodsNum: 1, ...source, packageType: 1, paymentCode: 'wxpay' },
  ])
  await user.back()
  await user.back()
  await expect(user.text('剩余套餐').locator('..')).toContainText('31')
})

test('a mouse drags the packs to the last one, and only a click chooses', async ({ phone, page }) => {
  const user = await merchantOn(phone)
  await user.press('运行服务商城')
  const packs = user.group('连锁充值包').getByRole('radiogroup')
  await packs.scrollIntoViewIfNeeded()
  const { x, y } = (await packs.boundingBox())!
  const moveMouse = async (way: number) => {
    await page.mouse.move(x + 250, y + 30)
    await page.mouse.down()
    // The pointer also moves two pixels down, so even the short way of 3 is not a perfectly still
    // click.
    await page.mouse.move(x + 250 - way, y + 32, { steps: 5 })
    await page.mouse.up()
  }
  await moveMouse(240)
  await expect(packs.getByRole('radio').last()).toBeInViewport({ ratio: 1 })
  // A release after 240 pixels ends on a pack too, yet it must choose none. Three pixels still
  // count as a click.
  await expect(packs.getByRole('radio', { checked: true })).toHaveCount(0)
  await moveMouse(3)
  await expect(packs.getByRole('radio', { checked: true })).toHaveCount(1)
})

test('a bad quantity stays in the mall, and a pack of another group is never bought', async ({ phone }) => {
  const user = await merchantOn(phone)
  await user.press('运行服务商城')
  // The value is a number with leading zeros, which is not accepted as a positive integer.
  await user.group('月度套餐').getByRole('textbox').fill('007')
  await user.group('月度套餐').getByRole('button', { name: '去购买' }).click()
  await user.isTold('请输入正整数')

  await user
    .group('门店充值包')
    .getByRole('radio', { name: /^1000次/ })
    .click()
  // The goods fail to load once, so the chain page has no packs of its own. The pack ticked in the
  // other group must not be bought in their place.
  user.refuseOnce(`${GOODS}/get`)
  await user.group('连锁充值包').getByRole('button', { name: '连锁充值包' }).click()
  await user.isTold('获取数据失败')
  await user.press('立即购买')
  await user.isTold('请选择充值包')
  await user.isOn('ServiceMall', 'ServicePkgDetail')
  await user.pull()
  await expect(user.text('¥ 2800.00')).toBeVisible()
})

test('without WeChat nothing is ordered for it; a wallet that cannot be opened leads to the order', async ({ phone }) => {
  // Both quirks are set at once: the first stops WeChat before any order, the second lets the
  // other wallet fail only after the order has been made.
  const user = await atCheckout(phone, { lacksWechat: true, failsAtOnce: true })
  await user.press('确认支付')
  await user.isTold('请先安装微信App')
  expect(user.sent(SUBMIT)).toEqual([])

  await user.choose('支付宝支付')
  await user.press('确认支付')
  // Pressed on and on, also through the second before the screen leaves.
  await user.button('确认支付').evaluate((button: HTMLElement) => void setInterval(() => button.click(), 50))
  await user.isTold('支付失败')
  await user.isOn('OrderDetail')
  await expect(user.text('待支付')).toBeVisible()
  expect(user.sent(SUBMIT)).toHaveLength(1)
})

test('a cancelled payment is made up for without a second order', async ({ phone }) => {
  const user = await atCheckout(phone)
  await user.press('确认支付')
  await user.press('取消付款')
  await user.isTold('支付取消')
  // The order can be paid for fifteen minutes, of which a few seconds have passed by now.
  await expect(user.text(/^请在14:\d\d内付款$/)).toBeVisible()
  await user.press('马上支付')
  await user.button('立即购买').click({ clickCount: 3 })
  await user.press('付款')
  await expect(user.text('订单已完成')).toBeVisible()
  await user.isOn('OrderDetail')
  // One start for the cancelled payment and one for the second, although the button was clicked
  // three times.
  expect(await phone.record('pay.start')).toHaveLength(2)
  expect(user.sent(SUBMIT)).toHaveLength(1)
})

test('after a payment that may have gone through every other is asked about, whatever became of the last', async ({ phone }) => {
  const user = await atCheckout(phone)
  // The question has to appear both times. A lone cancellation raises no doubt, as the test before
  // shows, but lack of money does, and cancelling the next attempt does not clear it.
  const payAgain = async () => {
    await user.press('马上支付')
    await user.press('立即购买')
    await expect(phone.page.getByRole('dialog')).toContainText('可能已经成功')
  }
  await user.press('确认支付')
  await user.press('余额不足')
  await payAgain()
  await user.press('确认')
  await user.press('取消付款')
  await payAgain()
})

test('an order that may have been made is not made again unasked', async ({ phone }) => {
  const { page, sandbox } = phone
  const user = await atCheckout(phone)
  const orders = () => sandbox.world.ledgersOf('1001').orders.length
  const before = orders()
  // Installed before the press, so that the request's time limit runs on the clock that is moved
  // forward below.
  await page.clock.install()
  sandbox.control.holdAnswer(SUBMIT)
  await user.press('确认支付')
  // Waits until the server has made the order, whose answer is held back. Moving the clock earlier
  // could let the request time out before there is an order to repeat.
  await expect.poll(orders).toBe(before + 1)
  await page.clock.fastForward(10_000)
  await user.isTold('请求超时!')
  await user.press('确认支付')
  await expect(page.getByRole('dialog')).toContainText('可能已经成功')
  await user.press('取消')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(orders()).toBe(before + 1)
})

test('who returns before the wallet reports gets the detail, and no word of the late result', async ({ phone }) => {
  const user = await atCheckout(phone)
  // The handle keeps hold of an array inside the page, where the wallet's report is stored as a
  // function, so that the test can deliver it later.
  const held = await phone.page.evaluateHandle(() => {
    const reports: (() => void)[] = []
    globalThis.paymentQuirks = { holdResult: (report) => reports.push(report) }
    return reports
  })
  await user.press('确认支付')
  await user.press('付款')
  await user.isTold('加载中')
  // The result arrives only now, after the user has come back. It must not bring a success message
  // on top of the detail.
  await held.evaluate(([report]) => report!())
  await expect(user.text('订单已完成')).toBeVisible()
  await user.isOn('OrderDetail')
  expect(await user.told()).not.toContain('支付成功')
})

test('who returns while the prepayment is on its way never sees the wallet', async ({ phone }) => {
  const { page } = phone
  const user = await atCheckout(phone)
  // Leaves and returns while the request is held, then lets it through. The prepayment succeeds,
  // but no wallet may open for someone who has already been led to the order.
  await page.route(`**${PREPAY.wxpay}`, async (route) => {
    await leaveAndReturn(page)
    await route.continue()
  })
  await user.press('确认支付')
  await expect(user.text('待支付')).toBeVisible()
  expect(user.sent(PREPAY.wxpay)).toHaveLength(1)
  expect(await phone.record('pay.start')).toEqual([])
})

test('the detail believes only the server, and an order that is paid by now opens no wallet', async ({ phone }) => {
  const { page, sandbox } = phone
  const user = await atCheckout(phone)
  // The server learns of a payment a minute late. Until then the wallet says paid while the order
  // still asks for money.
  sandbox.world.paymentNoticeDelay = 60_000
  await user.press('确认支付')
  await user.press('付款')
  await user.isTold('支付成功')
  await user.press('马上支付')
  await expect(user.text('¥1.05')).toBeVisible()
  await page.clock.install()
  // Another wallet would take the money again.
  await user.choose('支付宝支付')
  await user.press('立即购买')
  await expect(page.getByRole('dialog')).toContainText('可能已经成功')
  await user.press('取消')
  await expect(page.getByRole('dialog')).toHaveCount(0)

  // The notice has now arrived, so the press finds the order paid and reports success without a
  // wallet. That is the second such message, while the wallet starts stay at one.
  sandbox.world.moveClock(60_000)
  await user.press('立即购买')
  await expect.poll(async () => (await user.told()).filter((text) => text === '支付成功'), { intervals: [20] }).toHaveLength(2)
  await phone.navigate('OrderDetail', { orderId: sandbox.world.ledgersOf('1001').orders.at(-1)!.orderId })
  await expect(user.text('订单已完成')).toBeVisible()
  // Gives the payment screen's delayed leaving time to happen; it must not replace the detail that
  // was opened meanwhile.
  await page.clock.runFor(2000)
  await user.isOn('OrderDetail')
  expect(await phone.record('pay.start')).toHaveLength(1)
})

test('the way to pay that the user ticks stays when the order comes late', async ({ phone }) => {
  const user = await merchantOn(phone)
  const { orderId } = user.waitingOrder()
  // Holds back the order and returns the function that lets it go, so the choice is made before
  // the order is there. The order's arrival must not reset it to WeChat.
  const answer = phone.sandbox.control.holdAnswer(`${ORDERS}/get`)
  await phone.navigate('Repay', { orderId })
  await user.choose('支付宝支付')
  answer()
  await expect(user.text('¥1.05')).toBeVisible()
  await user.press('立即购买')
  await expect.poll(() => user.sent(PREPAY.alipay)).toHaveLength(1)
})
