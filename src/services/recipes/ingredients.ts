import type { PageEnvelope } from '../http/businessRequest'
import { ask, change } from '../http/calls'
import type { ServerId } from './ServerId'

export const IngredientTypeEnum = { Ingredient: 0, Seasoning: 1, all: 2 } as const
/** A food (0) or a seasoning (1). */
export type IngredientType = 0 | 1

export const AutoEnum = { Manual: 0, Auto: 1 } as const
type FeedingMode = 0 | 1

export const IngredientStateEnum = { Solid: 1, Liquid: 2, Fluid: 3 } as const
export type IngredientState = 1 | 2 | 3

/** Where an item comes from. Rows may also hold 3, a referenced item, which counts as the merchant's. */
export const CustomizedEnum = { System: 0, Custom: 1 } as const

/** A food or a seasoning of the official library or of the merchant's. */
export type LibraryIngredient = {
  ingredientCode: string
  ingredientName: string
  /** A key of object storage. */
  ingredientImage?: string | null
  ingredientType?: IngredientType | null
  ingredientState?: IngredientState | null
  ingredientUnit?: string | null
  /** Whether the machine feeds it. */
  auto?: FeedingMode | boolean | null
  customized?: number | null
  ingredientBrand?: string | null
  /** A name that was typed and is in no library. */
  custom?: boolean | null
}

/** An item on its way into the merchant's library; null is a choice that the user has yet to make. */
export type IngredientDraft = {
  customized: number
  ingredientCode: string
  ingredientName: string
  ingredientState: IngredientState | null
  ingredientType: IngredientType | null
  auto: FeedingMode | null
  ingredientUnit: string
  combinationCode?: string | null
}

/** `groupName` is "liquid", "water", "waterstarch" or "others". */
export type SeasoningGroup = { groupName: string; ingredientList?: LibraryIngredient[] | null }

/** Pages count from 0. */
export type IngredientQuery = { ingredientNameLike?: string; ingredientType?: IngredientType | null; page?: number; size?: number }

type IngredientPage = PageEnvelope<LibraryIngredient> | null
type LibraryEntry = Pick<LibraryIngredient, 'customized' | 'ingredientCode'>
type ForDevice = { merchantId?: string; combinationCode?: string | null }
type Recents = { ingredientType?: IngredientType; userId?: string }

const OWN = '/recipe/user/ingredient'

export const querySystemIngredientLibrary = (params: IngredientQuery) =>
  ask<IngredientPage>('/recipe/public/basic/ingredient/query', { params })
export const queryExistInSystemLibrary = (params: { ingredientName: string }) =>
  ask<LibraryIngredient | null>('/recipe/public/basic/ingredient/exist', { params })

export const queryCustomIngredientList = (params: IngredientQuery & { merchantId?: string }) =>
  ask<IngredientPage>(`${OWN}/v2/query`, { params })
export const queryExistInCustomLibrary = (params: { ingredientName: string }) =>
  ask<boolean | null>(`${OWN}/exist`, { params: { merchant: true, ...params } })
/** Answers the code of the new item. */
export const addCustomIngredient = (draft: IngredientDraft) => change<string>(`${OWN}/add`, { data: { side: 1, merchant: true, ...draft } })
export const removeCustomIngredient = (data: LibraryEntry) => change(`${OWN}/del`, { data: { merchant: true, ...data } })
export const updateAutoState = (data: LibraryEntry & { auto: FeedingMode }) =>
  change(`${OWN}/seasoning/setAuto`, { data: { merchant: true, ...data } })

/** Official and merchant items, as far as the device combination takes them. */
export const getAllIngredients = (params: IngredientQuery & ForDevice) => ask<IngredientPage>(`${OWN}/v2/queryAll`, { params })

export const getRecentIngredients = (params: Recents & ForDevice) => ask<LibraryIngredient[] | null>(`${OWN}/v2/recent/query`, { params })
export const addRecentIngredients = (params: Recents & { merchantId?: string; ingredientCode: string }) =>
  change(`${OWN}/v2/recent/add`, { params })
export const clearRecentIngredients = (params: Recents) => change(`${OWN}/v2/recent/clear`, { params })

/** The codes of what the device combination feeds by itself. */
export const queryAutoSupportList = (params: ForDevice) => ask<string[] | null>(`${OWN}/v2/supportList`, { params })
export const querySystemSupportSeasons = (params: { combinationCode?: string | null }) =>
  ask<SeasoningGroup[] | null>('/recipe/merchant/recipe/getSupportedSeasoningList', { params })
/** Nothing calls it yet. */
export const queryCustomSupportSeasons = (params: { recipeId: ServerId }) =>
  ask<unknown>('/recipe/v2/recipe/ingredient/userSeasonings', { params })

/** Nothing calls it yet. */
export const queryAvailableDevices = () => ask<{ combinationCode: string }[] | null>(`${OWN}/v2/availableProducts`)
/** Nothing calls it yet. */
export const querySupportDeviceList = () => ask<unknown>(`${OWN}/product/availableList`)
export const getIngredientUnitList = () => ask<unknown[] | null>('/recipe/v2/basic/getIngredientUnitList')
