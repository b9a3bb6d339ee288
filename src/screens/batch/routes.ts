import type { Screens } from '@/core/navigation'
import type { OrgNode } from '@/store/TreeHandler'

export type BatchType = 'Share' | 'Draft' | 'Disable' | 'Enable' | 'Delete' | 'Recycle' | 'Assign' | 'Remove' | 'RecipeAuth' | 'Copy'

declare module '@/core/navigation' {
  interface RouteParams {
    /** `refreshMyRecipeList` is called once recipes have changed. */
    BatchOperation: { type: BatchType; refreshMyRecipeList?: () => void }
    /** Where organisations keep their own recipes, the one that is to edit the converted ones. */
    SelectRecipeConvert: { selectedAuthOrg?: OrgNode } | undefined
  }
}

export const batchRoutes = {} satisfies Screens
