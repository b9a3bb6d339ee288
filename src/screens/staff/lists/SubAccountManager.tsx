/*
 * Loads all employees once and splits them between the two tabs in memory, so both tabs share one
 * load and a reload from either refreshes both.
 */
import { Avatar } from '@/components/basics/Avatar'
import { useLoad } from '@/components/hooks/useLoad'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { translate } from '@/i18n/translate'
import { findEmployees, type OrgType, OrgTypeEnum } from '@/services/employees'
import { useMerchantId } from '@/store/useMerchantId'

import { KindTabs } from './KindTabs'
import { NameList } from './NameList'

/** Who works for the merchant. Its main account stands among the merchant's own. */
export function SubAccountManager() {
  const load = useLoad(findEmployees, useMerchantId())
  // A type of 0, or none, falls back to the merchant's kind; so the main account, type 0, lands in
  // the first tab with its tag. Without a name the username becomes the title, and the note stays
  // empty rather than repeat it.
  const rowsOf = (kind: OrgType) =>
    (load.data ?? [])
      .filter(({ employeeType }) => (employeeType || OrgTypeEnum.Merchant) === kind)
      .map(({ userUid, name, username, employeeType }) => ({
        id: userUid,
        name: name || username || '--',
        note: name && username,
        tag: employeeType === 0 ? translate('主账号') : undefined,
        picture: <Avatar size={40} />,
      }))

  return (
    <Page header={<CustomHeader title={translate('账号管理')} />}>
      <KindTabs
        merchantTitle={translate('商家账号')}
        storeTitle={translate('门店账号')}
        renderList={(kind) => <NameList rows={rowsOf(kind)} load={load} />}
      />
    </Page>
  )
}
