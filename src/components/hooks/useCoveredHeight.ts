import { useSyncExternalStore } from 'react'

import { keyboard } from '@/platform/device/keyboard'

/** How much of the window the on-screen keyboard covers now. */
export const useCoveredHeight = (): number => useSyncExternalStore(keyboard.subscribe, keyboard.height, keyboard.height)
