import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { RECIPE_NAME_MAX_LENGTH } from '../shared/entryChecks'

/** Why a typed text can't be the name of a recipe. */
export function nameFault(typed: string): Translated | undefined {
  const { length } = typed.trim()
  if (!length) return translate('菜谱名称不能为空')
  if (length > RECIPE_NAME_MAX_LENGTH) return translate('菜谱名称最多为{{RECIPE_NAME_MAX_LENGTH}}个字', { RECIPE_NAME_MAX_LENGTH })
}
