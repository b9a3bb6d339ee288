import { type LaneStep, type RecipeLaneSteps, TYPES } from '@/services/recipes/laneSteps'

import { atSecond, bySecond, laneStepsOf, programOf, stepKey } from '../shared/laneProgram'
import { spaceProgram } from './spaceProgram'

/** Adding puts a step in, deleting takes one out, moving and editing do both. `put` says itself at which second it is to stand. */
export type Change = { takeOut?: LaneStep; put?: LaneStep }

const without = (program: RecipeLaneSteps, takenOut?: LaneStep) =>
  takenOut ? programOf((kind) => program[kind].filter((step) => stepKey(step) !== stepKey(takenOut))) : program

export const beginsToWait = ({ takeOut, put }: Change): boolean => Boolean(put?.block && !takeOut?.block)

/** The program after one change, with all rules of the lanes kept. */
export function generateChangeData(program: RecipeLaneSteps, change: Change): RecipeLaneSteps {
  const { takeOut, put } = change
  if (put?.type === TYPES.COMPLETE) return spaceProgram({ ...program, completeSteps: [put] })
  return spaceProgram(without(program, takeOut), put, beginsToWait(change))
}

/** Moves a step, which may have been edited, and with it the end and every step that starts with it or later. */
export function moveGroup(program: RecipeLaneSteps, { takeOut, put }: Required<Change>): RecipeLaneSteps {
  const offset = put.index - takeOut.index
  const shifted = programOf((kind) =>
    program[kind].map((step) => (step.index >= takeOut.index ? atSecond(step, step.index + offset) : step)),
  )
  return generateChangeData(shifted, { takeOut, put })
}

/** Where a step came to stand. */
export const secondIn = (program: RecipeLaneSteps, step: LaneStep): number =>
  laneStepsOf(program).find((landed) => stepKey(landed) === stepKey(step))?.index ?? step.index

/** Where a change moves a second that lies between steps: it keeps its distance from the step before it, and never passes the next one. */
export function carrySecond(second: number, before: RecipeLaneSteps, { takeOut, put }: Change, after: RecipeLaneSteps): number {
  const wanted = bySecond([...laneStepsOf(without(before, takeOut)), ...(put ? [put] : [])])
  const last = wanted.findLast(({ index }) => index <= second)
  const next = wanted.find(({ index }) => index > second)
  const carried = last ? second - last.index + secondIn(after, last) : second
  return next ? Math.min(carried, secondIn(after, next)) : carried
}
