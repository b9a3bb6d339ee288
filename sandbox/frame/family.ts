import type { Origin } from '../settings'
import type { Handlers } from './answers'
import type { Records, World } from './world'

/** What one family of servers brings: its handlers under each origin's name and under `control`, one table or several. */
export type Family = Partial<Record<Origin | 'control', Handlers | Handlers[]>> & {
  /** Makes each of its parts of the world, when that is first read. */
  records?: { [Name in keyof Records]?: (world: World) => Records[Name] }
  /** What it does as soon as the clock has been moved. */
  clockMoved?(world: World): void
  /** What it says, in English by the Chinese text. Numbers stand as "{}". */
  english?: Record<string, string>
}
