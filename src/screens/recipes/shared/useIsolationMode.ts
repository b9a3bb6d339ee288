import { dataOf } from '@/services/http/dataOf'
import { getRecipeIsoMode } from '@/services/merchants'
import { useMerchantId } from '@/store/useMerchantId'

import { useLoadOnVisit } from './useLoadOnVisit'

export const 获取菜谱管理模式 = async (merchantId: string) => dataOf(await getRecipeIsoMode(merchantId))?.recipeIsoMode === 1

/**
 * Whether each organisation of the merchant keeps its own recipes; it counts as not while that is unknown. `onChange` is told
 * when a later visit finds it changed.
 */
export function useIsolationMode(isVisible = true, onChange?: () => void) {
  const merchantId = useMerchantId()
  const { data = false, isSettled } = useLoadOnVisit(获取菜谱管理模式, merchantId, isVisible && merchantId !== '', onChange)
  return { isIsolated: data, isSettled }
}
