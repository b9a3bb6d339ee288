/*
 * Answers the requests for cooking and upkeep statistics, with nothing stored here: the figures
 * are worked out anew for each call. A handler turns its request body into a Period, fetches the
 * machine days in it and lets the figure functions add them up. Rows by day, store or machine
 * start from the full list of days, stores or machines and look up the matching machine days, so
 * idle ones have a row too. Sorting comes before paging, so that a page is a cut from one overall
 * order.
 */
import type * as statistics from '@/services/statistics'

import { products, storeNameOf } from '../devices/records'
import { answers, type Handlers } from '../frame/answers'
import { pageFrom0, pageFrom1 } from '../frame/paging'
import { dayNumberAt, daysBetween, hourOf } from './days'
import { byDate, byStore, consumption, cookFigures, groupedBy, largestFirst, recipeFigures, rounded, upkeepFigures } from './figures'
import { type Asker, daysOf, machineDaysIn, machinesOf, type Period, storesOf } from './history'
import type { MachineDay, SeasoningJob, WokJob } from './machineDay'

/**
 * Used for types only: answers takes the service function's type from here, so a handler's body
 * and result are checked against what the client expects.
 */
type Api = typeof statistics

/**
 * The request bodies name their bounds and stores in different ways; this and ofUpkeep bring them
 * to the one form that the history functions take.
 */
const ofRange = (query: statistics.StatisticRangeQuery): Period => ({
  from: query.eventDateStart,
  to: query.eventDateEnd,
  storeIds: query.storeIdList,
})
const ofUpkeep = ({ startTime, endTime, storeIds }: statistics.UpkeepRangeQuery): Period => ({ from: startTime, to: endTime, storeIds })

/**
 * Divides by the calendar days of the period, including those without cooking: 30 runs over 4 days
 * give 7.5. A range that holds no day is divided by 1 instead of 0.
 */
const perDay = (call: Asker, { from, to }: Period, cookTimes: number) => rounded(cookTimes / (daysBetween(call, from, to).length || 1), 1)

/** A row for each day, the oldest first. */
export function dayRows<Row>(call: Asker, period: Period, rowOf: (machineDays: MachineDay[]) => Row) {
  // The machine days are grouped once, then looked up by each day's date. Because the rows come
  // from the days and not from the groups, a day without work stays in the series.
  const on = byDate(call, period)
  return daysOf(call, period).map((day) => ({ eventDate: day.from, ...rowOf(on(day.date)) }))
}

/** A row for each store, the busiest first. */
export function storeRows(call: Asker, period: Period) {
  // Grouped by store id in the same way; a store without runs keeps its row, and callers that
  // don't want it have to filter it out.
  const at = byStore(call, period)
  const rows = storesOf(call, period).map(({ orgId, orgName }) => {
    const { cookTimes, cookRecipeNum, cookDeviceNum } = cookFigures(at(orgId))
    return { storeId: orgId, storeName: orgName, cookTimes, cookRecipeNum, activeDeviceNumOne: cookDeviceNum }
  })
  // The sort field has to be one of the row's own fields, here the number of runs.
  return largestFirst(rows, 'cookTimes')
}

/**
 * dayRows gives the oldest day first and this answer wants the newest first, hence the reverse.
 * One handler serves two paths, so a change here shows in both.
 */
const cookDays = answers<Api['getStaticGraphData']>((call) =>
  dayRows(call, ofRange(call.body), cookFigures)
    .map(({ eventDate, cookTimes, successCookTimes, failCookTimes, timeCost }) => ({
      eventDateStart: eventDate,
      ...{ cookTimes, successCookTimes, failCookTimes, timeCost },
    }))
    .reverse(),
)

/**
 * Narrows the cook figures to energy, so that the same function can fill a row for a day and one
 * for a two-hour slot.
 */
function energyFigures(machineDays: MachineDay[]) {
  const { allEnergyCost, cookEnergyCost, manualCookEnergyCost } = cookFigures(machineDays)
  return { allEnergyCost, cookEnergyCost, manualCookEnergyCost }
}

/**
 * Splits the day on which the period starts into two-hour slots; the end of the period isn't
 * looked at, so it suits periods of a single day.
 */
