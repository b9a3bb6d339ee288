import { useEffect } from 'react'

import { keyboard } from '@/platform/device/keyboard'

/** While what was entered is being sent, the keyboard is gone, and what bears the returned style takes no presses. */
export function useLock(isLocked: boolean) {
  useEffect(() => {
    if (!isLocked) return
    // A fault that is found at once leaves the keyboard open.
    const timer = setTimeout(keyboard.dismiss)
    return () => clearTimeout(timer)
  }, [isLocked])
  return isLocked && LOCKED
}

const LOCKED = { pointerEvents: 'none' } as const
