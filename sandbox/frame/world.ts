import { randomUUID } from 'node:crypto'

import type { Family } from './family'

/** The servers' data. Each family adds its own by declaration merging. */
export interface Records {}

export type World = Records & {
  /** The servers' time, in milliseconds. */
  now(): number
  moveClock(milliseconds: number): void
  /** Samples are dated from here, so that they are the same whenever they are first read. */
  readonly startedAt: number
  newId(): string
}

/** A fresh world, for each start and each test. */
export function createWorld(families: Family[]): World {
  let ahead = 0
  const world = {
    now: () => Date.now() + ahead,
    moveClock(milliseconds: number) {
      ahead += milliseconds
      for (const family of families) family.clockMoved?.(world)
    },
    startedAt: Date.now(),
    newId: (): string => randomUUID(),
  } as World

  for (const [name, make] of families.flatMap(({ records = {} }) => Object.entries<(world: World) => unknown>(records))) {
    if (name in world) throw new Error(`two families keep "${name}"`)
    const keep = (value: unknown) => {
      Object.defineProperty(world, name, { value, writable: true })
      return value
    }
    Object.defineProperty(world, name, { configurable: true, get: () => keep(make(world)), set: keep })
  }
  return world
}
