import type { Screens } from '@/core/navigation'

declare module '@/core/navigation' {
  interface RouteParams {
    DataRankList:
      | { startTime?: number; endTime?: number; storeIds?: string[]; merchantId?: string; modalTabD?: number; currentTabD?: number }
      | undefined
    MessageCenter: { orgKeys?: string[]; storeIds?: string[] } | undefined
  }
}

export const reportsRoutes = {} satisfies Screens
