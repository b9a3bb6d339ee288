/*
 * Turns the codes for kind, feeding and state into translated words. Values outside the known
 * codes also get a word, so callers needn't check for null.
 */
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { AutoEnum, IngredientStateEnum, IngredientTypeEnum } from '@/services/recipes/ingredients'

export function ingredientTypeEnumToChinese(kind?: number | null): string {
  if (kind === IngredientTypeEnum.Ingredient) return translate('食材')
  return kind === IngredientTypeEnum.Seasoning ? translate('调料') : translate('用料')
}

/**
 * Null, undefined and unknown numbers read as automatic.
 */
export const autoEnumToChinese = (auto?: number | boolean | null): Translated =>
  auto === AutoEnum.Manual || auto === false ? translate('手动') : translate('自动')

/**
 * Null and unknown states read as half liquid, half solid.
 */
export function ingredientStateEnumToChinese(state?: number | null): string {
  if (state === IngredientStateEnum.Solid) return translate('固体')
  return state === IngredientStateEnum.Liquid ? translate('液体') : translate('半液半固')
}
