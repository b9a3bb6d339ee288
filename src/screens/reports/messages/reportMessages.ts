import { dayjs } from '@/core/dates'
import { delay } from '@/core/delay'
import { safeJsonParse } from '@/screens/recipes/shared/taskProgress'
import { dataOf } from '@/services/http/dataOf'
import { stayInSession } from '@/services/http/session'
import { markReportMessageRead, type MessagePage, type MessageRow, queryUserMessage } from '@/services/messages'
import type { ReportType } from '@/services/reports'

import { formatDisplayTime, toPeriodName } from '../periods'

export type ReadStatus = 'unread' | 'read'

export type ReportMessage = Pick<MessageRow, 'readTime' | 'pushTime'> & {
  reportId: MessageRow['id']
  reportType: ReportType
  reportName: string
  displayTime: string
  /** The first and the last moment of the report; 0 where the message doesn't tell. */
  startDate: number
  endDate: number
  readStatus: ReadStatus
}

type Time = MessageRow['pushTime']

/** A date without a zone is one of the phone's calendar. */
export const momentOf = (time: Time) => (time && dayjs(time).isValid() ? dayjs(time) : undefined)

export const normalizeMessageList = (rows: MessageRow[]): ReportMessage[] =>
  rows.map(({ id, bizType, params, pushTime, readTime, readStatus }) => {
    const reportType = bizType === 0 ? 'week' : 'month'
    const { fromDate, toDate } = safeJsonParse<{ fromDate?: Time; toDate?: Time }>(params, {})
    const [start, end] = [momentOf(fromDate)?.startOf('day'), momentOf(toDate)?.endOf('day')]
    return {
      reportId: id,
      reportType,
      reportName: toPeriodName(reportType),
      displayTime: formatDisplayTime(reportType, start ?? momentOf(pushTime), end ?? momentOf(pushTime)),
      readTime,
      pushTime,
      startDate: start?.valueOf() ?? 0,
      endDate: end?.valueOf() ?? 0,
      readStatus: readStatus === 1 ? 'read' : 'unread',
    }
  })

/** `page` counts from 0. */
type PageWish = { readStatus: ReadStatus; page: number; size: number }
export type MessageQuery = PageWish & { merchantId: string; startDate: number; endDate: number }

/** The page that was asked for; it is cut here when the server has sent its whole list. */
export function messagePageOf(answer: MessagePage | null, { readStatus, page, size }: PageWish) {
  const { content, list, last, totalPages, pageNo, totalElements } = answer ?? {}
  const rows = normalizeMessageList([content, list].find(Array.isArray) ?? []).filter((message) => message.readStatus === readStatus)
  const isPaged = typeof last === 'boolean' || typeof totalPages === 'number' || typeof pageNo === 'number'
  const pages = totalPages ?? Math.ceil(((isPaged ? totalElements : undefined) ?? rows.length) / size)
  return {
    content: isPaged ? rows : rows.slice(page * size, (page + 1) * size),
    totalElements: totalElements ?? rows.length,
    last: last ?? page >= pages - 1,
  }
}

/** Milliseconds that a mark may hold up the lists. */
const LONGEST_MARK = 4000

let marks: Promise<unknown> = Promise.resolve()

export function markAsRead(reportId: MessageRow['id']) {
  const mark = markReportMessageRead({ reportId }).then(dataOf)
  marks = Promise.allSettled([marks, Promise.race([mark, delay(LONGEST_MARK)])])
  return mark
}

/** Waits for the marks that are on their way: until then the server lists what was just opened among the unread ones. */
export async function queryMessageCenterList({ merchantId, startDate, endDate, ...wish }: MessageQuery) {
  const { page, size, readStatus } = wish
  await marks.then(stayInSession())
  const answer = await queryUserMessage({
    from: startDate,
    merchantId,
    page,
    size,
    to: endDate,
    readStatus: readStatus === 'unread' ? 0 : 1,
  })
  return messagePageOf(dataOf(answer), wish)
}
