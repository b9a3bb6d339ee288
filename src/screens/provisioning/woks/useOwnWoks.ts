import { type Need, useLoad } from '@/components/hooks/useLoad'
import { getIOTDevices } from '@/services/devices'
import { useMerchantId } from '@/store/useMerchantId'

/** The server knows the product by this name, whatever language the app speaks. */
export const WOK_PRODUCT = '蓝牙锅'

export function useOwnWoks(needs?: Need[]) {
  const merchantId = useMerchantId()
  const { data, ...load } = useLoad(getIOTDevices, { merchantId, page: 0, size: 999, productName: WOK_PRODUCT }, { onReturn: true, needs })
  return { woks: data?.content ?? [], ...load }
}
