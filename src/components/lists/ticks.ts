/** A row as far as its tick is concerned. */
export type Tickable = { id: string }

export type Ticks<T extends Tickable> = {
  /** Ticked by a finger, in that order: they stay, whatever the list shows. */
  byHand: T[]
  /** Ticked by the quick selection or "全选". */
  byItself: T[]
  /** Of these, what a search or filter leaves out until it is given up. */
  aside?: T[]
  /** The quick selection is on: rows that are loaded later join by themselves. */
  isQuick: boolean
  /** What the user has unticked since the quick selection began. */
  leftOut: T[]
  /** What the list showed above the quick selection as it began. */
  above?: T[]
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
  if (!holds(tickedOf(ticks), row)) return { ...ticks, byHand: [...byHand, row], leftOut: rowsWithout(leftOut, [row]) }
  return {
    ...ticks,
    byHand: rowsWithout(byHand, [row]),
    byItself: rowsWithout(byItself, [row]),
    leftOut: isQuick ? [...leftOut, row] : leftOut,
  }
}

/** Where the quick selection begins: below the row that was ticked last, at the top of the list, or there in place of earlier ticks. */
export type QuickStart = 'below' | 'top' | 'anew'

/** Ticks what is loaded, as far as the limit allows. A quick selection that began further down goes on below what it passed over. */
export function filled<T extends Tickable>(ticks: Ticks<T>, loaded: T[], start: QuickStart, limit: number): Ticks<T> {
  const { byHand, byItself, leftOut, above } = ticks
  const after = (rows: T[]) => loaded.findLastIndex((row) => holds(rows, row)) + 1
  const goOn = (passed: T[]) => after(passed) || loaded.findIndex((row) => holds(byItself, row))
  const from = start !== 'below' ? 0 : above ? goOn(above) : after(tickedOf(ticks).slice(-1))
  if (from < 0) return ticks
  const more = rowsWithout(loaded.slice(from), [...byHand, ...byItself, ...leftOut])
  return { ...ticks, above: above ?? loaded.slice(0, from), byItself: [...byItself, ...more].slice(0, limit - byHand.length) }
}

/** What is gone is ticked no more, and nothing takes its place by itself unless the quick selection goes on. */
export function without<T extends Tickable>(ticks: Ticks<T>, gone: Tickable[], goesOn: boolean): Ticks<T> {
  if (!gone.length) return ticks
  return { ...(goesOn ? ticks : NO_TICKS), byHand: rowsWithout(ticks.byHand, gone), byItself: rowsWithout(ticks.byItself, gone) }
}
