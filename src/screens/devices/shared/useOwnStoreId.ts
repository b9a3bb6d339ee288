import { useStore } from '@/store/useStore'

/** The store of a store's own account; empty for all other accounts, and until it is known. */
export const useOwnStoreId = (): string => useStore(({ user }) => (user.门店子账号 && user.storeId) || '')
