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
