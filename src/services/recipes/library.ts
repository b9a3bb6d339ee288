import { settings } from '@/core/settings'

import type { PageEnvelope } from '../http/businessRequest'
import { ask, askData, change, changeData, check } from '../http/calls'
import { type StartedTask, STARTING_TIME } from '../tasks'
import type { DeviceProduct } from './combinations'
import type { RecipeGroup } from './groups'
import type { DeviceChoice } from './recipe'
import type { ServerId } from './ServerId'

/** -1 is a draft; 0 and 1 are both formal. */
export type RecipeStatus = -1 | 0 | 1

/** The body of every query for recipes. An empty text or list restricts nothing, and pages count from 1. */
export type RecipeListQuery = {
  page?: number
  size?: number
  recipeType?: number
  enabled?: boolean | ''
  orgId?: string
  /** Merchant groups first, then store groups. */
  groupIds?: ServerId[]
  productOptionalNos?: number[]
  recipeStatusIn?: RecipeStatus[]
  combinationCodes?: string[]
  combinationCode?: string
  createUserUuids?: string[]
  /** Goes out as `recipeNameLike`. */
  recipeName?: string
  recipeNameLike?: string
  direction?: '' | 'ASC' | 'DESC'
  sortWord?: '' | 'createTime'
  merchantId?: string
  storeId?: string
  /** 10 an organisation, 11 a store. */
  orgType?: number
  /** 0 what the organisation may only use, 1 what it may edit, 2 both. */
  editableAuth?: 0 | 1 | 2
  includeSpecs?: boolean
  /** Only recipes that were converted before. */
  hasConv?: true | ''
}

export type SpecName = { specId: ServerId; specName?: string | null }

/** A recipe as every list shows it. What its editor can change is also copied in `home/updateRecipeList`. */
export type RecipeListItem = {
  recipeId: ServerId
  /** Its entry in the merchant's library, by which it is drafted, deleted and compiled. */
  merchantRecipeId: ServerId
  id?: ServerId | null
  recipeName?: string | null
  /** A key of object storage. */
  recipeImage?: string | null
  recipeStatus?: RecipeStatus | null
  enabled?: boolean | null
  editable?: boolean | null
  /** 1 when the asked organisation may edit it, 0 when it may only use it. */
  editableAuth?: 0 | 1 | null
  shareable?: boolean | null
  source?: string | null
  recipeGroups?: RecipeGroup[] | null
  cuisineName?: string | null
  combinationName?: string | null
  /** The code comes in one of these three forms; `combinationCodeOf` reads them. */
  combinationCode?: string | null
  deviceProduct?: DeviceProduct | null
  combinationCodes?: string[] | string | null
  constantT?: boolean | null
  createNickname?: string | null
  orgId?: string | null
  /** The organisation that may edit it; `del` when that has been deleted. */
  orgEditVo?: { orgName?: string | null; del?: boolean | null } | null
  /** 1 marks a trained recipe. */
  fromType?: number | null
  convInfo?: { convTime?: number | string | null; specs?: (SpecName & { allowConv?: boolean | null })[] | null } | null
  specs?: SpecName[] | null
}

export type RecipePage = PageEnvelope<RecipeListItem> | null
export type BatchCounts = { success?: number | null; fail?: number | null } | null
export type RefusedRecipe = { recipeName?: string | null; error?: string | null }

/** The model line whose recipes can be converted to the other. */
export const CROSS_DEVICE_CONVERT_COMBINATION_CODE = settings.convertCombinationCode

export const combinationCodeOf = (row: Pick<RecipeListItem, 'combinationCode' | 'deviceProduct' | 'combinationCodes'>): string =>
  row.combinationCode || row.deviceProduct?.combinationCode || [row.combinationCodes].flat()[0] || ''

const withNameLike = ({ recipeName, ...query }: RecipeListQuery): RecipeListQuery =>
  recipeName === undefined ? query : { ...query, recipeNameLike: recipeName }

const list = (url: string, query: RecipeListQuery) => ask<RecipePage>(url, { data: withNameLike(query) })

const ORG = '/recipe/orgRecipe'
const BIN = '/recipe/merchant/recipe/recyclebin'

/** False while the account has no device. */
export const queryRecipeShowPage = () => askData<boolean | null>('/recipe/user/showPage')

