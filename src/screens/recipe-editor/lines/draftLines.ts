import { isEqual } from '@/core/isEqual'
import { isSameId, type ServerId } from '@/services/recipes/calls'
import type { IngredientType } from '@/services/recipes/ingredients'
import type { RecipeIngredient, RecipeSpec } from '@/services/recipes/specs'

/** A line on the screen. Its key stays the same from the empty line to the saved one, wherever it is moved. */
export type DraftLine = RecipeIngredient & { key: number }

let lastKey = 0
export const emptyLine = (): DraftLine => ({ key: ++lastKey, ingredientCode: '', ingredientName: '', ingredientQuantity: null })

export const withoutKey = ({ key: _key, ...line }: DraftLine): RecipeIngredient => line

export const savedLinesOf = (spec: Partial<RecipeSpec>): RecipeIngredient[] => spec.recipeIngredients ?? spec.ingredients ?? []

export const kindOf = ({ ingredientType }: RecipeIngredient): IngredientType => (ingredientType === 0 ? 0 : 1)

/** The lines on the screen with what the server now holds. What only the screen knows stays: new lines, their order, deletions. */
export function mergeLines(shown: DraftLine[], saved: RecipeIngredient[], deleted: ServerId[]): DraftLine[] {
  const kept = shown.flatMap((line) => {
    if (line.id == null) return [line]
    const now = saved.find(({ id }) => isSameId(id, line.id))
    return now ? [isEqual(now, withoutKey(line)) ? line : { ...now, key: line.key }] : []
  })
  const known = [...deleted, ...shown.map(({ id }) => id)]
  const added = saved.filter((line) => !known.some((id) => isSameId(id, line.id))).map((line) => ({ ...line, key: ++lastKey }))
  const lines = [...kept, ...added]
  if (!lines.length) return [emptyLine()]
  return lines.length === shown.length && lines.every((line, at) => line === shown[at]) ? shown : lines
}
