/*
 * Puts the rights and server calls for merchant and store groups into one table, so that callers
 * can treat both alike. A GroupOwner picks the entry by its kind and supplies the id for the
 * calls. groupsOf brings the server's rows into the shape that the two checks below it work on.
 */
import { Auth } from '@/core/auth'
import { getState } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import {
  type GroupMove,
  type RecipeGroup,
  删除商家菜谱分组,
  删除门店菜谱分组,
  拖动分组排序,
  拖动门店分组排序,
  新建分组,
  新建门店分组,
  更新分组名称,
  更新门店分组名称,
  获取商家菜谱列表分组,
  获取门店菜谱分组列表,
} from '@/services/recipes/groups'

/**
 * Doubles as the page size, since the list is read with a single request for page 1.
 */
export const MOST_GROUPS = 50

/** Whose groups they are: the merchant's or one store's. */
export type GroupOwner = { kind: keyof typeof groupKinds; id: string }

const firstPage = { page: 1, size: MOST_GROUPS }

export const groupKinds = {
  merchant: {
    addRight: Auth.新增商家菜谱分组,
    manageRight: Auth.修改商家菜谱分组,
    list: (merchantId: string) => 获取商家菜谱列表分组({ ...firstPage, merchantId }),
    add: (merchantId: string, groupName: string) => 新建分组({ merchantId, groupName }),
    rename: 更新分组名称,
    remove: 删除商家菜谱分组,
    // Takes the store from the user's state; the owner's id is accepted only to match the store's
    // signature.
    sort: (_merchantId: string, move: GroupMove) => 拖动分组排序({ ...move, storeId: getState().user?.storeInfo.store_id ?? undefined }),
  },
  store: {
    addRight: Auth.新增门店菜谱分组,
    manageRight: Auth.修改门店菜谱分组,
    list: (storeId: string) => 获取门店菜谱分组列表({ ...firstPage, storeId }),
    add: (storeId: string, groupName: string) => 新建门店分组({ storeId, groupName }),
    rename: 更新门店分组名称,
    remove: 删除门店菜谱分组,
    sort: (storeId: string, move: GroupMove) => 拖动门店分组排序({ ...move, storeId }),
  },
}

export async function groupsOf({ kind, id }: GroupOwner): Promise<RecipeGroup[]> {
  if (!id) return []
  const rows = dataOf(await groupKinds[kind].list(id))?.content ?? []
  // GroupsAndTags splits groups by source, so merchant rows get theirs here, whatever the server
  // sent.
  return rows.map(({ id, groupName, groupSort, source }) => ({
    groupId: id,
    groupName,
    groupSort,
    source: kind === 'merchant' ? kind : source,
  }))
}

/**
 * Compared as text, so 12 and '12' are the same group.
 */
export const isSameGroup = (one: RecipeGroup, other: RecipeGroup) => String(one.groupId) === String(other.groupId)

/** Why a trimmed name can't be that of a group. */
export function refusalOfName(name: string, groups: RecipeGroup[]): Translated | undefined {
  if (!name) return translate('分组名称不能为空')
  if (name.length > 8) return translate('最多限制8个字')
  if (groups.some(({ groupName }) => groupName === name)) return translate('该分组已存在')
}
