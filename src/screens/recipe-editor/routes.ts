import type { Screens } from '@/core/navigation'

export const recipeEditorRoutes = {} satisfies Screens
