import { type LaneStep, type RecipeLaneSteps, TYPES } from '@/services/recipes/laneSteps'

import { atSecond, programOf, stepKey } from '../shared/laneProgram'
import { spaceProgram } from './spaceProgram'

/** Adding puts a step in, deleting takes one out, moving and editing do both. `put` says itself at which second it is to stand. */
export type Change = { takeOut?: LaneStep; put?: LaneStep }

/** The program after one change, with all rules of the lanes kept. */
export function generateChangeData(program: RecipeLaneSteps, { takeOut, put }: Change): RecipeLaneSteps {
  if (put?.type === TYPES.COMPLETE) return spaceProgram({ ...program, completeSteps: [put] })
  const others = takeOut ? programOf((kind) => program[kind].filter((step) => stepKey(step) !== stepKey(takeOut))) : program
  return spaceProgram(others, put)
}

/** Moves a step, which may have been edited, and with it the end and every step that starts with it or later. */
export function moveGroup(program: RecipeLaneSteps, { takeOut, put }: Required<Change>): RecipeLaneSteps {
  const offset = put.index - takeOut.index
  const shifted = programOf((kind) =>
    program[kind].map((step) => (step.index >= takeOut.index ? atSecond(step, step.index + offset) : step)),
  )
  return generateChangeData(shifted, { takeOut, put })
}
