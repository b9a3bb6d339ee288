import type { Screens } from '@/core/navigation'

export const devicesRoutes = {} satisfies Screens
