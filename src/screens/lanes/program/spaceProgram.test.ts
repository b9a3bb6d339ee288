/*
 * Tests the spacing of lane programs, first on random disorder against general rules, then on one
 * insertion with exact seconds.
 */
import { type LaneStep, TYPES } from '@/services/recipes/laneSteps'

import { brokenRules } from '../../../../tests/brokenRules'
import { LANE_KINDS, laneStepsOf, programOf } from '../shared/laneProgram'
import { GAP, spaceProgram } from './spaceProgram'

const step = (type: LaneStep['type'], index: number, id: string, block = false): LaneStep => ({ type, index, pointTime: index, id, block })

test.each([1, 2, 3, 4])('a program in any disorder is spaced once, loses nothing and keeps its order (seed %i)', (seed) => {
  // Each call advances `seed`, so a seed repeats the same programs. The product stays below 2^53
  // and is therefore exact.
  const below = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit
  for (let round = 0; round < 200; round++) {
    const steps = Array.from({ length: below(12) }, (_, at) => {
      const type = LANE_KINDS[below(4)]!
      // About one prompt in three waits.
      return step(type, below(15), `${at}`, type === TYPES.PROMPT && !below(3))
    })
    const disorder = programOf((kind) => steps.filter(({ type }) => type === kind))
    const spaced = spaceProgram({ ...disorder, completeSteps: [step(TYPES.COMPLETE, below(15), 'end')] })
    const now = new Map(laneStepsOf(spaced).map(({ id, index }) => [id, index]))

    expect(brokenRules(spaced)).toEqual([])
    expect(now.size).toBe(steps.length)
    // Steps that began at the same second may land in either order; only a strictly earlier one
    // must stay earlier.
    expect(steps.every((one) => steps.every((other) => one.index >= other.index || now.get(one.id)! < now.get(other.id)!))).toBe(true)
    // Spacing a spaced program again must change nothing.
    expect(spaceProgram(spaced)).toEqual(spaced)
  }
})

test('what can share a second does, and only what must make room is delayed, with all that follows', () => {
  const steps = [step(TYPES.PROMPT, 5, 'a'), step(TYPES.DEVICE, 5, 'b'), step(TYPES.PROMPT, 9, 'c'), step(TYPES.DEVICE, 2, 'd')]
  const program = programOf((kind) => steps.filter(({ type }) => type === kind))
  const placed = laneStepsOf(spaceProgram(program, step(TYPES.DEVICE, 5, 'new')))
  // The new step takes second 5 because `b` holds the same slot. `a` and `b` move to 6 together,
  // `c` from 9 to 10, and `d` lies before it all.
  expect(Object.fromEntries(placed.map(({ id, index }) => [id, index]))).toEqual({ d: 2, new: 5, a: 5 + GAP, b: 5 + GAP, c: 9 + GAP })
})
