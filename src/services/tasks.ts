import { businessRequest, type PageEnvelope } from './http/businessRequest'

/** A batch task of the merchant, such as a conversion or an export. */
export type MerchantTask = { merchantTaskId: string; taskState: number; taskName: string; taskType?: string; response?: string }

export const getProgress = (merchantTaskId: string) =>
  businessRequest<MerchantTask>('/task-backend/merchant/task/get', { params: { merchantTaskId } })

export type TaskQuery = {
  taskStates?: string[]
  taskType?: string
  merchantId?: string
  fromTime?: number
  toTime?: number
  taskNames?: string[]
}

export const countMyTask = (data: TaskQuery) =>
  businessRequest<{ taskCount: number }>('/task-backend/merchant/task/countMyTask', { method: 'POST', data })

export const queryMyTask = (data: TaskQuery & { page: number; size: number }) =>
  businessRequest<PageEnvelope<MerchantTask>>('/task-backend/merchant/task/queryMyTask', { method: 'POST', data })
