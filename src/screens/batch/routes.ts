import type { Screens } from '@/core/navigation'
import type { ServerId } from '@/services/recipes/ServerId'
import type { OrgNode } from '@/store/TreeHandler'

export type BatchTypeEnum = 'Share' | 'Draft' | 'Disable' | 'Enable' | 'Delete' | 'Recycle' | 'Assign' | 'Remove' | 'RecipeAuth' | 'Copy'

declare module '@/core/navigation' {
  interface RouteParams {
    BatchOperation: {
      type: BatchTypeEnum
      /** Called once recipes have changed. */
      refreshMyRecipeList?: () => void
      /** The recipes are those of the organisation `preOrgId`, not the user's own. */
      isOrg?: boolean
      preOrgId?: string
      /** Nobody passes it yet. */
      preOrgType?: number
    }
    /** When the copies are made, `cb` is called and `popN` screens close. */
    SelectDevicesOfCopy: { getRecipes: () => { recipeId: ServerId }[]; popN?: number; cb?: () => void }
    /** `autoAssign`: the organisation follows the recipes of its parent. */
    OrgRecipeManager: { orgId: string; orgType: number; orgName: string; autoAssign?: boolean; isLeaf: boolean; isTop: boolean }
    /** Takes at most `maxNum` specs of other recipes into the recipe `recipeId`, or else into a new one named `recipeName`. */
    SelectRecipeSpec: { recipeId?: ServerId; recipeName?: string; orgId?: string; maxNum: number }
    /** Where organisations keep their own recipes, the one that is to edit the converted ones. */
    SelectRecipeConvert: { selectedAuthOrg?: OrgNode } | undefined
  }
}

export const batchRoutes = {
  BatchOperation: () => import('./operate/BatchOperation'),
  OrgRecipeManager: () => import('./distribute/OrgRecipeManager'),
  SelectDevicesOfCopy: () => import('./copy/SelectDevicesOfCopy'),
  SelectRecipeConvert: () => import('./specs/SelectRecipeConvert'),
  SelectRecipeSpec: () => import('./specs/SelectRecipeSpec'),
  SyncOrgs: () => import('./distribute/SyncOrgs'),
} satisfies Screens
