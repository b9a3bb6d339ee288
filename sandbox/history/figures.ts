/*
 * Turns machine days into totals of runs, portions, time, energy, ingredients and upkeep jobs.
 * Callers take the machine days of a period, whole or through `groupedBy`, and pass them on.
 * `cookFigures` walks the runs, and both `recipeFigures` and `consumption` start from the dishes
 * that it counts, so they agree on which runs are finished. Nothing is kept between calls: each
 * one derives the runs and jobs anew from the machine days.
 */
import { type Asker, machineDaysIn, type Period } from './history'
import {
  energyOf,
  type MachineDay,
  manualUsesOf,
  RUN,
  type Run,
  runsOf,
  SEASONING_JOB,
  type SeasoningJob,
  seasoningJobsOf,
  standbyEnergyOf,
  type WokJob,
  wokJobsOf,
} from './machineDay'
import type { Dish } from './menus'

/**
 * `toFixed` gives text, and `Number` drops its trailing zeros, so 2.50 becomes 2.5.
 */
export const rounded = (value: number, decimals = 2) => Number(value.toFixed(decimals))

/** The machine days of a period by whatever they are told apart, such as their store or their date. */
export function groupedBy<Key>(call: Asker, period: Period, keyOf: (machineDay: MachineDay) => Key): (key: Key) => MachineDay[] {
  // The groups are filled once, here; the function that is returned only looks them up. A key
  // without machine days gives an empty list, from which the figures come out as zeros.
  const groups = new Map<Key, MachineDay[]>()
  for (const machineDay of machineDaysIn(call, period)) {
    const key = keyOf(machineDay)
    // `push` returns the new length, which is at least 1, so the list is created only for the
    // first machine day of a key.
    if (!groups.get(key)?.push(machineDay)) groups.set(key, [machineDay])
  }
  return (key) => groups.get(key) ?? []
}

/**
 * The store is the one where the machine stood on that day, and null is a key of its own.
 */
export const byStore = (call: Asker, period: Period) => groupedBy(call, period, ({ storeId }) => storeId)
export const byDate = (call: Asker, period: Period) => groupedBy(call, period, ({ date }) => date)

/** A run counts once it has ended, however it did. */
const hasEnded = ({ status }: Run) => status !== RUN.waiting && status !== RUN.cooking

/** Portions come only of the runs that were finished. */
export type DishCount = Dish & { cookTimes: number; successCookTimes: number; cookSpecCopies: number }

/** All that the statistics say of cooking. Times are in milliseconds, energy is in kW·h. */
export function cookFigures(machineDays: MachineDay[]) {
  // Keyed by the spec object itself, so two specs of one recipe are two dishes here.
  const counts = new Map<Dish['spec'], DishCount>()
  const [devices, dates] = [new Set<string>(), new Set<string>()]
  let [timeCost, cookEnergy, manualEnergy, standbyEnergy] = [0, 0, 0, 0]
  for (const machineDay of machineDays) {
    const runs = runsOf(machineDay).filter(hasEnded)
    for (const run of runs) {
      let count = counts.get(run.dish.spec)
      // The dish is copied because runs share it with the menu, and counting must not write to
      // that.
      if (!count) counts.set(run.dish.spec, (count = { ...run.dish, cookTimes: 0, successCookTimes: 0, cookSpecCopies: 0 }))
      count.cookTimes++
      if (run.status === RUN.done) count.successCookTimes++
      timeCost += run.milliseconds
      cookEnergy += energyOf(run)
    }
    // A day with only waiting or cooking runs adds neither its machine nor its date. Two machines
    // on one date make one day.
    if (runs.length) {
      devices.add(machineDay.device.cgid)
      dates.add(machineDay.date)
    }
    // Manual and standby energy count on days without runs too.
    for (const use of manualUsesOf(machineDay)) manualEnergy += energyOf(use)
    standbyEnergy += standbyEnergyOf(machineDay)
  }
  // With `specCopies` 1.5 and 3 finished runs out of 4, this gives 2 × 3 = 6 portions.
  const dishes = [...counts.values()].map((count) => ({ ...count, cookSpecCopies: count.successCookTimes * portionsOf(count) }))
  const { cookTimes, successCookTimes, cookSpecCopies } = sumOf(dishes)
  // Energy is summed raw and rounded last, so the total can differ from its rounded parts: 0.004
  // and 0.004 are shown as 0 and 0, but together as 0.01.
  return {
    dishes,
    cookTimes,
    successCookTimes,
    failCookTimes: cookTimes - successCookTimes,
    cookSpecCopies,
    cookRecipeNum: new Set(dishes.map(({ recipe }) => recipe)).size,
    cookDeviceNum: devices.size,
    cookDays: dates.size,
    timeCost,
    cookEnergyCost: rounded(cookEnergy),
    manualCookEnergyCost: rounded(manualEnergy),
    allEnergyCost: rounded(cookEnergy + manualEnergy + standbyEnergy),
  }
}

