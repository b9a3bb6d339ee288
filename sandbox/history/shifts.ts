import type { Device } from '../devices/records'
import { HOUR } from '../frame/spans'
import type { World } from '../frame/world'
import { accountOf, ARREARS_QUOTA } from '../quotas/runAccount'
import { chinese, daysBetween } from './days'
import { type MachineDay, runsBegun } from './machineDay'
import { type Dish, isSameMenu, menuOf } from './menus'

/** A stretch of time, both ends with it, in which a machine has worked for one store and with one menu. */
export type Shift = { device: Device; storeId: string | null; menu: Dish[]; from: number; to: number }

/** The shifts of a space's machines until then. */
export type Diary = { shifts: Shift[]; until: number }

const machinesIn = (world: World, spaceId: string) =>
  world.devices.filter(({ merchantId, model, isUnused }) => merchantId === spaceId && !isUnused && model !== 'pot' && model !== 'scale')

/**
 * When the sandbox was started every sample machine had been at work. One that couldn't cook by then had stopped half an hour
 * before: no dish takes that long.
 */
export function diaryOf(world: World, spaceId: string): Diary {
  const known = world.diaries.get(spaceId)
  if (known) return known
  const until = world.startedAt
  const shifts = machinesIn(world, spaceId)
    .filter(({ boundAt }) => boundAt < until)
    .map((device) => ({
      device,
      storeId: device.storeId,
      menu: menuOf(world, device),
      from: 0,
      to: device.isOnline && device.state === 1 ? until : until - HOUR / 2,
    }))
  const diary = { shifts, until }
  world.diaries.set(spaceId, diary)
  return diary
}

/**
 * The shifts up to now. What was told of them before stays; since then each machine has worked as it stands now, as long as it
 * had runs. So whoever changes a device, a dish or an organisation has to ask for them first: `deviceToChange`, `kitchenOf` and
 * `ownOrg` do.
 */
export function shiftsOf(world: World, spaceId: string): Shift[] {
  const diary = diaryOf(world, spaceId)
  const { shifts, until } = diary
  const now = world.now()
  // A screen asks for many things at once.
  if (now < until + 1000) return shifts
  diary.until = now

  const account = accountOf(world, spaceId)
  const isOut = ({ hasQuotas, cgid }: Device) => hasQuotas && account.balanceOf(cgid) <= -ARREARS_QUOTA
  const current = new Map(shifts.map((shift) => [shift.device, shift]))
  const begin = (shift: Shift) => {
    shifts.push(shift)
    current.set(shift.device, shift)
  }
  for (const device of machinesIn(world, spaceId)) {
    if (!device.isOnline || device.state === 3) continue
    const menu = device.state === 1 && !isOut(device) ? menuOf(world, device) : []
    const last = current.get(device)
    if (last?.to === until && last.storeId === device.storeId && isSameMenu(last.menu, menu)) last.to = now
    else begin({ device, storeId: device.storeId, menu, from: until + 1, to: now })
  }

  const runs = machineDaysBetween([...current.values()], until + 1, now).flatMap(runsBegun)
  for (const { device, startedAt } of runs.sort((one, other) => one.startedAt - other.startedAt)) {
    const shift = current.get(device)!
    if (!device.hasQuotas || !shift.menu.length) continue
    if (isOut(device)) {
      shift.to = startedAt - 1
      begin({ ...shift, menu: [], from: startedAt, to: now })
    } else account.use(device.cgid, startedAt)
  }
  return shifts
}

/** What the shifts hold of a span of time. The kitchens' days are those of China, whoever asks; `date` is the asker's. */
export const machineDaysBetween = (shifts: Shift[], from: number, to: number, now = to, date = ''): MachineDay[] =>
  daysBetween(chinese, from, to).flatMap((day) => {
    const [start, end] = [Math.max(from, day.from), Math.min(to, day.to)]
    return shifts
      .filter((shift) => shift.from <= end && shift.to >= start)
      .map((shift) => ({
        device: shift.device,
        storeId: shift.storeId,
        day,
        date,
        menu: shift.menu,
        from: Math.max(start, shift.from),
        to: Math.min(end, shift.to),
        now,
      }))
  })
