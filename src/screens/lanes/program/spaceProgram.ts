import { type LaneStep, type RecipeLaneSteps, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { atSecond, bySecond, laneStepsOf, programOf } from '../shared/laneProgram'
import { ENTER } from './conditions'

/**
 * Seconds between two steps that can't share one, between a step that waits and the next, and between the last step and the end.
 * A stored program keeps its own until it is changed.
 */
export const GAP = 1

/** Steps that start together. */
type Beat = { second: number; steps: LaneStep[] }

/** A second holds one step of each slot; ingredients and feed boxes share theirs. */
export const slotOf = (kind: StepKind): StepKind => (kind === TYPES.FEEDBOX ? TYPES.ING : kind)

const holdsProgram = ({ block, startCondition }: LaneStep) => Boolean(block) || startCondition === ENTER
const hasSlotIn = ({ steps }: Beat, step: LaneStep) => steps.every(({ type }) => slotOf(type) !== slotOf(step.type))

/** Where that which follows a beat starts: a gap later at the earliest, and exactly then behind a step that waits. */
export function startAfter({ second, steps }: Beat, wanted: number): number {
  const earliest = second + GAP
  return steps.some(({ block }) => block) ? earliest : Math.max(wanted, earliest)
}

function beatsOf(steps: LaneStep[]): Beat[] {
  const beats: Beat[] = []
  for (const step of bySecond(steps)) {
    const beat = beats.at(-1)
    if (beat?.second === step.index && hasSlotIn(beat, step)) beat.steps.push(step)
    else beats.push({ second: step.index, steps: [step] })
  }
  return beats
}

/** What starts last before a second; before the first step lies an empty beat, a gap before the start. */
export const beatBefore = (program: RecipeLaneSteps, second = Infinity): Beat =>
  beatsOf(laneStepsOf(program)).findLast((beat) => beat.second < second) ?? { second: -GAP, steps: [] }

/** Puts a step to those of its second, or before them if they can't share it. */
function insert(beats: Beat[], placed: LaneStep) {
  const next = beats.filter(({ second }) => second < placed.index).length
  const before = beats[next - 1]
  const second = before ? startAfter(before, placed.index) : placed.index
  const met = beats.filter((beat) => beat.second === second)
  const isFree = met.every((beat) => hasSlotIn(beat, placed) && !(holdsProgram(placed) && beat.steps.some(holdsProgram)))
  if (met[0] && isFree) met[0].steps.push(placed)
  else beats.splice(next, 0, { second, steps: [placed] })
}

/**
 * The program with all rules of the lanes kept, and with one more step if there is one to place. A step that has to make room moves all
 * later steps along, but not the end. Steps that move up to one that begins to wait bring the end along too.
 */
export function spaceProgram(program: RecipeLaneSteps, placed?: LaneStep, beginsToWait = false): RecipeLaneSteps {
  const beats = beatsOf(laneStepsOf(program))
  if (placed) insert(beats, placed)
  const steps: LaneStep[] = []
  let last: Beat | undefined
  let delay = 0
  let closedGap = 0
  for (const beat of beats) {
    const wanted = beat.second + delay - closedGap
    const second = last ? startAfter(last, wanted) : wanted
    delay += Math.max(0, second - wanted)
    if (beginsToWait && last?.steps.includes(placed!)) closedGap = Math.max(0, wanted - second)
    last = { ...beat, second }
    steps.push(...beat.steps.map((step) => atSecond(step, second)))
  }
  return {
    ...programOf((kind) => bySecond(steps.filter(({ type }) => type === kind))),
    completeSteps: program.completeSteps.map((end) => atSecond(end, last ? startAfter(last, end.index - closedGap) : end.index)),
  }
}
