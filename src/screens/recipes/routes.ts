import type { Screens } from '@/core/navigation'

export const recipesRoutes = {} satisfies Screens
