/*
 * Draws stack and tab navigation for the browser with plain views, while the routers of React
 * Navigation keep the state. Both navigators pass their props to useNavigationBuilder, lay their
 * routes out as pages on top of each other and show the one at the state's index. The others stay
 * mounted but hidden, so they keep their React state. The exports are cast to the types of the
 * library's own navigators, so that screens can be declared in the same way as on a phone.
 */
import type { BottomTabNavigationOptions, BottomTabBarProps, createBottomTabNavigator as CreateTabs } from '@react-navigation/bottom-tabs'
import {
  BaseNavigationContainer,
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type EventMapBase,
  type NavigationContainer as LinkingContainer,
  NavigationContext,
  type NavigationProp,
  NavigationRouteContext,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  type TabNavigationState,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/native'
import type {
  createNativeStackNavigator as CreateStack,
  NativeStackHeaderProps,
  NativeStackNavigationOptions,
} from '@react-navigation/native-stack'
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

type NavigatorProps<
  S extends StackNavigationState<ParamListBase> | TabNavigationState<ParamListBase>,
  O extends object,
> = DefaultNavigatorOptions<ParamListBase, string | undefined, S, O, EventMapBase, NavigationProp<ParamListBase>>

// The library's own browser views carry headers, buttons and measurements that this app draws itself; without them the
// page starts a good deal sooner.

function Stack(props: NavigatorProps<StackNavigationState<ParamListBase>, NativeStackNavigationOptions>) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props)
  return render(
    state.routes.map((route, index) => {
      const { options, navigation, render: renderScreen } = descriptors[route.key]!
      // A header learns from back only whether there is a screen below: it is undefined for the
      // first route and an empty object from the second on. The cast hides that the object carries
      // no title.
      const props = { options, route, navigation, back: index ? {} : undefined } as never as NativeStackHeaderProps
      // The header is drawn outside renderScreen, so it needs both contexts here for hooks such as
      // useNavigation and useRoute to find this route. With headerShown false, or without a header
      // function, nothing is drawn.
      const header = options.headerShown !== false && (
        <NavigationContext.Provider value={navigation as never}>
          <NavigationRouteContext.Provider value={route}>{options.header?.(props)}</NavigationRouteContext.Provider>
        </NavigationContext.Provider>
      )
      // An ordinary header comes before the content and takes height from it. A transparent one
      // comes after it in an absolute layer, so that it lies over content that fills the page.
      return (
        <Page key={route.key} shown={index === state.index}>
          {!options.headerTransparent && header}
          <View style={styles.content}>{renderScreen()}</View>
          {options.headerTransparent && <View style={styles.above}>{header}</View>}
        </Page>
      )
    }),
  )
}

type TabsProps = NavigatorProps<TabNavigationState<ParamListBase>, BottomTabNavigationOptions> & {
  tabBar: (props: BottomTabBarProps) => ReactNode
}

function Tabs({ tabBar, ...props }: TabsProps) {
  // The props are spread after the default, so a navigator that sets backBehavior itself overrides
  // firstRoute.
  const { state, descriptors, navigation, render } = useNavigationBuilder(TabRouter, { backBehavior: 'firstRoute', ...props })
  const insets = useSafeAreaInsets()
  const current = state.routes[state.index]!.key
  // A tab is built when it is first chosen, and then stays.
  const [opened, setOpened] = useState([current])
  // Setting state while rendering makes React render again at once, and the check ends that after
  // one round. With tabs A, B and C, starting at A and choosing C turns [A] into [A, C]; B stays
  // unbuilt.
  if (!opened.includes(current)) setOpened([...opened, current])
  return render(
    <View style={styles.content}>
      <View style={styles.content}>
        {state.routes
          .filter(({ key }) => opened.includes(key))
          .map(({ key }) => (
            <Page key={key} shown={key === current}>
              {descriptors[key]!.render()}
            </Page>
          ))}
      </View>
      {tabBar({ state, descriptors, navigation, insets } as never as BottomTabBarProps)}
    </View>,
  )
}

/**
 * Fills its parent, so pages overlap instead of sharing the height. An unshown page is hidden from
 * view and from screen readers without being unmounted.
 */
const Page = ({ shown, children }: { shown: boolean; children: ReactNode }) => (
  <View aria-hidden={!shown} style={[StyleSheet.absoluteFill, styles.page, !shown && styles.hidden]}>
    {children}
  </View>
)

/** Without links and window titles: the browser's address and history are none of the app's business. */
export const NavigationContainer = BaseNavigationContainer as typeof LinkingContainer
export const createNativeStackNavigator = createNavigatorFactory(Stack as never) as unknown as typeof CreateStack
export const createBottomTabNavigator = createNavigatorFactory(Tabs as never) as unknown as typeof CreateTabs

const styles = StyleSheet.create({
  page: { backgroundColor: '#f2f2f2' },
  hidden: { display: 'none' },
  content: { flex: 1 },
  above: { position: 'absolute', top: 0, left: 0, right: 0 },
})
