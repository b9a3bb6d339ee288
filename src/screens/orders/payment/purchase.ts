/*
 * Turns a purchase into the amount to show and the request to submit.
 */
import { saveOneDecimal } from '@/core/numbers'
import type { PayWay, Price, SubmitOrderRequest } from '@/services/orders'

import type { Purchase } from '../routes'

/** What the user is shown; the server prices the order itself. */
export const amountOf = (purchase: Purchase): Price | null | undefined =>
  purchase.type === 'pkg'
    ? purchase.selectedPkg.goodsCurrentPrice
    : saveOneDecimal(Number(purchase.selectedGood.goodsPrice ?? 0) * Number(purchase.times))

/**
 * A pack sends its own id inside goodsDto and its group's id as goodsId, and counts as one however
 * many runs it holds. A duration sends an entry with an empty id, and a purchase by runs sends
 * null.
 */
export function orderFor(purchase: Purchase, paymentCode: PayWay): SubmitOrderRequest {
  const isPack = purchase.type === 'pkg'
  return {
    goodsDto: purchase.type === 'count' ? null : [{ goodsId: isPack ? purchase.selectedPkg.goodsId : '' }],
    goodsId: purchase.selectedGood.goodsId,
    goodsNum: isPack ? 1 : purchase.times,
    orderFrom: 2,
    orderSubFrom: 202,
    packageType: purchase.selectedGood.packageType ?? '0',
    paymentCode,
  }
}