function energyByHours(call: Asker, period: Period) {
  const day = dayNumberAt(call, period.from)
  // Pads to two digits, so 8 becomes 08:00; the last slot of the day reads 22:00-24:00.
  const clock = (hour: number) => `${String(hour).padStart(2, '0')}:00`
  // Twelve slots starting at 0, 2 and so on up to 22. Those that haven't begun are left out: at
  // 09:30 today five remain, the last being 08:00-10:00. Each slot ends a millisecond before the
  // next starts, because both ends of a span count and a run on the boundary would otherwise be in
  // two slots.
  return Array.from({ length: 12 }, (_, index) => index * 2)
    .filter((hour) => hourOf(call, day, hour) <= call.world.now())
    .map((hour) => ({
      statTime: `${clock(hour)}-${clock(hour + 2)}`,
      ...energyFigures(machineDaysIn(call, { ...period, from: hourOf(call, day, hour), to: hourOf(call, day, hour + 2) - 1 })),
    }))
}

/**
 * Makes the handler for either ranking: type picks what consumption adds up and also whether the
 * rows carry seasoning or ingredient ids and names.
 */
const consumptionRank = (type: 0 | 1) =>
  answers<Api['getEnergyIngredientSeasonRankList']>((call) => {
    // This body calls its stores storeIds, while ofRange reads storeIdList, so they are handed
    // over under that name. Without it the store filter would be lost.
    const { storeIds, sortWord, pageNo, pageSize } = call.body
    const used = consumption(machineDaysIn(call, ofRange({ ...call.body, storeIdList: storeIds })), type)
    // Sorted before the fields are renamed, so sortWord has to name a field that consumption
    // returns.
    const rows = largestFirst(used, sortWord).map(({ id, name, ...costs }) =>
      type === 1 ? { seasoningId: id, seasoningName: name, ...costs } : { ingredientId: id, ingredientName: name, ...costs },
    )
    return pageFrom1(rows, { page: pageNo, size: pageSize })
  })

/**
 * The query serves twice, as the period to read and as the page to cut, so it needs the fields of
 * both.
 */
const recipePage = (call: Asker, query: Period & { page: number; size: number }, field: statistics.RecipeSortField) =>
  pageFrom0(largestFirst(recipeFigures(machineDaysIn(call, query)), field), query)

/**
 * Passed to upkeepFigures as a filter on jobs; without a filter, jobs count however they ended.
 */
const isCompleted = ({ end }: SeasoningJob | WokJob) => end === 'completed'

/**
 * Bodies that already have from, to and the store ids go straight to the history functions; the
 * others pass through ofRange first.
 */
