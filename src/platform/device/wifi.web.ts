import { isSwitchedOn } from '../browser/phoneSwitches.web'
import { networks } from '../browser/surroundings.web'
import type { Wifi } from '../contracts'
import { NativeAndroid } from '../vendors/nativeAndroid.web'
import { permissions } from './permissions.web'

const visibleNames = async () =>
  isSwitchedOn('wifi') && isSwitchedOn('location') && (await permissions.check('preciseLocation')) === 'granted'
    ? networks.map(({ name }) => name)
    : []

export const wifi: Wifi = {
  isOn: async () => isSwitchedOn('wifi'),
  currentName: async () => (await visibleNames())[0] ?? null,
  nearbyNames: visibleNames,
  isLocationOn: async () => isSwitchedOn('location'),
  openLocationSettings: () => NativeAndroid?.navigateLocationSetting(),
}
