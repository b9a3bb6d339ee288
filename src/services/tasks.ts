import { dayjs } from '@/core/dates'

import type { PageEnvelope } from './http/businessRequest'
import { ask, change } from './http/calls'

export const TASK_STATUS_DONE = 'TASK_STATUS_DONE'
export const TASK_STATUS_ERROR = 'TASK_STATUS_ERROR'

export const CONVERSION_TASK = 'merchant-recipe-batch-convK5-app'
const PURCHASE_TASK = 'merchant-recipe-batch-buy'

/** The servers name a purchase with "-app" at its end, or without. */
export const isPurchase = ({ taskName }: MerchantTask) => taskName === PURCHASE_TASK || taskName === `${PURCHASE_TASK}-app`

/** How long a call that starts a task may take: after a time-out the user could only start a second task. */
export const STARTING_TIME = 60_000

type Id = number | string

/** What a call that starts a task answers. 0 is a task's id like any other. */
export type StartedTask = { merchantTaskId?: Id | null } | null

/** What a task was started with. */
export type TaskParam = {
  recipes?:
    | {
        recipeId: Id
        recipeName?: string | null
        specs?: { specId: Id; specName?: string | null }[] | null
        recipeImage?: string | null
        combinationName?: string | null
      }[]
    | null
}

/** How the single items of a task have ended. */
export type TaskExtend = {
  /** Where the file of an export lies; not percent-encoded. */
  url?: string | null
  /** Conversions and purchases tell id and reason, shares and copies the name. */
  failRecipes?: { recipeId?: Id | null; failReason?: string | null; name?: string | null }[] | null
  failSpecs?: { specId: Id; failReason?: string | null }[] | null
  successRecipeIds?: Id[] | null
  successSpecIds?: Id[] | null
  /** Goods that a purchase has not added; `deviceProduct` is the combination's name. */
  failDetails?:
    | {
        goodsId?: Id | null
        recipeName?: string | null
        recipeImage?: string | null
        deviceProduct?: string | null
        reason?: string | null
      }[]
    | null
}

export type TaskResponse = {
  /** Items handled so far, well or not. */
  execute?: number | null
  success?: number | null
  fail?: number | null
  total?: number | null
  /** As a rule JSON text. */
  extend?: string | TaskExtend | null
}

/** Long work of the server, such as a conversion or an export. It runs until its state is one of the two above. */
export type MerchantTask = {
  merchantTaskId?: Id | null
  taskId?: string | null
  taskName?: string | null
  taskType?: string | null
  taskState?: string | null
  operationTime?: number | null
  /** Both are as a rule JSON text. */
  taskParam?: string | TaskParam | null
  taskResponse?: string | TaskResponse | null
}

export const getProgress = (merchantTaskId: Id) =>
  ask<MerchantTask | null>('/task-backend/merchant/task/get', { params: { merchantTaskId } })

export type TaskQuery = {
  taskStates?: string[]
  taskType?: string
  merchantId?: string
  fromTime?: number
  toTime?: number
  taskNames?: string[]
}

/** The conversions and purchases of recipes of today and the six days before. */
export const recentTasksOf = (merchantId: string): TaskQuery => ({
  taskType: 'BATCH',
  merchantId,
  fromTime: dayjs().subtract(6, 'day').startOf('day').valueOf(),
  toTime: dayjs().endOf('day').valueOf(),
  taskNames: [CONVERSION_TASK, PURCHASE_TASK],
})

export const countMyTask = (data: TaskQuery) => ask<{ taskCount: number }>('/task-backend/merchant/task/countMyTask', { data })

export const queryMyTask = (data: TaskQuery & { page: number; size: number }) =>
  ask<PageEnvelope<MerchantTask>>('/task-backend/merchant/task/queryMyTask', { data })

/** `taskParam` is JSON text. */
export type DataReportExportTask = { taskName: string; taskTitle: string; taskType: 'EXPORT'; taskParam: string }

export const createDataReportExportTask = (data: DataReportExportTask) =>
  change<Pick<MerchantTask, 'taskId'> | null>('/task-backend/app/task/create', { data })

export const queryDataReportExportTask = (params: { taskId: string }) =>
  ask<(MerchantTask & { reason?: string | null }) | null>('/task-backend/app/task/get', { params })
