/*
 * Signs a merchant user in on the account of quotas and returns short helpers for the journeys.
 * Some helpers find and press controls, some wait for tips or for the stack of routes, and others
 * read the request bodies in the sandbox or prepare a refusal there. The exported paths serve both
 * to aim faults and to look up those bodies.
 */
import { placeOrder } from '../../sandbox/quotas/orders'
import { drag } from '../finger'
import { expect, type Phone } from '../phone'

const SERVER = '/recipe-operation/runServer'
export const ORDERS = `${SERVER}/toB/order/merchant/app`
export const GOODS = `${SERVER}/toB/goods/mall/merchant/app`
export const RUNS = `${SERVER}/toB/assets/runQuantity/merchant/app`
export const DURATION = `${SERVER}/toB/assets/runDuration/merchant/app`
export const PREPAY = { wxpay: `${SERVER}/pay/wechat/getAppPrePayInfo`, alipay: `${SERVER}/pay/ali/getAppPrePayInfo` }

/** A user of the noodle house on its account of quotas. Tips are short, so all that are shown get noted. */
export async function merchantOn(phone: Phone, username = 'noodle') {
  const { page, sandbox } = phone
  await phone.openSignedIn(username)
  // The Set lives in the page, and the handle keeps it there, so a tip can be read after its
  // element has left the document. Collecting has to start before the navigation below, or tips
  // shown meanwhile would be missed.
  const alerts = await page.evaluateHandle(() => {
    const seen = new Set<Element>()
    const note = () => document.querySelectorAll('[role=alert]').forEach((alert) => seen.add(alert))
    new MutationObserver(note).observe(document.body, { childList: true, subtree: true })
    return seen
  })
  await phone.navigate('RunAccreditAccount')

  const told = () => alerts.evaluate((seen) => [...seen].map(({ textContent }) => textContent))
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
  return {
    told,
    button,
    press: (name: string | RegExp) => button(name).click(),
    choose: (name: string | RegExp) => page.getByRole('radio', { name, exact: true }).click(),
    group: (name: string) => page.getByRole('group', { name, exact: true }).first(),
    text: (text: string | RegExp) => page.getByText(text, { exact: true }).filter({ visible: true }),
    isTold: (text: string) => expect.poll(told).toContain(text),
    isOn: (...routes: string[]) => expect.poll(phone.routes).toEqual(['Main', 'RunAccreditAccount', ...routes]),
    sent: (path: string) => sandbox.control.bodies(path),
    refuseOnce: (path: string, msg = '') => sandbox.control.addFault({ path, times: 1, status: 200, body: { code: 5000, msg } }),
    pull: () => drag(page, { x: 200, y: 250 }, { x: 200, y: 600 }, 300),
    // The depth is read before the click, so the wait ends when exactly one route is gone.
    async back() {
      const before = (await phone.routes()).length
      await page
        .getByRole('button', { name: /返回|back/i })
        .last()
        .click()
      await expect.poll(async () => (await phone.routes()).length).toBe(before - 1)
    },
    // Puts an order of 3 runs into the sandbox without the shop pages. The age is in milliseconds:
    // 14 * 60_000 gives an order placed 14 minutes ago.
    waitingOrder: (age = 0) =>
      placeOrder(
        sandbox.world.ledgersOf('1001'),
        '1001',
        { goodsId: 'run', goodsNum: 3, paymentCode: 'wxpay' },
        username,
        Date.now() - age,
      ),
  }
}
