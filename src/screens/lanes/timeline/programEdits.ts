import { LayoutAnimation } from 'react-native'

import { dispatch, getState } from '@/core/state'
import { type LaneStep, type RecipeLaneSteps, type StepData, TYPES } from '@/services/recipes/laneSteps'

import { getDeviceDefine } from '../pot/deviceDefine'
import { hasSettings, heatOf, readPotValues } from '../pot/potValues'
import { calculateEndAvailable, calculateSyncAdjustModeAvailable } from '../program/availability'
import { type Change, generateChangeData, moveGroup } from '../program/generateChangeData'
import { atSecond, nextNewItemId, programOf } from '../shared/laneProgram'

// Editors and pickers answer long after they were opened, so each edit starts from what the store holds by then.

export const currentProgram = (): RecipeLaneSteps => programOf((kind) => getState().record?.[kind] ?? [])

const apply = (change: Change) => dispatch({ type: 'record/saveAll', payload: generateChangeData(currentProgram(), change) })

export function onAddBlock(step: LaneStep) {
  LayoutAnimation.easeInEaseOut()
  apply({ put: { ...step, newItemId: nextNewItemId() } })
}

export const deleteStep = (step: LaneStep) => apply({ takeOut: step })

/** Puts a step that was dragged or edited in the place of its old self, as near to its second as the lanes allow. */
export function onBlockSort(old: LaneStep, step: LaneStep, withLaterSteps: boolean) {
  if (!withLaterSteps) return apply({ takeOut: old, put: step })
  const program = currentProgram()
  const put = atSecond(step, calculateSyncAdjustModeAvailable(program, step.index, old))
  dispatch({ type: 'record/saveAll', payload: moveGroup(program, { takeOut: old, put }) })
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
