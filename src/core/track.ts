import type { NavigationState } from '@react-navigation/native'

import { analytics } from '@/platform/vendors/analytics'

import { pageNames } from './pageNames'
import { getState } from './state'

export type PressType = 'press' | 'longPress'
export type TrackDescription = { eventName?: string; value?: number; text?: string; pressType?: PressType; [parameter: string]: unknown }

let currentPage = ''
let lastRoute: string | undefined

/** The page name of the current route, as analytics know it. */
export const getCurrentPage = () => currentPage

const pageName = (route: string) => pageNames[route] ?? route

/** Ends one tracked page and begins the next whenever another route, or another tab of "Main", comes to the top. */
export function onPageChange(state: NavigationState | undefined) {
  const top = state?.routes.at(-1)
  if (!top) return
  const tabs = top.state
  const route = top.name === 'Main' ? (tabs?.routes[tabs.index ?? 0]?.name ?? 'Store') : top.name
  currentPage = pageName(route)
  if (route === lastRoute) return
  if (lastRoute) analytics.pageEnd(pageName(lastRoute))
  analytics.pageBegin(currentPage)
  lastRoute = route
}

/** Sends one event. Presses of tracked elements send theirs by themselves. */
export function track({ eventName = '', value = 0, pressType = 'press', text = eventName, ...parameters }: TrackDescription) {
  analytics.event(eventName, value, {
    text,
    page: currentPage,
    pressType: pressType === 'longPress' ? '长按' : '点击',
    ...parameters,
  })
}

const profile = (name: string) => JSON.stringify({ type: 'REGISTERED', name })

const quietly = (report: () => void) => {
  try {
    report()
  } catch {
    // Analytics never stand in the user's way.
  }
}

export const onLogin = (userUid: string, name: string) => quietly(() => analytics.login(userUid, profile(name)))

export const setProfile = (name: string) =>
  quietly(() => {
    analytics.setGlobalKey('userUid', getState().user?.userInfo.userUid ?? '')
    analytics.updateProfile(profile(name))
  })
