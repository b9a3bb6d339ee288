/*
 * Shows the recipe and ingredient libraries as sub-tabs under a common top bar. The rights in the
 * store decide which tabs exist, and the chosen index counts within that filtered list, not within
 * the full table. Each page learns whether it is the chosen tab and whether the whole screen is in
 * front. The top bar in turn is told which organisations to disable, which depends on the tab that
 * is showing.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { PAGE_COLOR } from '@/components/basics/theme'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { MyRecipeTabBar } from '@/components/page/MyRecipeTabBar'
import { Auth, type Permission } from '@/core/auth'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { DeviceRecipeManager } from '@/screens/devices/shared/DeviceRecipeManager'
import { MyIngredientLibrary } from '@/screens/ingredients/shared/MyIngredientLibrary'
import { MainTop } from '@/screens/org/shared/MainTop'
import { Orgs } from '@/screens/org/shared/Orgs'
import { checkUnits } from '@/store/app'
import { useStore } from '@/store/useStore'

import { Home } from './list/Home'

/**
 * `isFocus` says that the page's tab is the chosen one, `isFocused` that the screen is in front.
 * With another screen on top, the chosen page has `isFocus` true and `isFocused` false.
 */
type Focus = { isFocus: boolean; isFocused: boolean }

/**
 * The order here is the order of the tabs. Titles are translated during rendering, not here, since
 * this table is built once when the module loads. The key '菜谱' is compared by the screen below, so
 * it can't be renamed here alone.
 */
const subTabs: { key: string; title: string; right: Permission; draw: (focus: Focus) => ReactNode }[] = [
  { key: '菜谱', title: '我的菜谱', right: Auth.我的菜谱, draw: (focus) => <Home {...focus} /> },
  { key: '组织菜谱', title: '组织菜谱（简）', right: Auth.组织菜谱, draw: (focus) => <Orgs {...focus} /> },
  { key: '设备菜谱', title: '设备菜谱', right: Auth.设备菜谱, draw: (focus) => <DeviceRecipeManager {...focus} /> },
  { key: '食材库', title: '食材库', right: Auth.商家食材库, draw: ({ isFocus }) => <MyIngredientLibrary needRefresh={isFocus} /> },
]

/** The tab of the merchant's recipes and ingredients, with a page for each library that the user may see. */
export function MyRecipe() {
  const isFocused = useIsInFront()
  useDarkStatusBar()
  // Runs each time the screen comes to the front, not only when it is first mounted.
  useEffect(() => {
    if (isFocused) checkUnits()
  }, [isFocused])

  const authList = useStore(({ app }) => app.authList)
  const routes = subTabs
    .filter(({ right }) => authList.includes(right))
    .map(({ key, title, draw }) => ({ key, title: translate(title), draw }))
  const [chosen, setChosen] = useState(0)
  // Rights can change while the screen is open. With tab 3 of four chosen and only two left, the
  // index falls back to 0.
  const index = chosen < routes.length ? chosen : 0
  // Setting state during rendering makes React render again at once. It ends there, as `index` and
  // `chosen` are then equal, also with no tabs at all. Without it the old choice would come back
  // by itself once the list grew again.
  if (index !== chosen) setChosen(index)
  const current = routes[index]?.key

  // The user's own recipes are listed only for organisations in which they may be edited.
  const nodes = useStore(({ org }) => org.appTreeHandler?.dataSource)
  const editable = useStore(({ org }) => org.appRecipeEditOrgAuthMap)
  // Undefined on the other tabs or behind another screen, so the top bar then gets no map.
  // Otherwise the nodes missing from `editable` are collected: nodes a and b with only a editable
  // give { b: true }.
  const barred = isFocused && current === '菜谱' ? nodes?.filter(({ key }) => !editable[key]) : undefined

  return (
    <View style={styles.screen}>
      <MainTop disabledOrgMap={barred && Object.fromEntries(barred.map(({ key }) => [key, true]))} />
      {routes.length > 0 && (
        <TabView
          lazy
          swipeEnabled={false}
          animationEnabled={false}
          navigationState={{ index, routes }}
          onIndexChange={setChosen}
          renderTabBar={MyRecipeTabBar}
          renderScene={({ route }) => <View style={styles.page}>{route.draw({ isFocus: route.key === current, isFocused })}</View>}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAGE_COLOR },
  page: { flex: 1, backgroundColor: '#fff' },
})
