/*
 * Settles which organizations and stores a report covers when it opens.
 */
import type { ParamsOf } from '@/core/navigation'
import type { OrgState } from '@/store/org'
import type { OrgScope } from '@/store/useStoresInScope'

type Given = Pick<NonNullable<ParamsOf<'DataReport'>>, 'orgKey' | 'orgKeys' | 'storeIds'>

/** What the route names, else what the top bar has chosen. */
export function initialScope(
  { orgKey, orgKeys, storeIds }: Given,
  topBar: Pick<OrgState, 'appTreeSelectedKeys' | 'appTreeSelectedStores'>,
): OrgScope {
  const keys = orgKeys ?? (orgKey ? [orgKey] : undefined)
  // Once the route names organizations, the top bar's stores are left out, as they belong to
  // another choice. Empty storeIds count as not given.
  const stores = storeIds?.length ? storeIds : keys ? undefined : topBar.appTreeSelectedStores
  return { keys: keys ?? topBar.appTreeSelectedKeys, stores }
}
