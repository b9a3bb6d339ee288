/*
 * Shows the mall's goods and lets a merchant place, list, read and cancel orders. Goods come from
 * the fixed price list; orders live in the merchant's ledgers, where `placeOrder` appends them. An
 * order's state is not stored: each handler asks `stateOf` with the present time, so an unpaid
 * order lapses without anything being written. Paying happens in other handlers, which work on the
 * same order objects.
 */
import type {
  cancelOrder,
  getGoodsBaseInfo,
  getOrderDetail,
  getOrderList,
  getRunServerGoodsDetail,
  getRunServerGoodsList,
  submitOrder,
} from '@/services/orders'

import { answers, type Handlers, Refusal } from '../frame/answers'
import { pageFrom1 } from '../frame/paging'
import { mallGoods, RUN_GOODS, yuan } from './goods'
import { orderOf, placeOrder, stateOf } from './orders'
import { merchantIdOf } from './runHandlers'

const MALL = '/recipe-operation/runServer/toB/goods/mall'
const ORDERS = '/recipe-operation/runServer/toB/order/merchant/app'

export const orderHandlers: Handlers = {
  [`GET ${MALL}/public/merchant/app/basic/get`]: answers<typeof getGoodsBaseInfo>(() => ({
    basicRunTimesGoodsId: RUN_GOODS.goodsId,
    basicRunTimesGoodsPrice: RUN_GOODS.cents / 100,
  })),

  [`POST ${MALL}/merchant/app/query`]: answers<typeof getRunServerGoodsList>(({ body }) => {
    // Type 10 asks for the duration goods and 9 for the groups of packs; other numbers match
    // nothing. Rows in the list go out without their descriptions, which the detail route gives.
    const goods = mallGoods.filter(({ packageType }) => body.goodsTypes.includes(packageType === 0 ? 10 : 9))
    return pageFrom1(
      goods.map((row) => ({ ...row, goodsDesc: null, goodsDescImages: null })),
      body,
    )
  }),

  [`GET ${MALL}/merchant/app/get`]: answers<typeof getRunServerGoodsDetail, { goodsId: string }>(({ query }) => {
    const goods = mallGoods.find(({ goodsId }) => goodsId === query.goodsId)
    if (!goods) throw new Refusal(4040, '商品不存在')
    return goods
  }),

  [`POST ${ORDERS}/submit`]: answers<typeof submitOrder>((call) => {
    const { world, body, account } = call
    const merchantId = merchantIdOf(call)
    return { orderId: placeOrder(world.ledgersOf(merchantId), merchantId, body, account.username, world.now()).orderId }
  }),

  [`POST ${ORDERS}/query`]: answers<typeof getOrderList>((call) => {
    // The state has to be worked out before filtering, since the request filters by it.
    const rows = call.world.ledgersOf(merchantIdOf(call)).orders.map((order) => ({
      orderId: order.orderId,
      orderSubState: stateOf(order, call.world.now()),
      refundState: order.refund?.state ?? null,
      orderAmount: yuan(order.cents),
      orderGoods: [order.goods],
    }))
    // States are compared as texts. Orders are appended as they are placed, so the reversed copy
    // begins with the latest.
    return pageFrom1(rows.filter(({ orderSubState }) => call.body.orderSubState.includes(String(orderSubState))).reverse(), call.body)
  }),

  [`GET ${ORDERS}/get`]: answers<typeof getOrderDetail, { orderId: string }>((call) => {
    const order = orderOf(call.world, merchantIdOf(call), call.query.orderId)
    const state = stateOf(order, call.world.now())
    // While the server has not heard of a payment the order is still in state 10, and its payment
    // stays hidden: time, payer and payment number are all null.
    const paidAt = state === 10 ? undefined : order.payment?.at
    return {
      order: {
        orderSubState: state,
        addTime: order.addedAt,
        orderSN: order.orderSN,
        orderTotalAmount: yuan(order.cents),
        orderTotalRunQuantities: order.runs,
        orderTotalGoodsQuantity: order.goods.goodsQuantity,
      },
      payment: {
        paymentCode: order.paymentCode,
        paymentTime: paidAt ?? null,
        payUserName: paidAt ? order.buyer : null,
        paymentSN: paidAt ? `4200${order.orderSN}` : null,
      },
      orderGoods: [order.goods],
      buyer: { submitUserName: order.buyer },
      refund: order.refund ? { refundState: order.refund.state, refundAmount: yuan(order.cents), refundTime: order.refund.at } : null,
    }
  }),

  [`POST ${ORDERS}/cancel`]: answers<typeof cancelOrder>((call) => {
    const order = orderOf(call.world, merchantIdOf(call), call.body.orderId)
    // The state alone is not enough: an order that is paid but not yet noticed is also in state
    // 10, and cancelling it must be refused.
    if (order.payment || stateOf(order, call.world.now()) !== 10) throw new Refusal(4090, '只有待支付的订单可以取消')
    // The order stays in the ledger, and `stateOf` gives 0 from now on.
    order.isCancelled = true
  }),
}
