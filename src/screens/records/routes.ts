import type { Dayjs } from '@/core/dates'
import type { Screens } from '@/core/navigation'
import type { CookTask } from '@/services/cookRecords'

// Without a range a screen starts on this month.
declare module '@/core/navigation' {
  interface RouteParams {
    CookRecord: { routeStartTime?: Dayjs; routeEndTime?: Dayjs } | undefined
    CookRecordDetail: { infoData: CookTask }
    /** `tab` 1 shows the stores, 2 the devices, 3 the recipes. */
    CookDataAnalysis: { startTime?: Dayjs; endTime?: Dayjs; tab?: 1 | 2 | 3 } | undefined
    StoreDataAnalysis: { storeId: string; storeName: string; startTime: Dayjs; endTime: Dayjs }
    CookStatistic: undefined
    StoreStatistic: { storeId: string; storeName: string; dateFrom: number; dateTo: number }
  }
}

export const recordsRoutes = {
  CookRecord: () => import('./runs/CookRecord'),
  CookRecordDetail: () => import('./runs/CookRecordDetail'),
  CookDataAnalysis: () => import('./analysis/CookDataAnalysis'),
  StoreDataAnalysis: () => import('./analysis/StoreDataAnalysis'),
  // No control leads to these yet.
  CookStatistic: () => import('./counts/CookStatistic'),
  StoreStatistic: () => import('./counts/StoreStatistic'),
} satisfies Screens
