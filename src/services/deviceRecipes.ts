import { businessRequest, type PageEnvelope } from './http/businessRequest'
import type { ServerId } from './recipes/calls'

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
  businessRequest<StoveRecipe[] | null>('/recipe/iot/QXStove/getRecipe', { params })

/** Lists of recipe ids. */
export type StoveChanges = { add: ServerId[]; update: ServerId[]; del: ServerId[] }

/** The stove takes the changes over a while after the answer. */
export const updateDeviceRecipeList = (data: StoveChanges & { deviceCgid: string }) =>
  businessRequest('/recipe/iot/QXStove/updateRecipe', { method: 'POST', data })

/** A store's recipe on one of its devices; `recipeStatus` -1 is a draft. */
export type StoreDeviceRecipe = DeviceRecipeFacts & { recipeStatus?: number | null }

export type DeviceRecipeFilter = { recipeName?: string; recipeStatusIn?: number[] | null; groupIds?: ServerId[] }

/** Pages count from 1. An empty `enabled` finds both kinds. */
export type DeviceRecipeQuery = DeviceRecipeFilter & { cgid: string; page: number; size: number; enabled: boolean | '' }

const post = <T>(action: string, data: object) => businessRequest<T>(`/recipe/store/device/recipe/${action}`, { method: 'POST', data })

export const deviceRecipeList = (query: DeviceRecipeQuery) => post<PageEnvelope<StoreDeviceRecipe> | null>('query', query)

/** The store's recipes that the device doesn't carry yet. Only a store's own account names its store. */
export const distriRecipeList = (query: DeviceRecipeQuery & { storeId?: string }) =>
  post<PageEnvelope<StoreDeviceRecipe> | null>('selectAssignList', query)

type Batch = { cgid: string; enabled: boolean }

export type Assignment = Batch &
  ({ selectAll: false; recipeIds: ServerId[] } | ({ selectAll: true; excludeRecipeIds: ServerId[] } & DeviceRecipeFilter))

export const distriRecipeCanAll = (assignment: Assignment) => post('batchAssign', assignment)

export type Removal = Batch &
  ({ removeAll: false; recipeIds: ServerId[] } | ({ removeAll: true; exceptRecipeIds: ServerId[] } & Omit<DeviceRecipeFilter, 'groupIds'>))

export const removeDeviceRecipe = (removal: Removal) => post('remove', removal)

export const distriRecipe = (data: { cgid: string; recipeIds: ServerId[] }) => post('assign', data)

/** Starts a task that sends the device its recipes. */
export const pushRecipe = (data: { cgid: string }) => post('newAndStartSyncTask', data)

export const switchSyncRecipe = (data: { cgid: string; autoAssign: boolean }) => post('autoAssignRecipe', data)

export const syncRecipeStaus = (params: { cgid: string }) =>
  businessRequest<{ autoAssign?: boolean | null } | null>('/recipe/store/device/recipe/checkAutoAssign', { params })
