/*
 * Pairs device screens with the parameters they open with and a text or pattern expected on them.
 * Where a case needs a current device, withDevice fetches its detail and puts it in the store
 * first, then resolves to the parameters.
 */
import type { RouteCases } from '../RouteCases'

/** As a list does before it opens a device's screens. */
const withDevice =
  <P>(deviceCgid: string, params: P) =>
  async () => {
    const [{ dispatch }, { getDeviceDetail }] = await Promise.all([import('@/core/state'), import('@/services/devices')])
    // The detail is awaited inside the payload, so nothing is dispatched until it has arrived. The
    // assertion on data has no effect at run time: a reply without data would set currentDevice to
    // that empty value.
    dispatch({ type: 'runAccredit/updateState', payload: { currentDevice: (await getDeviceDetail({ deviceCgid })).data! } })
    return params
  }

const [wok, stove] = ['CG1001000001', 'CG1001000006']

export const cases: RouteCases = {
  Main: { params: { screen: 'Devices' }, shows: '1号炒锅' },
  DeviceDetail: [
    { params: withDevice(wok, undefined), shows: '炒菜机 C3' },
    { params: withDevice(stove, undefined), shows: '小炒炉 Q1' },
  ],
  DevicePowerOn: { params: { deviceCgid: wok, deviceAlias: '1号炒锅' }, shows: '设备别名：1号炒锅' },
  AddRecipe: { shows: '香菇青菜' },
  DeviceRecipe: { params: withDevice(wok, { cgid: wok, storeId: '1001-1' }), shows: '番茄炒蛋' },
  DistriRecipe: { params: withDevice(wok, undefined), shows: /炒/ },
  RemoveRecipe: { params: withDevice(wok, undefined), shows: '番茄炒蛋' },
}
