import { clamp } from '@/core/numbers'

/** Where the wheel was, in points, and when, in milliseconds. */
type Place = { place: number; at: number }

const RECENT = 100
const TOP_SPEED = 8000

/** The last places under the finger: the recent ones, and always two, as a busy phone tells of few. */
export const follow = (trail: Place[], latest: Place): Place[] => [
  ...trail.filter(({ at }, index) => index === trail.length - 1 || latest.at - at < RECENT),
  latest,
]

/** The speed, in points a second, at which a finger leaves; one that rested before it left throws nothing. */
export function speedOf(trail: Place[], now: number): number {
  const first = trail[0]
  const last = trail.at(-1)
  if (!first || !last || now - last.at > RECENT) return 0
  const speed = (1000 * (last.place - first.place)) / Math.max(1, now - first.at)
  return clamp(speed, -TOP_SPEED, TOP_SPEED)
}

/**
 * Where a wheel that is let go comes to rest, and after how many milliseconds: always on a row, and as far on as its
 * speed carries it. The way there eases out by the cube, which begins three times as fast as it is on average; the
 * duration makes that the speed of the finger.
 */
export function landing(place: number, speed: number, rowHeight: number, lastRow: number) {
  const longest = 250 + Math.abs(speed) / 6
  const row = clamp(Math.round((place + (speed * longest) / 3000) / rowHeight), 0, lastRow)
  const seamless = (3000 * Math.abs(row * rowHeight - place)) / Math.max(1, Math.abs(speed))
  return { row, duration: clamp(seamless, 250, longest) }
}
