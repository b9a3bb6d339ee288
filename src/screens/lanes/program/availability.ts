import type { LaneStep, RecipeLaneSteps } from '@/services/recipes/laneSteps'

import { laneStepsOf, stepKey } from '../shared/laneProgram'

/** The steps of the latest second before the given one that holds any. */
function stepsBefore(steps: LaneStep[], second: number): LaneStep[] {
  const latest = steps.reduce((found, { index }) => (index < second ? Math.max(found, index) : found), -1)
  return steps.filter(({ index }) => index === latest)
}

/** Where a step that is asked to start at a second may start: nothing but the next second follows a waiting step. */
export function calculateAvailable(program: RecipeLaneSteps, second: number, placed?: LaneStep): number {
  const others = laneStepsOf(program).filter((step) => !placed || stepKey(step) !== stepKey(placed))
  const [before] = stepsBefore(others, second)
  return before?.block ? before.index + 1 : second
}

/** The earliest second of the group that starts at `groupStart` now. */
export const getLimitIndex = (program: RecipeLaneSteps, groupStart: number): number =>
  (stepsBefore(laneStepsOf(program), groupStart)[0]?.index ?? -1) + 1

/** Where the group that begins with a step may start. */
export function calculateSyncAdjustModeAvailable(program: RecipeLaneSteps, second: number, first: LaneStep): number {
  const floor = getLimitIndex(program, first.index)
  return stepsBefore(laneStepsOf(program), first.index).some(({ block }) => block) ? floor : Math.max(second, floor)
}

export const lastSecondOf = (program: RecipeLaneSteps): number => stepsBefore(laneStepsOf(program), Infinity)[0]?.index ?? 0

/** Where the cooking may end: after the last step, and at once when that one waits. */
export function calculateEndAvailable(program: RecipeLaneSteps, second: number): number {
  const earliest = lastSecondOf(program) + 1
  return stepsBefore(laneStepsOf(program), Infinity).some(({ block }) => block) ? earliest : Math.max(second, earliest)
}
