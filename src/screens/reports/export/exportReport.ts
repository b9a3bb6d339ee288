import { delay } from '@/core/delay'
import { EndedError, Failure } from '@/core/Failure'
import type { ParamsOf } from '@/core/navigation'
import { getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { beginWork, endWork } from '@/screens/recipes/shared/serverWork'
import { extendOf, isTaskCompleted, TASK_POLLING_INTERVAL } from '@/screens/recipes/shared/taskProgress'
import { dateTypeOf } from '@/services/reports'
import {
  createDataReportExportTask,
  type DataReportExportTask,
  queryDataReportExportTask,
  TASK_STATUS_DONE,
  TASK_STATUS_ERROR,
} from '@/services/tasks'

import { downloadFileByTarget, type DownloadResult } from './exportedFile'
import { buildReportExportRemoteUrl, getDefaultReportExportTarget } from './exportTarget'
import { saveExportPathHistory } from './pathHistory'
import { resolveExportOrgsText } from './resolveExportOrgsText'

type Order = ParamsOf<'ReportExport'>

const LONGEST_EXPORT = 300_000

export const exportTitleOf = ({ reportTitle, periodText }: Order) => `${reportTitle || translate('数据报告')}(${periodText ?? ''})`

function taskOf(order: Order): DataReportExportTask {
  const { merchantId, reportType, startDate: from, endDate: to } = order
  const { allStoreIds, appTreeHandler } = getState().org!
  const storeIds = order.storeIds?.length ? order.storeIds : allStoreIds
  const [orgs, title] = [resolveExportOrgsText(appTreeHandler, storeIds), exportTitleOf(order)]
  return {
    taskName: 'report-app-data-report-export',
    taskTitle: title,
    taskType: 'EXPORT',
    taskParam: JSON.stringify({ merchantId, dateType: dateTypeOf(reportType), storeIds, to, from, orgs, title }),
  }
}

async function create(task: DataReportExportTask): Promise<string> {
  const { code, msg, data } = await createDataReportExportTask(task)
  if (code !== 0 || !data?.taskId) throw new Failure(msg || translate('创建导出任务失败'))
  return data.taskId
}

/** Has the server make the file, and gives its link. Who leaves and returns goes on with a task that still runs; else another begins. */
async function runTask(task: DataReportExportTask, isShown: () => boolean): Promise<string> {
  /** It was begun by a screen that has been left since. */
  let isLeftOver = true
  const work = beginWork(create, task, () => {
    isLeftOver = false
    return create(task)
  })
  const taskId = await work.answer

  const deadline = Date.now() + LONGEST_EXPORT
  try {
    while (isShown()) {
      if (Date.now() >= deadline) throw new Failure(translate('导出超时，请重试'))
      const { code, msg, data } = await queryDataReportExportTask({ taskId })
      if (code !== 0) throw new Failure(msg || translate('查询导出状态失败'))
      if (isLeftOver && isTaskCompleted(data?.taskState)) {
        endWork(work)
        return await runTask(task, isShown)
      }
      isLeftOver = false
      if (data?.taskState === TASK_STATUS_ERROR) throw new Failure(data.reason)
      if (data?.taskState === TASK_STATUS_DONE) {
        const { url } = extendOf(data)
        if (!url) throw new Failure(translate('导出链接为空'))
        return url
      }
      await delay(TASK_POLLING_INTERVAL)
    }
    throw new EndedError()
  } finally {
    if (isShown()) endWork(work)
  }
}

/** The names of the files that are on their way to the phone, some for screens that have been left. */
const underWay = new Set<string>()

/** A file that comes late would take the place of a newer one of its name. */
function freeNameLike(fileName: string) {
  let name = fileName
  for (let copy = 2; underWay.has(name); copy++) name = fileName.replace(/(?=\.\w+$)|$/, `(${copy})`)
  return name
}

type Watcher = { isShown: () => boolean; onDownload: () => void }

/** Brings a report onto the phone as a spreadsheet. It is given up once its screen is left, unless the download has begun. */
export async function exportReport(order: Order, { isShown, onDownload }: Watcher): Promise<DownloadResult> {
  const { reportId, reportType, startDate, endDate, fileName } = order
  if (!reportId || !reportType || !startDate || !endDate || !fileName) throw new Failure(translate('导出参数错误'))

  const url = await runTask(taskOf(order), isShown)
  if (!isShown()) throw new EndedError()
  onDownload()
  const name = freeNameLike(fileName)
  const target = order.target ?? getDefaultReportExportTarget(name)
  underWay.add(name)
  const file = await downloadFileByTarget(buildReportExportRemoteUrl(url), target, name).finally(() => underWay.delete(name))
  const entry = { label: file.label, path: file.path ?? target.path, uri: file.uri ?? target.uri, source: target.source }
  // The file is there, whether or not its place can be remembered.
  await saveExportPathHistory(entry).catch(() => {})
  return file
}
