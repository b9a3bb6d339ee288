import type { Sku } from '@/services/quotas'

import type { Device } from '../devices/records'
import { DAY, HOUR, MINUTE } from '../frame/spans'
import type { World } from '../frame/world'
import { runsBegun } from '../history/machineDay'
import { machineDaysBetween, shiftsOf } from '../history/shifts'
import type { Order } from './orders'
import { accountOf, type Movement } from './runAccount'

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
  /** How many runs each device has used, by CGID. Which ones they were the machines' history tells. */
  used: Map<string, number>
  packages: PackageTask[]
  autoAssign: { enable: boolean; threshold: number; quantity: number }
  /** The devices whose duration is to renew itself. */
  renewing: Set<string>
}

export const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

export const devicesWithQuotas = (world: World, merchantId: string) =>
  world.devices.filter((device) => device.merchantId === merchantId && device.hasQuotas)

/** Makes the movements that automatic assignment has to make by now, and gives the account with them. */
export function updateAccount(world: World, merchantId: string) {
  shiftsOf(world, merchantId)
  const account = accountOf(world, merchantId)
  for (const { cgid } of devicesWithQuotas(world, merchantId)) account.topUp(cgid, world.now())
  return account
}

/** Only runs after this moment are taken from the quotas. */
export const countedSince = ({ startedAt }: World) => startedAt - 70 * DAY

/** What a device has used in a span of time, run by run. */
export const usesOf = (world: World, device: Device, from: number, to: number) =>
  machineDaysBetween(
    shiftsOf(world, device.merchantId).filter((shift) => shift.device === device),
    Math.max(from, countedSince(world) + 1),
    Math.min(to, world.now()),
  ).flatMap(runsBegun)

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
        runQuantityBalance: updateAccount(world, device.merchantId).balanceOf(device.cgid),
        runDurationEndTime: durationEndOf(world, device),
        runDurationAutoAssign: world.ledgersOf(device.merchantId).renewing.has(device.cgid),
      }
    : { runQuantityBalance: null, runDurationEndTime: null, runDurationAutoAssign: null }
