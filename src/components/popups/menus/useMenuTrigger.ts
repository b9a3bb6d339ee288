import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useRef } from 'react'
import type { View } from 'react-native'

import { popover, type PopupOptions } from '@/core/popup'
import { keyboard } from '@/platform/device/keyboard'

type Rect = { x: number; y: number; width: number; height: number }

/** Opens a menu at an element; the menu closes when the element goes away or its screen is left. */
export function useMenuTrigger() {
  const trigger = useRef<View>(null)
  const close = useRef<() => void>(undefined)
  useEffect(() => () => close.current?.(), [])
  const navigation = use(NavigationContext)
  useEffect(() => navigation?.addListener('blur', () => close.current?.()), [navigation])

  function open(menuAt: (place: Rect) => PopupOptions['Popover']) {
    keyboard.dismiss()
    trigger.current?.measure((_left, _top, width, height, x, y) => {
      // The element may have gone while it was measured.
      if (trigger.current) close.current = popover(menuAt({ x, y, width, height }))
    })
  }
  return { trigger, open }
}
