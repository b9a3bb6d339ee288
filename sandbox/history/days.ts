import type { Call } from '../frame/answers'
import { DAY, HOUR } from '../frame/spans'

/** A day on the caller's calendar, from its first to its last millisecond. */
export type Day = {
  /** "YYYY-MM-DD" */
  date: string
  /** Days since 1970, the same in every zone. */
  number: number
  /** 0 is Sunday. */
  weekday: number
  from: number
  to: number
}

type Zoned = Pick<Call, 'headers'>

/** The kitchens' own calendar. */
export const chinese: Zoned = { headers: { 'vs-client-timezone': 'Asia/Shanghai' } }

const clocks = new Map<string, Intl.DateTimeFormat>()

function clockOf({ headers }: Zoned): Intl.DateTimeFormat {
  const zone = String(headers['vs-client-timezone'] ?? '')
  const clockIn = (timeZone: string) => new Intl.DateTimeFormat('sv', { timeZone, dateStyle: 'short', timeStyle: 'medium' })
  if (!clocks.has(zone)) {
    try {
      clocks.set(zone, clockIn(zone))
    } catch {
      clocks.set(zone, clockIn('Asia/Shanghai'))
    }
  }
  return clocks.get(zone)!
}

/** What the caller's clock shows at a moment, as if that were UTC. */
const wallTime = (call: Zoned, time: number) => Date.parse(`${clockOf(call).format(time).replace(' ', 'T')}Z`)

/** The moment at which the caller's clock shows an hour of a day. */
export function hourOf(call: Zoned, dayNumber: number, hour: number): number {
  const shown = dayNumber * DAY + hour * HOUR
  const near = shown - (wallTime(call, shown) - shown)
  return near - (wallTime(call, near) - shown)
}

export function dayNumbered(call: Zoned, number: number): Day {
  const date = new Date(number * DAY)
  const [from, next] = [hourOf(call, number, 0), hourOf(call, number, 24)]
  return { date: date.toISOString().slice(0, 10), number, weekday: date.getUTCDay(), from, to: next - 1 }
}

export const dayNumberAt = (call: Zoned, time: number) => Math.floor(wallTime(call, time) / DAY)

/** The days that a span of time touches, the oldest first. */
export function daysBetween(call: Zoned, from: number, to: number): Day[] {
  if (!(from <= to)) return []
  const first = dayNumberAt(call, from)
  return Array.from({ length: dayNumberAt(call, to) - first + 1 }, (_, index) => dayNumbered(call, first + index))
}
