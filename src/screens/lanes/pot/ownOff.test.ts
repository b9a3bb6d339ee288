/*
 * Checks when a step that puts the fire out in a way the machine doesn't know is rewritten to the
 * machine's own way, and when it must stay as it was.
 */
import { type LaneStep, type StepData, TYPES } from '@/services/recipes/laneSteps'

import { type Machine, potDevice } from '../../../../tests/potDevice'
import { withOwnOff } from './ownOff'

const step = (data: StepData, endCondition?: string): LaneStep => ({ type: TYPES.DEVICE, index: 5, pointTime: 5, data, endCondition })

// A rewritten step loses all its heat settings but keeps others, such as speed and description.
// One zero among a scene's temperatures is enough, even beside an oilTemperature of 120. A zero
// doesn't count if it is a level, or if a fixed temperature of 180 is set beside it.
test.each<[Machine, StepData, StepData | 'as it was']>([
  ['k5', { temperature: '0', cookScene: '1', speed: '1', description: '关火' }, { power: '0', speed: '1', description: '关火' }],
  ['stove', { temperature: '0' }, { power: '0' }],
  ['drum', { cookScene: '1', potTemperature: '0', oilTemperature: '120' }, { power: '0' }],
  ['dispenserStove', { temperature: '0', cookScene: '1' }, { power: '0' }],
  ['dispenserStove', { cookScene: '1', potTemperature: '0' }, 'as it was'],
  ['r28', { cookScene: '1', potTemperature: '0' }, { power: '0' }],
  ['boxes', { temperature: '0' }, 'as it was'],
  ['stove', { cookScene: '4', temperatureLevel: '0' }, 'as it was'],
  ['stove', { temperature: '180', potTemperature: '0' }, 'as it was'],
  ['stove', { position: '1' }, 'as it was'],
])('on the machine %s, %j becomes %j', (machine, data, expected) => {
  expect(withOwnOff(potDevice(machine), step(data)).data).toEqual(expected === 'as it was' ? data : expected)
})

test('where there is no power, off is a temperature; and a pot without fire waits for no heat', () => {
  const device = { defines: { temperature: potDevice('r28').defines.temperature }, supportStirMode: false }
  expect(withOwnOff(device, step({ power: '0' })).data).toEqual({ temperature: '0' })
  // Only a wait for a temperature is cleared; a condition such as enter=1 can still be met without
  // fire.
  expect(withOwnOff(potDevice('k5'), step({ temperature: '0' }, 'temperature=0')).endCondition).toBeNull()
  expect(withOwnOff(potDevice('k5'), step({ temperature: '0' }, 'enter=1')).endCondition).toBe('enter=1')
})
