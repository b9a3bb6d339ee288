import type { Screens } from '@/core/navigation'
import type { Report, ReportType } from '@/services/reports'

import type { ReportExportTarget } from './export/exportTarget'

declare module '@/core/navigation' {
  interface RouteParams {
    /** Without a period it ranks this month. */
    DataRankList:
      | { startTime?: number; endTime?: number; storeIds?: string[]; merchantId?: string; modalTabD?: number; currentTabD?: number }
      | undefined
    /** The scope is that of the reports which it opens; without one, the top bar's. Nobody passes one yet. */
    MessageCenter: { orgKeys?: string[]; storeIds?: string[] } | undefined
    DataReport:
      | {
          reportId?: string | number
          reportType?: ReportType
          startDate?: number
          endDate?: number
          displayTime?: string
          orgKey?: string
          orgKeys?: string[]
          storeIds?: string[]
        }
      | undefined
    /** Without stores, all are exported. */
    ReportExport: Report & {
      reportId?: string | number
      fileName: string
      target?: ReportExportTarget
      periodText?: string
      reportTitle?: string
    }
  }
}

export const reportsRoutes = {
  DataRankList: () => import('./rankings/DataRankList'),
  MessageCenter: () => import('./messages/MessageCenter'),
  DataReport: () => import('./report/DataReport'),
  ReportExport: () => import('./export/ReportExport'),
} satisfies Screens
