/*
 * Registers a stack screen for each entry of `routeTable` and hosts the listeners that outlive
 * single screens: return to the foreground, the back button, the network and news about the
 * organisation. Navigation starts at `AuthLoading`. Each change of route passes through
 * `onRouteChange`, which tracks the page, offers a waiting update and rereads old data. The
 * stack's router is altered so that navigating to an open route goes back to it.
 */
import {
  type NavigationAction,
  NavigationContainer,
  type NavigationState,
  type ParamListBase,
  type Router,
  type StackNavigationState,
} from '@react-navigation/native'
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { useEffect } from 'react'
import { LogBox } from 'react-native'

import { useNews } from '@/components/hooks/useNews'
import { titleLook } from '@/components/page/CustomHeader'
import { EVENT_BACK_ONLINE, EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import { bottomRoute, canGoBack, goBack, navigationRef } from '@/core/navigation'
import { type RouteName, routeTable } from '@/core/routes'
import { dispatch, getState } from '@/core/state'
import { onPageChange } from '@/core/track'
import { useAppStateChange } from '@/core/useAppStateChange'
import { useLanguageChange } from '@/i18n/languageChoice'
import { useLanguage, useTranslate } from '@/i18n/translate'
import { onBackButton } from '@/platform/device/backButton'
import { onNetworkChange } from '@/platform/device/network'
import { rereadOld } from '@/services/http/changes'
import { getAuthListAsync } from '@/services/userRights'

import { screenOf } from './screens'
import { StackHeader } from './StackHeader'
import { hasAgreed, reloadPermissions } from './startup/startUp'
import { checkUpdateSuccess, checkVersion, offerWaiting } from './update/checkVersion'

// Routes take callbacks as parameters; their state is never saved.
LogBox.ignoreLogs(['Non-serializable values were found in the navigation state'])

const Stack = createNativeStackNavigator()
/**
 * The table's keys are the screens: a route added there is registered here without further change.
 */
const names = Object.keys(routeTable) as RouteName[]

/** Holds every screen of the app, and what must happen whatever screen is on top. */
export function Root() {
  useLanguageChange()
  useAppStateChange({
    onActive: () => {
      // Before the user has agreed, a return to the app triggers no request from here. The
      // imported value is live, so it is read afresh each time.
      if (!hasAgreed) return
      // While the app starts, only the start-up asks for a newer build.
      if (bottomRoute() !== 'AuthLoading') void checkVersion({ silent: true })
      void checkUpdateSuccess()
      reloadPermissions()
    },
  })
  // Both the stores and the rights may differ after such news, so both are asked for; neither
  // waits for the other.
  useNews(EVENT_REFRESORG, () => {
    void dispatch({ type: 'login/storeList' })
    void getAuthListAsync()
  })
  useEffect(
    () =>
      onBackButton(() => {
        // Read before going back: on the second page it is true, while asking afterwards, on the
        // first, would give false although the press was used.
        const isDeep = canGoBack()
        if (isDeep) goBack()
        return isDeep
      }),
    [],
  )
  // What `onNetworkChange` returns is handed to React as the effect's cleanup.
  useEffect(() => watchNetwork(), [])

  // Read here so that a change of language redraws the navigator and gives each screen its title
  // and title style anew.
  const language = useLanguage()
  const t = useTranslate()
  return (
    <NavigationContainer ref={navigationRef} documentTitle={{ enabled: false }} onStateChange={onRouteChange}>
      <Stack.Navigator
        initialRouteName="AuthLoading"
        UNSTABLE_router={returnToOpenRoutes}
        screenOptions={{ header: (props) => <StackHeader {...props} />, headerTitleAlign: 'center' }}
      >
        {names.map((name) => (
          <Stack.Screen key={name} name={name} component={screenOf(name)} options={() => optionsOf(name, language, t)} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  )
}

/**
 * Runs on every change of the navigation state, so also when only parameters change.
 */
function onRouteChange(state?: NavigationState) {
  onPageChange(state)
  void offerWaiting()
  // What the user returns to may have been covered when a change made it old. Some of it asks on return by itself.
  setTimeout(rereadOld)
}

/** What failed for want of a network is asked for again once there is one. */
function watchNetwork() {
  // Starts as true, so that a first report of being online doesn't pass for a return. Of the
  // reports true, false, false, true only the last one counts.
  let wasOnline = true
  return onNetworkChange((isOnline) => {
    const isBack = isOnline && !wasOnline
    wasOnline = isOnline
    if (!isBack) return
    // The tree is asked for only if its last request failed; other parts learn of the return
    // through the event.
    if (getState().org?.orgTreeStatus === 'error') void dispatch({ type: 'org/getOrgMaps' })
    EventBus.publish(EVENT_BACK_ONLINE)
  })
}

/**
 * Turns a row of the table into the stack's options. What a row leaves out falls back: the header
 * is shown, the title is empty, the swipe back works.
 */
function optionsOf(name: RouteName, language: string, t: (text: string) => string): NativeStackNavigationOptions {
  const { header, title, headerBackground, titleShare, onlySimplified, animation, swipeBack } = routeTable[name]
  // With `onlySimplified` the language must be exactly `zh`; otherwise any code that contains it,
  // such as `zh-TW`, gets the Chinese look.
  const isChinese = onlySimplified ? language === 'zh' : language.includes('zh')
  return {
    headerShown: header ?? true,
    title: title ? t(title) : '',
    headerTitleStyle: titleLook(isChinese, titleShare) as object,
    ...(headerBackground && { headerStyle: { backgroundColor: headerBackground } }),
    gestureEnabled: swipeBack ?? true,
    ...(animation === false && { animation: 'none' }),
  }
}

type StackRouter<A extends NavigationAction> = Router<StackNavigationState<ParamListBase>, A>

/** Opening a route that is open already returns to it. */
const returnToOpenRoutes = <A extends NavigationAction>(original: StackRouter<A>): Partial<StackRouter<A>> => ({
  // Only this method of the router is replaced. `pop: true` makes NAVIGATE drop what lies above an
  // open route: from A, B, C, going to A leaves A alone, where a second A would else be put on
  // top. Other actions, such as PUSH, go through as they are, so a push can still stack a route
  // twice.
  getStateForAction: (state, action, options) =>
    original.getStateForAction(
      state,
      action.type === 'NAVIGATE' ? { ...action, payload: { ...action.payload, pop: true } } : action,
      options,
    ),
})
