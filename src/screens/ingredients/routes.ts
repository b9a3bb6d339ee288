import type { Screens } from '@/core/navigation'
import type { IngredientType, LibraryIngredient } from '@/services/recipes/ingredients'

/** What a line or a step holds of its ingredient. */
export type Chosen = { ingredientCode?: string | null; ingredientName?: string | null }

declare module '@/core/navigation' {
  interface RouteParams {
    /** Nobody passes `needRefresh` yet. */
    MyIngredientLibrary: { needRefresh?: boolean } | undefined
    InputIngredientName: { onSaveSuccess?: () => void } | undefined
    /** Shows the draft of the `customIngredientLibrary` model. */
    AddCustomIngredient:
      | {
          /** Opened by a picker, for the recipe that is being edited. */
          isGoBack?: boolean
          /** The screens that close after the item is added. */
          successPopCount?: number
          /** The kind, when the user has no say in it. */
          ingredientType?: IngredientType
          onConfirm?: (added: LibraryIngredient) => void
          onSaveSuccess?: () => void
          /** Called when the form is left unsaved. */
          callback?: () => void
        }
      | undefined
    /** Without a kind the pickers offer both. */
    SelectIngredientV2: { ingredientType?: IngredientType; initSelected?: Chosen; onSelect: (picked: LibraryIngredient[]) => void }
    SelectIngredient: {
      ingredientType?: IngredientType
      onSelect: (picked: LibraryIngredient[]) => void
      /** Whether a preset group is picked as a whole. */
      isOneCallThree?: boolean
      selected?: Chosen[]
      preItems?: { groupName?: string | null; ingredientList?: LibraryIngredient[] | null }[]
    }
    SetMaterialInfo: { ingredientName: string; ingredientType?: IngredientType; callback: (kind: IngredientType) => void }
  }
}

export const ingredientsRoutes = {
  MyIngredientLibrary: async () => ({ MyIngredientLibrary: (await import('./library/IngredientLibrary')).IngredientLibrary }),
  InputIngredientName: () => import('./adding/InputIngredientName'),
  AddCustomIngredient: () => import('./adding/AddCustomIngredient'),
  SelectIngredientV2: () => import('./picker/SelectIngredientV2'),
  // No control leads to these yet.
  SelectIngredient: () => import('./tabbedPicker/SelectIngredient'),
  SetMaterialInfo: () => import('./tabbedPicker/SetMaterialInfo'),
} satisfies Screens
