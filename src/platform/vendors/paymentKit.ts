/*
 * Pays through the native 'PayKit' module; without it paying rejects, while asking about WeChat
 * still answers.
 */
import type { PaymentKit } from '../contracts'
import { nativeModule } from './nativeModule'

type PayKit = Pick<PaymentKit, 'isWechatInstalled' | 'payWithWechat'> & {
  setAlipayScheme(scheme: string): void
  payWithAlipay(signedOrder: string): ReturnType<PaymentKit['payWithAlipay']>
}

const payKit = nativeModule<PayKit>('PayKit')

function presentKit(): PayKit {
  if (!payKit) throw new Error('this package has no payment kit')
  return payKit
}

export const paymentKit: PaymentKit = {
  // Without the kit nobody knows, and installing WeChat would not help.
  isWechatInstalled: async () => (await payKit?.isWechatInstalled()) ?? true,
  // Being `async` turns what `presentKit` throws into a rejected promise.
  payWithWechat: async (request) => presentKit().payWithWechat(request),
  async payWithAlipay(signedOrder, returnScheme) {
    // The scheme goes first, since the kit's `payWithAlipay` takes only the signed order.
    presentKit().setAlipayScheme(returnScheme)
    return presentKit().payWithAlipay(signedOrder)
  },
}
