import { dispatch } from '@/core/state'

import { useIsPersonalSpace } from './useIsPersonalSpace'
import { useStore } from './useStore'

/** Chosen organisations, with their stores unless it takes the tree to know them. */
export type OrgScope = { keys: string[]; stores?: string[] }

/**
 * The stores that a figure or a list tells of: those of the organisations that were chosen, in the main top bar unless a screen
 * has a choice of its own; else the own store of a store's account, else all. They are missing until it is known which they
 * are; null is no limit, as in a personal space, which has no stores.
 */
export function useStoresInScope(choice?: OrgScope) {
  const isPersonal = useIsPersonalSpace()
  const ownStoreId = useStore(({ user }) => user.门店子账号 && user.storeId)
  const { appTreeHandler: tree, allStoreIds, appTreeSelectedKeys, appTreeSelectedStores, orgTreeStatus } = useStore(({ org }) => org)
  const { keys, stores } = choice ?? { keys: appTreeSelectedKeys, stores: appTreeSelectedStores }

  const chosen = stores ?? (tree && [...new Set(keys.flatMap((key) => tree.查找所有叶子节点(key)))])
  const all = ownStoreId ? [ownStoreId] : tree && allStoreIds
  const data = isPersonal ? null : keys.length ? chosen : all
  const failed = data === undefined && orgTreeStatus === 'error'
  return { data, failed, reload: () => dispatch({ type: 'org/getOrgMaps' }) }
}
