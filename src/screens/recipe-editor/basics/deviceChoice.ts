import { isEqual } from '@/core/isEqual'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { DeviceCombination, DeviceProduct } from '@/services/recipes/combinations'

/** A combination as a recipe holds it; of its options only the first is ever chosen. */
export function deviceOf({ combinationCode, combinationName, optional }: DeviceCombination) {
  const [option] = optional ?? []
  const productNameList = option?.productItems?.map(({ productName }) => productName) ?? []
  return { combinationCode, combinationName, productNameList, optionalNo: option?.optionalNo }
}

export function isCurrent(combination: DeviceCombination, current?: DeviceProduct | null): boolean {
  const { combinationCode, productNameList } = deviceOf(combination)
  return combinationCode === current?.combinationCode && isEqual(productNameList.sort(), [...(current.productNameList ?? [])].sort())
}

/** What a device that takes at most `limit` specs does to a recipe. */
export function warningOf(specs: number, limit?: number | null): Translated {
  if (limit == null || specs <= limit) return translate('切换设备类型将导致烹饪步骤发生变化，请仔细核对菜谱烹饪步骤内容')
  if (limit === 1)
    return translate('当前菜谱有多个规格，切换设备类型将只保留第一个规格，同时烹饪步骤将发生变化，请仔细核对菜谱烹饪步骤内容')
  return translate('当前菜谱有{{slot0}}个规格，选择的烹饪设备最多支持{{slot1}}个菜谱规格，部分规格会被删除', { slot0: specs, slot1: limit })
}
