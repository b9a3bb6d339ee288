import type { ScrollView } from 'react-native'

import { SECOND_HEIGHT, TIME_SIZE } from '../program/timeAxis'

export const PAGE_HEIGHT = TIME_SIZE * SECOND_HEIGHT
/** The canvas grows by a page when the view comes this near to its end. */
const NEXT_PAGE_THROTTLE = 50

export function createListeners() {
  const listeners = new Set<() => void>()
  return {
    subscribe(listener: () => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    notify: () => listeners.forEach((listener) => listener()),
  }
}

export type LaneScroll = ReturnType<typeof createLaneScroll>

/** Where the canvas stands. It changes with every frame, so it is kept apart from what is drawn. */
export function createLaneScroll() {
  const { subscribe, notify } = createListeners()
  let view: ScrollView | null = null
  let height = 0
  let offset = 0
  let pages = 1

  function setScrollOffsetY(y: number) {
    offset = y
    pages = Math.max(pages, Math.floor((y + height + NEXT_PAGE_THROTTLE) / PAGE_HEIGHT) + 1)
    notify()
  }

  return {
    subscribe,
    attach: (attached: ScrollView | null) => void (view = attached),
    getScrollHeight: () => height,
    setScrollHeight: (measured: number) => void (height = measured),
    getScrollOffsetY: () => offset,
    setScrollOffsetY,
    getPages: () => pages,
    scrollTo(y: number) {
      view?.scrollTo({ x: 0, y, animated: false })
      setScrollOffsetY(y)
    },
  }
}
