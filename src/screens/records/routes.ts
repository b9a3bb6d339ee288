import type { Screens } from '@/core/navigation'

export const recordsRoutes = {} satisfies Screens
