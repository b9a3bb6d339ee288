/** Two taps make a double tap when they are this near, in milliseconds and in points. */
export const DOUBLE_TAP = { time: 450, distance: 24 }

/** For this many milliseconds after something has come up by itself, no press can be meant for it. */
const SURPRISE = 500

let surprisedAt = -Infinity

export const surprise = () => void (surprisedAt = performance.now())
export const isSurprised = () => performance.now() - surprisedAt < SURPRISE

let last: { control: string; x: number; y: number; time: number } | undefined

/**
 * Whether a press is the second of a double tap that has hit another control than the first: a new screen, a row that moved up,
 * the page under a dialog. The user can't have meant that one, nor any that hits a surprise.
 */
export function isStrayTap(control: string, event: { nativeEvent: { pageX: number; pageY: number } } | undefined): boolean {
  if (isSurprised()) return true
  const { pageX: x, pageY: y } = event?.nativeEvent ?? {}
  // Keys and screen readers press without a place.
  if (!x || !y) return false
  const time = performance.now()
  if (last && last.control !== control && time - last.time < DOUBLE_TAP.time && Math.hypot(x - last.x, y - last.y) < DOUBLE_TAP.distance) {
    return true
  }
  last = { control, x, y, time }
  return false
}

/** Called by what takes a while to come up: a second tap may have waited for it, so the time for one begins anew. */
export function awaitSecondTap() {
  if (last) last.time = performance.now()
}
