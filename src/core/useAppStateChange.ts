import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { AppState, type AppStateStatus } from 'react-native'

type Options = {
  /** The app came back to the foreground. */
  onActive?: () => void
  /** Any other change. */
  onInactive?: () => void
  /** While it holds something, `onActive` rests. */
  blockOnActiveRef?: RefObject<unknown>
  triggerActiveOnInit?: boolean
}

/** Follows the app into the background and back; gives the state it is in. */
export function useAppStateChange({ onActive, onInactive, blockOnActiveRef, triggerActiveOnInit = false }: Options): AppStateStatus {
  const [current, setCurrent] = useState<AppStateStatus>(AppState.currentState)
  const activate = useEffectEvent(() => {
    if (!blockOnActiveRef?.current) onActive?.()
  })
  const change = useEffectEvent((before: AppStateStatus, next: AppStateStatus) => {
    if (next === 'active' && (before === 'inactive' || before === 'background')) activate()
    else onInactive?.()
    setCurrent(next)
  })

  useEffect(() => {
    if (triggerActiveOnInit) activate()
  }, [triggerActiveOnInit])

  useEffect(() => {
    let before = AppState.currentState
    const subscription = AppState.addEventListener('change', (next) => {
      if (next === before) return
      change(before, next)
      before = next
    })
    return () => subscription.remove()
  }, [])

  return current
}
