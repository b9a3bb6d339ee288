/** What may stand in a field while a weight is typed; it may end in its separator. */
export const ingredientWeightRegExp = /^(0|[1-9]\d{0,5})([.,]\d{0,4})?$/
export const xmIngredientWeightRegExp = /^(0|[1-9]\d{0,4})([.,]\d{0,2})?$/

const MAX_WEIGHT = 99999.9

/** A typed weight as a whole number, or as a text with one decimal. Nothing calls it yet. */
export function fixIngredientWeight(text: string): number | string {
  const weight = parseFloat(text)
  if (Number.isNaN(weight)) return 0
  if (weight > MAX_WEIGHT) return MAX_WEIGHT
  return Number.isInteger(weight) ? weight : weight.toFixed(1)
}

/** Whether a name is free of full-width and typographic punctuation. Nothing calls it yet. */
export const checkRecipeName = (name: string): boolean =>
  !/[～！＠＃￥％…＆×—＋「」｜：“《》？【】、；‘，。＄＾＊＿｛｝＂＜＞［］＼＇．／]/.test(name)

export const RECIPE_NAME_MAX_LENGTH = 32

/** What the confirm key of a device may do to a step; each value also leads back to its name. Nothing uses it yet. */
export const EnterKeyConditionType = { None: -1, Exit: 0, Begin: 1, All: 2, [-1]: 'None', 0: 'Exit', 1: 'Begin', 2: 'All' } as const
