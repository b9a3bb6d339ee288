import type { Screens } from '@/core/navigation'

export const lanesRoutes = {} satisfies Screens
