/*
 * Turns the machine history of a period into report figures: totals, rows by store or by recipe,
 * and energy by day. A query becomes a Period in periodOf, the machine days of that period are
 * looked up, and the history helpers reduce them to numbers. Totals and store rows are worked out
 * again for an earlier period, and ratios puts the change beside each figure; recipe rows and
 * daily energy carry no comparison. Nothing is kept between calls.
 */
import type { DataReportDetail, DataReportDetailRow, ReportQuery } from '@/services/reports'

import { Refusal } from '../frame/answers'
import { HOUR } from '../frame/spans'
import { dayNumberAt, dayNumbered } from '../history/days'
import { byStore, cookFigures, recipeFigures, rounded, upkeepFigures } from '../history/figures'
import { type Asker, daysOf, machineDaysIn, type Period, storesOf } from '../history/history'
import type { MachineDay } from '../history/machineDay'
import { dayRows } from '../history/statisticHandlers'

/**
 * The one dateType with a case of its own; any other value is compared as a week.
 */
const MONTHLY = 2

export function periodOf({ from, to, storeIds }: ReportQuery): Period {
  if (!from || !to) throw new Refusal(4000, '报告周期无效')
  return { from, to, storeIds }
}

/** The week before a weekly report, or the month so many before a monthly one. Nothing where the history lacks a part of it. */
function earlier(call: Asker, query: ReportQuery, months: number): Period | undefined {
  // Day numbers times 24 hours are read as UTC instants, so the time zone of the process cannot
  // shift the calendar month.
  const start = dayNumberAt(call, periodOf(query).from)
  const date = new Date(start * 24 * HOUR)
  // Date.UTC carries a negative month into the year before: one month ago in January is month -1,
  // which gives 1 December.
  const firstOfMonth = (ago: number) => Date.UTC(date.getUTCFullYear(), date.getUTCMonth() - ago, 1) / (24 * HOUR)
  // next is the first day after the period. For a report from 1 March with months = 12, these are
  // 1 March and 1 April of the previous year. The weekly case ignores months.
  const [first, next] = query.dateType === MONTHLY ? [firstOfMonth(months), firstOfMonth(months - 1)] : [start - 7, start]
  const period = { from: dayNumbered(call, first).from, to: dayNumbered(call, next - 1).to, storeIds: query.storeIds }
  // A partly covered period would give a misleading ratio, so one absent day is enough to drop the
  // comparison.
  return daysOf(call, period).length === next - first ? period : undefined
}

type Figures = Record<string, number>

/**
 * The change as a fraction: 120 after 100 gives 0.2. A missing or zero earlier figure gives null,
 * which avoids dividing by zero and still leaves the field in the answer.
 */
const ratios = (now: Figures, before: Figures | undefined, against: 'Seq' | 'Yoy') =>
  Object.fromEntries(
    Object.entries(now).map(([field, value]) => [
      `${field}${against}Comparison`,
      before?.[field] ? rounded(value / before[field] - 1, 4) : null,
    ]),
  )

function totalsIn(call: Asker, period: Period) {
  const machineDays = machineDaysIn(call, period)
  const [cooking, upkeep] = [cookFigures(machineDays), upkeepFigures(machineDays)]
  return {
    totalCookTimes: cooking.cookTimes,
    totalCookCopies: cooking.cookSpecCopies,
    totalCookRecipeNum: cooking.cookRecipeNum,
    totalAllEnergyCost: cooking.allEnergyCost,
    totalSeasoningAdjustNum: upkeep.seasoningAdjustNum,
    totalSeasoningTestNum: upkeep.seasoningTestNum,
    totalWokUpkeepNum: upkeep.wokMaintainTimes,
    totalPipeCleanNum: upkeep.pipeCleanNum,
  }
}

export function totalsOf(call: Asker, query: ReportQuery): DataReportDetail {
  const totals = totalsIn(call, periodOf(query))
  // Without a monthly query yearAgo stays undefined, so every Yoy field is null.
  const [before, yearAgo] = [earlier(call, query, 1), query.dateType === MONTHLY ? earlier(call, query, 12) : undefined]
  return {
    ...totals,
    ...ratios(totals, before && totalsIn(call, before), 'Seq'),
    ...ratios(totals, yearAgo && totalsIn(call, yearAgo), 'Yoy'),
  }
}

export type Listing = (call: Asker, query: ReportQuery) => DataReportDetailRow[]

const forEachStore =
  (figuresOf: (machineDays: MachineDay[]) => Figures): Listing =>
  (call, query) => {
    // Both periods are grouped by store once per call, then looked up for each store. The rows
    // follow the stores of the current period.
    const [period, before] = [periodOf(query), earlier(call, query, 1)]
    const [daysAt, earlierDaysAt] = [byStore(call, period), before && byStore(call, before)]
    return storesOf(call, period).map(({ orgId, orgName }) => {
      const figures = figuresOf(daysAt(orgId))
      return { id: orgId, storeName: orgName, ...figures, ...ratios(figures, earlierDaysAt && figuresOf(earlierDaysAt(orgId)), 'Seq') }
    })
  }

export const storeRows = forEachStore((machineDays) => {
  const { cookTimes, cookSpecCopies, cookRecipeNum } = cookFigures(machineDays)
  return { cookTimes, cookCopies: cookSpecCopies, cookRecipeNum }
})

export const energyRows = forEachStore((machineDays) => {
  const { cookDeviceNum, cookEnergyCost, allEnergyCost } = cookFigures(machineDays)
  return { cookDeviceNum, cookEnergyCost, allEnergyCost }
})

export const upkeepRows = forEachStore((machineDays) => {
  const { seasoningAdjustNum, seasoningTestNum, wokMaintainTimes } = upkeepFigures(machineDays)
  return { seasoningAdjustNum, seasoningTestNum, wokMaintainTimes }
})

export const recipeRows: Listing = (call, query) =>
  recipeFigures(machineDaysIn(call, periodOf(query))).map(({ recipeId, recipeName, cookTimes }) => ({
    id: recipeId,
    recipeName,
    cookTimes,
  }))

export function energyByDays(call: Asker, query: ReportQuery) {
  const dayEnergyList = dayRows(call, periodOf(query), (machineDays) => {
    const { allEnergyCost, cookEnergyCost } = cookFigures(machineDays)
    return { allEnergy: allEnergyCost, cookEnergy: cookEnergyCost }
  })
  // Averages over the days listed, so 30 and 50 give 40; an empty list gives null instead of NaN.
  const total = dayEnergyList.reduce((sum, { allEnergy }) => sum + allEnergy, 0)
  return { aveEnergy: dayEnergyList.length ? rounded(total / dayEnergyList.length) : null, dayEnergyList }
}
