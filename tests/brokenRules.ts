/*
 * Tests a lane program against the rules it must keep and returns the names of those it breaks, so
 * an empty list means a sound program and a failing test can tell which rule was hurt.
 */
import { GAP, slotOf } from '@/screens/lanes/program/spaceProgram'
import { ALL_KINDS, bySecond, laneStepsOf } from '@/screens/lanes/shared/laneProgram'
import type { RecipeLaneSteps } from '@/services/recipes/laneSteps'

/** The rules of the lanes that a program breaks. */
export function brokenRules(program: RecipeLaneSteps): string[] {
  const all = ALL_KINDS.flatMap((kind) => program[kind])
  const steps = laneStepsOf(program)
  const differ = (values: unknown[]) => new Set(values).size === values.length
  // The nearest later second over all kinds, or Infinity when nothing follows, as `Math.min` gives
  // for no values. With steps at 3, 8 and 8, `nextAfter(3)` is 8 and `nextAfter(8)` is Infinity.
  const nextAfter = (second: number) => Math.min(...all.map(({ index }) => index).filter((index) => index > second))
  // Order is checked by identity, so `bySecond` has to hand back the same step objects.
  const rules = {
    'whole seconds': all.every(({ index, pointTime }) => index === pointTime && Number.isInteger(index) && index >= 0),
    'sorted, by kind': ALL_KINDS.every((kind) =>
      bySecond(program[kind]).every((step, at) => step === program[kind][at] && step.type === kind),
    ),
    'one step a slot': differ(steps.map(({ type, index }) => slotOf(type) + index)),
    'one step that holds a second': differ(steps.filter((step) => step.block || step.startCondition).map(({ index }) => index)),
    'no gap after waiting': steps.every(({ block, index }) => !block || [index + GAP, Infinity].includes(nextAfter(index))),
    'the end is last': program.completeSteps.every((last) => steps.every(({ index }) => index < last.index)),
  }
  return Object.entries(rules).flatMap(([rule, holds]) => (holds ? [] : rule))
}
