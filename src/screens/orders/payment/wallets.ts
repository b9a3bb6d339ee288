import { ALIPAY_IOS_SCHEME } from '@/core/constants'
import { Failure } from '@/core/Failure'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { paymentKit } from '@/platform/vendors/paymentKit'
import { getAliPayPrePayInfo, getWechatPrePayInfo, type PayWay } from '@/services/orders'

/** Opens a wallet app with an order to pay, and gives the tip for what that reports. */
type OpenWallet = () => Promise<Translated>

const ALREADY_PAID = 10

function tipFor(result: unknown, paid: string, cancelled: string) {
  const code = String(result)
  return translate(code === paid ? '支付成功' : code === cancelled ? '支付取消' : '支付异常')
}

async function unlessPaid<T extends { payState?: number | null }>(answer: Promise<T | null>): Promise<T | undefined> {
  const prepayment = await answer
  if (!prepayment) throw new Failure()
  return prepayment.payState === ALREADY_PAID ? undefined : prepayment
}

/** The wallet of each way to pay. Asks the server for its signed request; gives nothing when the order is paid already. */
export const prepareWallet: Record<PayWay, (orderId: string) => Promise<OpenWallet | undefined>> = {
  async wxpay(orderId) {
    const prepayment = await unlessPaid(getWechatPrePayInfo(orderId))
    if (!prepayment) return undefined
    const { appId, partnerId, prepayId, package: packageValue, nonceStr, timestamp: timeStamp, sign } = prepayment
    const request = { appId, partnerId, prepayId, packageValue, nonceStr, timeStamp, sign }
    return async () => tipFor((await paymentKit.payWithWechat(request)).errCode, '0', '-2')
  },
  async alipay(orderId) {
    const prepayment = await unlessPaid(getAliPayPrePayInfo(orderId))
    if (!prepayment) return undefined
    return async () => tipFor((await paymentKit.payWithAlipay(prepayment.requestInfo, ALIPAY_IOS_SCHEME)).resultStatus, '9000', '6001')
  },
}

/** Whether there is a wallet for the way that an order names. */
export const isPayWay = (way: string | undefined): way is PayWay => way !== undefined && way in prepareWallet
