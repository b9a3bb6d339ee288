/*
 * Defines an order and its life: it is priced and appended by `placeOrder`, may be paid through
 * `markPaid`, and has its state read from its fields and the clock by `stateOf`. Paying is what
 * moves goods: it writes an entry into the packages or the runs of the same ledgers, dated to the
 * moment at which the server learns of it. Amounts are whole cents up to the texts in `goods`.
 */
import type { OrderGoods, SubmitOrderRequest } from '@/services/orders'
import type { Sku } from '@/services/quotas'

import { Refusal } from '../frame/answers'
import type { World } from '../frame/world'
import { durationGoods, packGroups, pictureOf, RUN_GOODS, yuan } from './goods'
import type { Ledgers } from './ledgers'

/**
 * `cents` and `runs` are totals for the whole quantity, while `sku` describes one package and the
 * number of packages stands in `goods.goodsQuantity`.
 */
export type Order = {
  orderId: string
  orderSN: string
  addedAt: number
  buyer: string
  paymentCode: string
  goods: OrderGoods & { goodsQuantity: number }
  cents: number
  /** What it brings: runs, or packages of a kind. */
  runs: number
  sku?: Sku
  /** The provider has the money from `at` on; the server knows of it from `noticedAt` on. */
  payment?: { at: number; noticedAt: number }
  isCancelled?: boolean
  isClosed?: boolean
  refund?: { state: string; at: number | null }
}

const PAY_WINDOW = 15 * 60_000

/** 0 cancelled or lapsed, 10 waiting, 41 completed, 50 closed. */
export function stateOf({ isClosed, isCancelled, payment, addedAt }: Order, now: number) {
  // The order of the checks matters: closed wins over paid, and paid over cancelled or lapsed.
  if (isClosed) return 50
  // A payment also stops the lapse: paid after 14 minutes and noticed after 20, the order waits
  // until then and goes straight to 41.
  if (payment) return payment.noticedAt <= now ? 41 : 10
  // At exactly 15 minutes an order can still be paid; one millisecond later it has lapsed.
  return isCancelled || now > addedAt + PAY_WINDOW ? 0 : 10
}

export type Wish = Pick<SubmitOrderRequest, 'goodsId' | 'goodsNum' | 'paymentCode'> & Partial<Pick<SubmitOrderRequest, 'goodsDto'>>

/**
 * Gives price and runs for a single piece; `placeOrder` multiplies them. Single runs are tried
 * first, then durations, then packs.
 */
function offerFor({ goodsId, goodsDto }: Wish): { cents: number; runs: number; sku?: Sku; goods: OrderGoods } {
  const plain = { goodsSpecs: null, goodsDefaultImg: null, goodsType: 9, packageType: 0 }
  if (goodsId === RUN_GOODS.goodsId) return { cents: RUN_GOODS.cents, runs: 1, goods: { ...plain, goodsName: RUN_GOODS.name } }
  const duration = durationGoods.find((goods) => goods.goodsId === goodsId)
  if (duration) {
    const { cents, sku, name, specs } = duration
    return { cents, runs: 0, sku, goods: { ...plain, goodsName: name, goodsSpecs: specs, goodsType: 10 } }
  }
  const group = packGroups.find((goods) => goods.goodsId === goodsId)
  if (!group) throw new Refusal(4040, '商品不存在')
  // The pack is sought within the named group alone, and just the first entry of `goodsDto`
  // counts.
  const pack = group.packs.find((candidate) => candidate.goodsId === goodsDto?.[0]?.goodsId)
  if (!pack) throw new Refusal(4040, '该商品中没有所选的充值包')
  const goods = { ...plain, goodsName: group.name, goodsSpecs: `${pack.runs}次`, goodsDefaultImg: pictureOf(goodsId), packageType: 1 }
  return { cents: pack.cents, runs: pack.runs, goods }
}

/** The server prices every order itself. */
export function placeOrder(ledgers: Ledgers, merchantId: string, wish: Wish, buyer: string, addedAt: number): Order {
  // Whole numbers from 1 to 999999, as number or text; 0, 1.5 and 007 are refused.
  if (!/^[1-9]\d{0,5}$/.test(String(wish.goodsNum))) throw new Refusal(4000, '购买数量不正确')
  if (!['wxpay', 'alipay'].includes(wish.paymentCode)) throw new Refusal(4000, '不支持该支付方式')
  const quantity = Number(wish.goodsNum)
  const { cents, runs, sku, goods } = offerFor(wish)
  // After eleven orders the next is 0012. It is unique per merchant as long as no order is removed
  // from the ledger.
  const number = String(ledgers.orders.length + 1).padStart(4, '0')
  const order: Order = {
    orderId: `${merchantId}-o${number}`,
    orderSN: new Date(addedAt).toISOString().replace(/\D/g, '').slice(0, 8) + merchantId + number,
    addedAt,
    buyer,
    paymentCode: wish.paymentCode,
    goods: { ...goods, goodsAmount: yuan(cents), goodsTotalAmount: yuan(cents * quantity), goodsQuantity: quantity },
    cents: cents * quantity,
    runs: runs * quantity,
    sku,
  }
  ledgers.orders.push(order)
  return order
}

/** What was bought goes into the ledgers for the moment at which the server hears of the payment. */
export function markPaid(ledgers: Ledgers, order: Order, payment: NonNullable<Order['payment']>) {
  // Call this once per order, because a second call would add the goods again; `payableOrder`
  // refuses orders that have a payment.
  order.payment = payment
  const { sku, runs, buyer, goods, orderSN } = order
  const at = payment.noticedAt
  // Three year packages become one entry with quantity 3, two packs of 300 one movement of 600
  // runs. An entry dated ahead does not count before its time.
  if (sku) ledgers.packages.push({ taskId: `T${orderSN}`, type: 23, at, sku, username: buyer, quantity: goods.goodsQuantity })
  else ledgers.runs.push({ type: 23, at, quantity: runs, order })
}

export function orderOf(world: World, merchantId: string, orderId: string): Order {
  const order = world.ledgersOf(merchantId).orders.find((candidate) => candidate.orderId === orderId)
  if (!order) throw new Refusal(4040, '订单不存在')
  return order
}

export function ageOrder(world: World, merchantId: string, orderId: string, milliseconds: number) {
  // Moves the order back instead of the clock forward, so other records keep their times. More
  // than 15 minutes makes a fresh unpaid order lapse.
  orderOf(world, merchantId, orderId).addedAt -= milliseconds
}
