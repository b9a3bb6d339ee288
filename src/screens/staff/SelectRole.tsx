/*
 * Loads the roles for the merchant and the `orgType` in the route's parameters, and shows them as
 * a radio group. Pressing one sends its id and name to the screen called `backRouteName`, so the
 * answer travels as a route parameter and not through a callback. The tick follows `initValue`
 * alone: a press doesn't move it here. All hooks run before the early returns for loading, failed
 * and empty, since React needs the same hooks in the same order on each render.
 */
import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Checkbox } from '@/components/Checkbox'
import { EmptyView } from '@/components/EmptyView'
import { Text } from '@/components/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL } from '@/components/theme'
import { TrackedTouchable } from '@/components/Tracked'
import { useLoad } from '@/components/useLoad'
import { navigate, type ScreenProps } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import { translate } from '@/i18n/translate'
import { listRoles, type Role } from '@/services/employees'
import { useStore } from '@/store/useStore'

/**
 * Merges this screen's parameters into the shared `RouteParams`, by which `ScreenProps` is typed.
 */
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
  // A layout effect runs before the screen is painted, so the other title doesn't flash up first.
  // Only for `CreateRole` is the title changed.
  useLayoutEffect(() => {
    if (backRouteName === 'CreateRole') navigation.setOptions({ title: translate('选择参考角色') })
  }, [navigation, backRouteName])

  // With `merge` the `role` is added to the parameters which that screen already has; without it
  // they would be replaced. The cast is needed because `backRouteName` can be any route, and so
  // the type of its parameters isn't known here.
  const choose = ({ roleId, roleName }: Role) =>
    navigate({ name: backRouteName, params: { role: { roleId, roleName } } as object, merge: true })

  // Undefined means no answer yet, or a failed one. A null or empty answer gets past this line and
  // is caught by the next.
  if (roles === undefined) return <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />
  if (!roles?.length) return <EmptyView emptyText={translate('该组织下无角色，请先创建角色')} />
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View role="radiogroup" style={styles.rows}>
        {roles.map((role, index) => (
          <TrackedTouchable
            key={role.roleId}
            accessibilityRole="radio"
            aria-checked={role.roleId === initValue.roleId}
            onPress={() => choose(role)}
            style={[styles.row, index > 0 && styles.parted]}
          >
            <Text style={styles.name}>{role.roleName}</Text>
            {role.official && <Text style={styles.official}>{translate('官方')}</Text>}
            <View style={styles.mark}>
              <Checkbox checked={role.roleId === initValue.roleId} />
            </View>
          </TrackedTouchable>
        ))}
      </View>
    </ScrollView>
  )
}

/**
 * `name` takes only the width it needs, so the tag stands right beside it, while `mark` grows over
 * the rest and pushes the checkbox to the right edge. `overflow: 'hidden'` lets the rounded
 * corners clip the tag's background.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  content: { padding: 12 },
  rows: { borderRadius: 12, backgroundColor: '#fff' },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10, paddingHorizontal: 16 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  name: { flexShrink: 1, color: '#2C2F34', fontSize: 16, lineHeight: 22 },
  official: {
    paddingHorizontal: 6,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: '#FFEFE8',
    color: ACCENT_COLOR,
    fontSize: 12,
    lineHeight: 20,
  },
  mark: { flexGrow: 1, alignItems: 'flex-end' },
})
