/*
 * Gathers what the editor needs before it can start: the recipe, one of its specs and a first
 * draft. The details come first, because the AI recipe is fetched with the id of the spec found in
 * them.
 */
import type { ParamsOf } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { Refusal } from '@/services/http/failures'
import { getAiRecipe } from '@/services/recipes/aiRecipe'
import { getRecipeDetail } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'

import { type AiDraft, changed, refreshAiData, wholeText } from './aiDraft'

/** What the editor works on from its opening to its end, whatever recipe others open meanwhile. */
export type Writing = {
  recipeId: ServerId
  recipeName: string
  /** The code of the recipe's device combination. */
  deviceType: string
  specId: ServerId
  specName?: string | null
  draft: AiDraft
}

type Opening = Pick<ParamsOf<'NaturalEditor'>, 'recipeId' | 'specId' | 'initText'>

/**
 * With `initText` the stored AI recipe isn't fetched: the draft starts from that text and already
 * counts as touched.
 */
export async function openWriting({ recipeId, specId: asked, initText }: Opening): Promise<Writing> {
  const recipe = dataOf(await getRecipeDetail({ recipeId }))
  const specs = recipe?.recipeSpecs ?? []
  // An unknown or absent id falls back to the first spec, so the returned `specId` can differ from
  // the one asked for.
  const spec = specs.find(({ specId }) => isSameId(specId, asked)) ?? specs[0]
  // Also thrown for a recipe without specs; `NaturalEditor` goes back on this type of failure.
  if (!recipe || !spec) throw new Refusal(translate('获取菜谱详情失败'))

  const { specId, specName } = spec
  return {
    recipeId,
    recipeName: recipe.recipeName ?? '',
    deviceType: recipe.deviceProduct?.combinationCode ?? '',
    specId,
    specName,
    draft: initText ? changed(refreshAiData(null), wholeText(initText)) : refreshAiData(await getAiRecipe(specId)),
  }
}
