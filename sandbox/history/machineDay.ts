import type { Device } from '../devices/records'
import { chance } from '../frame/chance'
import { HOUR, MINUTE } from '../frame/spans'
import { officialIngredients } from '../recipes/pantry'
import type { Ingredient } from '../recipes/records'
import type { Day } from './days'
import type { Dish } from './menus'

/** One machine on one day. All that it did follows from these, the same at every start. */
export type MachineDay = {
  device: Device
  /** Where it stood then. */
  storeId: string | null
  day: Day
  /** The day on the asker's calendar. */
  date: string
  menu: Dish[]
  /** The part of the day that is asked for and has passed. */
  from: number
  to: number
  now: number
}

/** `startedAt` tells it from the others of its kind and machine. */
type Happening = Pick<MachineDay, 'device' | 'storeId'> & { index: number; startedAt: number }

export const RUN = { waiting: 0, cooking: 1, done: 2, terminated: 3, cancelled: 4, endedByHand: 5 } as const

export type Run = Happening & { dish: Dish; status: (typeof RUN)[keyof typeof RUN]; milliseconds: number }

/** A cook has worked the machine without a recipe. */
export type ManualUse = Happening & { seasoning: Ingredient; grams: number; milliseconds: number }

/** Keys of the server's dictionaries of timings. */
export const UPKEEP_TIMINGS = { 1: '开机保养', 2: '关机保养', 3: '定期保养', 4: '手动发起' } as const
type Upkeep = Happening & { timing: keyof typeof UPKEEP_TIMINGS; seconds: number; end: 'completed' | 'byHand' | 'abnormal' }

export const SEASONING_JOB = { calibration: 0, check: 1, pipeCleaning: 2, pipeFilling: 3, test: 4, solidPipeCleaning: 5 } as const

export type SeasoningJob = Upkeep & { type: (typeof SEASONING_JOB)[keyof typeof SEASONING_JOB] }
export type WokJob = Upkeep & { type: 'quickWokWash' | 'standardWokWash' | 'manualWokWash' | 'wokUpkeep' | 'wokWash' | 'heatWokWash' }

/** Dice of its own for each list of whole numbers and texts. */
export function diceFor(...parts: (string | number)[]): () => number {
  let hash = 2166136261
  const mix = (value: number) => {
    hash = Math.imul(hash ^ value, 0x85ebca6b)
    hash ^= hash >>> 15
  }
  for (const part of parts) {
    if (typeof part === 'number') mix(part)
    else for (let at = 0; at < part.length; at++) mix(part.charCodeAt(at))
  }
  return chance(((hash >>> 0) % 2147483646) + 1)
}

export const idOf = ({ device, startedAt }: Happening) => `${device.cgid}-${startedAt}`

/** Counted back from the day's end, as clocks change at night. */
const atHour = ({ to }: Day, hour: number) => Math.round(to + 1 - (24 - hour) * HOUR)

const within =
  ({ from, to }: MachineDay) =>
  ({ startedAt }: Happening) =>
    startedAt >= from && startedAt <= to

const BUSY_BY_WEEKDAY = [1.2, 0.8, 0.9, 0.95, 1, 1.15, 1.3]
const RUNS_A_MEAL = { wok: 18, range: 7, stove: 9, pot: 0, scale: 0 }
const MEALS = [10.75, 16.75]

const endings: [share: number, Run['status']][] = [
  [0.006, RUN.waiting],
  [0.036, RUN.terminated],
  [0.048, RUN.cancelled],
  [0.065, RUN.endedByHand],
]

/** The oldest first. */
export function runsOf(machineDay: MachineDay): Run[] {
  const { device, storeId, day, menu, now } = machineDay
  if (!menu.length) return []
  const dice = diceFor(device.cgid, day.number, 1)
  const ofStore = 0.6 + 0.8 * diceFor(storeId ?? device.cgid)()
  const ofSeason = 1 + 0.12 * Math.sin(day.number / 23)
  const usual = RUNS_A_MEAL[device.model] * ofStore * ofSeason * BUSY_BY_WEEKDAY[day.weekday]!
  const runs: Run[] = []
  for (const hour of MEALS) {
    let startedAt = atHour(day, hour + dice() / 2)
    for (let left = Math.round(usual * (0.8 + 0.4 * dice())); left > 0; left--) {
      const dish = menu[Math.floor(dice() ** 2 * menu.length)]!
      const luck = dice()
      const ending = luck > 0.065 ? RUN.done : endings.find(([share]) => luck <= share)![1]
      const share = ending === RUN.done ? 1 + dice() / 15 : ending === RUN.waiting ? 0 : 0.2 + 0.7 * dice()
      const milliseconds = Math.round(dish.seconds * 10 * share) * 100
      const status = startedAt + milliseconds > now ? RUN.cooking : ending
      runs.push({ device, storeId, index: runs.length, startedAt, dish, status, milliseconds })
      startedAt += milliseconds + Math.round((0.5 + 2.5 * dice()) * MINUTE)
    }
  }
  return runs.filter(within(machineDay))
}

