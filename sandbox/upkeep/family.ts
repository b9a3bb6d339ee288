/*
 * Answers the app's queries for seasoning jobs, reminders and wok jobs. Each list takes the
 * machine days of the wanted period and stores, expands them into jobs or reminders, filters
 * those, and lets newestFirst sort, page and shape them. Nothing is stored here: the records are
 * derived from the history on each call, and the detail query finds a job again by the id that the
 * list gave out.
 */
import type * as calls from '@/services/upkeep'

import { type Device, products, storeNameOf } from '../devices/records'
import { answers, type Call, type Handlers } from '../frame/answers'
import type { Family } from '../frame/family'
import { pageFrom0 } from '../frame/paging'
import { findById, machineDaysIn, type Period } from '../history/history'
import { idOf, type MachineDay, SEASONING_JOB, seasoningJobsOf, wokJobsOf } from '../history/machineDay'
import { detailsOf } from './jobDetails'
import { remindersOf, WOK_SEASONING } from './reminders'

/**
 * The two lists number the same outcomes differently: completed is 2 for seasoning jobs but 0 for
 * wok jobs. Filters and answers of a list must use the same table.
 */
const SEASONING_STATE = { byHand: 0, abnormal: 1, completed: 2 }
const WOK_STATE = { completed: 0, byHand: 1, abnormal: 2 }

/** An empty filter restricts nothing. */
const allows = <T>(wanted: T[] | null | undefined, value: T) => !wanted?.length || wanted.includes(value)
/**
 * Only null and undefined lift the restriction, so a wanted 0 still filters. Number() lets the
 * timing arrive as a string too.
 */
const isTiming = (wanted: calls.UpkeepTiming | null | undefined, timing: number) => wanted == null || Number(wanted) === timing

/**
 * Filters by machine before any jobs are made. The alias matches as a part of the name, and a
 * missing one becomes '', which every name includes.
 */
function machineDaysOf(call: Call, period: Period, alias: string | undefined, productKeys: string[] | undefined): MachineDay[] {
  const isWanted = ({ device }: MachineDay) => device.alias.includes(alias ?? '') && allows(productKeys, products[device.model].productKey)
  return machineDaysIn(call, period).filter(isWanted)
}

/**
 * Sorts the given array in place, so callers must pass one of their own; here it is always the
 * fresh result of a filter.
 */
function newestFirst<Row, Shown>(
  call: Call<{ page: number; size: number }>,
  rows: Row[],
  timeOf: (row: Row) => number,
  show: (row: Row) => Shown,
) {
  // Sorting has to come before paging, or each page would be in order only within itself.
  const page = pageFrom0(
    rows.sort((one, other) => timeOf(other) - timeOf(one)),
    call.body,
  )
  // Only the rows of the requested page are turned into what the app sees.
  return { ...page, content: page.content.map(show) }
}

const startOf = ({ startedAt }: { startedAt: number }) => startedAt

function factsOf(device: Device) {
  const { productName, productNameDesc } = products[device.model]
  return { deviceAlias: device.alias, productName, productNameDesc }
}

/** Where the machine stood then. */
const storeOf = ({ world }: Call, { device, storeId }: Pick<MachineDay, 'device' | 'storeId'>) => storeNameOf(world, { ...device, storeId })

