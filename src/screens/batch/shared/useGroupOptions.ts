import type { OptionLists } from '@/screens/recipes/shared/recipeFilter'
import { getGroupList, getStoreGroupList } from '@/screens/recipes/shared/useFilterOptions'
import { useLoadOnVisit } from '@/screens/recipes/shared/useLoadOnVisit'
import { useMerchantId } from '@/store/useMerchantId'

/** The merchant's groups, and those of a store where there is one. A list that fails to load stays empty. */
export function useGroupOptions(storeId: string | undefined) {
  const merchantId = useMerchantId()
  const own = useLoadOnVisit(getGroupList, merchantId, merchantId !== '')
  const ofStore = useLoadOnVisit(getStoreGroupList, storeId ?? '', Boolean(storeId))
  const lists: OptionLists = { groups: own.data ?? [], storeGroups: ofStore.data ?? [], creators: [], devices: [] }
  return { lists, isSettled: own.isSettled && (!storeId || ofStore.isSettled) }
}
