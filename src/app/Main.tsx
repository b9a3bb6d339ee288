/*
 * Builds the bottom tabs from one table, filtered by the session and its permissions, and draws
 * them with the app's own `TabBar`. Sign-in state and permissions come from the store, so a change
 * of either adds or removes tabs at once. Each tab's content is wrapped in `OfOneSession`, which
 * discards it when the user changes. Apart from the first tab, screens are imported only when
 * needed.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { type ComponentType, Fragment, type ReactNode, useEffect } from 'react'

import { EmptyView } from '@/components/page/EmptyView'
import { lateScreen } from '@/components/page/lateScreen'
import { Auth, isLogin, type Permission } from '@/core/auth'
import { dispatch } from '@/core/state'
import { useAppStateChange } from '@/core/useAppStateChange'
import { type PushNotice, tellsOfNewCourse, usePushListener } from '@/core/usePushListener'
import { Store } from '@/screens/mall/home/Store'
import { checkUnits } from '@/store/app'
import { rereadTree } from '@/store/org'
import { useStore } from '@/store/useStore'

import { TabBar } from './TabBar'

/**
 * `TabBar` keys its labels and pictures by these names, so a new one needs an entry there too.
 */
export type TabName = 'Store' | 'MyRecipe' | 'Devices' | 'DataCenter' | 'Account'

/** The tabs in their order; those with permissions show only for a signed-in user who holds one of them. */
const tabs: { name: TabName; screen: ComponentType; permissions?: Permission[] }[] = [
  { name: 'Store', screen: Store },
  {
    name: 'MyRecipe',
    screen: lateScreen(async () => (await import('@/screens/recipes/MyRecipe')).MyRecipe),
    permissions: [Auth.我的菜谱, Auth.组织菜谱, Auth.设备菜谱],
  },
  {
    name: 'Devices',
    screen: lateScreen(async () => (await import('@/screens/devices/list/MyDevices')).MyDevices),
    permissions: [Auth.我的设备],
  },
  {
    name: 'DataCenter',
    screen: lateScreen(async () => (await import('@/screens/records/dataCenter/DataCenter')).DataCenter),
    permissions: [Auth.数据中心],
  },
  { name: 'Account', screen: lateScreen(async () => (await import('@/screens/account/profile/Account')).Account) },
]

/**
 * Created once, outside the component: a navigator made anew at each drawing would lose its
 * screens' state.
 */
const Tabs = createBottomTabNavigator()

export function Main() {
  const signedIn = useStore(({ user }) => Boolean(user.userInfo.userUid))
  const authList = useStore(({ app }) => app.authList)
  usePushListener(markNewCourse)
  // Coming back to the app rereads the tree, which may have changed meanwhile.
  useAppStateChange({ onActive: rereadTree })
  // Each change of the language builds the tabs anew, as a start does.
  useEffect(() => {
    // Runs once for each mount, and not for a user who signs in later while the tabs stay mounted.
    if (isLogin()) checkUnits()
  }, [])
  // One matching permission is enough. A signed-out user gets Store and Account; one who holds
  // only 我的设备 gets Devices between them. While `authList` is undefined, the tabs with permissions
  // stay hidden.
  const shown = tabs.filter(({ permissions }) => !permissions || (signedIn && permissions.some((code) => authList?.includes(code))))
  return (
    <Tabs.Navigator
      tabBar={(props) => <TabBar {...props} />}
      screenLayout={({ children }) => <OfOneSession>{children}</OfOneSession>}
      screenOptions={{ headerShown: false }}
    >
      {shown.map(({ name, screen }) => (
        <Tabs.Screen key={name} name={name} component={screen} />
      ))}
    </Tabs.Navigator>
  )
}

/** A tab lasts as long as the session: no search, filter, range or row of it reaches the next one. */
function OfOneSession({ children }: { children: ReactNode }) {
  // Undefined or empty while nobody is signed in.
  const userUid = useStore(({ user }) => user.userInfo.userUid)
  const isEntered = useStore(({ user }) => user.chefInfo.merchantId !== undefined)
  // Signed in but without a merchant yet: the content waits, so that it isn't mounted with half a
  // session.
  if (userUid && !isEntered) return <EmptyView type="loading" />
  // A new key makes React unmount the old content with its state and mount it afresh.
  return <Fragment key={userUid}>{children}</Fragment>
}

/**
 * Sets the unread mark for pushes about a new course; others pass without effect.
 */
function markNewCourse(push: PushNotice) {
  if (tellsOfNewCourse(push)) dispatch({ type: 'app/updateUnread', payload: { unread: true } })
}
