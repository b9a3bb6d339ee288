/*
 * Checks which actions a device offers and how they are split between bar and menu, using a table
 * of variations on one device that allows everything.
 */
import { Auth } from '@/core/auth'
import type { IotDevice } from '@/services/devices'

import { deviceActions } from './deviceActions'

/**
 * A balance of 0 and a switch set to false are deliberate: they must count as present quotas,
 * although both are falsy.
 */
const device: IotDevice = {
  deviceCgid: 'A',
  runQuantityBalance: 0,
  runDurationAutoAssign: false,
  deviceStateExt: { allowOpt: true },
  canUnbind: true,
}

// The columns are the case name, the changed facts, the rights taken away, and the expected bar
// and menu. Six actions split into four and two, while five stay in the bar.
test.each<[string, Partial<IotDevice>, string[], string, string]>([
  ['everything', {}, [], '分配次数 收回次数 次数明细 分配时长', '设备停复机 解绑设备'],
  ['a missing right', {}, [Auth.分配时长], '分配次数 收回次数 次数明细 设备停复机 解绑设备', ''],
  ['no rights', {}, Object.values(Auth), '次数明细', ''],
  ['only runs', { runDurationAutoAssign: undefined, deviceStateExt: null }, [], '分配次数 收回次数 次数明细 解绑设备', ''],
  ['only a duration', { runQuantityBalance: null, canUnbind: false }, [], '分配时长 设备停复机', ''],
  ['no quotas', { runQuantityBalance: null, runDurationAutoAssign: undefined }, [], '', ''],
])('the actions with %s', (_, facts, lacking, bar, menu) => {
  const rights = Object.values(Auth).filter((code) => !lacking.includes(code))
  const actions = deviceActions({ ...device, ...facts }, rights)
  expect([actions.bar.join(' '), actions.menu.join(' ')]).toEqual([bar, menu])
})
