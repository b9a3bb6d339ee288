import { toast } from '@/core/popup'
import { getState } from '@/core/state'
import { dataOf } from '@/services/http/dataOf'
import { getRecipeIsoMode } from '@/services/merchants'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'

import { useLoadOnVisit } from './useLoadOnVisit'

export const 获取菜谱管理模式 = async (merchantId: string) => dataOf(await getRecipeIsoMode(merchantId))?.recipeIsoMode === 1

/**
 * Whether each organisation of the merchant keeps its own recipes; absent while that is unknown, and then the screens look as if
 * not. `onChange` is told when a later visit finds it changed.
 */
export function useIsolationMode(isVisible = true, onChange?: () => void) {
  const merchantId = useMerchantId()
  const { data, isSettled } = useLoadOnVisit(获取菜谱管理模式, merchantId, isVisible && merchantId !== '', onChange)
  // A personal space has no organisations, and the server refuses to tell.
  const isPersonal = useIsPersonalSpace()
  return { isIsolated: data ?? (isPersonal ? false : undefined), isSettled }
}

/** The same for who sends a recipe to an organisation: asks while it is unknown, and fails without an answer. */
export const surelyIsolated = async (isIsolated: boolean | undefined) =>
  isIsolated ?? 获取菜谱管理模式(getState().user?.chefInfo.merchantId ?? '').finally(toast())
