import type { PopupOptions } from '@/core/popup'
import { windowHeight } from '@/platform/views/windowHeight'

export const ITEM_HEIGHT = 50
/** Stays free between a menu and the end of the screen. */
export const THROTTLE = 50
const GAP = 20

type Menu = Pick<PopupOptions['Popover'], 'center' | 'heightLimit' | 'autoLimit' | 'forceUp'> & { count: number }

/** Where a menu of so many rows stands: below its point or above it, by the room there. */
export function placeMenu({ center, count, heightLimit = 11, autoLimit, forceUp }: Menu) {
  // Half of the next row tells that the menu scrolls.
  const height = ITEM_HEIGHT * (heightLimit < count ? heightLimit + 0.5 : count)
  if (forceUp) return { height, isAbove: true, top: center.y - 10 - height }
  const isAbove = !autoLimit && windowHeight() - center.y < GAP + height + THROTTLE
  return { height, isAbove, top: isAbove ? center.y - GAP - height : center.y + GAP }
}

/** How many of the rows there is room for, on the side where the menu is to open. */
export function rowsThatFit({ center, count, forceUp }: Menu): number {
  const room = (forceUp ? center.y : windowHeight() - center.y) - GAP - THROTTLE
  return Math.min(count, Math.max(1, Math.floor(room / ITEM_HEIGHT)))
}
