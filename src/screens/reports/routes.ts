import type { Screens } from '@/core/navigation'

export const reportsRoutes = {} satisfies Screens
