import type { IngredientState, IngredientType } from '@/services/recipes/ingredients'
import type { StepIngredient, StoredLaneStep, StoredLaneSteps } from '@/services/recipes/laneSteps'
import type { RecipeStatus } from '@/services/recipes/library'
import type { RecipePreparation } from '@/services/recipes/specs'

export type Ingredient = {
  ingredientCode: string
  ingredientName: string
  ingredientType: IngredientType
  ingredientState: IngredientState
  ingredientBrand?: string
}

/** An item of a space's own library: taken from the official one (0), made there (1), or come with a shared recipe (3). */
export type LibraryItem = Ingredient & { customized: 0 | 1 | 3; auto: 0 | 1 }

/** What a spec plans to use of an ingredient, in grams. */
export type Line = { id: number; ingredientCode: string; ingredientName: string; ingredientType: number; ingredientQuantity: number | null }

export type Spec = {
  specId: number
  specName: string
  /** 1 named by the system, 2 by the user. */
  specNameSource: number
  /** The output weight in kg. */
  specValue: number | null
  /** 1 entered by hand, 2 computed. */
  specValueSource: number
  specCopies: number | null
  copiesUnitCode: string
  lines: Line[]
  preparations: RecipePreparation[]
  program: StoredLaneSteps
}

export type Recipe = {
  recipeId: number
  merchantRecipeId: number
  recipeName: string
  recipeDesc: string
  /** Keys of object storage; the first is the cover. */
  images: string[]
  /** The organisation that may edit it; in a personal space the space's id. */
  orgId: string
  /** Its name, for when that organisation has been deleted. */
  formerOrgName?: string
  /** The organisations that were given its use. */
  usableBy: string[]
  combinationCode: string
  recipeStatus: RecipeStatus
  enabled: boolean
  shareable: boolean
  /** Written in a form that the app can't edit. */
  isLegacy?: boolean
  /** Taught on a machine. */
  isTrained?: boolean
  /** No test of it passes, and only the maker's service can help. */
  needsService?: boolean
  enableDynamicSpecQty: boolean
  groupIds: number[]
  cuisineCode: string
  tagCodes: string[]
  specs: Spec[]
  creatorUid: string
  createdAt: number
  updatedAt: number
  convertedAt?: number
  /** From then on it lies in the recycle bin. */
  deletedAt?: number
}

/** A store's group, or without `storeId` the space's own. */
export type Group = { id: number; groupName: string; storeId?: string }

/** All that one space cooks with. Recipes and groups stand in the order of their lists. */
export type Kitchen = {
  spaceId: string
  /** With those in the recycle bin. */
  recipes: Recipe[]
  groups: Group[]
  library: LibraryItem[]
  /** The codes that each user picked, the latest first. */
  recents: Record<string, string[]>
  /** Whether the list of recipes may be shown. */
  showPage: boolean
  mayConvert: boolean
  lastId: number
}

/** For recipes, specs, lines, steps and groups alike, so that one kind's id never names another. */
export const nextId = (kitchen: Kitchen) => ++kitchen.lastId

export const emptyProgram = (): StoredLaneSteps => ({
  promptSteps: [],
  ingredientSteps: [],
  deviceSteps: [],
  feedBoxSteps: [],
  completeSteps: [],
})

/** The condition that a machine's confirm key meets. */
export const ON_KEY = 'enter=1'

export const stepsOf = ({ program }: Spec): StoredLaneStep[] => Object.values(program).flatMap((steps) => steps ?? [])

export const isFinished = ({ program }: Spec) => Boolean(program.completeSteps?.length)

/** What the steps put into the pot, by hand or from a box. */
export const usedInSteps = (spec: Spec): StepIngredient[] =>
  stepsOf(spec).flatMap(({ data }) => [...(data?.ingredients ?? []), ...(data?.feedBoxs ?? []).flatMap((box) => box.ingredients ?? [])])

export const newSpec = (kitchen: Kitchen, fields: Partial<Spec> & Pick<Spec, 'specName'>): Spec => ({
  specId: nextId(kitchen),
  specNameSource: 1,
  specValue: null,
  specValueSource: 2,
  specCopies: 1,
  copiesUnitCode: '1',
  lines: [],
  preparations: [],
  program: emptyProgram(),
  ...fields,
})

/** The spec with its lines, preparations and steps, all under new ids. */
export function copyOfSpec(kitchen: Kitchen, spec: Spec): Spec {
  const copy: Spec = { ...JSON.parse(JSON.stringify(spec)), specId: nextId(kitchen) }
  for (const part of [...copy.lines, ...stepsOf(copy)]) part.id = nextId(kitchen)
  return copy
}

export type NewRecipe = Partial<Recipe> & Pick<Recipe, 'recipeName' | 'orgId' | 'combinationCode' | 'creatorUid' | 'createdAt'>

/** Puts a recipe at the top of the kitchen's list; what isn't given is that of an empty draft. */
export function addRecipe(kitchen: Kitchen, fields: NewRecipe): Recipe {
  const recipe: Recipe = {
    recipeDesc: '',
    images: [],
    usableBy: [],
    recipeStatus: -1,
    enabled: true,
    shareable: true,
    enableDynamicSpecQty: false,
    groupIds: [],
    cuisineCode: '',
    tagCodes: [],
    specs: [],
    updatedAt: fields.createdAt,
    ...fields,
    recipeId: nextId(kitchen),
    merchantRecipeId: nextId(kitchen),
  }
  kitchen.recipes.unshift(recipe)
  return recipe
}

/** Adds a whole copy of a recipe, which may come from another kitchen; groups stay within their own. */
export function addCopy(
  kitchen: Kitchen,
  source: Recipe,
  changes: Partial<Recipe> & Pick<Recipe, 'orgId' | 'creatorUid' | 'createdAt'>,
): Recipe {
  const { recipeName, recipeDesc, combinationCode, recipeStatus, shareable, isLegacy, enableDynamicSpecQty, cuisineCode } = source
  return addRecipe(kitchen, {
    ...{ recipeName, recipeDesc, combinationCode, recipeStatus, shareable, isLegacy, enableDynamicSpecQty, cuisineCode },
    images: [...source.images],
    tagCodes: [...source.tagCodes],
    groupIds: source.groupIds.filter((id) => kitchen.groups.some((group) => group.id === id)),
    ...changes,
    specs: (changes.specs ?? source.specs).map((spec) => copyOfSpec(kitchen, spec)),
  })
}
