import { ask, change, changeData, check } from '../http/calls'
import type { StoredLaneSteps } from './laneSteps'
import type { ServerId } from './ServerId'

/** A line of a spec's foods and seasonings. */
export type RecipeIngredient = {
  /** Absent until the line is first saved. */
  id?: ServerId
  recipeId?: ServerId
  specId?: ServerId
  ingredientCode: string
  ingredientName: string
  /** In grams, unless `ingredientUnit` names another unit. */
  ingredientQuantity?: number | null
  /** 0 a food, anything else a seasoning. */
  ingredientType?: number | null
  ingredientUnit?: string | null
  quantityId?: string | null
  recipeIngredientIndex?: number | null
  custom?: boolean | null
  auto?: number | boolean | null
}

export type RecipePreparation = { image?: string | null; description?: string | null; index?: number | null }

export type RecipeBox = {
  boxId: ServerId
  boxName?: string | null
  ingredients?: Pick<RecipeIngredient, 'ingredientCode' | 'ingredientName' | 'ingredientQuantity'>[] | null
}

/** One portion size of a recipe, with its own lines, preparations and cooking program. */
export type RecipeSpec = {
  specId: ServerId
  specName?: string | null
  /** 1 named by the system, 2 by the user. */
  specNameSource?: number | null
  /** The output weight in kg. */
  specValue?: number | null
  /** 1 entered by hand; anything else is computed from the foods. */
  specValueSource?: number | null
  /** Servings. */
  specCopies?: number | null
  copiesUnitCode?: string | null
  copiesUnitName?: string | null
  recipeIngredients?: RecipeIngredient[] | null
  /** The name that some answers give to `recipeIngredients`. */
  ingredients?: RecipeIngredient[] | null
  recipePreparations?: RecipePreparation[] | null
  recipeBoxes?: RecipeBox[] | null
  recipeLaneSteps?: StoredLaneSteps | null
  stepPreviews?: string[] | null
  /** In seconds. */
  recipeTime?: number | null
}

/** The empty text stands for a figure that was left open. */
type Figure = number | '' | null

export type NewSpec = Pick<RecipeSpec, 'specName' | 'specNameSource' | 'specValueSource' | 'copiesUnitCode'> & {
  recipeId: ServerId
  specValue?: Figure
  specCopies?: Figure
}

type ConvCoeff = {
  ingrConvCoeff: number
  materialConvCoeff: number
  stepConvCoeff: number
  srcSpecValue?: Figure
  targetSpecValue?: Figure
  srcSpecCopies?: Figure
  srcCopiesUnitCode?: string | null
}

export type CopiesUnit = { unitCode: string; unitName: string; defaultUnit?: boolean | null }

/** A line whose amount differs from what the steps use of it, both in grams. */
export type LaneUsageMismatch = {
  specName?: string | null
  ingredientName?: string | null
  presetQuantity?: number | null
  laneQuantity?: number | null
}

const SPEC = '/recipe/recipe/spec'
const LINE = '/recipe/v2/recipe/ingredient'

export const getSpecList = (recipeId: ServerId) => ask<RecipeSpec[] | null>(`${SPEC}/list`, { params: { recipeId } })
export const getSpecDetail = (specId: ServerId) => ask<RecipeSpec | null>(`${SPEC}/getDetail`, { params: { specId } })
export const createSpec = (data: NewSpec) => change<{ specId: ServerId } | null>(`${SPEC}/create`, { data })
export const copySpecs = (data: NewSpec & { srcSpecId: ServerId; convCoeff?: ConvCoeff }) => change(`${SPEC}/copy`, { data })
export const convSpec = (data: NewSpec & { merchantId: string }) => change(`${SPEC}/conv`, { data })
export const checkSpecConvertible = (params: { merchantId: string; recipeId: ServerId }) =>
  ask<{ convertible?: boolean | null } | null>(`${SPEC}/checkConv`, { params })
export const updateSpec = (spec: RecipeSpec & { recipeId?: ServerId }) => change(`${SPEC}/update`, { data: spec })
/** Keeps the given specs, in this order, and deletes the others. */
export const adjustSpecs = (data: { recipeId: ServerId; specs: RecipeSpec[] }) => change(`${SPEC}/delAndSort`, { data })
export const getAllCopiesUnit = () => ask<CopiesUnit[] | null>('/recipe/sys/copiesUnit/getAll')

export const createIngredient = (data: RecipeIngredient) =>
  changeData<{ id: ServerId; ingredientCode: string } | null>(`${LINE}/create`, { data })
export const updateIngredient = (data: RecipeIngredient) => change<{ ingredientCode: string } | null>(`${LINE}/update`, { data })
/** Keeps the given lines, in this order, and deletes the others. */
export const sortPreviewIngredient = (data: { specId: ServerId; ids: ServerId[] }) => change(`${LINE}/updateBatchDelAndSort`, { data })
export const checkUsedInRecord = (params: { specId: ServerId; id: ServerId }) =>
  ask<{ used?: boolean | null } | null>(`${LINE}/checkUsed`, { params })
export const getInconsistent = (recipeId: ServerId) =>
  check<LaneUsageMismatch[] | null>(`${LINE}/getInconsistent`, { params: { recipeId } })
/** Nothing calls it yet. */
export const getRecipeIngredientList = (recipeId: ServerId) => ask<unknown>(`${LINE}/getRecipeIngredientList`, { params: { recipeId } })
/** Nothing calls it yet. */
export const syncIngredient = (recipeId: ServerId) => change<unknown>(`${LINE}/syncIngredient`, { params: { recipeId } })

export const getPreparations = (params: { recipeId: ServerId; specId: ServerId }) =>
  ask<RecipePreparation[] | null>('/recipe/v2/recipe/preparation/list', { params })
export const updatePreparations = (data: { specId: ServerId; preparations: RecipePreparation[] }) =>
  change('/recipe/v2/recipe/preparation/batchUpdate', { data })