export const 查询我的菜谱 = (query: RecipeListQuery) => list(`${ORG}/queryMyRecipe`, query)
/** Nothing calls it yet. */
export const 查询用户所有可使用的菜谱 = (query: RecipeListQuery) => list(`${ORG}/queryUsableOrgRecipe`, query)
export const 查询组织菜谱 = (query: RecipeListQuery) => list(`${ORG}/queryOrgRecipe`, query)
/** Nothing calls it yet. */
export const 查询组织菜谱数量 = () => ask<unknown[] | null>(`${ORG}/queryOrgRecipeCount`, { data: {} })
export const searchMyRecipe = (query: RecipeListQuery) => list('/recipe/merchant/recipe/query', query)

export const getRecipeStatus = (params: { recipeId: ServerId }) => check<RecipeStatus | null>(`${ORG}/getRecipeStatus`, { params })
export const enableRecipe = (recipeIds: ServerId[]) => change(`${ORG}/recipe/enable`, { data: { recipeIds } })
export const disableRecipe = (recipeIds: ServerId[]) => change(`${ORG}/recipe/disable`, { data: { recipeIds } })

export const batchSetDraft = (merchantRecipeIds: ServerId[]) =>
  change<BatchCounts>(`${ORG}/recipe/setDraft`, { data: { merchantRecipeIds } })
/** Nothing calls it yet. */
export const changeToDraft = (merchantRecipeId: ServerId) => batchSetDraft([merchantRecipeId])
/** Nothing calls it yet. */
export const 批量设置门店菜谱草稿 = batchSetDraft

export const batchDeleteRecipe = (merchantRecipeIds: ServerId[]) =>
  change<BatchCounts>(`${ORG}/recipe/delete`, { data: { merchantRecipeIds } })
export const deleteRecipe = (merchantRecipeId: ServerId) => batchDeleteRecipe([merchantRecipeId])

export const copyRecipe = (data: { recipeId: ServerId; orgId: string }) => change(`${ORG}/recipe/copy`, { data })
/** Without a `deviceProduct` each copy keeps its recipe's. */
export const batchCopy = (data: { recipeIds: ServerId[]; deviceProduct: DeviceChoice | null }) =>
  change<StartedTask>(`${ORG}/recipe/batchCopy`, { data, timeout: STARTING_TIME })

/** Copies specs into the recipe `recipeId`, or else into a new one. An answer without a task says that the work is done. */
export const aggregateSpecs = (data: { merchantId: string; recipeName: string; recipeId: ServerId; orgId: string; specIds: ServerId[] }) =>
  changeData<(StartedTask & { recipeId?: ServerId | null }) | null>(`${ORG}/recipe/agg`, { data, timeout: STARTING_TIME })

export const queryRecipeRecycleBin = (query: RecipeListQuery) =>
  ask<RecipePage>(`${BIN}/query`, { data: query.recipeName ? withNameLike(query) : query })
export const restoreRecipe = (recipeIds: ServerId[]) => change<RefusedRecipe[] | null>(`${BIN}/recovery`, { data: { recipeIds } })
export const deleteRecipeCompletely = (recipeIds: ServerId[]) => change<RefusedRecipe[] | null>(`${BIN}/delete`, { data: { recipeIds } })

export const 批量分配菜谱使用权给组织 = (data: {
  recipes: { recipeId: ServerId; sourceOrgId?: string | null }[]
  targetOrgIds: string[]
  merchantId: string
}) => change(`${ORG}/batchAssignUsable`, { data })

type OrgRights = { recipeIds: ServerId[]; orgIds: string[]; merchantId: string }
export const 批量移除组织的菜谱使用权 = (data: OrgRights) => change(`${ORG}/batchRemoveUsable`, { data })
export const 更新菜谱的修改权 = (data: OrgRights) => change(`${ORG}/updateRecipeEditableOrg`, { data })
export const 切换同步上级菜谱 = (data: { orgId: string; syncParentRecipe: boolean; merchantId: string }) =>
  change('/merchant/policy/merchantOrg/switchSyncParentRecipe', { data })

export const 检查K5R28转换权限 = (merchantId: string) =>
  ask<{ hasAuth?: boolean | null } | null>('/recipe/recipe/k5r28/checkConvAuth', { params: { merchantId } })
export const 查询K5R28转换菜谱 = (query: RecipeListQuery) => list('/recipe/recipe/k5r28/queryMyRecipe', query)
export const 批量K5R28转换菜谱 = (data: { merchantId: string; orgId: string; recipeIds: ServerId[] }) =>
  change<StartedTask>('/recipe/recipe/k5r28/batchConvPower', { data, timeout: STARTING_TIME })
