import { LayoutAnimation } from 'react-native'

import { isEqual } from '@/core/isEqual'
import { dispatch, getState } from '@/core/state'
import { type LaneStep, type RecipeLaneSteps, type StepData, TYPES } from '@/services/recipes/laneSteps'

import { getDeviceDefine } from '../pot/deviceDefine'
import { hasSettings, heatOf, readPotValues } from '../pot/potValues'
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

/** What an edit changes. Whoever takes a wait back at once has all that moved up to it where it was. */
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

/** What a new pot step or an empty mark starts from: the settings in force, unless another pot step sets them at that very second. */
export function potDataAt(second: number): StepData | undefined {
  const { record, recipe } = getState()
  const device = { defines: getDeviceDefine(record?.deviceDefine.data), supportStirMode: Boolean(recipe?.supportStirMode) }
  const steps = currentProgram()
    .deviceSteps.filter(({ index }) => index <= second)
    .map(({ index, data }) => ({ index, data, pot: readPotValues(device, data ?? {}) }))
  const inForce = steps.findLast(({ pot }) => hasSettings(pot))
  if (!inForce || inForce.index === second) return undefined
  // A step that sets no heat, or none that the machine knows, leaves it as it was.
  const heat = steps.map(({ pot }) => heatOf(pot)).findLast(hasSettings)
  return { ...inForce.data, ...heat }
}