export const portionsOf = ({ spec }: Dish) => Math.ceil(spec.specCopies ?? 0)

function sumOf(dishes: DishCount[]) {
  const sum = (field: 'cookTimes' | 'successCookTimes' | 'cookSpecCopies') => dishes.reduce((total, dish) => total + dish[field], 0)
  return { cookTimes: sum('cookTimes'), successCookTimes: sum('successCookTimes'), cookSpecCopies: sum('cookSpecCopies') }
}

/** The recipes that were cooked, the most cooked first. */
export function recipeFigures(machineDays: MachineDay[]) {
  // Brings the specs of a recipe together again, so that each recipe has one row.
  const recipes = new Map<Dish['recipe'], DishCount[]>()
  for (const dish of cookFigures(machineDays).dishes) recipes.set(dish.recipe, [...(recipes.get(dish.recipe) ?? []), dish])
  const rows = [...recipes].map(([{ recipeId, recipeName }, dishes]) => ({ recipeId: String(recipeId), recipeName, ...sumOf(dishes) }))
  return largestFirst(rows, 'cookTimes')
}

/** The grams of each food (0) or seasoning (1) that went into finished runs, and that were added without a recipe. */
export function consumption(machineDays: MachineDay[], type: 0 | 1) {
  const rows = new Map<string, { id: string; name: string; cookCost: number; manualCookCost: number }>()
  // Returns the row that the map holds, so adding to it changes the result. The name is that of
  // the first line seen with the code.
  const rowOf = ({ ingredientCode: id, ingredientName: name }: { ingredientCode: string; ingredientName: string }) =>
    rows.get(id) ?? rows.set(id, { id, name, cookCost: 0, manualCookCost: 0 }).get(id)!
  for (const { spec, successCookTimes } of cookFigures(machineDays).dishes) {
    for (const line of spec.lines) {
      // 150 g in a dish finished 4 times adds 600 g. A dish that never succeeded still creates the
      // row, with 0.
      if (line.ingredientType === type) rowOf(line).cookCost += (line.ingredientQuantity ?? 0) * successCookTimes
    }
  }
  // Cooks add only seasonings by hand, so foods have no manual part.
  if (type === 1) for (const use of machineDays.flatMap(manualUsesOf)) rowOf(use.seasoning).manualCookCost += use.grams
  return [...rows.values()].map((row) => ({ ...row, cookCost: rounded(row.cookCost, 1) }))
}

/** How many records of each kind the upkeep lists hold; of those that `counts`, when it is given. */
export function upkeepFigures(machineDays: MachineDay[], counts: (job: SeasoningJob | WokJob) => boolean = () => true) {
  const jobs = machineDays.flatMap((machineDay) => [...seasoningJobsOf(machineDay), ...wokJobsOf(machineDay)]).filter(counts)
  // Seasoning jobs have numbers for types and wok jobs have texts, so one list can hold both
  // without a clash.
  const count = (...types: (SeasoningJob | WokJob)['type'][]) => jobs.filter(({ type }) => types.includes(type)).length
  // `wokWashTimes` includes the three wash counts before it, so they must not be added to it.
  return {
    seasoningAdjustNum: count(SEASONING_JOB.calibration),
    seasoningTestNum: count(SEASONING_JOB.test),
    seasoningInspectNum: count(SEASONING_JOB.check),
    pipeCleanNum: count(SEASONING_JOB.pipeCleaning),
    pipeFillNum: count(SEASONING_JOB.pipeFilling),
    wokMaintainTimes: count('wokUpkeep'),
    quickWokWashTimes: count('quickWokWash'),
    standardWokWashTimes: count('standardWokWash'),
    manualWokWashTimes: count('manualWokWash'),
    wokWashTimes: count('quickWokWash', 'standardWokWash', 'manualWokWash', 'wokWash', 'heatWokWash'),
  }
}

/**
 * Sorts a copy, as `sort` changes its array in place. Equal rows keep their order.
 */
export const largestFirst = <Field extends string, Row extends Record<Field, number>>(rows: Row[], field: Field): Row[] =>
  [...rows].sort((one, other) => other[field] - one[field])
