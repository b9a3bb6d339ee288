import type { Screens } from '@/core/navigation'

export const ingredientsRoutes = {} satisfies Screens
