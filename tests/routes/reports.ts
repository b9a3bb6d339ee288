/*
 * Covers ranking, message and report screens, with last month's bounds in milliseconds shared by
 * the ranking and report cases.
 */
import { dayjs } from '@/core/dates'

import type { RouteCases } from '../RouteCases'

const month = dayjs().subtract(1, 'month')
const [startDate, endDate] = [month.startOf('month').valueOf(), month.endOf('month').valueOf()]
const report = { reportId: 1, reportType: 'month', startDate, endDate } as const

/**
 * In ReportExport, startDate: 0 follows the spread and so replaces the month's start, while
 * endDate stays.
 */
export const cases: RouteCases = {
  DataRankList: { params: { startTime: startDate, endTime: endDate, modalTabD: 1, currentTabD: 2 }, shows: '番茄炒蛋' },
  MessageCenter: { shows: '未读(45)' },
  DataReport: { params: { ...report, orgKey: '1001-E' }, shows: '面馆第1店' },
  ReportExport: { params: { ...report, startDate: 0, merchantId: '1001', fileName: 'a.xlsx' }, shows: '重新导出' },
}
