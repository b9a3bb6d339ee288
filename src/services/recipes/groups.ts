/*
 * Lists, creates, renames, moves and deletes recipe groups, in one set of calls for a merchant's
 * groups and a matching one for a store's. Reads go through `ask` and writes through `change`. The
 * two sets share their body types, so a change to one of these affects both.
 */
import type { PageEnvelope } from '../http/businessRequest'
import { ask, change } from '../http/calls'
import type { ServerId } from './ServerId'

/** A group as the server lists it; only the rows of a store's list carry `source`. */
export type GroupRow = { id: ServerId; groupName: string; groupSort: number; source?: string | null }

/** A group as recipes carry it. `source` "merchant" marks a merchant's group, anything else a store's. */
export type RecipeGroup = { groupId: ServerId; groupName: string; groupSort?: number; source?: string | null; selected?: boolean }

/**
 * Names the moved group and the group it is moved to, each with its sort number where known.
 */
export type GroupMove = {
  sourceGroupId: ServerId
  sourceGroupSort?: number
  targetGroupId: ServerId
  targetGroupSort?: number
  storeId?: string
}

type GroupPage = PageEnvelope<GroupRow> | null
type Paging = { page: number; size: number }
type Renaming = { id: ServerId; groupName: string }

const MERCHANT = '/recipe/merchant/recipe/group'
const STORE = '/recipe/v2/store/recipe/group'

/**
 * The ids travel in the body of the DELETE, not in the address, and even a single id has to come
 * as a list.
 */
const remove = (url: string, ids: ServerId[]) => change<void>(url, { method: 'DELETE', data: { ids } })

/** Pages count from 1. */
export const 获取商家菜谱列表分组 = (params: Paging & { merchantId: string }) => ask<GroupPage>(`${MERCHANT}/list`, { params })
export const 新建分组 = (data: { merchantId: string; groupName: string }) => change(`${MERCHANT}/create`, { data })
export const 更新分组名称 = (data: Renaming) => change(`${MERCHANT}/updateName`, { data })
export const 拖动分组排序 = (data: GroupMove) => change(`${MERCHANT}/updateGroupSort`, { data })
export const 删除商家菜谱分组 = (ids: ServerId[]) => remove(`${MERCHANT}/batchDelete`, ids)

/** Pages count from 1. */
export const 获取门店菜谱分组列表 = (params: Paging & { storeId: string }) => ask<GroupPage>(`${STORE}/list`, { params })
export const 新建门店分组 = (data: { storeId: string; groupName: string }) => change(`${STORE}/create`, { data })
export const 更新门店分组名称 = (data: Renaming) => change(`${STORE}/updateName`, { data })
/**
 * This address does not start with `STORE`, so a change to that constant does not reach it.
 */
export const 拖动门店分组排序 = (data: GroupMove) => change('/recipe/store/recipe/group/updateGroupSort', { data })
export const 删除门店菜谱分组 = (ids: ServerId[]) => remove(`${STORE}/batchDelete`, ids)

/** Sets the groups that a recipe is in. */
export const selectGroup = (data: { recipeId: ServerId; groupIds: ServerId[] }) => change(`${STORE}/select`, { data })

// Nothing calls the rest yet.

export const 获取商家菜谱列表分组V3 = (data: object) => ask<GroupRow[] | null>('/recipe/v3/merchant/recipe/group/list', { data })
/**
 * Answers a plain array or null, without the page envelope of the paged list.
 */
export const 获取商家菜谱详细列表分组 = (params: object) => ask<GroupRow[] | null>(`${MERCHANT}/fullList`, { params })
/**
 * Sends the groups together in one request.
 */
export const 保存商家分组列表 = (groups: object[], merchantId: string) =>
  change(`${MERCHANT}/batchUpdate`, { data: { groups, merchantId } })
export const 获取门店菜谱分组列表V3 = (data: object) => ask<GroupRow[] | null>('/recipe/v3/store/recipe/group/list', { data })
export const 获取门店菜谱详细列表分组 = (params: object) => ask<GroupRow[] | null>(`${STORE}/fullList`, { params })
export const 保存门店分组列表 = (groups: object[], storeId?: string) => change(`${STORE}/batchUpdate`, { data: { groups, storeId } })
/**
 * These names hide the owner: this one is the store's paged list, while `queryGroupList` is the
 * merchant's full list, so neither can replace the other.
 */
export const fetchRecipeGroupList = 获取门店菜谱分组列表
export const queryGroupList = 获取商家菜谱详细列表分组
/**
 * Takes the groups alone and leaves `storeId` undefined.
 */
export const updateGroup = (groups: object[]) => 保存门店分组列表(groups)
export const removeGroup = 删除门店菜谱分组
