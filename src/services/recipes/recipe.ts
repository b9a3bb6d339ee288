import { Failure } from '@/core/Failure'

import type { PageEnvelope } from '../http/businessRequest'
import { ask, change, changeData } from '../http/calls'
import { dataOf } from '../http/dataOf'
import type { DeviceProduct, SpecValueScope } from './combinations'
import type { RecipeGroup } from './groups'
import type { RecipeStatus } from './library'
import type { ServerId } from './ServerId'
import type { RecipeSpec } from './specs'

export type Cuisine = { cuisineCode: string; cuisineName: string }
export type RecipeTag = { tagCode: string; tagName: string; disabled?: boolean | null }

/** One recipe in full, from the merchant's library or from the mall. */
export type RecipeData = {
  recipeId: ServerId
  merchantRecipeId?: ServerId | null
  recipeName?: string | null
  recipeDesc?: string | null
  /** Keys of object storage. */
  recipeImages?: string[] | null
  recipeCoverPhotoid?: string | null
  recipeGroups?: RecipeGroup[] | null
  recipeTags?: RecipeTag[] | null
  cuisine?: Cuisine | null
  cuisineName?: string | null
  /** Cooked by temperature. */
  constantT?: boolean | null
  deviceProduct?: DeviceProduct | null
  recipeSpecs?: RecipeSpec[] | null
  supportMultiSpecSum?: number | null
  specValueScope?: SpecValueScope | null
  enableDynamicSpecQty?: boolean | null
  /** The organisation that may edit it. */
  orgId?: string | null
  orgName?: string | null
  orgType?: number | null
  recipeStatus?: RecipeStatus | null
  enabled?: boolean | null
  editable?: boolean | null
  upShelf?: boolean | null
  isDelete?: number | null
  goodsId?: ServerId | null
  /** Yuan with two decimals; "0.00" is free. */
  goodsPrice?: string | null
  purchased?: boolean | null
  /** Yuan for one run. */
  runningFee?: number | null
  chefName?: string | null
  creatorName?: string | null
  gmtCreate?: number | string | null
  gmtUpdate?: number | string | null
  supportEnterKey?: boolean | null
  supportEnterKeySetHeating?: boolean | null
  /** What the confirm key may do to a step: -1 nothing, 0 end it, 1 start it, 2 both. */
  supportEnterKeyAsCondition?: -1 | 0 | 1 | 2 | null
  supportTemperatureKey?: boolean | null
  supportStirMode?: boolean | null
  supportNaturalLanguage?: boolean | null
  supportCustomIngredient?: boolean | null
}

export type DeviceChoice = { combinationCode?: string | null; productNames?: string[] | null }

export const getRecipeDetail = (params: { recipeId: ServerId; storeId?: string }) =>
  ask<RecipeData | null>('/recipe/merchant/recipe/getDetail', { params })

export const createRecipe = (data: {
  recipeName: string
  deviceProduct: DeviceChoice
  orgId?: string
  specCopies: number
  copiesUnitCode: string
}) => changeData<RecipeData>('/recipe/orgRecipe/recipe/create', { data })

export type RecipeBasics = Pick<RecipeData, 'recipeId' | 'recipeName' | 'recipeDesc'>

/** Changes the name or the description. The endpoint takes both, so the other one is read just before. */
export async function updateBasic(recipeId: ServerId, changed: { recipeName: string } | { recipeDesc: string }) {
  const recipe = dataOf(await getRecipeDetail({ recipeId }))
  if (!recipe) throw new Failure()
  const { recipeName, recipeDesc } = recipe
  return change('/recipe/v2/recipe/updateBasic', { data: { recipeId, recipeName, recipeDesc, ...changed } satisfies RecipeBasics })
}

export const updateImages = (data: { images: string[]; recipeId: ServerId }) => change('/recipe/v2/recipe/updateImages', { data })
/** `recipeTags` holds the codes of the tags. */
export const updateAttributes = (data: { recipeId: ServerId; cuisineCode: string; recipeTags: string[] }) =>
  change('/recipe/v2/recipe/updateAttributes', { data })
export const enableDynamicSpecQty = (data: { enableDynamicSpecQty: boolean; recipeId: ServerId }) =>
  change('/recipe/recipe/enableDynamicSpecQty', { data })

/** Notes a change in the recipe's history: 13 from the editor, 24 from an aggregation of specs. */
export const modifyRecord = (data: { recipeId: ServerId; modifyType: 13 | 24 }) => ask('/recipe/recipe/modifyRecord/create', { data })

export const getAllEnabledCuisines = () => ask<Cuisine[] | null>('/recipe/sys/cuisine/getAllEnabledCuisines')
export const queryTags = () => ask<PageEnvelope<RecipeTag> | null>('/recipe/sys/tag/number/query', { params: { size: 100 } })

/** A refusal gives its reason in `msg`, and `data` 0 when the user should call the service phone. */
const compile = (url: string, data: object) => change<number | null>(url, { data: { ...data, enableEmptyCopies: true }, timeout: 60000 })

export const 批量编译菜谱 = (data: { merchantRecipeIds: ServerId[] }) => compile('/recipe/orgRecipe/recipe/compile', data)
/** Nothing calls it yet. */
export const specsTestRecipe = (data: object) => compile('/recipe/compile/testRecipe', data)
/** Nothing calls it yet. */
export const xmSave = (data: object) => change<unknown>('/recipe/merchant/vurarevo/recipe/save', { data })
export const xmSubmitAndTest = (data: object) => change<number | null>('/recipe/merchant/vurarevo/recipe/saveAndCompile', { data })
