import type { Screens } from '@/core/navigation'

export const ordersRoutes = {} satisfies Screens
