/*
 * Edits the ingredient lines of a spec and keeps its steps in agreement with them. Steps hold
 * their own entries for the foods they use, and isUseOf tells which entries belong to a line, so
 * replacing or deleting a line also goes through changeUses. Writes reach the spec through
 * specToEdit, while the check for use only reads it through specOf.
 */
import type { ServerId } from '@/services/recipes/ServerId'
import type {
  checkUsedInRecord,
  createIngredient,
  RecipeIngredient,
  sortPreviewIngredient,
  updateIngredient,
} from '@/services/recipes/specs'

import { answers, type Handlers, Refusal } from '../frame/answers'
import { kitchenOf, specOf } from '../recipes/kitchens'
import { dispensedCodes } from '../recipes/pantry'
import { type Line, nextId, type Spec, usedInSteps } from '../recipes/records'
import { specToEdit } from './rights'
import { changeUses, isUseOf } from './steps'

/**
 * Searches this spec alone. A missing id becomes NaN, which equals no id, and is refused as well.
 */
function lineOf(spec: Spec, id?: ServerId): Line {
  const line = spec.lines.find((one) => one.id === Number(id))
  if (!line) throw new Refusal(4040, '用料不存在')
  return line
}

/** A name that is in no library gets a code for this line alone. */
function checkedLine(spec: Spec, id: number, asked: RecipeIngredient): Line {
  const { ingredientName, ingredientQuantity = null } = asked
  const ingredientCode = asked.ingredientCode || `00000FFFFF${id}`
  if (!ingredientName) throw new Refusal(4001, '用料名称不能为空')
  // The line's own id is left out, or an update that keeps its code would be refused as a
  // duplicate.
  if (spec.lines.some((other) => other.id !== id && other.ingredientCode === ingredientCode)) throw new Refusal(4002, '该用料已存在')
  return { id, ingredientCode, ingredientName, ingredientType: asked.ingredientType ?? 0, ingredientQuantity }
}

export const lineHandlers: Handlers = {
  'POST /recipe/v2/recipe/ingredient/create': answers<typeof createIngredient>((call) => {
    const { spec } = specToEdit(call, call.body.specId)
    const line = checkedLine(spec, nextId(kitchenOf(call)), call.body)
    // The requested index counts only lines of the same type. With lines of types 0, 1, 0, a new
    // line of type 0 at index 1 goes before the third line. Without an index, or with one past the
    // last of its type, it goes to the end of the whole list.
    const ofItsKind = spec.lines.filter(({ ingredientType }) => ingredientType === line.ingredientType)
    const next = ofItsKind[call.body.recipeIngredientIndex ?? ofItsKind.length]
    spec.lines.splice(next ? spec.lines.indexOf(next) : spec.lines.length, 0, line)
    return { id: line.id, ingredientCode: line.ingredientCode }
  }),
  'POST /recipe/v2/recipe/ingredient/update': answers<typeof updateIngredient>((call) => {
    const { recipe, spec } = specToEdit(call, call.body.specId)
    const line = lineOf(spec, call.body.id)
    const changed = checkedLine(spec, line.id, call.body)
    const { ingredientCode, ingredientName, ingredientType } = changed
    if (ingredientCode !== line.ingredientCode) {
      // Worked out anew, because the machine may dispense the new code and not the old one, or the
      // reverse.
      const auto = dispensedCodes(kitchenOf(call), recipe.combinationCode).includes(ingredientCode)
      // Has to run before the line is overwritten below, as isUseOf needs the line as the steps
      // still know it.
      changeUses(spec, (used) => (isUseOf(line)(used) ? { ...used, ingredientCode, ingredientName, ingredientType, auto } : used))
    }
    Object.assign(line, changed)
    return { ingredientCode }
  }),
  'POST /recipe/v2/recipe/ingredient/updateBatchDelAndSort': answers<typeof sortPreviewIngredient>((call) => {
    const { spec } = specToEdit(call, call.body.specId)
    const kept = call.body.ids.map((id) => lineOf(spec, id))
    const gone = spec.lines.filter((line) => !kept.includes(line))
    changeUses(spec, (used) => (gone.some((line) => isUseOf(line)(used)) ? null : used))
    spec.lines = kept
  }),
  'GET /recipe/v2/recipe/ingredient/checkUsed': answers<typeof checkUsedInRecord>((call) => {
    const { spec } = specOf(call, call.query.specId)
    return { used: usedInSteps(spec).some(isUseOf(lineOf(spec, call.query.id))) }
  }),
}
