import { CommonActions, createNavigationContainerRef, type NavigationState, type ParamListBase } from '@react-navigation/native'

import type { RouteName } from './routes'

/** The parameters of a route; each subsystem adds its own by declaration merging. Routes without a row take any. */
export interface RouteParams {}

export type ParamsOf<N extends RouteName> = N extends keyof RouteParams ? RouteParams[N] : object | undefined
type Target<N extends RouteName> = { name: N; params?: Partial<ParamsOf<N>>; merge?: boolean }

export const navigationRef = createNavigationContainerRef<ParamListBase>()

/**
 * Opens a route. When it is open already, the routes above it are closed and it gets the new parameters, merged into
 * its old ones when `merge` is set.
 */
export function navigate<N extends RouteName>(target: N | Target<N>, params?: ParamsOf<N>) {
  if (!navigationRef.isReady()) return
  const { name, merge, ...rest }: Target<N> = typeof target === 'string' ? { name: target, params: params as Partial<ParamsOf<N>> } : target
  navigationRef.dispatch(CommonActions.navigate(name, rest.params as object, { merge }))
}

export function goBack() {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack()
}

export function resetRoot(state: { index: number; routes: { name: RouteName; params?: object }[] }) {
  if (navigationRef.isReady()) navigationRef.resetRoot(state)
}

/** Puts a route in the place of another, under whatever stands above it. */
export function replaceRoute(name: RouteName, next: RouteName) {
  if (!navigationRef.isReady()) return
  const state = navigationRef.getRootState()!
  const routes = state.routes.map((route) => (route.name === name ? { name: next } : route))
  navigationRef.dispatch(CommonActions.reset({ ...state, routes } as NavigationState))
}

/** The name of the route at the bottom of the stack. */
export const bottomRoute = (): string | undefined =>
  navigationRef.isReady() ? (navigationRef.getRootState() as NavigationState | undefined)?.routes[0]?.name : undefined

/** What a screen gets: its own route with the parameters that it was opened with. */
export type ScreenProps<N extends RouteName> = { route: { key: string; name: N; params?: ParamsOf<N> } }
