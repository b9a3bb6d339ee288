import { useLoad } from '@/components/hooks/useLoad'
import type { OrgTreeRow } from '@/services/authorisation'
import { treeOf } from '@/store/TreeHandler'
import { useMerchantId } from '@/store/useMerchantId'

/** A tree of the user's merchant, from one of the tree services. */
export function useMerchantTree(service: (merchantId: string) => Promise<OrgTreeRow[]>) {
  const merchantId = useMerchantId()
  const { data: rows, ...load } = useLoad(service, merchantId)
  const data = rows && treeOf(rows)
  return { ...load, data }
}
