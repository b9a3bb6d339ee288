/*
 * Makes up a merchant's ledgers from fixed tables, random numbers and the cooking recorded in the
 * diary. One Ledgers object is passed from helper to helper, and each appends to it: first the
 * runs used and assigned, then the package tasks, then the orders with their refunds. Times are
 * counted back in days from a minute before the world started. Entries are not appended in order
 * of time, so readers must go by `at`.
 */
import type { Device } from '../devices/records'
import { chance } from '../frame/chance'
import { DAY, MINUTE } from '../frame/spans'
import type { World } from '../frame/world'
import { runsBegun } from '../history/machineDay'
import { diaryOf, machineDaysBetween } from '../history/shifts'
import { durationGoods } from './goods'
import { countedSince, devicesWithQuotas, type Ledgers, type PackageTask, sum } from './ledgers'
import { markPaid, placeOrder, type Wish } from './orders'
import type { Movement } from './runAccount'

/**
 * The number of past orders by merchant; a merchant that is not listed gets none.
 */
const pastOrders: Record<string, number> = { 1001: 45, 1002: 3 }

const wishes: Omit<Wish, 'paymentCode'>[] = [
  { goodsId: 'run', goodsNum: 50 },
  { goodsId: 'month', goodsNum: 2 },
  { goodsId: 'shop-packs', goodsNum: 1, goodsDto: [{ goodsId: 'pack-300' }] },
  { goodsId: 'quarter', goodsNum: 1 },
  { goodsId: 'run', goodsNum: 120 },
  { goodsId: 'year', goodsNum: 1 },
  { goodsId: 'shop-packs', goodsNum: 1, goodsDto: [{ goodsId: 'pack-1000' }] },
]

/** By the order's place, the newest first; all others were paid and stayed so. */
const fates: Record<number, { refund?: string; isClosed?: boolean } | undefined> = {
  2: { refund: '1' },
  4: { refund: '7', isClosed: true },
  5: { refund: '3', isClosed: true },
  6: { refund: '5' },
  7: { refund: '2' },
  8: { refund: '6', isClosed: true },
  10: { refund: '4' },
  11: { isClosed: true },
  14: { refund: '3', isClosed: true },
}

/** A year of a merchant's purchases and of what its devices were given and used. */
export function sampleLedgers(world: World, merchantId: string): Ledgers {
  // The threshold and quantity must be among the choices in runHandlers, because an update that
  // sends only `enable` is checked against these values as well.
  const ledgers: Ledgers = {
    orders: [],
    runs: [],
    used: new Map(),
    packages: [],
    autoAssign: { enable: false, threshold: 10, quantity: 50 },
    renewing: new Set(),
  }
  // The account whose membership in this space has both types 0 signs the orders and deliveries.
  // Without one the ledgers stay empty.
  const username = world.accounts.find(({ memberships }) =>
    memberships.some(({ spaceId, spaceType, accountType }) => spaceId === merchantId && spaceType === 0 && accountType === 0),
  )?.username
  if (!username) return ledgers

  // Callers pass fractions of a day, so the result is rounded to a whole number.
  const ago = (days: number) => Math.round(world.startedAt - MINUTE - days * DAY)
  const devices = devicesWithQuotas(world, merchantId)
  addRuns(ledgers, world, merchantId, devices, ago)
  addPackages(ledgers, devices, username, ago)
  addOrders(ledgers, merchantId, username, ago)
  return ledgers
}

type Ago = (days: number) => number

function addOrders(ledgers: Ledgers, merchantId: string, username: string, ago: Ago) {
  // Counting down places the oldest order first. With 45 orders, place 44 lies about 348 days back
  // and place 0 is the newest.
  for (let place = (pastOrders[merchantId] ?? 0) - 1; place >= 0; place--) {
    // The wishes repeat every seven places and every third order is paid by alipay: place 9 takes
    // the wish at index 2 and alipay. The spread leaves the shared table unchanged.
    const wish: Wish = { ...wishes[place % wishes.length]!, paymentCode: place % 3 ? 'wxpay' : 'alipay' }
    // The two minutes leave room for the payment, which follows one minute after the order.
    const order = placeOrder(ledgers, merchantId, wish, username, ago(place * 7.9) - 2 * MINUTE)
    order.isCancelled = place % 6 === 3
    // Places 3, 9, 15 and so on are cancelled and never paid, so an entry for them in `fates`
    // would have no effect.
    if (order.isCancelled) continue
    markPaid(ledgers, order, { at: order.addedAt + MINUTE, noticedAt: order.addedAt + MINUTE })

    const { refund, isClosed } = fates[place] ?? {}
    const at = order.addedAt + DAY
    order.isClosed = isClosed
    if (refund) order.refund = { state: refund, at: refund === '3' ? at : null }
    // Refund state '3' alone takes back what was bought, one day after the order. In the table
    // these are places 5 and 14.
    if (refund !== '3') continue
    const { sku, runs, goods, orderSN } = order
    const note = '退款成功'
    // A package task of type 12 carries a negative quantity. A run movement of type 12 stays
    // positive, since `effects` supplies the sign.
    if (sku) ledgers.packages.push({ taskId: `R${orderSN}`, type: 12, at, sku, username: 'operator', quantity: -goods.goodsQuantity, note })
    else ledgers.runs.push({ type: 12, at, quantity: runs, order, note })
  }
}

