/*
 * Checks which heading and refund block standingOf picks for pairs of order and refund state.
 */
import { standingOf } from './orderStates'

// Refund state '4' has no entry of its own, so a finished order keeps its plain heading; without
// an order state both results are undefined.
test.each([
  [41, undefined, '订单已完成', undefined],
  [41, '4', '订单已完成', undefined],
  [41, '5', '退款已拒绝', '商家拒绝退款'],
  [41, '1', '订单退款中', '退款中...'],
  [50, '6', '订单退款中', '退款中...'],
  [50, '7', '退款失败', '退款失败'],
  [50, '3', '订单已关闭', '退款成功'],
  [50, undefined, '订单已关闭', undefined],
  [0, undefined, '订单已取消', undefined],
  [null, undefined, undefined, undefined],
])('an order in state %s with refund %s is headed %s, with the block %s', (orderSubState, refundState, title, label) => {
  const { heading, refundBlock } = standingOf({ order: { orderSubState }, refund: refundState ? { refundState } : null })
  expect([heading?.title, refundBlock?.label]).toEqual([title, label])
})
