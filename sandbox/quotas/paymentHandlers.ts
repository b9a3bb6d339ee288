/*
 * Plays both sides of a payment: the server, which signs a request for an order, and the provider,
 * which checks that signature, tells the bill and takes the payment. The signed request is the
 * link between them, as it carries the trade name from which the provider finds merchant and order
 * again. Paying marks the order and fills the merchant's ledgers through `markPaid`, with the
 * notice to the server delayed by `paymentNoticeDelay`.
 */
import { createHmac } from 'node:crypto'

import type { WechatPayRequest } from '@/platform/contracts'
import type { getAliPayPrePayInfo, getWechatPrePayInfo, WechatPrePay } from '@/services/orders'

import { answers, type Call, type Handlers, Refusal, serves } from '../frame/answers'
import { sandboxSettings } from '../settings'
import { yuan } from './goods'
import { markPaid, orderOf, stateOf } from './orders'
import { merchantIdOf } from './runHandlers'

const PAY = '/recipe-operation/runServer/pay'

/** The server and the provider share the key. */
const sign = (...fields: string[]) => createHmac('sha256', 'sandbox-payment-key').update(fields.join('\n')).digest('hex')

type Prepayment = { orderId: string; appCode: string }

/** `trade` is the name under which the provider knows the order. */
function prepay<T>(call: Call<Prepayment>, request: (trade: string, cents: number) => T) {
  if (call.body.appCode !== 'VsRecipeApp') throw new Refusal(4000, '不支持该支付方式')
  const merchantId = merchantIdOf(call)
  const order = orderOf(call.world, merchantId, call.body.orderId)
  const state = stateOf(order, call.world.now())
  // Already completed: the answer holds no request, as there is nothing left to pay.
  if (state === 41) return { payState: 10 }
  if (state !== 10) throw new Refusal(4090, '订单已不能支付')
  // The trade name joins both ids with a colon, as in `m1:m1-o0001`, and `payableOrder` splits it
  // there again; a merchant id must not contain one.
  return { payState: 0, ...request(`${merchantId}:${order.orderId}`, order.cents) }
}

type Handed = { wallet: 'wxpay'; request: WechatPayRequest } | { wallet: 'alipay'; request: string }

/**
 * Gives the trade name if the signature fits the fields, otherwise undefined.
 */
function signedTrade(handed: Handed): string | undefined {
  if (handed.wallet === 'wxpay') {
    const { appId, partnerId, prepayId, packageValue, nonceStr, timeStamp } = handed.request
    // The fields must stand in the order in which they were signed. The names differ from those
    // sent out, `packageValue` for `package` and `timeStamp` for `timestamp`, but the values alone
    // are signed.
    return handed.request.sign === sign(appId, partnerId, prepayId, packageValue, nonceStr, timeStamp) ? prepayId : undefined
  }
  // A text without a signature leaves `signature` undefined, which equals no digest.
  const [text = '', signature] = String(handed.request).split('&sign=')
  return signature === sign(text) ? (new URLSearchParams(text).get('out_trade_no') ?? undefined) : undefined
}

function payableOrder({ world, body }: Call<Handed>) {
  const [merchantId, orderId] = signedTrade(body)?.split(':') ?? []
  if (!merchantId || !orderId) throw new Refusal(4010, '支付签名错误')
  const order = orderOf(world, merchantId, orderId)
  // The payment is tested as well, since an order keeps state 10 until the notice arrives and
  // could otherwise be paid twice.
  if (order.payment || stateOf(order, world.now()) !== 10) throw new Refusal(4090, '订单已不能支付')
  return { order, merchantId }
}

export const paymentHandlers: Handlers = {
  [`POST ${PAY}/wechat/getAppPrePayInfo`]: answers<typeof getWechatPrePayInfo, Prepayment, Partial<WechatPrePay> & { payState: number }>(
    (call) =>
      prepay(call, (trade) => {
        // The order of these keys is part of the signature, because `Object.values` hands them
        // over as written here; moving one breaks the check in `signedTrade`.
        const fields = {
          appId: sandboxSettings.EXPO_PUBLIC_WECHAT_APP_ID!,
          partnerId: '1900000001',
          prepayId: trade,
          package: 'Sign=WXPay',
          nonceStr: call.world.newId(),
          timestamp: String(Math.floor(call.world.now() / 1000)),
        }
        return { ...fields, sign: sign(...Object.values(fields)) }
      }),
  ),

  [`POST ${PAY}/ali/getAppPrePayInfo`]: answers<typeof getAliPayPrePayInfo, Prepayment, { payState: number; requestInfo?: string }>(
    (call) =>
      prepay(call, (trade, cents) => {
        // The parameters are encoded before signing, so the check must run on this very text; the
        // colon of the trade name is decoded when it is read back.
        const text = new URLSearchParams({ out_trade_no: trade, total_amount: yuan(cents) }).toString()
        return { requestInfo: `${text}&sign=${sign(text)}` }
      }),
  ),

  // The provider, as the wallet apps of the browser's phone ask it.
  'POST /payment-provider/public/bill': serves<Handed>((call) => ({
    payee: call.say('Morvel官方商城'),
    amount: yuan(payableOrder(call).order.cents),
  })),

  'POST /payment-provider/public/pay': serves<Handed>((call) => {
    const { world, body } = call
    // Checked again here, because the order may have been paid, cancelled or have lapsed since the
    // bill was shown.
    const { order, merchantId } = payableOrder(call)
    // The wallet that really paid replaces the one chosen when the order was placed.
    order.paymentCode = body.wallet
    markPaid(world.ledgersOf(merchantId), order, { at: world.now(), noticedAt: world.now() + world.paymentNoticeDelay })
  }),
}
