import { type LaneStep, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { atSecond, bySecond } from '../shared/laneProgram'

/** A second holds one step of each slot; ingredients and feed boxes share theirs. */
export const slotOf = (kind: StepKind): StepKind => (kind === TYPES.FEEDBOX ? TYPES.ING : kind)

/** The steps by second, each that found its slot taken moved on to the next free second. */
export function separateSlots(steps: LaneStep[]): LaneStep[] {
  const free = new Map<StepKind, number>()
  return bySecond(
    bySecond(steps).map((step) => {
      const second = Math.max(step.index, free.get(slotOf(step.type)) ?? 0)
      free.set(slotOf(step.type), second + 1)
      return atSecond(step, second)
    }),
  )
}
