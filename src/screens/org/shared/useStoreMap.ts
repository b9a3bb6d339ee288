import { useLoad } from '@/components/hooks/useLoad'
import { type MerchantStore, 获取门店信息表 } from '@/services/merchants'

const none: Record<string, MerchantStore> = {}

/** The records of a merchant's stores by their ids. */
export function useStoreMap({ ready, merchantId }: { ready: boolean; merchantId: string }) {
  const { data, reload: getData } = useLoad(获取门店信息表, merchantId, { ready })
  return { storeMap: data ?? none, getData }
}
