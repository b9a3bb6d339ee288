import type { Screens } from '@/core/navigation'

export const provisioningRoutes = {} satisfies Screens
