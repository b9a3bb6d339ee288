import type { ParamsOf } from '@/core/navigation'
import type { OrgChoice } from '@/screens/org/shared/ScopeHeader'
import type { OrgState } from '@/store/org'

type Given = Pick<NonNullable<ParamsOf<'DataReport'>>, 'orgKey' | 'orgKeys' | 'storeIds'>

/** What the route names, else what the top bar has chosen. */
export function initialScope(
  { orgKey, orgKeys, storeIds }: Given,
  topBar: Pick<OrgState, 'appTreeSelectedKeys' | 'appTreeSelectedStores'>,
): OrgChoice {
  const keys = orgKeys ?? (orgKey ? [orgKey] : undefined)
  const stores = storeIds?.length ? storeIds : keys ? [] : topBar.appTreeSelectedStores
  return { keys: keys ?? topBar.appTreeSelectedKeys, stores }
}

/** Organisations that came without their stores stand for all of them. */
export function storesOf({ keys, stores }: OrgChoice, { allStoreIds, appTreeHandler }: Pick<OrgState, 'allStoreIds' | 'appTreeHandler'>) {
  if (!keys.length) return allStoreIds
  return stores.length ? stores : [...new Set(keys.flatMap((key) => appTreeHandler?.查找所有叶子节点(key) ?? []))]
}
