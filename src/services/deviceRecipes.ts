import type { PageEnvelope } from './http/businessRequest'
import { ask, change } from './http/calls'
import type { ServerId } from './recipes/ServerId'

/** What every list of a device's recipes shows of one. */
export type DeviceRecipeFacts = {
  recipeId: ServerId
  recipeName?: string | null
  recipeImage?: string | null
  recipeGroups?: { groupName?: string | null }[] | null
  cuisineName?: string | null
  /** It cooks under temperature control. */
  constantT?: boolean | number | null
  combinationName?: string | null
}

/** A recipe that a Bluetooth stove holds, in `deviceVersion`; `version` is the newest. */
export type StoveRecipe = DeviceRecipeFacts & { version?: string | number | null; deviceVersion?: string | number | null }

export const getDeviceRecipeList = (params: { deviceCgid: string }) =>
  ask<StoveRecipe[] | null>('/recipe/iot/QXStove/getRecipe', { params })

/** Lists of recipe ids. */
export type StoveChanges = { add: ServerId[]; update: ServerId[]; del: ServerId[] }

/** The stove takes the changes over a while after the answer. */
export const updateDeviceRecipeList = (data: StoveChanges & { deviceCgid: string }) => change('/recipe/iot/QXStove/updateRecipe', { data })

/** A store's recipe on one of its devices; `recipeStatus` -1 is a draft. */
export type StoreDeviceRecipe = DeviceRecipeFacts & { recipeStatus?: number | null }

export type DeviceRecipeFilter = { recipeName?: string; recipeStatusIn?: number[] | null; groupIds?: ServerId[] }

/** Pages count from 1. An empty `enabled` finds both kinds. */
export type DeviceRecipeQuery = DeviceRecipeFilter & { cgid: string; page: number; size: number; enabled: boolean | '' }

const RECIPES = '/recipe/store/device/recipe'

export const deviceRecipeList = (query: DeviceRecipeQuery) =>
  ask<PageEnvelope<StoreDeviceRecipe> | null>(`${RECIPES}/query`, { data: query })

/** The store's recipes that the device doesn't carry yet. Only a store's own account names its store. */
export const distriRecipeList = (query: DeviceRecipeQuery & { storeId?: string }) =>
  ask<PageEnvelope<StoreDeviceRecipe> | null>(`${RECIPES}/selectAssignList`, { data: query })

type Batch = { cgid: string; enabled: boolean }

export type Assignment = Batch &
  ({ selectAll: false; recipeIds: ServerId[] } | ({ selectAll: true; excludeRecipeIds: ServerId[] } & DeviceRecipeFilter))

export const distriRecipeCanAll = (assignment: Assignment) => change(`${RECIPES}/batchAssign`, { data: assignment })

export type Removal = Batch &
  ({ removeAll: false; recipeIds: ServerId[] } | ({ removeAll: true; exceptRecipeIds: ServerId[] } & Omit<DeviceRecipeFilter, 'groupIds'>))

export const removeDeviceRecipe = (removal: Removal) => change(`${RECIPES}/remove`, { data: removal })

/** Nothing calls it yet. */
export const distriRecipe = (data: { cgid: string; recipeIds: ServerId[] }) => change(`${RECIPES}/assign`, { data })

/** Starts a task that sends the device its recipes. */
export const pushRecipe = (data: { cgid: string }) => change(`${RECIPES}/newAndStartSyncTask`, { data })

export const switchSyncRecipe = (data: { cgid: string; autoAssign: boolean }) => change(`${RECIPES}/autoAssignRecipe`, { data })

export const syncRecipeStaus = (params: { cgid: string }) =>
  ask<{ autoAssign?: boolean | null } | null>(`${RECIPES}/checkAutoAssign`, { params })
