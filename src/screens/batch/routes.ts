import type { Screens } from '@/core/navigation'
import type { ServerId } from '@/services/recipes/calls'
import type { OrgNode } from '@/store/TreeHandler'

export type BatchType = 'Share' | 'Draft' | 'Disable' | 'Enable' | 'Delete' | 'Recycle' | 'Assign' | 'Remove' | 'RecipeAuth' | 'Copy'

declare module '@/core/navigation' {
  interface RouteParams {
    /** `refreshMyRecipeList` is called once recipes have changed. */
    BatchOperation: { type: BatchType; refreshMyRecipeList?: () => void }
    /** Takes at most `maxNum` specs of other recipes into the recipe `recipeId`, or else into a new one named `recipeName`. */
    SelectRecipeSpec: { recipeId?: ServerId; recipeName?: string; orgId?: string; maxNum: number }
    /** Where organisations keep their own recipes, the one that is to edit the converted ones. */
    SelectRecipeConvert: { selectedAuthOrg?: OrgNode } | undefined
  }
}

export const batchRoutes = {} satisfies Screens
