import { LayoutAnimation } from 'react-native'

import { isEqual } from '@/core/isEqual'
import { dispatch, getState } from '@/core/state'
import { type DeviceStepData, type LaneStep, type RecipeLaneSteps, TYPES } from '@/services/recipes/laneSteps'

import { getDeviceDefine } from '../pot/deviceDefine'
import { settingsAfter } from '../pot/potValues'
import { calculateEndAvailable, calculateSyncAdjustModeAvailable } from '../program/availability'
import { beginsToWait, carrySecond, type Change, generateChangeData, moveGroup } from '../program/generateChangeData'
import { atSecond, nextNewItemId, programOf, stepKey } from '../shared/laneProgram'

// Editors and pickers answer long after they were opened, so each edit starts from what the store holds by then.

export const currentProgram = (): RecipeLaneSteps => programOf((kind) => getState().record?.[kind] ?? [])

/** Where an edit takes a second that lies between the steps. */
type Carry = (second: number) => number
const followers = new Set<(carry: Carry) => void>()

export function followEdits(follower: (carry: Carry) => void) {
  followers.add(follower)
  return () => void followers.delete(follower)
}

/** The last edit, if a step began to wait with it, and the program that it would have made without that. */
let lastWait: { key: string; program: RecipeLaneSteps; unwaited: RecipeLaneSteps } | undefined

/**
 * The program from which an edit starts. Taking back a wait that was only just set starts from the program without it, so that steps which
 * had moved up go back.
 */
function programFor({ takeOut, put }: Change): RecipeLaneSteps {
  const program = currentProgram()
  const endsWait = takeOut && !put?.block
  return endsWait && lastWait?.key === stepKey(takeOut) && isEqual(program, lastWait.program) ? lastWait.unwaited : program
}

function apply<T extends Change>(change: T, generate: (program: RecipeLaneSteps, change: T) => RecipeLaneSteps = generateChangeData) {
  const shown = currentProgram()
  const program = programFor(change)
  const changed = generate(program, change)
  dispatch({ type: 'record/saveAll', payload: changed })
  followers.forEach((follower) => follower((second) => carrySecond(second, shown, change, changed)))
  const { put } = change
  lastWait = undefined
  if (!put || !beginsToWait(change)) return
  const unwaited = generate(program, { ...change, put: { ...put, block: false } })
  lastWait = { key: stepKey(put), program: currentProgram(), unwaited }
}

export function onAddBlock(step: LaneStep) {
  LayoutAnimation.easeInEaseOut()
  apply({ put: { ...step, newItemId: nextNewItemId() } })
}

export const deleteStep = (step: LaneStep) => apply({ takeOut: step })

/** Puts a step that was dragged or edited in the place of its old self, as near to its second as the lanes allow. */
export function onBlockSort(old: LaneStep, step: LaneStep, withLaterSteps: boolean) {
  if (!withLaterSteps) return apply({ takeOut: old, put: step })
  const put = atSecond(step, calculateSyncAdjustModeAvailable(currentProgram(), step.index, old))
  apply({ takeOut: old, put }, moveGroup)
}

export const onChangeEndTime = (end: LaneStep, second: number) => apply({ put: atSecond(end, second) })

export function setEnd(second: number) {
  const index = calculateEndAvailable(currentProgram(), second)
  LayoutAnimation.easeInEaseOut()
  apply({ put: { type: TYPES.COMPLETE, index, pointTime: index, data: null } })
}

/** The settings in force at a second, those of a pot step that starts there among them. */
export function potDataAt(second: number): DeviceStepData {
  const { record, recipe } = getState()
  const device = { defines: getDeviceDefine(record?.deviceDefine.data), supportStirMode: Boolean(recipe?.supportStirMode) }
  const steps = currentProgram().deviceSteps.filter(({ index }) => index <= second)
  return settingsAfter(
    device,
    steps.map(({ data }) => data ?? {}),
  )
}