/** Ten days after ten days each device was given what it then used. Of a merchant's devices the second owes runs. */
function addRuns({ runs, used }: Ledgers, world: World, merchantId: string, devices: Device[], ago: Ago) {
  const random = chance(14)
  const move = (type: Movement['type'], at: number, quantity: number, cgid: string, note?: string) =>
    runs.push({ type, at: Math.round(at), quantity, cgid, note })
  const shifts = diaryOf(world, merchantId).shifts.filter(({ device }) => device.hasQuotas)
  for (let from = countedSince(world); from < world.startedAt; from += 10 * DAY) {
    // A copy of the totals so far; the difference from it is what each device used in this window.
    const before = new Map(used)
    for (const machineDay of machineDaysBetween(shifts, from + 1, from + 10 * DAY)) {
      const { cgid } = machineDay.device
      used.set(cgid, (used.get(cgid) ?? 0) + runsBegun(machineDay).length)
    }
    devices.forEach(({ cgid }, place) => {
      const start = from + random() * 0.3 * DAY
      // The first four devices get 10 extra, which the last move takes back, while the two moves
      // of 5 cancel out. A use of 32 thus gives 42 + 5 - 5 - 10 = 32, and each window covers
      // exactly its own use.
      const needed = (used.get(cgid) ?? 0) - (before.get(cgid) ?? 0) + (place < 4 ? 10 : 0)
      if (needed) move(21, start, needed, cgid)
      if (place >= 4) return
      move(13, start + 2 * DAY, 5, cgid, '故障补偿')
      move(14, start + 3 * DAY, 5, cgid, '重复补偿扣回')
      move(22, start + 8.5 * DAY, 10, cgid)
    })
  }
  devices.forEach(({ cgid }, place) => {
    // As the windows balance out, this movement sets what remains. From the fifth device on it is
    // a multiple of ten from 20 to 210.
    const balance = [260, -3, 45, 8][place] ?? 20 + Math.floor(random() * 20) * 10
    if (balance > 0) move(21, ago(place < 4 ? 0 : random() * 60), balance, cgid)
    // Taken back two days ago, and cooked since.
    else move(22, ago(2), -balance, cgid)
  })
  // The opening gift covers all assignments and 50 more. With 400 assigned and 90 taken back, the
  // merchant keeps 450 - 400 + 90 = 140, before any orders.
  const assigned = sum(runs.map(({ type, quantity }) => (type === 21 ? quantity : 0)))
  runs.push({ type: 11, at: ago(365), quantity: assigned + 50, note: '开通赠送' })
  // Twelve pairs that cancel out: each gift comes 0.01 days before it is taken back.
  for (let days = 0.01; days < 360; days += 30) {
    runs.push(
      { type: 11, at: ago(days + 0.01), quantity: 30, note: '活动赠送' },
      { type: 12, at: ago(days), quantity: 30, note: '活动结束收回' },
    )
  }
}

/** Of a merchant's devices the third has a duration that is over, and the fourth never had one. */
function addPackages({ packages }: Ledgers, devices: Device[], username: string, ago: Ago) {
  // Relies on durationGoods listing the month, the quarter and the year in this order.
  const [month, quarter, year] = durationGoods.map(({ sku }) => sku)
  // Numbering by length starts at T100001 and stays unique while tasks are only appended. Refund
  // tasks use the prefix R instead.
  const add = (days: number, task: Omit<PackageTask, 'taskId' | 'at'>) =>
    packages.push({ taskId: `T${100_001 + packages.length}`, at: ago(days), ...task })
  const deliver = (days: number, sku: PackageTask['sku'], receivers: Device[], missed?: Device) => {
    // A merchant with few devices may leave a slice empty; then neither the receipt nor the
    // delivery is recorded.
    if (!receivers.length) return
    const deliveries = [...receivers, ...(missed ? [missed] : [])].map((device) => ({
      cgid: device.cgid,
      alias: device.alias,
      endsAt: ago(days) + 4000,
      failure: device === missed ? '设备离线' : undefined,
    }))
    // The merchant receives just as many packages as it then delivers, slightly earlier. A missed
    // device counts too: two receivers and one missed make 3.
    add(days + 0.01, { type: 11, sku, username: 'operator', quantity: deliveries.length })
    add(days, { type: 21, sku, username, deliveries })
  }
  deliver(340, year!, devices.slice(4))
  deliver(60, month!, devices.slice(2, 3))
  // Five rounds, at 0, 89, 178, 267 and 356 days back. The fourth device, if there is one, fails
  // in each.
  for (let days = 0; days < 360; days += 89) deliver(days, quarter!, devices.slice(0, 2), devices[3])
  // Four months received and one taken back leave three in stock.
  add(0.004, { type: 11, sku: month!, username: 'operator', quantity: 4 })
  add(0.002, { type: 12, sku: month!, username: 'operator', quantity: -1 })
}
