import type { Screens } from '@/core/navigation'
import type { ServerId } from '@/services/recipes/calls'

declare module '@/core/navigation' {
  interface RouteParams {
    NaturalEditor: { recipeId: ServerId; specId?: ServerId; disabled?: boolean }
  }
}

export const aiRoutes = {} satisfies Screens
