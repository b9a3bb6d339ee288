import type { Screens } from '@/core/navigation'

export const aiRoutes = {} satisfies Screens
