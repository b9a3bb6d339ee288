import type { IngredientDraft } from '@/services/recipes/ingredients'
import { defineModel } from '@/store/modelStore'

declare module '@/core/state' {
  interface RootState {
    /** The one item that is being added to the merchant's library. */
    customIngredientLibrary: IngredientDraft
  }
  interface Actions {
    /** Begins an addition: nothing of an earlier one stays. */
    'customIngredientLibrary/initData': (fields?: Partial<IngredientDraft>) => void
    'customIngredientLibrary/updateState': (fields: Partial<IngredientDraft>) => void
  }
}

/** A solid seasoning that is fed by hand, of an origin not yet known. The unit is data for the server and never translated. */
const initial: IngredientDraft = {
  customized: -1,
  ingredientCode: '',
  ingredientName: '',
  ingredientState: 1,
  ingredientType: 1,
  auto: 0,
  ingredientUnit: '克',
}

export const customIngredientLibrary = defineModel({
  namespace: 'customIngredientLibrary',
  state: initial,
  endsWithSession: true,
  reducers: { initData: (_, fields) => ({ ...initial, ...fields }) },
  effects: {},
})