export const cookStatistics: Handlers = {
  'POST /catering-report/app/dataStatistic/staticData': answers<Api['getStaticData']>((call) => {
    const period = ofRange(call.body)
    // The list of dishes is taken out, so that only the totals go into the answer.
    const { dishes: _, ...figures } = cookFigures(machineDaysIn(call, period))
    return { ...figures, cookTimesPerDay: perDay(call, period, figures.cookTimes) }
  }),
  'POST /catering-report/app/dataStatistic/staticGraph/cook': cookDays,
  'POST /catering-report/app/homePageStatistic/staticGraph/cook': cookDays,
  'POST /catering-report/app/homePageStatistic/staticGraph/listRecipeCopiesPerDay': answers<Api['getCookAnalysisCookNum']>((call) => {
    // The bounds are turned into milliseconds, which the day functions calculate with; the spread
    // keeps the rest of the body, such as the stores.
    const period = { ...call.body, from: new Date(call.body.from).getTime(), to: new Date(call.body.to).getTime() }
    return dayRows(call, period, (machineDays) => ({ cookSpecCopies: cookFigures(machineDays).cookSpecCopies })).reverse()
  }),
  'POST /catering-report/app/dataStatistic/staticGraph/store': answers<Api['getStaticGraphStoreData']>((call) => {
    // Stores without runs are dropped before paging, so they take up no places. The store analysis
    // below keeps them.
    const rows = storeRows(call, ofRange(call.body)).filter(({ cookTimes }) => cookTimes)
    return pageFrom1(rows, { page: call.body.pageNo, size: call.body.pageSize })
  }),
  'POST /catering-report/app/dataStatistic/statisticAnalysis/store': answers<Api['getStatisticAnalysisStoreData']>((call) =>
    storeRows(call, ofRange(call.body)),
  ),
  'POST /catering-report/app/dataStatistic/statisticAnalysis/device': answers<Api['getDeviceStatisticData']>((call) => {
    const period = ofRange(call.body)
    // Grouped by cgid, the same key that the rows below look up; the two have to match or a
    // machine would seem idle.
    const daysOfMachine = groupedBy(call, period, ({ device }) => device.cgid)
    const rows = machinesOf(call, period).map((device) => {
      const { cookTimes, cookRecipeNum, cookDays } = cookFigures(daysOfMachine(device.cgid))
      const { productName, productNameDesc } = products[device.model]
      return {
        ...{ deviceCgid: device.cgid, deviceAlias: device.alias, productName, productNameDesc, cookTimes, cookRecipeNum, cookDays },
        storeName: storeNameOf(call.world, device),
        cookTimesPerDay: perDay(call, period, cookTimes),
      }
    })
    return largestFirst(rows, 'cookTimes')
  }),
  'POST /catering-report/app/costStat/store/energy/query': answers<Api['getEnergyCostData']>((call) => {
    const period = ofRange(call.body)
    // A single day is shown by slots, with a statTime such as 08:00-10:00. Longer periods are
    // shown by day, and statTime is then the start of the day.
    if (daysBetween(call, period.from, period.to).length === 1) return energyByHours(call, period)
    return dayRows(call, period, energyFigures).map(({ eventDate, ...energy }) => ({ statTime: eventDate, ...energy }))
  }),
  'POST /catering-report/app/ingredient/statistic/query': consumptionRank(0),
  'POST /catering-report/app/seasoning/statistic/query': consumptionRank(1),
  'POST /catering-report/app/homePageStatistic/staticGraph/recipeRank': answers<Api['getRecipeRank']>((call) =>
    recipePage(call, call.body, 'cookTimes'),
  ),
  'POST /catering-report/app/homePageStatistic/staticGraph/recipeCopiesRank': answers<Api['getRecipeRank']>((call) =>
    recipePage(call, call.body, 'cookSpecCopies'),
  ),
  'POST /catering-report/app/cook/record/recipe/query': answers<Api['getRecipeRecord']>((call) =>
    recipePage(call, call.body, call.body.sortWord),
  ),
  'POST /catering-report/app/cook/record/recipe/spec/list': answers<Api['getRecipeSpecRecord']>((call) => {
    // The ids are compared as text, since one side may be a number and the other a string. An
    // unknown recipe gives an empty list, not a refusal.
    const specs = cookFigures(machineDaysIn(call, call.body))
      .dishes.filter(({ recipe }) => String(recipe.recipeId) === String(call.body.recipeId))
      .map(({ spec, cookTimes, cookSpecCopies }) => ({ specId: String(spec.specId), specName: spec.specName, cookTimes, cookSpecCopies }))
    return largestFirst(specs, call.body.sortWord)
  }),
}

export const upkeepStatistics: Handlers = {
  'POST /catering-report/merchantApp/myMerchantUpkeepStatisic/countByTimePeriod': answers<Api['getCountByTimePeriod']>((call) => {
    const { type } = call.body
    // No type, or 0, counts each job; 1 counts the completed ones and any other value those that
    // ended differently. With type 2 a completed job gives true === false and is left out.
    return upkeepFigures(machineDaysIn(call, ofUpkeep(call.body)), (job) => !type || isCompleted(job) === (type === 1))
  }),
  'POST /catering-report/app/cook/record/wokUpkeep/wokWashTimesAnalysis/query': answers<Api['queryWorkWashAnalysisData']>((call) =>
    dayRows(call, ofUpkeep(call.body), (machineDays) => ({
      finishedCookTimes: cookFigures(machineDays).successCookTimes,
      finishedWokWashTimes: upkeepFigures(machineDays, isCompleted).wokWashTimes,
    })),
  ),
  'POST /catering-report/app/cook/record/wokUpkeep/wokMaintainTimesAnalysis/query': answers<Api['queryWokMainTimesAnalysisData']>((call) =>
    dayRows(call, ofUpkeep(call.body), (machineDays) => ({
      wokMaintainTimes: upkeepFigures(machineDays).wokMaintainTimes,
      finishedWokMaintainTimes: upkeepFigures(machineDays, isCompleted).wokMaintainTimes,
    })),
  ),
  'POST /catering-report/merchantApp/myMerchantIngrUpkeepStatisic/countByTimePeriod': answers<Api['getCountByTimePeriodData']>((call) =>
    dayRows(call, ofUpkeep(call.body), (machineDays) => {
      // Only completed jobs are added up, which is what the success fields in the answer stand
      // for.
      const done = upkeepFigures(machineDays, isCompleted)
      return {
        seasoningTestSuccessNum: done.seasoningTestNum,
        seasoningAdjustSuccessNum: done.seasoningAdjustNum,
        seasoningInspectSuccessNum: done.seasoningInspectNum,
      }
    }),
  ),
}
