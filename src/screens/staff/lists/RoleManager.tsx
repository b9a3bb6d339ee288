/*
 * Shows the roles in two tabs, where each tab's `Roles` loads its own kind and hands the rows to
 * `NameList`.
 */
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { translate } from '@/i18n/translate'
import { listRoles, type OrgType } from '@/services/employees'
import { useMerchantId } from '@/store/useMerchantId'

import { KindTabs } from './KindTabs'
import { NameList } from './NameList'

/** The roles that the merchant's accounts, and those of its stores, can have. */
export const RoleManager = () => (
  <Page>
    <KindTabs merchantTitle={translate('商家角色')} storeTitle={translate('门店角色')} renderList={(kind) => <Roles orgType={kind} />} />
  </Page>
)

function Roles({ orgType }: { orgType: OrgType }) {
  const load = useLoad(listRoles, { merchantId: useMerchantId(), orgType })
  // Before the data arrives this is an empty list, so `NameList` shows its empty view. Only
  // official roles get a tag.
  const rows = (load.data ?? []).map(({ roleId, roleName, official }) => ({
    id: roleId,
    name: roleName,
    tag: official ? translate('官方') : undefined,
  }))
  return <NameList rows={rows} load={load} />
}
