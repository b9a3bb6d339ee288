import { ask, change } from './http/calls'

/** The number of unread report messages between two times, in milliseconds. */
export const queryMessageCenterUnreadCount = (params: { merchantId: string; from: number; to: number }) =>
  ask<{ count?: number | null } | null>('/catering-push/app/message/center/getUnreadCount', { params })

export type MessageRow = {
  id: string | number
  /** 0 tells of a weekly report, any other of a monthly one. */
  bizType?: number | null
  /** JSON text with the report's `fromDate` and `toDate`. */
  params?: string | null
  pushTime?: string | number | null
  readTime?: string | number | null
  /** 1 is read. */
  readStatus?: number | null
}

/** Without `last`, `totalPages` and `pageNo` it holds all messages, whatever page was asked for. */
export type MessagePage = {
  content?: MessageRow[] | null
  list?: MessageRow[] | null
  last?: boolean | null
  totalPages?: number | null
  pageNo?: number | null
  totalElements?: number | null
}

/** Pages count from 0. */
export const queryUserMessage = (data: { from: number; merchantId: string; page: number; size: number; to: number; readStatus: 0 | 1 }) =>
  ask<MessagePage | null>('/catering-push/app/message/center/queryUserMessage', { data })

export const markReportMessageRead = ({ reportId }: { reportId: MessageRow['id'] }) =>
  ask<null>('/catering-push/app/message/center/readMessage', { data: { id: reportId } })

export const markAllReportMessageRead = (data: { merchantId: string }) =>
  change<null>('/catering-push/app/message/center/readAllMessage', { data })
