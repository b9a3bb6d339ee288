/*
 * Answers requests for cooking records and counts. Single runs come from `runsOf` and are put into
 * the API's form by `taskOf`, while counts go through the figures. The list gives each run an id
 * made by `idOf`, and the detail request passes it to `findById`, which derives the run again, so
 * no record has to be stored between the two.
 */
import type * as records from '@/services/cookRecords'

import { products, storeNameOf } from '../devices/records'
import { answers, type Handlers } from '../frame/answers'
import { pageFrom0 } from '../frame/paging'
import type { World } from '../frame/world'
import { byDate, cookFigures, portionsOf, recipeFigures, rounded } from './figures'
import { type Asker, daysOf, findById, machineDaysIn } from './history'
import { energyOf, idOf, RUN, type Run, runsOf } from './machineDay'
import { dayRows, storeRows } from './statisticHandlers'
import { isCancelledByUser, timelineOf } from './timeline'

type Api = typeof records

/**
 * The store is the one where the run took place, even if the machine has moved since. A waiting
 * run has no start time, and neither a waiting nor a cooking one has a time cost. Every terminated
 * run that the user didn't cancel is reported as overheated.
 */
function taskOf(world: World, run: Run): records.CookTask {
  const { device, storeId, dish, status } = run
  const { productName, productNameDesc } = products[device.model]
  return {
    id: idOf(run),
    taskId: idOf(run),
    merchantId: device.merchantId,
    deviceCgid: device.cgid,
    recipeName: dish.recipe.recipeName,
    recipeVersion: `V${1 + (dish.recipe.recipeId % 3)}`,
    specName: dish.spec.specName,
    specValue: dish.spec.specValue && Math.round(dish.spec.specValue * 1000),
    status,
    failReason: isCancelledByUser(run) ? 'COOKTASK_USERCANCEL' : status === RUN.terminated ? 'COOKTASK_OVERHEAT' : null,
    productTypeDesc: productName,
    productNameDesc,
    storeName: storeNameOf(world, { ...device, storeId }),
    deviceAlias: device.alias,
    stoveCodeName: device.model === 'range' ? `${1 + (run.index % 2)}号炉头` : null,
    cookTime: status === RUN.waiting ? null : run.startedAt,
    timeCost: status === RUN.waiting || status === RUN.cooking ? null : run.milliseconds,
    recipeTimeCost: dish.seconds * 1000,
  }
}

/**
 * Each span is counted by itself, so a run in two overlapping spans counts in both.
 */
const countsIn = (call: Asker, spans: records.TimeSpan[], storeIds?: string[]) =>
  spans.map((span) => ({ from: span.from, cookTimes: cookFigures(machineDaysIn(call, { ...span, storeIds })).cookTimes }))

const atStore = ({ storeId, from, to }: records.TimeSpan & { storeId: string }) => ({ from, to, storeIds: [storeId] })

export const cookRecords: Handlers = {
  'POST /catering-report/ods/cook/task/toB/merchantAppQuery': answers<Api['getCookTask']>((call) => {
    const { addStartTime: from, addEndTime: to, storeIds, productKeys, statusList, page, size } = call.body
    // An empty or missing list filters nothing.
    const isWanted = ({ device, status }: Run) =>
      (!statusList?.length || statusList.includes(status)) &&
      (!productKeys?.length || productKeys.includes(products[device.model].productKey))

    // A chain cooks tens of thousands of runs a month: those beyond the page are only counted.
    const on = byDate(call, { from, to, storeIds })
    // Holds the newest runs from the first page up to the one asked for, not that page alone.
    const runs: Run[] = []
    let total = 0
    // Newest day first. Days don't overlap, so sorting within each one puts the whole list in
    // order.
    for (const { date } of daysOf(call, { from, to }).reverse()) {
      const ofDay = on(date).flatMap((machineDay) => runsOf(machineDay).filter(isWanted))
      // For page 2 of size 20, whole days are added until at least 60 runs have been counted;
      // older days only raise the total.
      if (total < (page + 1) * size) for (const run of ofDay.sort((one, other) => other.startedAt - one.startedAt)) runs.push(run)
      total += ofDay.length
    }
    // With 45 runs and size 20 there are 3 pages, and page 2, counted from 0, is the last.
    const totalPages = Math.ceil(total / size)
    // Only the content is taken from here: `runs` may stop early, so the totals come from `total`.
    const content = pageFrom0(runs, call.body).content.map((run) => taskOf(call.world, run))
    return { content, totalElements: total, totalPages, last: page + 1 >= totalPages, number: page }
  }),
  'POST /catering-report/ods/cook/task/process/toB/merchantAppQuery': answers<Api['cookRecordDetail']>((call) => {
    // Refuses an id whose machine or run the account can't see.
    const run = findById(call, call.body.taskId, runsOf)
    // Energy is given only for ended runs, and never for a stove.
    const isReported = run.status !== RUN.waiting && run.status !== RUN.cooking && run.device.model !== 'stove'
    return {
      specCopies: run.status === RUN.done ? portionsOf(run.dish) : null,
      energyCost: isReported ? rounded(energyOf(run), 3) : null,
      cookProcess: timelineOf(run, call.world.now(), call.say),
    }
  }),
  'POST /catering-report/merchantApp/myMerchantCookStatisic/v2/countByMultiTime': answers<Api['getMerchantCookStatistic']>((call) =>
    countsIn(call, call.body.timeList, call.body.storeIds),
  ),
  'POST /catering-report/merchantApp/myStoreCookStatisic/countByMultiTime': answers<Api['getStoreCookStatistic']>((call) =>
    countsIn(call, call.body.timeList, [call.body.storeId]),
  ),
  'POST /catering-report/merchantApp/myCookStatisic/v3/countByStore': answers<Api['getMerchantCookList']>((call) => ({
    storeStatistic: storeRows(call, call.body),
    totalCookTimes: cookFigures(machineDaysIn(call, call.body)).cookTimes,
  })),
  'POST /catering-report/merchantApp/myCookStatistic/countByStoreRecipe': answers<Api['getStoreCookList']>((call) =>
    recipeFigures(machineDaysIn(call, atStore(call.body))),
  ),
  'POST /catering-report/merchantApp/myCookStatistic/countByDate': answers<Api['getStoreCookListOfDate']>((call) =>
    dayRows(call, atStore(call.body), (machineDays) => ({ cookTimes: cookFigures(machineDays).cookTimes })).reverse(),
  ),
}