/** All but those that never left the queue. */
export const runsBegun = (machineDay: MachineDay) => runsOf(machineDay).filter(({ status }) => status !== RUN.waiting)

const seasonings = officialIngredients.filter(({ ingredientType }) => ingredientType === 1).slice(0, 28)

export function manualUsesOf(machineDay: MachineDay): ManualUse[] {
  const { device, storeId, day } = machineDay
  const dice = diceFor(device.cgid, day.number, 2)
  return [9.5, 15, 21.25]
    .map((hour, index) => ({
      device,
      storeId,
      index,
      startedAt: atHour(day, hour + dice() / 2),
      seasoning: seasonings[Math.floor(dice() ** 2 * seasonings.length)]!,
      grams: 5 + Math.round(dice() * 55),
      milliseconds: Math.round((2 + 6 * dice()) * MINUTE),
    }))
    .filter(() => dice() < 0.7)
    .filter(within(machineDay))
}

/** On what share of the days a job is done, at which hour, on which occasion, and the seconds that it takes. */
type Routine<Type> = [type: Type, share: number, hour: number, timing: Upkeep['timing'], seconds: number]

const seasoningRoutines: Routine<SeasoningJob['type']>[] = [
  [SEASONING_JOB.pipeFilling, 0.3, 8, 1, 70],
  [SEASONING_JOB.check, 0.55, 8.5, 1, 45],
  [SEASONING_JOB.calibration, 0.15, 9, 3, 240],
  [SEASONING_JOB.test, 0.1, 15.5, 4, 150],
  [SEASONING_JOB.solidPipeCleaning, 0.07, 16, 3, 200],
  [SEASONING_JOB.pipeCleaning, 0.4, 22, 2, 320],
]

const wokRoutines: Routine<WokJob['type']>[] = [
  ['wokUpkeep', 0.3, 10, 1, 280],
  ['quickWokWash', 0.9, 14.25, 4, 40],
  ['wokWash', 0.25, 14.6, 4, 60],
  ['heatWokWash', 0.15, 16.25, 3, 150],
  ['quickWokWash', 0.7, 20.75, 4, 40],
  ['standardWokWash', 0.8, 22.4, 2, 120],
  ['manualWokWash', 0.2, 22.8, 2, 210],
]

function jobsOf<Type>(machineDay: MachineDay, routines: Routine<Type>[], stream: number): (Upkeep & { type: Type })[] {
  const { device, storeId, day } = machineDay
  const dice = diceFor(device.cgid, day.number, stream)
  const care = 0.7 + 0.5 * diceFor(storeId ?? device.cgid, stream)()
  return routines
    .flatMap(([type, share, hour, timing, usualSeconds], index) => {
      if (dice() > share * care) return []
      const luck = dice()
      const end: Upkeep['end'] = luck < 0.06 ? 'byHand' : luck < 0.11 ? 'abnormal' : 'completed'
      const seconds = Math.round(usualSeconds * (end === 'completed' ? 0.9 + dice() / 4 : 0.1 + dice() / 2))
      return { device, storeId, index, startedAt: atHour(day, hour + dice() / 4), type, timing, seconds, end }
    })
    .filter(within(machineDay))
}

export const seasoningJobsOf = (machineDay: MachineDay): SeasoningJob[] => jobsOf(machineDay, seasoningRoutines, 3)
export const wokJobsOf = (machineDay: MachineDay): WokJob[] => jobsOf(machineDay, wokRoutines, 4)

const KILOWATTS = { wok: 2.6, range: 7.5, stove: 2.2, pot: 0, scale: 0 }
const STANDBY_KILOWATTS = 0.03

/** In kW·h. */
export const energyOf = ({ device, milliseconds }: Run | ManualUse) => (KILOWATTS[device.model] * milliseconds) / HOUR

/** Of whole hours, so that today's figure doesn't grow from one screen to the next. */
export const standbyEnergyOf = ({ from, to }: MachineDay) => STANDBY_KILOWATTS * Math.floor((to - from + 1) / HOUR)
