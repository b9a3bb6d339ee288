import type { Screens } from '@/core/navigation'
import type { RecipeData } from '@/services/recipes/recipe'
import type { ServerId } from '@/services/recipes/ServerId'
import type { RecipeSpec } from '@/services/recipes/specs'

export type CreateType = 'RecipeEdit' | 'SelectRecipeSpec' | 'NaturalEditor' | 'AIPrompt'

/** An amount of an ingredient, in grams, for one taste. */
export type TasteVariant = { id: string; tasteName?: string; weight?: number }

declare module '@/core/navigation' {
  interface RouteParams {
    RecipeDetail: {
      recipeId: ServerId
      /** From "Store" the recipe is the mall's, which no screen offers yet; from "OrgManager" it can only be read. */
      from?: 'Store' | 'OrgManager' | 'Home' | 'Edit'
      /**
       * Opened from a selection of recipes to buy, which `onAddToBatchPurchase` changes; that gives false when it is full.
       * Nothing opens it so yet.
       */
      batchPurchase?: boolean
      batchPurchaseSelected?: boolean
      onAddToBatchPurchase?: () => boolean
    }
    RecipeEdit: { recipeId: ServerId }
    /** Whoever opens it dispatches "recipe/resetData" first. Nobody asks for "AIPrompt" or passes a `cType` yet. */
    RecipeCreate: { createType: CreateType; cType?: string }
    /** For a recipe that is yet to be created the choice only goes into the model. */
    RecipeDevices: { type?: 'create' } | undefined
    RecipeName: { name?: string | null; disableRightButton?: boolean } | undefined
    RecipeDesc: { disableRightButton?: boolean } | undefined
    RecipeTag: { disableRightButton?: boolean } | undefined
    SpecCopy: { selectedSpec?: RecipeSpec } | undefined
    /** The recipe to copy from. */
    SpecCopyFromRecipe: { recipeId: ServerId; recipeName?: string | null }
    BuyRecipe: { data: Pick<RecipeData, 'recipeId' | 'recipeName' | 'recipeImages' | 'goodsPrice'> }
    EditSpecificationsName: { name?: string; onSave: (name: string) => void }
    TasteSetting: { ingredientName?: string; data: TasteVariant[]; onSave: (variants: TasteVariant[]) => void }
  }
}

export const recipeEditorRoutes = {
  RecipeDetail: () => import('./detail/RecipeDetail'),
  RecipeEdit: () => import('./edit/RecipeEdit'),
  RecipeCreate: () => import('./basics/RecipeCreate'),
  RecipeDevices: () => import('./basics/RecipeDevices'),
  RecipeName: () => import('./basics/RecipeName'),
  RecipeDesc: () => import('./basics/RecipeDesc'),
  RecipePrepareMaterial: () => import('./preparation/RecipePrepareMaterial'),
  SpecManage: () => import('./specs/SpecManage'),
  SpecIntelligent: () => import('./specs/SpecIntelligent'),
  // No control leads to these yet.
  BuyRecipe: () => import('./detail/BuyRecipe'),
  RecipeTag: () => import('./basics/RecipeTag'),
  SpecCreate: () => import('./specs/SpecCreate'),
  SpecCopy: () => import('./specs/SpecCopy'),
  SpecConvert: () => import('./specs/SpecConvert'),
  SpecCopyFromRecipe: () => import('./specs/SpecCopyFromRecipe'),
  SelectFromRecipe: () => import('./specs/SelectFromRecipe'),
  EditSpecificationsName: () => import('./specs/EditSpecificationsName'),
  TasteSetting: () => import('./specs/TasteSetting'),
} satisfies Screens
