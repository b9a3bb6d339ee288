/*
 * Answers the queries for report figures and runs their export to a spreadsheet. The figures are
 * computed on each request by the listings, which are wrapped here for sorting. An export goes
 * through three requests: the first starts a task, the second asks for its state, and the third
 * fetches the file from storage. They are tied together by the key under which the task leaves a
 * function in exportedReports and which also ends the file's address.
 */
import type { DetailField, queryDataReportDetail, queryDataReportDetailList, ReportQuery } from '@/services/reports'
import type { createDataReportExportTask, queryDataReportExportTask } from '@/services/tasks'

import { answers, Refusal, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { sendFile } from '../frame/files'
import { membershipOf } from '../merchants/scope'
import { originOf, ports } from '../settings'
import { merchantTaskOf, tasksOf } from '../tasks/family'
import { startTask } from '../tasks/runner'
import { energyByDays, energyRows, type Listing, periodOf, recipeRows, storeRows, totalsOf, upkeepRows } from './figures'
import { type Message, messageHandlers } from './messages'
import { type ExportParam, spreadsheetOf } from './spreadsheet'

/**
 * Extends the world's records by declaration merging, so that these fields are typed wherever the
 * world is used. Their starting values are in the family's records below, and the two must name
 * the same fields.
 */
declare module '../frame/world' {
  interface Records {
    /** Sent to every user of a merchant, beside the messages of each week and month. */
    addedMessages: Message[]
    /** By user, space and message. */
    readTimes: Map<string, number>
    /** The files of finished exports by their keys; each is written when it is fetched. */
    exportedReports: Map<string, () => Promise<Buffer>>
  }
}

const EXPORT_TIME = 6500
const SPREADSHEET = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/**
 * Wraps a listing so that its rows come sorted by a field of the caller's choice. A missing figure
 * counts as 0, so in ascending order it stands before a 5. Any direction other than ASC sorts
 * downwards, and equal rows keep the listing's order.
 */
const sorted = (rowsOf: Listing) =>
  answers<typeof queryDataReportDetailList, ReportQuery & { sort: DetailField; direction: string }>((call) => {
    const { sort, direction } = call.body
    return rowsOf(call, call.body).sort((one, other) => ((one[sort] ?? 0) - (other[sort] ?? 0)) * (direction === 'ASC' ? 1 : -1))
  })

const startExport = answers<typeof createDataReportExportTask>((call) => {
  const { world, body } = call
  // The parameters arrive as a JSON string inside the body and name a merchant themselves, so that
  // merchant is compared with the caller's space before anything is started.
  const param = JSON.parse(body.taskParam) as ExportParam
  if (param.merchantId !== membershipOf(call).spaceId) throw new Refusal(403, '无权访问该商家')
  // The result isn't kept. The call stands ahead of startTask so that a period it throws on never
  // becomes a task.
  periodOf(param)
  // The new id keeps exports apart that share the same file name.
  const key = `${world.newId()}/数据报告 导出.xlsx`
  startTask(call, {
    taskName: body.taskName,
    taskType: body.taskType,
    param,
    items: [key],
    pace: EXPORT_TIME,
    nameOf: () => body.taskTitle,
    // Stores a function, not the bytes, so each download builds the spreadsheet again from the
    // parameters given at the start. The void keeps the map that set returns from becoming the
    // result of run.
    run: () => void world.exportedReports.set(key, () => spreadsheetOf(call, param)),
    extend: () => ({ url: `${originOf(ports.storage)}/exports/${key}` }),
  })
  // Reads the front of the task list, so it depends on startTask having put the new task there
  // before it returns.
  return { taskId: merchantTaskOf(call, world.tasks.all[0]!).taskId }
})

/** The weekly and monthly reports, which are computed from the history, with their messages and exports. */
export const reports: Family = {
  records: { addedMessages: () => [], readTimes: () => new Map(), exportedReports: () => new Map() },
  business: [
    messageHandlers,
    {
      'POST /catering-report/app/dataReport/get': answers<typeof queryDataReportDetail, ReportQuery>((call) => totalsOf(call, call.body)),
      'POST /catering-report/app/dataReport/queryStore': sorted(storeRows),
      'POST /catering-report/app/dataReport/queryStoreEnergy': sorted(energyRows),
      'POST /catering-report/app/dataReport/queryRecipe': sorted(recipeRows),
      'POST /catering-report/app/dataReport/queryStoreUpkeep': sorted(upkeepRows),
      'POST /catering-report/app/dataReport/queryEnergy': answers<typeof queryDataReportDetailList, ReportQuery>((call) =>
        energyByDays(call, call.body),
      ),
      'POST /task-backend/app/task/create': startExport,
      'GET /task-backend/app/task/get': answers<typeof queryDataReportExportTask>((call) => {
        // The search covers just the tasks that tasksOf gives for this caller, and compares ids in
        // the form that merchantTaskOf hands out, the same that the start of the export returned.
        const task = tasksOf(call).find((one) => merchantTaskOf(call, one).taskId === call.query.taskId)
        if (!task) throw new Refusal(4040, '任务不存在')
        const state = merchantTaskOf(call, task)
        // A reason is given only for a failed task with a recorded breakdown, in the caller's
        // language.
        return { ...state, reason: state.taskState === 'TASK_STATUS_ERROR' && task.breakdown ? call.say(task.breakdown.reason) : null }
      }),
    },
  ],
  storage: {
    'GET /exports/*': serves(async (call) => {
      // The wildcard is the part after /exports/ and must equal the whole key, its slash included.
      // For an unknown key nothing is called, and sendFile receives undefined in place of a file.
      const bytes = await call.world.exportedReports.get(call.wildcards[0] ?? '')?.()
      return sendFile(call, bytes && { bytes, type: SPREADSHEET })
    }),
  },
  english: {
    消息不存在: 'This message does not exist',
    报告周期无效: 'The report has no valid period',
    数据量过大: 'There is too much data',
    名称: 'Name',
    合计: 'Total',
    环比: 'MoM',
    同比: 'YoY',
    门店明细: 'Stores',
    能耗明细: 'Energy',
    菜谱明细: 'Recipes',
    保养明细: 'Upkeep',
    烹饪次数: 'Cooking runs',
    烹饪份数: 'Portions',
    烹饪菜谱数: 'Recipes cooked',
    能耗消耗: 'Energy used',
    精度校准: 'Calibrations',
    精度测试: 'Precision tests',
    设备养锅: 'Wok upkeep',
    管道清洗: 'Pipe cleanings',
    活跃设备: 'Active devices',
    烹饪能耗: 'Cooking energy',
    全天能耗: 'Whole-day energy',
    精度校准次数: 'Calibrations',
    精度测试次数: 'Precision tests',
    养锅次数: 'Wok upkeep runs',
  },
}
