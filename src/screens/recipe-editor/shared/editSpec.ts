import { Failure } from '@/core/Failure'
import { getState } from '@/core/state'
import { dataOf } from '@/services/http/dataOf'
import type { SpecValueScope } from '@/services/recipes/combinations'
import { getRecipeDetail } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { type RecipeSpec, updateSpec } from '@/services/recipes/specs'

import { withKnownSource } from './smartSpecValue'

export type SpecOfRecipe = { recipeId: ServerId; specId: ServerId }

/** All but its lines, preparations and steps. */
export const figuresOf = ({
  specId,
  specName,
  specNameSource,
  specValue,
  specValueSource,
  specCopies,
  copiesUnitCode,
  copiesUnitName,
}: RecipeSpec): RecipeSpec => ({ specId, specName, specNameSource, specValue, specValueSource, specCopies, copiesUnitCode, copiesUnitName })

/**
 * Changes some fields of a spec, in a turn of its recipe. The rest is read just before, as others may have changed it since. Gives only the
 * figures that the server now holds: lines that others have changed would move under the user's finger.
 */
export async function editSpec(
  { recipeId, specId }: SpecOfRecipe,
  changeOf: (spec: RecipeSpec, scope?: SpecValueScope | null) => Partial<RecipeSpec> | undefined,
): Promise<RecipeSpec> {
  const recipe = dataOf(await getRecipeDetail({ recipeId }))
  const read = recipe?.recipeSpecs?.find((spec) => isSameId(spec.specId, specId))
  if (!read) throw new Failure()
  const spec = withKnownSource(read, getState().recipe?.currentSpec ?? {})
  const change = changeOf(spec, recipe?.specValueScope)
  if (!change) return figuresOf(spec)
  const changed = { ...spec, specNameSource: spec.specNameSource || 1, ...change }
  dataOf(await updateSpec(changed))
  return figuresOf(changed)
}
