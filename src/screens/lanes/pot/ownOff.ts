import type { LaneStep, PotValueField, StepData } from '@/services/recipes/laneSteps'

import { isTemperature } from '../program/conditions'
import { isSet, LOOPS } from './deviceDefine'
import { isFireOff } from './optionNames'
import { controlTypeOf, foreignFields, HEAT_FIELDS, type PotDevice } from './potValues'

/** The settings that can put the fire out; a level can't. */
function switchesOf(data: StepData): PotValueField[] {
  if (controlTypeOf(data) === 'power') return ['power']
  if (isSet(data.temperature)) return ['temperature']
  return LOOPS.some((loop) => data[loop]) ? [] : ['fryTemperature', 'oilTemperature', 'potTemperature']
}

/** Where the machine doesn't know how a step of another one puts the fire out, the step does so as this machine can. */
export function withOwnOff(device: PotDevice, step: LaneStep): LaneStep {
  const data = step.data ?? {}
  const foreign = foreignFields(device)
  const own = (['power', 'temperature'] as const).find((field) => !foreign.includes(field))
  if (!own || !switchesOf(data).some((field) => foreign.includes(field) && isFireOff(data[field]))) return step
  const heat: string[] = [...HEAT_FIELDS.power, ...HEAT_FIELDS.temperature]
  const others = Object.fromEntries(Object.entries(data).filter(([field]) => !heat.includes(field)))
  // A pot without fire would wait for its temperature for ever.
  const waits = isTemperature(step.endCondition)
  return { ...step, ...(waits && { endCondition: null, block: false }), data: { ...others, [own]: '0' } }
}
