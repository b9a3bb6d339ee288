import { useEffect, useRef } from 'react'

import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { Failure } from '@/core/Failure'
import { tipTop, toast } from '@/core/popup'
import { useAppStateChange } from '@/core/useAppStateChange'
import { translate } from '@/i18n/translate'
import { paymentKit } from '@/platform/vendors/paymentKit'
import { type PayWay, submitOrder, type SubmitOrderRequest } from '@/services/orders'

import { prepareWallet } from './wallets'

/** How an attempt ended: the order was paid before, the wallet reported a result, or it could not be opened. */
type Ending = `${PayWay} ${'paidBefore' | 'reported' | 'unreachable'}`

type Options = {
  /** Leads to the order's detail, which reads from the server what has really happened. */
  leave: (orderId: string) => void
  /** From when on a return to the app ends the payment. */
  returnCountsFrom: 'order' | 'wallet'
  /** After any other ending the screen stays for a second. */
  leavesAtOnce?: Ending[]
  /** After these the toast "支付中" runs out by itself. */
  keepsToast: Ending[]
}

/**
 * The payment of an order. The wallet's result and the user's return to the app come in any order, or not at all:
 * the first of them decides, and from then on the screen only leaves.
 */
export function usePayment({ leave, returnCountsFrom, leavesAtOnce = [], keepsToast }: Options) {
  const press = useAction({ tell: 'top', fallback: translate('支付失败') })
  const ordering = useAction({ tell: 'top', fallback: translate('提交订单失败'), cover: 'toast', title: translate('提交订单') })
  const prepaying = useAction({ tell: 'top', fallback: translate('获取支付信息失败'), cover: 'toast', title: translate('支付中') })
  const attempt = useRef({ orderId: '', hasOpenedWallet: false, isOver: false })
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const end = (tell: () => void, isAtOnce = false) => {
    if (attempt.current.isOver || !press.isInFront()) return
    attempt.current.isOver = true
    tell()
    const leaveNow = () => press.isInFront() && leave(attempt.current.orderId)
    if (isAtOnce) leaveNow()
    else timer.current = setTimeout(leaveNow, 1000)
  }

  useAppStateChange({
    onActive: () => {
      const { orderId, hasOpenedWallet } = attempt.current
      if (returnCountsFrom === 'order' ? orderId : hasOpenedWallet) end(() => toast({ title: translate('加载中'), duration: 1 }))
    },
  })

  const payOrder = (way: PayWay, orderId: string) => {
    attempt.current.orderId = orderId
    if (attempt.current.isOver) return
    return prepaying.run(async (wait) => {
      const openWallet = await wait(prepareWallet[way](orderId))
      if (attempt.current.isOver) return
      if (!openWallet) return end(() => tipTop(translate('支付成功')), leavesAtOnce.includes(`${way} paidBefore`))

      attempt.current.hasOpenedWallet = true
      const closeToast = toast({ title: translate('支付中'), duration: 3 })
      const result = await openWallet().catch(() => undefined)
      const ending: Ending = `${way} ${result ? 'reported' : 'unreachable'}`
      if (!keepsToast.includes(ending)) closeToast()
      end(() => tipTop(result ?? translate('支付失败')), leavesAtOnce.includes(ending))
    })
  }

  /** Busy until the wallet has reported, however long that takes to open. */
  const begin = (way: PayWay, steps: () => unknown) =>
    press.run(async (wait) => {
      if (attempt.current.isOver || !press.isInFront()) return
      const hasWechat = await wait(paymentKit.isWechatInstalled())
      if (way === 'wxpay' && !hasWechat) throw new Failure(translate('请先安装微信App'))
      await steps()
    })

  return {
    pay: (way: PayWay, orderId: string) => begin(way, () => payOrder(way, orderId)),
    orderAndPay: (request: SubmitOrderRequest) =>
      begin(request.paymentCode, () =>
        ordering.run(async (wait) => {
          const order = await wait(askBeforeRepeat('order', () => submitOrder(request)))
          if (!order?.orderId) throw new Failure()
          await payOrder(request.paymentCode, order.orderId)
        }),
      ),
  }
}
