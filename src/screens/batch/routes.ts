import type { Screens } from '@/core/navigation'

export const batchRoutes = {} satisfies Screens
