import { dispatch } from '@/core/state'
import {
  AutoEnum,
  CustomizedEnum,
  type IngredientDraft,
  type IngredientType,
  IngredientTypeEnum,
  type LibraryIngredient,
} from '@/services/recipes/ingredients'

export const NAME_MAX_LENGTH = 100

export const beginAddition = (fields: Partial<IngredientDraft>) => dispatch({ type: 'customIngredientLibrary/initData', payload: fields })

/** A food is always fed by hand; of anything else the user is asked. */
export const feedingOf = (kind: IngredientType | null) => (kind === IngredientTypeEnum.Ingredient ? AutoEnum.Manual : null)

export const draftOfName = (ingredientName: string, kind: IngredientType | null): Partial<IngredientDraft> => ({
  ingredientName,
  customized: CustomizedEnum.Custom,
  ingredientType: kind,
  ingredientState: null,
  auto: feedingOf(kind),
})

/** The form can't ask for what an official row leaves empty, so there the initial draft holds. */
export function draftOfOfficial(row: LibraryIngredient, kind: IngredientType | null): Partial<IngredientDraft> {
  const { ingredientCode, ingredientName, ingredientState, ingredientUnit } = row
  return {
    ingredientCode,
    ingredientName,
    customized: CustomizedEnum.System,
    auto: feedingOf(kind) ?? AutoEnum.Auto,
    ...(kind !== null && { ingredientType: kind }),
    ...(ingredientState && { ingredientState }),
    ...(ingredientUnit && { ingredientUnit }),
  }
}
