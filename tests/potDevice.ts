/*
 * Builds the pot description that the lane screens work with from a sandbox machine's code and
 * abilities.
 */
import { getDeviceDefine } from '@/screens/lanes/pot/deviceDefine'
import type { PotDevice } from '@/screens/lanes/pot/potValues'

import { laneConfigOf } from '../sandbox/programs/laneConfigs'
import { combinations } from '../sandbox/recipes/combinations'

export type Machine = keyof typeof combinations

/** The pot of one of the sandbox's machines. */
export function potDevice(machine: Machine): PotDevice {
  const { code, supports } = combinations[machine]
  // Texts of the configuration stay untranslated, and a machine that doesn't tell of stir mode
  // counts as lacking it.
  return { defines: getDeviceDefine(laneConfigOf(code, (text) => text).device?.data), supportStirMode: Boolean(supports.supportStirMode) }
}
