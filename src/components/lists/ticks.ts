/** A row as far as its tick is concerned. */
export type Tickable = { id: string }

export type Ticks<T extends Tickable> = {
  /** Ticked by a finger, in that order: they stay, whatever the list shows. */
  byHand: T[]
  /** Ticked by the quick selection or "全选": they go when the list leaves them out. */
  byItself: T[]
  /** The quick selection is on: rows that are loaded later join by themselves. */
  isQuick: boolean
  /** What the user has unticked since the quick selection began. */
  leftOut: T[]
}

export const NO_TICKS: Ticks<never> = { byHand: [], byItself: [], isQuick: false, leftOut: [] }

export const tickedOf = <T extends Tickable>({ byHand, byItself }: Ticks<T>): T[] => [...byHand, ...byItself]

export const holds = (rows: Tickable[], { id }: Tickable) => rows.some((row) => row.id === id)

function rowsWithout<T extends Tickable>(rows: T[], others: Tickable[]): T[] {
  const ids = new Set(others.map(({ id }) => id))
  return rows.filter(({ id }) => !ids.has(id))
}

export function toggled<T extends Tickable>(ticks: Ticks<T>, row: T): Ticks<T> {
  const { byHand, byItself, isQuick, leftOut } = ticks
  return holds(tickedOf(ticks), row)
    ? {
        isQuick,
        byHand: rowsWithout(byHand, [row]),
        byItself: rowsWithout(byItself, [row]),
        leftOut: isQuick ? [...leftOut, row] : leftOut,
      }
    : { isQuick, byHand: [...byHand, row], byItself, leftOut: rowsWithout(leftOut, [row]) }
}

/** Where the quick selection begins: below the row that was ticked last, at the top of the list, or there in place of earlier ticks. */
export type QuickStart = 'below' | 'top' | 'anew'

/** Ticks what is loaded, as far as the limit allows. */
export function filled<T extends Tickable>(ticks: Ticks<T>, loaded: T[], start: QuickStart, limit: number): Ticks<T> {
  const { byHand, byItself, leftOut } = ticks
  const last = tickedOf(ticks).at(-1)
  const from = start === 'below' && last ? loaded.findIndex(({ id }) => id === last.id) + 1 : 0
  const more = rowsWithout(loaded.slice(from), [...byHand, ...byItself, ...leftOut])
  return { ...ticks, byItself: [...byItself, ...more].slice(0, limit - byHand.length) }
}

/** What has left the server's list is ticked no more, and nothing takes its place by itself unless the quick selection goes on. */
export function without<T extends Tickable>(ticks: Ticks<T>, gone: Tickable[], goesOn: boolean): Ticks<T> {
  if (!gone.length) return ticks
  const rest = { byHand: rowsWithout(ticks.byHand, gone), byItself: rowsWithout(ticks.byItself, gone) }
  return goesOn ? { ...ticks, ...rest, leftOut: rowsWithout(ticks.leftOut, gone) } : { ...NO_TICKS, ...rest }
}

/** Where a row stood in the list that a question has brought, and how many rows that list had. */
export type Place = { asked: string; at: number; total: number }

/** Whether a row that the same question no longer brings has left the server's list. If that got no shorter, it stands further down. */
export const hasLeft = ({ at, total }: Place, read: { length: number; total: number }) =>
  read.length >= read.total || (read.total < total && at < read.length)
