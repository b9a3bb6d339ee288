import type { MerchantStore } from '@/services/merchants'

/** What the record of a store says beside its place in the tree. */
export type StoreFacts = Omit<MerchantStore, 'storeId' | 'storeName' | 'merchantId' | 'parentOrgId'>

export type Org = {
  orgId: string
  orgName: string
  parentOrgId?: string
  /** 10 an organisation, 11 a store. */
  orgType: 10 | 11
  syncParentRecipe: boolean
  store?: StoreFacts
}

export type Merchant = {
  merchantId: string
  name: string
  /** 1: the right to edit recipes is given for each organisation. */
  recipeIsoMode: 0 | 1
  /** The root first. */
  orgs: Org[]
}
