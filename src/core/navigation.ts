import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  StackActions,
} from '@react-navigation/native'
import type { ReactNode } from 'react'

import type { RouteName } from './routes'

/**
 * The parameters of each route that takes any. They stand where its screen is listed: in the `routes.ts` of its subject, and in
 * `src/app/screens.tsx` for the few that belong to none.
 */
export interface RouteParams {}

export type ParamsOf<N extends RouteName> = N extends keyof RouteParams ? RouteParams[N] : undefined

type Given<N extends RouteName> = undefined extends ParamsOf<N> ? [params?: ParamsOf<N>] : [params: ParamsOf<N>]
type Merged<N extends RouteName> = { name: N; params?: Partial<ParamsOf<N>>; merge: true }

export const navigationRef = createNavigationContainerRef<ParamListBase>()

function act(action: NavigationAction) {
  if (navigationRef.isReady()) navigationRef.dispatch(action)
}

/**
 * Opens a route. When it is open already, the routes above it are closed and it gets the new parameters, merged into
 * its old ones when `merge` is set.
 */
export function navigate<N extends RouteName>(target: Merged<N>): void
export function navigate<N extends RouteName>(name: N, ...given: Given<N>): void
export function navigate(target: RouteName | { name: RouteName; params?: object }, params?: object) {
  if (typeof target === 'string') act(CommonActions.navigate(target, params))
  else act(CommonActions.navigate(target.name, target.params, { merge: true }))
}

/** Puts a route in the place of the one on top, whoever calls it. */
export const replace = <N extends RouteName>(name: N, ...[params]: Given<N>) => act(StackActions.replace(name, params))

export const canGoBack = () => navigationRef.isReady() && navigationRef.canGoBack()

export function pop(count: number) {
  if (count > 0 && canGoBack()) act(StackActions.pop(count))
}

export const popToTop = () => pop(navigationRef.isReady() ? (navigationRef.getRootState()?.index ?? 0) : 0)

export function goBack() {
  if (canGoBack()) navigationRef.goBack()
}

type Route = {
  [N in RouteName]: { name: N } & (undefined extends ParamsOf<N> ? { params?: ParamsOf<N> } : { params: ParamsOf<N> })
}[RouteName]

export function resetRoot(state: { index: number; routes: Route[] }) {
  if (navigationRef.isReady()) navigationRef.resetRoot(state)
}

type OpenRoute = { name: string }

/** Routes that stay keep what the user has done there. */
function rearrange(change: (open: OpenRoute[]) => OpenRoute[]) {
  if (!navigationRef.isReady()) return
  const state = navigationRef.getRootState()!
  const routes = change(state.routes)
  navigationRef.dispatch(CommonActions.reset({ ...state, routes, index: routes.length - 1 } as NavigationState))
}

/** Puts a route in the place of another, under whatever stands above it. */
export const replaceRoute = (name: RouteName, next: RouteName) =>
  rearrange((open) => open.map((route) => (route.name === name ? { name: next } : route)))

/** Closes what lies over "Main" but for the named routes; "Main" is there afterwards, or the start that leads to it. */
export const closeToMain = (...kept: RouteName[]) =>
  rearrange((open) => [
    open.find(({ name }) => name === 'Main' || name === 'AuthLoading') ?? { name: 'Main' },
    ...open.filter(({ name }) => (kept as string[]).includes(name)),
  ])

/** The name of the route at the bottom of the stack. */
export const bottomRoute = (): string | undefined =>
  navigationRef.isReady() ? (navigationRef.getRootState() as NavigationState | undefined)?.routes[0]?.name : undefined

/** What a screen gets: its own route with the parameters that it was opened with. */
export type ScreenProps<N extends RouteName> = { route: { key: string; name: N; params: ParamsOf<N> } }

export type Screen<N extends RouteName> = (props: ScreenProps<N>) => ReactNode

/** The routes of a subsystem, each with the way to its file, which exports a screen of the route's name. */
export type Screens = { [N in RouteName]?: () => Promise<Record<N, Screen<N>>> }
