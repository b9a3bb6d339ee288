/*
 * Joins the handlers for orders, payments, runs and durations into one family and gives them the
 * records they share. The handlers reach a merchant's ledgers through `ledgersOf`, so what a
 * payment adds is there for the stock and the reports to read. The control routes change the same
 * records from outside: they age an order, delay the notice of a payment or correct a merchant's
 * runs. The English texts are keyed by the exact Chinese message, so a message changed in a
 * handler must be changed here too.
 */
import { serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { drawings } from '../frame/files'
import { durationHandlers } from './durationHandlers'
import { goodsDrawings } from './goods'
import { correctRuns, type Ledgers } from './ledgers'
import { orderHandlers } from './orderHandlers'
import { ageOrder } from './orders'
import { paymentHandlers } from './paymentHandlers'
import { runHandlers } from './runHandlers'
import { sampleLedgers } from './samples'

declare module '../frame/world' {
  interface Records {
    /**
     * Callers get the ledgers themselves, not a copy, and change them in place.
     */
    ledgersOf: (merchantId: string) => Ledgers
    /** Milliseconds until the payment provider tells the server of a payment. */
    paymentNoticeDelay: number
  }
}

export const quotas: Family = {
  records: {
    ledgersOf: (world) => {
      // Filled on first use: the first call for a merchant builds its sample ledgers, and later
      // calls return the same object with all that was added since.
      const kept: Record<string, Ledgers> = {}
      return (merchantId) => (kept[merchantId] ??= sampleLedgers(world, merchantId))
    },
    // With 0 an order is completed in the same moment in which it is paid.
    paymentNoticeDelay: () => 0,
  },
  business: [orderHandlers, paymentHandlers, runHandlers, durationHandlers],
  storage: { 'GET /samples/goods/*': drawings((name) => goodsDrawings[name]) },
  control: {
    'POST /orders/age': serves<{ merchantId: string; orderId: string; by: number }>(({ world, body }) =>
      ageOrder(world, body.merchantId, body.orderId, body.by),
    ),
    'POST /orders/notice-delay': serves<{ by: number }>(({ world, body }) => void (world.paymentNoticeDelay = body.by)),
    'POST /runs/correct': serves<{ merchantId: string; by: number }>(({ world, body }) => correctRuns(world, body.merchantId, body.by)),
  },
  english: {
    Morvel官方商城: 'Morvel Official Store',
    商品不存在: 'This product does not exist',
    该商品中没有所选的充值包: 'This product does not hold the chosen pack',
    购买数量不正确: 'This quantity cannot be bought',
    不支持该支付方式: 'This way to pay is not supported',
    订单不存在: 'This order does not exist',
    只有待支付的订单可以取消: 'Only an order that waits for payment can be cancelled',
    订单已不能支付: 'This order can no longer be paid',
    支付签名错误: 'The signature of the payment is wrong',
    次数必须大于零: 'The number of runs must be above zero',
    剩余次数不足: 'There are not enough runs left',
    剩余套餐不足: 'There are not enough packages left',
    不支持该自动分配设置: 'Automatic assignment does not offer these settings',
    操作记录不存在: 'This operation does not exist',
    设备离线: 'The device is offline',
    自动分配: 'Assigned automatically',
    退款成功: 'Refunded',
    故障补偿: 'Compensation for a fault',
    重复补偿扣回: 'Double compensation taken back',
    开通赠送: 'Welcome gift',
    活动赠送: 'Promotion gift',
    活动结束收回: 'Taken back after the promotion',
  },
}
