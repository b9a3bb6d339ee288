import { isEqual } from '@/core/isEqual'
import { type LaneStep, type RecipeLaneSteps, type StepKind, type StoredLaneSteps, TYPES } from '@/services/recipes/laneSteps'

/** The kinds that are drawn on the lanes, in the order in which the steps of one second are looked at. */
export const LANE_KINDS = [TYPES.PROMPT, TYPES.ING, TYPES.DEVICE, TYPES.FEEDBOX] as const
export const ALL_KINDS = [...LANE_KINDS, TYPES.COMPLETE] as const

export const programOf = (listOf: (kind: StepKind) => LaneStep[]) =>
  Object.fromEntries(ALL_KINDS.map((kind) => [kind, listOf(kind)])) as RecipeLaneSteps

/** Every step but the end. */
export const laneStepsOf = (program: RecipeLaneSteps): LaneStep[] => LANE_KINDS.flatMap((kind) => program[kind])

export const bySecond = (steps: LaneStep[]): LaneStep[] => [...steps].sort((one, other) => one.index - other.index)

export const atSecond = (step: LaneStep, second: number): LaneStep =>
  step.index === second && step.pointTime === second ? step : { ...step, index: second, pointTime: second }

let lastNewItem = 0
export const nextNewItemId = (): string => `newItemId_${++lastNewItem}`

/** What tells a step from all others. */
export const stepKey = ({ id, newItemId }: Pick<LaneStep, 'id' | 'newItemId'>): string => String(id ?? newItemId ?? '')

/** Completes the lists that a server sent: every step knows its kind, its second and whether it waits, and can be told apart. */
export const readLaneSteps = (stored: StoredLaneSteps | null | undefined): RecipeLaneSteps =>
  programOf((type) =>
    bySecond(
      (stored?.[type] ?? []).map((step) => {
        const second = step.index ?? step.pointTime ?? 0
        return {
          ...step,
          ...(type !== TYPES.COMPLETE && step.id == null && { newItemId: nextNewItemId() }),
          type,
          index: second,
          pointTime: second,
          block: Boolean(step.endCondition),
        }
      }),
    ),
  )

const withoutEmpty = (value: unknown): unknown =>
  JSON.parse(JSON.stringify(value, (_, held) => (held === null || held === false || held === '' ? undefined : held)))
const contentsOf = (program: RecipeLaneSteps) =>
  withoutEmpty(ALL_KINDS.map((kind) => program[kind].map(({ id: _, newItemId: __, block: ___, ...content }) => content)))

/** Whether two programs cook alike, whatever ids their steps were given. */
export const holdsSameSteps = (one: RecipeLaneSteps, other: RecipeLaneSteps): boolean => isEqual(contentsOf(one), contentsOf(other))

export const hasSteps = (program: StoredLaneSteps | null | undefined): boolean => ALL_KINDS.some((kind) => program?.[kind]?.length)

/** A program is finished once it has an end. */
export const isFinished = (program: StoredLaneSteps | null | undefined): boolean => Boolean(program?.completeSteps?.length)
