import type { AiMaterial, AiRecipe, SavedAiRecipe } from '@/services/recipes/aiRecipe'

/** The AI recipe of a spec while it is being written. */
export type AiDraft = {
  /** The recipe as one text. */
  recipeText: string
  stepText: string
  prepareText: string
  ingredients: AiMaterial[]
  seasonings: AiMaterial[]
  stepCollectInfo: { stepDetailsText: string; stepCollect: string }
  /** It is shown as three sections, and not as `recipeText`. */
  showByGroup: boolean
  /** Text and steps are still as the server gave them. */
  isGen: boolean
  /** Steps or preparations differ from `snapshot`, or were generated since. Entering the lanes asks when they do. */
  isUpdateContent: boolean
  /** Anything at all has happened to it since it was loaded or saved: leaving asks. */
  isTouched: boolean
  /** The two texts as they were last loaded or saved. */
  snapshot: { stepText: string; prepareText: string }
  /** The row of the history that it was taken from or saved as, until it is changed; -1 for none. */
  recordId: number
}

type Text = string | null | undefined

/** The headings tell the server the sections, in every language. */
export const combineRecipeText = (steps: Text, preparation: Text, materials: Text) =>
  `1）用料清单\n${materials ?? ''}\n\n2) 备菜处理：\n${preparation ?? ''}\n\n3) 烹饪步骤：\n${steps ?? ''}`

const normalizeCompareText = (text: string) => text.replaceAll('\r\n', '\n').trim()

const sanitizePrepareText = (text: string) =>
  text
    .split(/\r?\n/)
    .filter((line) => line.trim())
    .join('\n')

const weighed = (materials: AiMaterial[]) => materials.filter(({ name, weight }) => name && Number(weight))

/** The three sections as one text. */
export function groupedText({ stepText, prepareText, ingredients, seasonings }: AiDraft): string {
  const materialLines = weighed([...ingredients, ...seasonings]).map(({ name, weight }) => `${name}${weight}克`)
  return combineRecipeText(stepText, prepareText, materialLines.join('\n'))
}

const sectionsOf = (recipe: AiRecipe | null) => ({
  stepText: recipe?.stepText ?? '',
  prepareText: recipe?.prepareText ?? '',
  ingredients: recipe?.ingredients ?? [],
  seasonings: recipe?.seasonings ?? [],
  stepCollectInfo: { stepDetailsText: recipe?.stepDetailsText ?? '', stepCollect: recipe?.stepCollect ?? '' },
})

/** The draft of what the server keeps; of a spec without an AI recipe an empty one. */
export function refreshAiData(recipe: AiRecipe | null): AiDraft {
  const sections = sectionsOf(recipe)
  return {
    ...sections,
    recipeText: recipe ? combineRecipeText(recipe.stepText, recipe.prepareText, recipe.ingredientText) : '',
    showByGroup: Boolean(recipe),
    isGen: true,
    isUpdateContent: false,
    isTouched: false,
    snapshot: { stepText: sections.stepText, prepareText: sections.prepareText },
    recordId: -1,
  }
}

const COMPARED = ['stepText', 'prepareText'] as const

export function changed(draft: AiDraft, fields: Partial<AiDraft>): AiDraft {
  const next = { ...draft, recordId: -1, ...fields, isTouched: true }
  if (COMPARED.every((name) => next[name] === draft[name])) return next
  return {
    ...next,
    isUpdateContent: COMPARED.some((name) => normalizeCompareText(next[name]) !== normalizeCompareText(next.snapshot[name])),
  }
}

/** What a generation changes. */
export const generated = (recipe: AiRecipe): Partial<AiDraft> => ({
  ...sectionsOf(recipe),
  recipeText: recipe.stepText ?? '',
  showByGroup: true,
  isGen: true,
  isUpdateContent: true,
})

/** What a whole text changes that comes from a photo, a prompt or the screen's opener. */
export const wholeText = (recipeText: string): Partial<AiDraft> => ({ recipeText, showByGroup: false, isGen: false })

/** What a row of the history changes. */
export const earlierVersion = (version: AiRecipe, recordId: number): Partial<AiDraft> => ({
  ...sectionsOf(version),
  showByGroup: true,
  isGen: false,
  recordId,
})

/** The draft as it stands once it is saved. Steps that are new, or that the server has read anew, head the history. */
export function saved(draft: AiDraft): AiDraft {
  const { stepText, isGen, snapshot } = draft
  const prepareText = sanitizePrepareText(draft.prepareText)
  const recordId = isGen && stepText === snapshot.stepText ? draft.recordId : 0
  return { ...draft, prepareText, recordId, snapshot: { stepText, prepareText }, isUpdateContent: false, isTouched: false }
}

export function saveBodyOf(draft: AiDraft): Omit<SavedAiRecipe, 'specId'> {
  const clean = saved(draft)
  return {
    recommendText: '',
    originalText: clean.isGen || !clean.showByGroup ? clean.recipeText : groupedText(clean),
    ingredients: weighed(clean.ingredients),
    seasonings: weighed(clean.seasonings),
    prepareText: clean.prepareText,
    stepText: clean.stepText,
    forceIdentify: !clean.isGen,
    ...clean.stepCollectInfo,
  }
}
