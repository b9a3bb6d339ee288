import { type LaneStep, type RecipeLaneSteps, TYPES } from '@/services/recipes/laneSteps'

import { atSecond } from '../shared/laneProgram'
import { generateChangeData, secondIn } from './generateChangeData'
import { beatBefore, GAP, startAfter } from './spaceProgram'

const newStep: LaneStep = { type: TYPES.PROMPT, index: 0, pointTime: 0 }

/** Where a step that is dropped at a second comes to stand; without a step, a new one. */
export function calculateAvailable(program: RecipeLaneSteps, second: number, placed?: LaneStep): number {
  const put = atSecond(placed ?? newStep, second)
  return secondIn(generateChangeData(program, { takeOut: placed, put }), put)
}

/** The earliest second of the group that starts at `groupStart` now. */
export const getLimitIndex = (program: RecipeLaneSteps, groupStart: number): number => beatBefore(program, groupStart).second + GAP

/** Where the group that begins with a step may start. */
export const calculateSyncAdjustModeAvailable = (program: RecipeLaneSteps, second: number, first: LaneStep): number =>
  startAfter(beatBefore(program, first.index), second)

export const lastSecondOf = (program: RecipeLaneSteps): number => Math.max(0, beatBefore(program).second)

/** Where the cooking may end: after the last step, and at once when that one waits. */
export const calculateEndAvailable = (program: RecipeLaneSteps, second: number): number =>
  Math.max(GAP, startAfter(beatBefore(program), second))
