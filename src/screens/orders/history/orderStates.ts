import { i18nProxy } from '@/i18n/translate'
import { OrderStatus, RefundStatus, type RunServerOrder } from '@/services/orders'

/** Whether a state, as answers carry it, is one of `OrderStatus`. */
export const isInState = (state: number | null | undefined, status: keyof typeof OrderStatus) => String(state) === OrderStatus[status]

export const OrderStatus2: Record<string, string> = i18nProxy({ 0: '已取消', 10: '待支付', 41: '已完成', 50: '已关闭' })

/** Source texts. An order that waits has its countdown in place of a `note`. */
type Heading = { title: string; note?: string }
type RefundBlock = { label: string; isWarning?: boolean }

const orderHeadings: Record<string, Heading> = {
  [OrderStatus.Cancel]: { title: '订单已取消', note: '订单已取消，请重新下单' },
  [OrderStatus.ToBePay]: { title: '待支付' },
  [OrderStatus.Finish]: { title: '订单已完成', note: '感谢你对Zerapan的支持，欢迎再次光临' },
  [OrderStatus.Closed]: { title: '订单已关闭', note: '已退款，按原支付方式退回' },
}

const running = { title: '订单退款中', note: '订单退款处理中，请耐心等待', label: '退款中...' }
const unsettledRefunds: Record<string, Heading & RefundBlock> = {
  [RefundStatus.RefundFail]: { title: '退款失败', note: '退款失败，如有疑问请联系客服', label: '退款失败', isWarning: true },
  [RefundStatus.MerchantRefuse]: { title: '退款已拒绝', note: '商家拒绝退款，如有疑问请联系客服', label: '商家拒绝退款' },
  [RefundStatus.Handling]: running,
  [RefundStatus.MerchantAgree]: running,
  [RefundStatus.ManagerHandling]: running,
}

/** What the detail says of an order: a refund that is not settled comes before the order's own state. */
export function standingOf({ order, refund }: RunServerOrder): { heading?: Heading; refundBlock?: RefundBlock } {
  const unsettled = unsettledRefunds[String(refund?.refundState)]
  const isRefunded = refund && isInState(order?.orderSubState, 'Closed')
  return {
    heading: unsettled ?? orderHeadings[String(order?.orderSubState)],
    refundBlock: unsettled ?? (isRefunded ? { label: '退款成功' } : undefined),
  }
}
