import type { PagedRows } from '@/components/lists/usePagedList'
import { dispatch } from '@/core/state'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

/** The store of a store's own account; empty for all other accounts, and until it is known. */
export const useOwnStoreId = (): string => useStore(({ user }) => (user.门店子账号 && user.storeId) || '')

/** The stores whose devices the main tabs show; no limit in a personal space. */
export function useStoreScope(): string[] | undefined {
  const isPersonal = useIsPersonalSpace()
  const ownStoreId = useOwnStoreId()
  const chosen = useStore(({ org }) => (org.appTreeSelectedKeys.length ? org.appTreeSelectedStores : org.allStoreIds))
  if (isPersonal) return undefined
  return ownStoreId ? [ownStoreId] : chosen
}

/** Until the organisations have come, nobody knows the stores: their list waits or has failed with them, and is not empty. */
export function useRowsOfScope<Rows extends PagedRows<unknown>>(rows: Rows): Rows {
  const status = useStore(({ org }) => org.orgTreeStatus)
  if (useStoreScope()?.length !== 0 || status === 'ready') return rows
  const onRefresh = () => void dispatch({ type: 'org/getOrgMaps' })
  return { ...rows, list: [], loading: status === 'loading', hasError: true, listBinding: { ...rows.listBinding, onRefresh } }
}
