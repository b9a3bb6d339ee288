import type { LaneStep } from '@/services/recipes/laneSteps'

export const SECOND_HEIGHT = 10
/** The room above second 0. */
export const PADDING_TOP = 15
export const HEADER_HEIGHT = 41
/** The seconds of one page of the canvas. */
export const TIME_SIZE = 600
/** The pages that a time picker offers: a day. */
export const INIT_MAX_TIME_PAGE = 144
/** The height of a second in which the program waits. */
export const BLOCK_SHADOW_HEIGHT = 100
const STRETCH = BLOCK_SHADOW_HEIGHT - SECOND_HEIGHT

/** The bands of the seconds in which the program waits, earliest first. */
export type BlockTimes = ReadonlyMap<number, { top: number; height: number }>

export function genFixHeightBlockInfo(steps: LaneStep[]): { blockTimes: BlockTimes } {
  const seconds = [...new Set(steps.filter(({ block }) => block).map(({ index }) => index))].sort((one, other) => one - other)
  const bandOf = (second: number, before: number) => ({ top: calculateTopByIndex(second) + before * STRETCH, height: BLOCK_SHADOW_HEIGHT })
  return { blockTimes: new Map(seconds.map((second, before) => [second, bandOf(second, before)])) }
}

export function calculateTopByIndex(second = 0, blockTimes?: BlockTimes): number {
  let top = second * SECOND_HEIGHT + PADDING_TOP
  for (const waiting of blockTimes?.keys() ?? []) if (waiting < second) top += STRETCH
  return top
}

/** The second nearest to a place on the canvas; a band counts as one ordinary second. */
export function calculateIndexByTop(y: number, blockTimes: BlockTimes): number {
  let stretch = 0
  for (const { top, height } of blockTimes.values()) {
    if (y > top) stretch += (Math.min(y - top, height) * STRETCH) / height
  }
  return Math.max(0, Math.round((y - stretch - PADDING_TOP) / SECOND_HEIGHT))
}
