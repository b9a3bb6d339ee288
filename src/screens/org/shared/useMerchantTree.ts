import { useLoad } from '@/components/hooks/useLoad'
import type { OrgTreeRow } from '@/services/authorisation'
import { treeOf } from '@/store/TreeHandler'
import { useStore } from '@/store/useStore'

/** A tree of the user's merchant, from one of the tree services. */
export function useMerchantTree(service: (merchantId: string) => Promise<OrgTreeRow[]>) {
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId ?? '')
  return useLoad(async (merchant: string) => treeOf(await service(merchant)), merchantId)
}
