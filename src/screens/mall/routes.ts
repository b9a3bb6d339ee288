import type { Screens } from '@/core/navigation'

export const mallRoutes = {} satisfies Screens
