/*
 * Keeps merchants' balances as lists of bookings and answers the app's queries about them. No
 * total is stored: it is summed from the items of the bookings that belong to the caller's current
 * space, which bookingsOf selects for every query.
 */
import type { BalanceRecordItem, getBalance, getBalanceRecord, getBalanceRecordDetail } from '@/services/users'

import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom0 } from '../frame/paging'
import { DAY } from '../frame/spans'
import type { World } from '../frame/world'

/** A payment into or out of a merchant's balance, in yuan. */
export type Booking = { recordId: string; merchantId: string; createTime: number; remark: string | null; items: BalanceRecordItem[] }

/** The newest come first. */
export function sampleBookings({ startedAt }: World): Booking[] {
  // The id consists of merchant and day, so one merchant can't have two sample bookings for the
  // same number of days ago.
  const booking = (merchantId: string, daysAgo: number, remark: string | null, items: Record<string, number>): Booking => ({
    recordId: `${merchantId}-${daysAgo}`,
    merchantId,
    createTime: startedAt - daysAgo * DAY,
    remark,
    items: Object.entries(items).map(([name, amount]) => ({ name, amount })),
  })
  return [
    booking('1001', 3, '购买菜谱', { 宫保鸡丁: -39.5, 麻婆豆腐: -32 }),
    booking('1001', 30, null, { 充值: 200 }),
    booking('1002', 45, null, { 充值: 20 }),
    booking('1003', 60, null, { 充值: 99_000 }),
  ]
}

/**
 * A caller without a membership matches no booking and gets an empty list.
 */
const bookingsOf = ({ world, membership }: Caller) => world.balanceBookings.filter(({ merchantId }) => merchantId === membership?.spaceId)

/**
 * Adds in whole cents so that binary fractions don't pile up: -39.5 and -32 become -3950 and
 * -3200, together -71.5. An empty list gives 0.
 */
const sumOf = (items: BalanceRecordItem[]) => items.reduce((cents, { amount }) => cents + Math.round(amount * 100), 0) / 100

export const balanceOf = (caller: Caller) => sumOf(bookingsOf(caller).flatMap(({ items }) => items))

export const balance: Handlers = {
  'GET /recipe/merchant/balance/get': answers<typeof getBalance>((call) => {
    const items = bookingsOf(call).flatMap((booking) => booking.items)
    // Null says that nothing was ever booked, while bookings that cancel out give 0. balanceOf
    // returns 0 in both cases.
    return { balance: items.length ? sumOf(items) : null }
  }),
  'GET /recipe/merchant/balance/record/query': answers<typeof getBalanceRecord>((call) =>
    pageFrom0(
      bookingsOf(call).map(({ recordId, createTime, remark, items }) => ({ recordId, createTime, remark, amount: sumOf(items) })),
      call.query,
    ),
  ),
  'GET /recipe/merchant/balance/record/detail/get': answers<typeof getBalanceRecordDetail>((call) => {
    // Searching only the caller's own bookings means that another merchant's record is refused
    // like one that doesn't exist.
    const booking = bookingsOf(call).find(({ recordId }) => recordId === call.query.recordId)
    if (!booking) throw new Refusal(4040, '记录不存在')
    return pageFrom0(booking.items, call.query)
  }),
}
