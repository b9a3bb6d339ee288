import { Auth } from '@/core/auth'
import type { IotDevice } from '@/services/devices'

export type DeviceAction = '分配次数' | '收回次数' | '次数明细' | '分配时长' | '设备停复机' | '解绑设备'

/** What the user may do with a device of a merchant. The bar holds five entries at most: of six, the last two go into a menu. */
export function deviceActions(device: IotDevice, rights: string[]): { bar: DeviceAction[]; menu: DeviceAction[] } {
  const [hasRuns, hasDuration] = [device.runQuantityBalance != null, device.runDurationAutoAssign != null]
  if (!hasRuns && !hasDuration) return { bar: [], menu: [] }
  const offers: [DeviceAction, unknown][] = [
    ['分配次数', hasRuns && rights.includes(Auth.分配授权次数)],
    ['收回次数', hasRuns && rights.includes(Auth.收回权限次数)],
    ['次数明细', hasRuns],
    ['分配时长', hasDuration && rights.includes(Auth.分配时长)],
    ['设备停复机', device.deviceStateExt?.allowOpt && rights.includes(Auth.设备停复机)],
    ['解绑设备', device.canUnbind && rights.includes(Auth.解绑设备)],
  ]
  const actions = offers.filter(([, isOffered]) => isOffered).map(([action]) => action)
  return actions.length > 5 ? { bar: actions.slice(0, 4), menu: actions.slice(4) } : { bar: actions, menu: [] }
}
