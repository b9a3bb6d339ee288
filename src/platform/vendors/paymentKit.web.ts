import { type PaymentEnd, showPaymentPage } from '../browser/paymentPage.web'
import { record } from '../browser/phoneRecord.web'
import type { PaymentKit } from '../contracts'

declare global {
  /** How the played phone differs from a good one, for whoever tests the app in a browser. */
  var paymentQuirks:
    | {
        lacksWechat?: boolean
        failsAtOnce?: boolean
        /** Gets each result to report when it likes, after the app is back in front. */
        holdResult?: (report: () => void) => void
      }
    | undefined
}

const pay = (wallet: 'wxpay' | 'alipay', request: unknown) =>
  new Promise<PaymentEnd>((report) => {
    record('pay.start', wallet, request)
    const { failsAtOnce, holdResult } = globalThis.paymentQuirks ?? {}
    if (failsAtOnce) throw new Error('the wallet cannot be opened')
    showPaymentPage(wallet, request, (end, close) => {
      if (holdResult) holdResult(() => report(end))
      else report(end)
      // As on a phone, the result is there before the app is back in front.
      setTimeout(close)
    })
  })

const wechatCodes = { paid: 0, cancelled: -2, failed: -1 }
const alipayCodes = { paid: '9000', cancelled: '6001', failed: '4000' }

export const paymentKit: PaymentKit = {
  isWechatInstalled: async () => !globalThis.paymentQuirks?.lacksWechat,
  payWithWechat: async (request) => ({ errCode: wechatCodes[await pay('wxpay', request)] }),
  async payWithAlipay(signedOrder, returnScheme) {
    record('pay.setAlipayScheme', returnScheme)
    return { resultStatus: alipayCodes[await pay('alipay', signedOrder)] }
  },
}
