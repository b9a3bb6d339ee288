import type { Device } from '../devices/records'
import { type Call, Refusal } from '../frame/answers'
import { HOUR } from '../frame/spans'
import { membershipOf, storesInScope } from '../merchants/scope'
import { type Day, daysBetween } from './days'
import type { MachineDay } from './machineDay'
import { machineDaysBetween, type Shift, shiftsOf } from './shifts'

export type Asker = Pick<Call, 'world' | 'account' | 'membership' | 'headers'>

/** Without a list of stores, all that the account may see. An empty one finds nothing, but in a personal space. */
export type Period = { from: number; to: number; storeIds?: string[] | null }

/** Fourteen months, and the whole of the month before them. */
const MEMORY = 460 * 24 * HOUR

/** The days of a period that the history knows, the oldest first: none of the future. */
export const daysOf = (call: Asker, { from, to }: Period): Day[] =>
  daysBetween(call, Math.max(from, call.world.startedAt - MEMORY), Math.min(to, call.world.now()))

/** The stores of a period that the account may see, with or without machines. */
export function storesOf(call: Asker, { storeIds }: Pick<Period, 'storeIds'>) {
  const asked = storeIds && new Set(storeIds)
  return storesInScope(call).filter(({ orgId }) => !asked || asked.has(orgId))
}

/** Each machine of a period on each of its days, the oldest day first. */
export function machineDaysIn(call: Asker, period: Period): MachineDay[] {
  const [shifts, now] = [shiftsIn(call, period), call.world.now()]
  return daysOf(call, period).flatMap(({ from, to, date }) =>
    machineDaysBetween(shifts, Math.max(from, period.from), Math.min(to, period.to, now), now, date),
  )
}

function shiftsIn(call: Asker, period: Pick<Period, 'storeIds'>): Shift[] {
  const { spaceId, spaceType } = membershipOf(call)
  const shifts = shiftsOf(call.world, spaceId)
  if (spaceType === 1) return shifts
  const stores = new Set<string | null>(storesOf(call, period).map(({ orgId }) => orgId))
  return shifts.filter(({ storeId }) => stores.has(storeId))
}

/** The machines that worked in a period, and those that are there now. */
export function machinesOf(call: Asker, period: Period): Device[] {
  const bound = new Set(call.world.devices)
  const shifts = shiftsIn(call, period).filter(
    ({ device, storeId, from, to }) => (from <= period.to && to >= period.from) || (bound.has(device) && storeId === device.storeId),
  )
  return [...new Map(shifts.map(({ device }) => [device.cgid, device])).values()]
}

/** The run or job that `idOf` has named, among those that `listOf` gives for its machine and moment. */
export function findById<T extends { startedAt: number }>(call: Asker, id: string, listOf: (machineDay: MachineDay) => T[]): T {
  const [, cgid, time] = /^(.+)-(\d{1,13})$/.exec(id) ?? []
  const shifts = shiftsIn(call, {}).filter(({ device }) => device.cgid === cgid)
  if (!shifts.length) throw new Refusal(4040, '设备不存在')
  const [found] = machineDaysBetween(shifts, Number(time), Number(time), call.world.now()).flatMap(listOf)
  if (!found) throw new Refusal(4040, '记录不存在')
  return found
}
