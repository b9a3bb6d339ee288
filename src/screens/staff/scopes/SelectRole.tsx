/*
 * Loads the roles that fit the merchant and the given orgType and offers them as a single choice.
 * There is no callback: the chosen role travels as the param `role` to the route named by
 * backRouteName, which has to read it from there.
 */
import { Select } from '@/components/forms/Select'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { listRoles } from '@/services/employees'
import { useMerchantId } from '@/store/useMerchantId'

/** The roles that accounts of the merchant, or of its stores, can have. */
export function SelectRole({ route }: ScreenProps<'SelectRole'>) {
  const { initValue, backRouteName } = route.params
  const merchantId = useMerchantId()
  const { data: roles, failed, reload } = useLoad(listRoles, { merchantId, orgType: initValue.orgType })

  useTitle(backRouteName === 'CreateRole' ? translate('选择参考角色') : undefined)

  // Undefined means that no answer is there yet, or that loading failed; an answer of null or an
  // empty list goes on to the next line.
  if (roles === undefined) return <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />
  if (!roles?.length) return <EmptyView emptyText={translate('该组织下无角色，请先创建角色')} />
  return (
    <Page scrolls contentStyle={{ padding: 12 }}>
      <Select
        data={roles.map(({ roleId, roleName, official }) => ({
          value: roleId,
          name: roleName,
          tag: official ? translate('官方') : undefined,
        }))}
        value={initValue.roleId}
        onChange={(roleId) => {
          // The id comes from an option built from this same list, so the search finds its role.
          const { roleName } = roles.find((role) => role.roleId === roleId)!
          // Merging keeps the params that the route already has; otherwise `role` would replace
          // them all.
          navigate({ name: backRouteName, params: { role: { roleId, roleName } } as object, merge: true })
        }}
      />
    </Page>
  )
}
