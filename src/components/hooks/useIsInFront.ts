import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useEffectEvent, useSyncExternalStore } from 'react'

/** False while another screen or tab covers the one that the component belongs to. What belongs to none is always in front. */
export function useIsInFront(): boolean {
  const navigation = use(NavigationContext)
  const subscribe = (listener: () => void) => {
    const stops = [navigation?.addListener('focus', listener), navigation?.addListener('blur', listener)]
    return () => stops.forEach((stop) => stop?.())
  }
  const isInFront = () => navigation?.isFocused() ?? true
  return useSyncExternalStore(subscribe, isInFront, isInFront)
}

/** Calls back each time that the user returns to the component's screen; not when it opens. */
export function useOnReturn(callback: () => void) {
  const navigation = use(NavigationContext)
  const latest = useEffectEvent(callback)
  useEffect(() => {
    if (!navigation) return
    let wasAway = !navigation.isFocused()
    const stops = [
      navigation.addListener('blur', () => (wasAway = true)),
      navigation.addListener('focus', () => {
        if (wasAway) latest()
        wasAway = false
      }),
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation])
}
