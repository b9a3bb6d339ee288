import { 获取门店信息表, type MerchantStore } from '@/services/merchants'

import { useLoadWhenReady } from '@/components/hooks/useLoadWhenReady'

const none: Record<string, MerchantStore> = {}

/** The records of a merchant's stores by their ids. */
export function useStoreMap({ ready, merchantId }: { ready: boolean; merchantId: string }) {
  const { data, getData } = useLoadWhenReady(ready, () => 获取门店信息表(merchantId))
  return { storeMap: data ?? none, getData }
}
