import type { Dayjs } from '@/core/dates'
import type { Screens } from '@/core/navigation'

declare module '@/core/navigation' {
  interface RouteParams {
    CookRecord: { routeStartTime?: Dayjs; routeEndTime?: Dayjs } | undefined
  }
}

export const recordsRoutes = {} satisfies Screens
