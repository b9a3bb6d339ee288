/*
 * Shows a wallet's page over the app and sends the provider the same request twice: `bill` brings
 * the payee and the amount, `pay` carries out the payment. Buttons and answers lead to one of
 * three ends, which `onEnd` receives together with `close`. The page stays up until `close` is
 * called or the user goes back; leaving or going back reports no end by itself.
 */
import { showOtherApp } from './otherApp.web'

export type PaymentEnd = 'paid' | 'cancelled' | 'failed'
type Wallet = keyof typeof colours

const colours = { wxpay: '#07c160', alipay: '#1677ff' }
const chinese = { wxpay: '微信支付', alipay: '支付宝', pay: '付款', cancel: '取消付款', fail: '余额不足', leave: '返回商家' }
const english: typeof chinese = {
  wxpay: 'WeChat Pay',
  alipay: 'Alipay',
  pay: 'Pay',
  cancel: 'Cancel payment',
  fail: 'Not enough money',
  leave: 'Back to the merchant',
}

/** Where browsers of the development build find the payment provider; without it every payment is refused. */
const provider = process.env.EXPO_PUBLIC_BROWSER_PAYMENT_URL

async function askProvider(step: 'bill' | 'pay', wallet: Wallet, request: unknown): Promise<{ payee: string; amount: string }> {
  const response = await fetch(`${provider}/${step}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'Accept-Language': navigator.language },
    body: JSON.stringify({ wallet, request }),
  })
  const { code, msg, data } = await response.json()
  // Success is told by the `code` in the body: 0 passes `data` on, and anything else throws `msg`,
  // which `refuse` shows to the user.
  if (code !== 0) throw new Error(msg)
  return data
}

/** A wallet app, which knows no more than the request that it was handed. `onEnd` decides when to `close` it. */
export function showPaymentPage(wallet: Wallet, request: unknown, onEnd: (end: PaymentEnd, close: () => void) => void) {
  const texts = navigator.language.startsWith('zh') ? chinese : english
  const page = document.createElement('section')
  page.ariaLabel = texts[wallet]
  page.style.cssText =
    'position:fixed;inset:0;z-index:99999;display:flex;flex-direction:column;gap:12px;padding:44px 32px 40px;background:#fff;color:#191919;font:16px/1.5 sans-serif;text-align:center'
  const add = <N extends keyof HTMLElementTagNameMap>(tag: N, text: string, style: string) => {
    const element = page.appendChild(document.createElement(tag))
    element.textContent = text
    element.style.cssText = style
    return element
  }
  const addButton = (text: string, style: string, onclick: () => void) =>
    Object.assign(add('button', text, `min-height:48px;border:0;border-radius:8px;font:600 17px sans-serif;cursor:pointer;${style}`), {
      onclick,
    })

  add('strong', texts[wallet], `font-size:18px;color:${colours[wallet]}`)
  const payee = add('div', '', 'margin-top:72px;font-size:17px')
  const amount = add('div', '…', 'font-size:44px;font-weight:600')
  const refusal = add('div', '', 'margin-bottom:auto;color:#e5484d')

  let isRefused = false
  // Takes a refused bill as well as a refused payment. Cancel is enabled again because paying had
  // locked it, and from now on it reports "failed" instead of "cancelled".
  const refuse = ({ message }: Error) => {
    isRefused = true
    refusal.textContent = message
    pay.remove()
    fail.remove()
    cancel.disabled = false
  }
  const pay = addButton(texts.pay, `background:${colours[wallet]};color:#fff`, () => {
    // Locked so that a payment is neither sent twice nor cancelled midway. Leaving stays possible,
    // and "paid" is still reported if the answer comes later.
    pay.disabled = cancel.disabled = fail.disabled = true
    // As the second argument, `refuse` gets the errors of the request, but none that `onEnd`
    // throws.
    askProvider('pay', wallet, request).then(() => onEnd('paid', close), refuse)
  })
  const cancel = addButton(texts.cancel, 'background:#f2f2f2', () => onEnd(isRefused ? 'failed' : 'cancelled', close))
  const fail = addButton(texts.fail, 'background:#f2f2f2', () => onEnd('failed', close))
  addButton(texts.leave, 'background:none;color:#737373;font-weight:400', () => close())

  // Paying has to wait for the amount; the other buttons work meanwhile.
  pay.disabled = true
  askProvider('bill', wallet, request).then((bill) => {
    payee.textContent = bill.payee
    amount.textContent = `¥${bill.amount}`
    pay.disabled = false
  }, refuse)
  // The callbacks above can name `close` before this line because clicks and promises run them
  // only after the function has finished.
  const close = showOtherApp(page)
}
