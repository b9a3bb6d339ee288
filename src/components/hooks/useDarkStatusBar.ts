import { useEffect } from 'react'
import { StatusBar } from 'react-native'

import { useIsInFront } from './useIsInFront'

/** For a light screen that may come to the front after a dark one, such as the scanner. */
export function useDarkStatusBar() {
  const isInFront = useIsInFront()
  useEffect(() => {
    if (!isInFront) return
    // The screen that leaves puts its own style back first.
    const timer = setTimeout(() => StatusBar.setBarStyle('dark-content'))
    return () => clearTimeout(timer)
  }, [isInFront])
}
