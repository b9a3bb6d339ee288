/*
 * Answers the assets of the merchant named in the query, or undefined if unknown.
 */
import type { Family } from '../answers'

export const quotas: Family = {
  'GET /recipe-operation/runServer/toB/assets/runQuantity/merchant/app/getMerchantAssets': ({ world, query }) =>
    world.merchants.find(({ merchantId }) => merchantId === query.merchantId)?.assets,
}
