import { businessRequest } from './http/businessRequest'

/** A merchant's account of runs, all in whole runs. */
export type MerchantAssets = {
  unassignedRunnableQuantity: number
  assignedRunnableQuantity: number
  arrearRunQuantity: number
}

export const getAssets = (merchantId: string) =>
  businessRequest<MerchantAssets | null>('/recipe-operation/runServer/toB/assets/runQuantity/merchant/app/getMerchantAssets', {
    params: { merchantId },
  })
