import { type LaneStep, type RecipeLaneSteps, TYPES } from '@/services/recipes/laneSteps'

import { atSecond, bySecond, laneStepsOf, programOf, stepKey } from '../shared/laneProgram'
import { calculateEndAvailable } from './availability'
import { ENTER } from './conditions'
import { separateSlots, slotOf } from './separateSlots'

/** Adding puts a step in, deleting takes one out, moving and editing do both. `put` says itself at which second it is to stand. */
export type Change = { takeOut?: LaneStep; put?: LaneStep }

const holdsProgram = ({ block, startCondition }: LaneStep) => Boolean(block) || startCondition === ENTER

function makeRoom(others: LaneStep[], put: LaneStep): LaneStep[] {
  const collides = others.some(
    (other) => other.index === put.index && (slotOf(other.type) === slotOf(put.type) || (holdsProgram(other) && holdsProgram(put))),
  )
  return collides ? others.map((other) => (other.index >= put.index ? atSecond(other, other.index + 1) : other)) : others
}

/** Pulls whatever follows a second that waits to the very next second. */
function closeGaps(steps: LaneStep[]): LaneStep[] {
  let current = { from: -1, to: -1, waits: false }
  return bySecond(steps).map((step) => {
    if (step.index !== current.from) current = { from: step.index, to: current.waits ? current.to + 1 : step.index, waits: false }
    current.waits ||= Boolean(step.block)
    return atSecond(step, current.to)
  })
}

/** The program after one change, with all rules of the lanes kept. */
export function generateChangeData(program: RecipeLaneSteps, { takeOut, put }: Change): RecipeLaneSteps {
  const movesEnd = put?.type === TYPES.COMPLETE
  const others = separateSlots(laneStepsOf(program).filter((step) => !takeOut || stepKey(step) !== stepKey(takeOut)))
  const steps = closeGaps(put && !movesEnd ? [...makeRoom(others, put), put] : others)
  const lanes = programOf((kind) => steps.filter(({ type }) => type === kind))
  const end = movesEnd ? put : program.completeSteps[0]
  return { ...lanes, completeSteps: end ? [atSecond(end, calculateEndAvailable(lanes, end.index))] : [] }
}

/** Moves a step, which may have been edited, and with it the end and every step that starts with it or later. */
export function moveGroup(program: RecipeLaneSteps, { takeOut, put }: Required<Change>): RecipeLaneSteps {
  const offset = put.index - takeOut.index
  const shifted = programOf((kind) =>
    program[kind].map((step) => (step.index >= takeOut.index ? atSecond(step, step.index + offset) : step)),
  )
  return generateChangeData(shifted, { takeOut, put })
}
