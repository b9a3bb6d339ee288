import { type Device, devicesInScope, ownDevice } from '../devices/records'
import { type Call, Refusal } from '../frame/answers'
import { HOUR } from '../frame/spans'
import { membershipOf, storesInScope } from '../merchants/scope'
import { type Day, dayNumberAt, dayNumbered, daysBetween } from './days'
import type { MachineDay } from './machineDay'
import { menuOf } from './menus'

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

/** Those that cook, and did so before the sandbox was started. */
export function machinesOf(call: Asker, { storeIds }: Pick<Period, 'storeIds'>): Device[] {
  const isPersonal = membershipOf(call).spaceType === 1
  return devicesInScope(call, storeIds).filter(
    ({ model, storeId, boundAt, isUnused }) =>
      !isUnused && model !== 'pot' && model !== 'scale' && boundAt < call.world.startedAt && (isPersonal || storeId),
  )
}

function machineDay({ world }: Asker, device: Device, day: Day, { from, to }: Period, now: number): MachineDay {
  return { device, day, menu: menuOf(world, device), from: Math.max(from, day.from), to: Math.min(to, day.to, now), now }
}

/** Each machine of a period on each of its days, the oldest day first. */
export function machineDaysIn(call: Asker, period: Period): MachineDay[] {
  const [machines, now] = [machinesOf(call, period), call.world.now()]
  return daysOf(call, period).flatMap((day) => machines.map((device) => machineDay(call, device, day, period, now)))
}

/** The run or job that `idOf` has named, among those that `listOf` gives for its machine and day. */
export function findById<T extends { index: number }>(call: Asker, id: string, listOf: (machineDay: MachineDay) => T[]): T {
  const [, cgid, number, index] = /^(.+)-(\d{1,5})-(\d+)$/.exec(id) ?? []
  const now = call.world.now()
  const day = cgid && Number(number) <= dayNumberAt(call, now) ? dayNumbered(call, Number(number)) : undefined
  const found = day && listOf(machineDay(call, ownDevice(call, cgid), day, day, now)).find((one) => one.index === Number(index))
  if (!found) throw new Refusal(4040, '记录不存在')
  return found
}
