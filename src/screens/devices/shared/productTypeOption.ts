import type { ProductType } from '@/services/devices'

/** A product type as a filter offers it, with the names of its products. */
export const productTypeOption = ({ productKey, desc, productNames }: ProductType, chosenKeys: string[]) => ({
  id: productKey,
  name: desc ?? '',
  tips: (productNames ?? []).flatMap(({ productNameDesc }) => productNameDesc || []).join('、'),
  selected: chosenKeys.includes(productKey),
})
