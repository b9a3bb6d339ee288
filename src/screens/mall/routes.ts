import type { Screens } from '@/core/navigation'
import type { MerchantTask } from '@/services/tasks'

declare module '@/core/navigation' {
  interface RouteParams {
    BatchPurchaseTaskDetail: { task: MerchantTask }
  }
}

export const mallRoutes = {
  BatchPurchaseTaskDetail: () => import('./tasks/BatchPurchaseTaskDetail'),
  MyTask: () => import('./tasks/MyTask'),
} satisfies Screens
