import { useEffect, useRef } from 'react'

import { askBeforeRepeat, askToRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { Failure } from '@/core/Failure'
import { tipTop, toast } from '@/core/popup'
import { useAppStateChange } from '@/core/useAppStateChange'
import { translate } from '@/i18n/translate'
import { paymentKit } from '@/platform/vendors/paymentKit'
import { type PayWay, submitOrder, type SubmitOrderRequest } from '@/services/orders'

import { prepareWallet } from './wallets'

// To add a way to pay, put its name into `payWay`, its picture into `PayWays.tsx` and its wallet into `wallets.ts`.

/** How a payment ended: the order was paid before, the wallet reported a result, or it could not be opened. */
type Ending = `${PayWay} ${'paidBefore' | 'reported' | 'unreachable'}`

type Options = {
  /** Leads to the order's detail, which reads from the server what has really happened. */
  leave: (orderId: string) => void
  /** After any other ending the screen stays for a second. */
  leavesAtOnce?: Ending[]
  /** After these the toast "支付中" runs out by itself. */
  keepsToast: Ending[]
}

/** Orders that a wallet may have paid. The server can hear of it late, and until then another wallet would take the money again. */
const maybePaid = new Set<string>()

/**
 * Pays one order. The wallet's result and the user's return to the app come in any order, or not at all: the first of them ends the
 * payment, and from then on the screen only leaves.
 */
export function usePayment({ leave, leavesAtOnce = [], keepsToast }: Options) {
  const press = useAction({ tell: 'top', fallback: translate('支付失败') })
  const ordering = useAction({ tell: 'top', fallback: translate('提交订单失败'), cover: 'toast', title: translate('提交订单') })
  const prepaying = useAction({ tell: 'top', fallback: translate('获取支付信息失败'), cover: 'toast', title: translate('支付中') })
  const payment = useRef({ orderId: '', endsOnReturn: false, isOver: false })
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  useAppStateChange({
    onActive: () => {
      if (payment.current.endsOnReturn) end(() => toast({ title: translate('加载中'), duration: 1 }))
    },
  })

  /** Busy until the wallet has reported, however long that takes to open. */
  const begin = (way: PayWay, steps: () => unknown) =>
    press.run(async (wait) => {
      if (payment.current.isOver || !press.isInFront()) return
      const hasWechat = await wait(paymentKit.isWechatInstalled())
      if (way === 'wxpay' && !hasWechat) throw new Failure(translate('请先安装微信App'))
      await steps()
    })

  const order = (request: SubmitOrderRequest) =>
    ordering.run(async (wait) => {
      const made = await wait(askBeforeRepeat('order', () => submitOrder(request)))
      if (!made?.orderId) throw new Failure()
      payment.current.endsOnReturn = true
      await openWallet(request.paymentCode, made.orderId)
    })

  function openWallet(way: PayWay, orderId: string) {
    payment.current.orderId = orderId
    if (payment.current.isOver) return
    return prepaying.run(async (wait) => {
      const open = await wait(prepareWallet[way](orderId))
      if (payment.current.isOver) return
      if (!open) return end(() => tipTop(translate('支付成功')), `${way} paidBefore`)
      const mayBePaid = maybePaid.has(orderId)
      if (mayBePaid && !(await wait(askToRepeat()))) return

      maybePaid.add(orderId)
      payment.current.endsOnReturn = true
      const closeToast = toast({ title: translate('支付中'), duration: 3 })
      const result = await open().catch(() => undefined)
      // A payment that was cancelled now says nothing of an earlier one, which may have gone through.
      if (!mayBePaid && (!result || result === translate('支付取消'))) maybePaid.delete(orderId)
      const ending: Ending = `${way} ${result ? 'reported' : 'unreachable'}`
      if (!keepsToast.includes(ending)) closeToast()
      end(() => tipTop(result ?? translate('支付失败')), ending)
    })
  }

  function end(tell: () => void, ending?: Ending) {
    if (payment.current.isOver || !press.isInFront()) return
    payment.current.isOver = true
    tell()
    const leaveNow = () => press.isInFront() && leave(payment.current.orderId)
    if (ending && leavesAtOnce.includes(ending)) leaveNow()
    else timer.current = setTimeout(leaveNow, 1000)
  }

  return {
    /** Pays an order that is there already. */
    pay: (way: PayWay, orderId: string) => begin(way, () => openWallet(way, orderId)),
    orderAndPay: (request: SubmitOrderRequest) => begin(request.paymentCode, () => order(request)),
  }
}
