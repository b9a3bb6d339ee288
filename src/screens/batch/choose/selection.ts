import type { ServerId } from '@/services/recipes/ServerId'

export type Row = { recipeId: ServerId }

export type Selection<R extends Row> = {
  /** In the order in which they were picked. */
  picked: R[]
  /** The quick selection is on: rows that are loaded later join by themselves. */
  isQuick: boolean
  /** What the user has unticked since the quick selection began. */
  leftOut: R[]
}

export const NOTHING: Selection<never> = { picked: [], isQuick: false, leftOut: [] }

const idOf = ({ recipeId }: Row) => String(recipeId)

export const holds = (rows: Row[], row: Row) => rows.some((one) => idOf(one) === idOf(row))

function without<R extends Row>(rows: R[], others: Row[]): R[] {
  const ids = new Set(others.map(idOf))
  return rows.filter((row) => !ids.has(idOf(row)))
}

export function toggled<R extends Row>({ picked, isQuick, leftOut }: Selection<R>, row: R): Selection<R> {
  return holds(picked, row)
    ? { isQuick, picked: without(picked, [row]), leftOut: isQuick ? [...leftOut, row] : leftOut }
    : { isQuick, picked: [...picked, row], leftOut: without(leftOut, [row]) }
}

/** What the quick selection wants picked of the loaded rows, before the limit cuts it short. */
export type Fill = <R extends Row>(selection: Selection<R>, loaded: R[]) => R[]

/** Adds to what is picked, from the top of the list. */
export const fromTop: Fill = ({ picked, leftOut }, loaded) => [...picked, ...without(loaded, [...picked, ...leftOut])]

/** Adds the rows below the one that was picked last. */
export const afterLastPick: Fill = (selection, loaded) => {
  const last = selection.picked.slice(-1)
  return fromTop(selection, loaded.slice(loaded.findIndex((row) => holds(last, row)) + 1))
}

/** Takes the top of the list in place of what is picked. */
export const topInstead: Fill = ({ leftOut }, loaded) => without(loaded, leftOut)
