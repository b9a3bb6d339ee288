import { useStore } from './useStore'

/** The id that nearly every call carries; empty until the user's records are loaded. */
export const useMerchantId = (): string => useStore(({ user }) => user.chefInfo.merchantId ?? '')
