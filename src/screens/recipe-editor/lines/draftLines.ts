import { isEqual } from '@/core/isEqual'
import type { IngredientType } from '@/services/recipes/ingredients'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import type { RecipeIngredient, RecipeSpec } from '@/services/recipes/specs'

/** A line on the screen. Its key stays the same from the empty line to the saved one, wherever it is moved. */
export type DraftLine = RecipeIngredient & { key: number }

let lastKey = 0
export const emptyLine = (): DraftLine => ({ key: ++lastKey, ingredientCode: '', ingredientName: '', ingredientQuantity: null })

export const withoutKey = ({ key: _key, ...line }: DraftLine): RecipeIngredient => line

export const savedLinesOf = (spec: Partial<RecipeSpec>): RecipeIngredient[] => spec.recipeIngredients ?? spec.ingredients ?? []

/** Servers also give it as a text. */
export const kindOf = ({ ingredientType }: Pick<RecipeIngredient, 'ingredientType'>): IngredientType =>
  String(ingredientType) === '0' ? 0 : 1

const isAmong = (ids: (ServerId | undefined)[], id?: ServerId) => ids.some((other) => isSameId(other, id))

/** The lines on the screen with what the server now holds. What only the screen knows stays: new lines, their order, deletions. */
export function mergeLines(shown: DraftLine[], saved: RecipeIngredient[], deleted: ServerId[]): DraftLine[] {
  const left = saved.filter(({ id }) => !isAmong(deleted, id))
  const kept = shown.flatMap((line) => {
    if (line.id == null) return [line]
    const now = left.find(({ id }) => isSameId(id, line.id))
    return now ? [isEqual(now, withoutKey(line)) ? line : { ...now, key: line.key }] : []
  })
  const known = shown.map(({ id }) => id)
  const added = left.filter(({ id }) => !isAmong(known, id)).map((line) => ({ ...line, key: ++lastKey }))
  const lines = [...kept, ...added]
  if (!lines.length) return [emptyLine()]
  return lines.length === shown.length && lines.every((line, at) => line === shown[at]) ? shown : lines
}

/** What is to stay on the server, in the order of the screen. Only what the user has deleted goes, whatever else the screen lacks. */
export function idsToKeep(shown: ServerId[], saved: ServerId[], deleted: ServerId[]): ServerId[] {
  const known = shown.filter((id) => isAmong(saved, id))
  return [...known, ...saved.filter((id) => !isAmong(known, id))].filter((id) => !isAmong(deleted, id))
}
