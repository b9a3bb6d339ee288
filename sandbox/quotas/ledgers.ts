import type { Sku } from '@/services/quotas'

import type { Device } from '../devices/records'
import { DAY, HOUR, MINUTE } from '../frame/spans'
import type { World } from '../frame/world'
import type { Order } from './orders'

/** Runs that changed hands. `cgid` names the device, where one took part. */
export type Movement = { type: RunType; at: number; quantity: number; cgid?: string; order?: Order; note?: string }

/** What each type of movement does to the merchant's unassigned runs and to the device's balance. */
const effects = {
  11: { merchant: 1, device: 0 },
  12: { merchant: -1, device: 0 },
  13: { merchant: 0, device: 1 },
  14: { merchant: 0, device: -1 },
  21: { merchant: -1, device: 1 },
  22: { merchant: 1, device: -1 },
  23: { merchant: 1, device: 0 },
  31: { merchant: 0, device: -1 },
  32: { merchant: 0, device: -1 },
  33: { merchant: 0, device: -1 },
}
export type RunType = keyof typeof effects

/** One package on its way to one device. With a `failure` it comes back when the delivery ends. */
export type Delivery = { cgid: string; alias: string; endsAt: number; failure?: string }

/** Packages that came in or were taken away (`quantity`), or were handed to devices (`deliveries`). */
export type PackageTask = {
  taskId: string
  type: 11 | 12 | 21 | 23
  at: number
  sku: Sku
  username: string
  quantity?: number
  deliveries?: Delivery[]
  note?: string
}

/** All that a merchant has bought and handed out. An entry may lie in the future: it counts from its time on. */
export type Ledgers = {
  orders: Order[]
  runs: Movement[]
  packages: PackageTask[]
  autoAssign: { enable: boolean; threshold: number; quantity: number }
  /** The devices whose duration is to renew itself. */
  renewing: Set<string>
}

export const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

export const devicesWithQuotas = (world: World, merchantId: string) =>
  world.devices.filter((device) => device.merchantId === merchantId && device.hasQuotas)

/** The movements so far, with those that automatic assignment has to make by now, and the balances that they leave. */
export function runsOf(world: World, merchantId: string) {
  const { runs, autoAssign } = world.ledgersOf(merchantId)
  const now = world.now()
  const account = { movements: [] as Movement[], unassigned: 0, balances: new Map<string, number>() }
  const balanceOf = (cgid: string) => account.balances.get(cgid) ?? 0
  const count = (movement: Movement) => {
    const { type, quantity, cgid } = movement
    account.movements.push(movement)
    account.unassigned += effects[type].merchant * quantity
    if (cgid) account.balances.set(cgid, balanceOf(cgid) + effects[type].device * quantity)
  }
  runs.filter(({ at }) => at <= now).forEach(count)

  for (const { cgid } of autoAssign.enable ? devicesWithQuotas(world, merchantId) : []) {
    while (account.unassigned > 0 && balanceOf(cgid) < autoAssign.threshold) {
      const topUp: Movement = { type: 21, at: now, quantity: Math.min(autoAssign.quantity, account.unassigned), cgid, note: '自动分配' }
      runs.push(topUp)
      count(topUp)
    }
  }
  return { ...account, balanceOf }
}

/** The platform's operator gives runs to a merchant, or takes them away. */
export function correctRuns(world: World, merchantId: string, change: number) {
  world.ledgersOf(merchantId).runs.push({ type: change < 0 ? 12 : 11, at: world.now(), quantity: Math.abs(change) })
}

/** A delivery is being confirmed during its last two seconds. */
export function deliveryStatus({ endsAt, failure }: Delivery, now: number) {
  if (now < endsAt) return now < endsAt - 2000 ? 0 : 1
  return failure ? -1 : 2
}

export function taskStatus({ deliveries = [] }: PackageTask, now: number) {
  const [only = 2, ...others] = new Set(deliveries.map((delivery) => deliveryStatus(delivery, now)))
  if (!others.length) return only
  return deliveries.some(({ endsAt }) => now < endsAt) ? 1 : 2
}

/** By how many packages a task has changed the merchant's stock. */
export const changeOf = ({ quantity = 0, deliveries = [] }: PackageTask, now: number) =>
  quantity - deliveries.filter((delivery) => deliveryStatus(delivery, now) !== -1).length

export const tasksOf = (world: World, merchantId: string) => world.ledgersOf(merchantId).packages.filter(({ at }) => at <= world.now())

export const isSameSku = (one: Sku, other: Sku) => one.qty === other.qty && one.unit === other.unit

export const stockOf = (world: World, merchantId: string, sku: Sku) =>
  sum(tasksOf(world, merchantId).map((task) => (isSameSku(task.sku, sku) ? changeOf(task, world.now()) : 0)))

function extended(time: number, { qty, unit }: Sku): number {
  const date = new Date(time)
  if (unit === 'YEAR' || unit === 'MONTH') return date.setUTCMonth(date.getUTCMonth() + qty * (unit === 'YEAR' ? 12 : 1))
  return time + qty * { DAY, HOUR, MIN: MINUTE }[unit]
}

/** Each package begins when it arrives, or when the one before it ends. */
function durationEndOf(world: World, { merchantId, cgid }: Device): number | null {
  const arrivals = tasksOf(world, merchantId).flatMap(({ sku, deliveries = [] }) =>
    deliveries
      .filter((delivery) => delivery.cgid === cgid && deliveryStatus(delivery, world.now()) === 2)
      .map(({ endsAt }) => ({ sku, endsAt })),
  )
  arrivals.sort((one, other) => one.endsAt - other.endsAt)
  return arrivals.reduce((end, { sku, endsAt }) => extended(Math.max(end, endsAt), sku), 0) || null
}

/** What a device's record tells of its quotas. */
export const deviceQuotas = (world: World, device: Device) =>
  device.hasQuotas
    ? {
        runQuantityBalance: runsOf(world, device.merchantId).balanceOf(device.cgid),
        runDurationEndTime: durationEndOf(world, device),
        runDurationAutoAssign: world.ledgersOf(device.merchantId).renewing.has(device.cgid),
      }
    : { runQuantityBalance: null, runDurationEndTime: null, runDurationAutoAssign: null }
