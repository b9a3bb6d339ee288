import { useRef, useState } from 'react'
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native'

import { IS_ANDROID } from '@/components/basics/theme'

/** The height of the chips in one line, with their margins and the line below. */
const BAR_HEIGHT = 53

/** The row loses height when it sticks, which moves what is below it; so it lets go only well above where it stuck. */
const sticksAt = (offset: number, wasSticky: boolean, row: { top: number; height: number }): boolean =>
  row.top > 0 && offset >= row.top - (wasSticky ? Math.max(row.height - BAR_HEIGHT + 12, 24) : 0)

/** Whether the row of spec chips has reached the top of the scroll view. */
export function useStickyChips() {
  const [isSticky, setSticky] = useState(false)
  const row = useRef({ top: 0, height: 0 })
  const offset = useRef(0)
  const isFlying = useRef(false)
  const decide = () => setSticky(sticksAt(offset.current, isSticky, row.current))

  return {
    isSticky,
    /** For all that stands above the row. */
    onLayoutAbove: ({ nativeEvent }: LayoutChangeEvent) => void (row.current.top = nativeEvent.layout.height),
    onLayoutRow: ({ nativeEvent }: LayoutChangeEvent) => void (!isSticky && (row.current.height = nativeEvent.layout.height)),
    scrolling: {
      scrollEventThrottle: 16,
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
        offset.current = nativeEvent.contentOffset.y
        // A change of height would stop Android's fling.
        if (!(IS_ANDROID && isFlying.current)) decide()
      },
      onMomentumScrollBegin: () => void (isFlying.current = true),
      onMomentumScrollEnd() {
        isFlying.current = false
        decide()
      },
    },
  }
}
