import { useSyncExternalStore } from 'react'

function subscribe(listener: () => void) {
  addEventListener('resize', listener)
  return () => removeEventListener('resize', listener)
}

export const useWindowHeight = (): number => useSyncExternalStore(subscribe, windowHeight)

/** React Native for Web would leave out what an open keyboard covers. */
export const windowHeight = (): number => innerHeight
