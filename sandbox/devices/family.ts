/*
 * Gathers all that devices add to the sandbox: their records, handlers, drawn pictures and English
 * texts.
 */
import type { Family } from '../frame/family'
import { drawings } from '../frame/files'
import type { Load } from './carried'
import { deviceCommands, deviceLists } from './deviceHandlers'
import { drawMachine } from './pictures'
import { storeRecipeHandlers, stoveRecipeHandlers } from './recipeHandlers'
import type { Device } from './records'
import { sampleDevices } from './samples'

declare module '../frame/world' {
  interface Records {
    devices: Device[]
    /** By CGID; read them through `loadOf`. */
    deviceLoads: Map<string, Load>
  }
}

/**
 * `deviceLoads` starts empty because `loadOf` works out each load when it is first read. The keys
 * of `english` repeat the handlers' messages and the dictionary labels, with {} in place of
 * numbers, so a reworded message needs its key changed too.
 */
export const devices: Family = {
  records: { devices: sampleDevices, deviceLoads: () => new Map() },
  business: [deviceLists, deviceCommands, stoveRecipeHandlers, storeRecipeHandlers],
  storage: { 'GET /samples/devices/*': drawings(drawMachine) },
  english: {
    正常: 'Normal',
    已禁用菜谱: 'Recipes disabled',
    已锁机: 'Locked',
    设备不存在: 'This device does not exist',
    设备离线: 'The device is offline',
    '设备别名须为{}至{}个字符': 'An alias has {} to {} characters',
    设备只能绑定到门店: 'A device can only be bound to a store',
    该设备不支持此操作: 'This device cannot do that',
    设备不属于该门店: 'The device does not belong to this store',
    '设备正在同步门店菜谱，不能手动修改': "The device follows its store's recipes, which cannot be changed by hand",
    '设备最多保存{}道菜谱': 'The device holds at most {} recipes',
  },
}