const handlers: Handlers = {
  'POST /catering-report/ods/ingr/upkeep/merchantAppQuery': answers<typeof calls.getSeasoningMaintainRecord>((call) => {
    const { upkeepStartTime: from, upkeepEndTime: to, stores, deviceAlias, pks, states, upkeepTypes, upkeepTiming } = call.body
    // The stores go to machineDaysIn as they are, without allows: an empty list of states
    // restricts nothing, but the test beside this expects an empty list of stores to find nothing.
    const jobs = machineDaysOf(call, { from, to, storeIds: stores }, deviceAlias, pks)
      .flatMap(seasoningJobsOf)
      .filter((job) => allows(states, SEASONING_STATE[job.end]) && allows(upkeepTypes, job.type) && isTiming(upkeepTiming, job.timing))
    // Start times are in milliseconds and durations in seconds, hence the factor 1000: a job of 90
    // seconds ends 90,000 after its start.
    return newestFirst(call, jobs, startOf, (job) => ({
      ...factsOf(job.device),
      recordId: idOf(job),
      store: storeOf(call, job),
      upkeepType: job.type,
      state: SEASONING_STATE[job.end],
      upkeepStartTime: job.startedAt,
      upkeepEndTime: job.startedAt + job.seconds * 1000,
      upkeepTimes: job.seconds,
      upkeepTiming: job.timing,
    }))
  }),

  'GET /catering-report/ods/ingr/upkeep/merchantAppGet': answers<typeof calls.getMaintainRecordDetail>((call) => {
    // The id is the recordId of the seasoning list, so the search must expand the history with the
    // same seasoningJobsOf.
    const job = findById(call, call.query.id, seasoningJobsOf)
    return {
      ...factsOf(job.device),
      store: storeOf(call, job),
      upkeepTiming: job.timing,
      ...detailsOf(job, call.say),
    }
  }),

  'POST /catering-report/ods/ingredient/remind/merchantAppQuery': answers<typeof calls.getMaintainRemindRecord>((call) => {
    const { remindStartTime: from, remindEndTime: to, storeList, deviceAlias, pkList, stateList, upkeepTypeList } = call.body
    // Reminders carry their type and state as the numbers that the app filters by, so no table is
    // needed here.
    const reminders = machineDaysOf(call, { from, to, storeIds: storeList }, deviceAlias, pkList)
      .flatMap(remindersOf)
      .filter(({ state, type }) => allows(stateList, state) && allows(upkeepTypeList, type))
    // A reminder whose job hasn't started, or that nobody heeded, has no job, and its start and
    // duration are null. The type decides the rest: wok seasoning names no slots, and only pipe
    // cleaning threatens to disable recipes.
    return newestFirst(
      call,
      reminders,
      ({ remindedAt }) => remindedAt,
      ({ id, device, storeId, type, state, remindedAt, job }) => ({
        ...factsOf(device),
        recordId: id,
        store: storeOf(call, { device, storeId }),
        upkeepType: type,
        state,
        taskObject: type === WOK_SEASONING ? null : call.say(type === SEASONING_JOB.solidPipeCleaning ? '固体料位' : '全部料位'),
        punishMeasuresDesc: call.say(type === SEASONING_JOB.pipeCleaning ? '超时24小时后禁用菜谱' : '仅提醒'),
        remindTime: remindedAt,
        upkeepStartTime: job?.startedAt ?? null,
        timeCost: job?.seconds ?? null,
      }),
    )
  }),

  'POST /catering-report/ods/wok/upkeep/merchantAppQuery': answers<typeof calls.获取锅保养记录>((call) => {
    const { startTimeFrom: from, startTimeTo: to, deviceAliasLike, productKeys, states, upkeepTypes, upkeepTiming } = call.body
    // Nulls are dropped from the list, but a missing list stays undefined. The two differ: [null]
    // becomes an empty list, which still restricts the stores.
    const storeIds = call.body.storeIds?.filter((id) => id !== null)
    const jobs = machineDaysOf(call, { from, to, storeIds }, deviceAliasLike, productKeys)
      .flatMap(wokJobsOf)
      .filter((job) => allows(states, WOK_STATE[job.end]) && allows(upkeepTypes, job.type) && isTiming(upkeepTiming, job.timing))
    // Only a range names a burner, and its jobs alternate between two by their index: index 2
    // gives 1号炉头, index 3 gives 2号炉头.
    return newestFirst(call, jobs, startOf, (job) => ({
      ...factsOf(job.device),
      id: idOf(job),
      storeName: storeOf(call, job),
      stoveCodeName: job.device.model === 'range' ? call.say(`${1 + (job.index % 2)}号炉头`) : null,
      upkeepType: job.type,
      state: WOK_STATE[job.end],
      startTime: job.startedAt,
      timeCost: job.seconds,
      upkeepTiming: job.timing,
    }))
  }),
}

/** The lists of upkeep jobs and reminders, all read from the machines' history. */
export const upkeep: Family = {
  business: handlers,
  english: {
    开机保养: 'At start-up',
    关机保养: 'At shut-down',
    定期保养: 'Scheduled',
    手动发起: 'Started by hand',
    '{}号料位': 'Slot {}',
    '{}号炉头': 'Burner {}',
    固体料位: 'Slots for solids',
    全部料位: 'All slots',
    '超时{}小时后禁用菜谱': 'Recipes are disabled when it is {} hours overdue',
    仅提醒: 'Reminder only',
  },
}
