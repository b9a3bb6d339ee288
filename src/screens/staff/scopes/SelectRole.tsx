import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

import { EmptyView } from '@/components/page/EmptyView'
import { useLoad } from '@/components/hooks/useLoad'
import { navigate, type ScreenProps } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import { translate } from '@/i18n/translate'
import { ChoiceRows } from '@/components/forms/ChoiceRows'
import { listRoles, type Role } from '@/services/employees'
import { useStore } from '@/store/useStore'

declare module '@/core/navigation' {
  interface RouteParams {
    SelectRole: {
      initValue: { roleId: string; orgType: Role['orgType'] }
      /** Gets the chosen role as its parameter `role`. */
      backRouteName: RouteName
    }
  }
}

/** The roles that accounts of the merchant, or of its stores, can have. */
export function SelectRole({ route }: ScreenProps<'SelectRole'>) {
  const { initValue, backRouteName } = route.params!
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId ?? '')
  const { data: roles, failed, reload } = useLoad(listRoles, { merchantId, orgType: initValue.orgType })

  const navigation = useNavigation()
  useLayoutEffect(() => {
    if (backRouteName === 'CreateRole') navigation.setOptions({ title: translate('选择参考角色') })
  }, [navigation, backRouteName])

  if (roles === undefined) return <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />
  if (!roles?.length) return <EmptyView emptyText={translate('该组织下无角色，请先创建角色')} />
  return (
    <ChoiceRows
      choices={roles.map(({ roleId, roleName, official }) => ({
        value: roleId,
        label: roleName,
        tag: official ? translate('官方') : undefined,
      }))}
      chosen={initValue.roleId}
      onChoose={(roleId) => {
        const { roleName } = roles.find((role) => role.roleId === roleId)!
        navigate({ name: backRouteName, params: { role: { roleId, roleName } } as object, merge: true })
      }}
    />
  )
}
