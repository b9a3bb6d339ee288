/*
 * Plays the phone's Wi-Fi from simulated switches, permissions and surroundings.
 */
import { isSwitchedOn } from '../browser/phoneSwitches.web'
import { accessPoints } from '../browser/surroundings.web'
import type { Wifi } from '../contracts'
import { NativeAndroid } from '../vendors/nativeAndroid.web'
import { permissions } from './permissions.web'

/**
 * Networks are heard only while both switches are on and the precise location is granted;
 * otherwise the list is empty, and currentName, which takes its first entry, gives null.
 */
const heard = async () =>
  isSwitchedOn('wifi') && isSwitchedOn('location') && (await permissions.check('preciseLocation')) === 'granted' ? accessPoints : []

export const wifi: Wifi = {
  isOn: async () => isSwitchedOn('wifi'),
  currentName: async () => (await heard())[0]?.name ?? null,
  accessPoints: heard,
  isLocationOn: async () => isSwitchedOn('location'),
  openLocationSettings: () => NativeAndroid?.navigateLocationSetting(),
}
