/*
 * Loads the options for the filters of a recipe list and brings groups, devices and creators into
 * the one shape of id and name. `useFilterOptions` runs the four loads side by side through
 * `useLoadOnVisit`, and each list is empty until its own data is there. The getters unwrap the
 * server's answers and can also be used without the hook.
 */
import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import { getCombinationNames } from '@/services/recipes/combinations'
import { type CreatorOption, 查询我的菜谱添加者 } from '@/services/recipes/creators'
import { type GroupRow, 获取商家菜谱列表分组, 获取门店菜谱分组列表 } from '@/services/recipes/groups'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import type { Option, OptionLists } from './recipeFilter'
import { useLoadOnVisit } from './useLoadOnVisit'

const groupOptions = (answer: ApiEnvelope<PageEnvelope<GroupRow> | null>): Option[] =>
  (dataOf(answer)?.content ?? []).map(({ id, groupName }) => ({ id, name: groupName }))

/**
 * Only the first page is asked for, so no more than 50 groups are requested.
 */
export const getGroupList = (merchantId: string) => 获取商家菜谱列表分组({ page: 1, size: 50, merchantId }).then(groupOptions)
export const getStoreGroupList = (storeId: string) => 获取门店菜谱分组列表({ page: 1, size: 50, storeId }).then(groupOptions)

export const getProductList = async (merchantId: string): Promise<Option[]> =>
  (dataOf(await getCombinationNames({ merchantId })) ?? []).map((row) => ({ id: row.combinationCode, name: row.combinationName }))

export const creatorOptions = (creators: CreatorOption[]) => creators.map(({ id, 名称 }): Option => ({ id, name: 名称 }))

type Settings = {
  isVisible?: boolean
  /** In place of those who have added the user's own recipes. */
  getCreators?: () => Promise<CreatorOption[]>
  /** Told when a later visit finds a list changed. */
  onChange?: () => void
}

/**
 * One shared array, so that a list without data is the same object on every render and doesn't
 * look changed to hooks that compare by reference.
 */
const NONE: Option[] = []

/** What the filters of a list of recipes offer. A store's account has the groups of its store, any other those of the merchant. */
export function useFilterOptions({ isVisible = true, getCreators = 查询我的菜谱添加者, onChange }: Settings = {}): OptionLists {
  const merchantId = useMerchantId()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  // Empty for any account that isn't a store's, which also keeps the load of the store groups
  // switched off below.
  const storeId = useStore(({ user }) => (user.门店子账号 && user.storeId) || '')
  const isUsable = isVisible && merchantId !== ''
  const getCreatorList = () => getCreators().then(creatorOptions)

  const groups = useLoadOnVisit(getGroupList, merchantId, isUsable, onChange).data
  const storeGroups = useLoadOnVisit(getStoreGroupList, storeId, isUsable && storeId !== '', onChange).data ?? NONE
  const devices = useLoadOnVisit(getProductList, merchantId, isUsable, onChange).data ?? NONE
  const creators = useLoadOnVisit(getCreatorList, merchantId, isUsable, onChange).data ?? NONE
  // The merchant's groups are requested for a store's account too, but held back here, so that it
  // sees only those of its store.
  return { groups: (!isOfStore && groups) || NONE, storeGroups, creators, devices }
}
