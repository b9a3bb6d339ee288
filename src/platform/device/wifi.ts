/*
 * Answers questions about Wi-Fi and location. The connection comes from NetInfo, the surroundings
 * from two native modules that may be absent. Without both of them no access points are listed and
 * location counts as off.
 */
import NetInfo from '@react-native-community/netinfo'
import { requireOptionalNativeModule } from 'expo'
import { Linking } from 'react-native'

import type { AccessPoint, Wifi } from '../contracts'
import { NativeAndroid } from '../vendors/nativeAndroid'
import { OS } from './os'

// Left to itself the library keeps calling a foreign server, to see whether there is internet.
NetInfo.configure({ shouldFetchWiFiSSID: true, reachabilityShouldRun: () => false })

/** Of modules/nearby-networks. */
const NearbyNetworks = requireOptionalNativeModule<{ accessPoints(): Promise<AccessPoint[]>; isLocationOn(): Promise<boolean> }>(
  'NearbyNetworks',
)

export const wifi: Wifi = {
  async isOn() {
    const { type, isWifiEnabled } = await NetInfo.refresh()
    // On iOS the connection in use decides, so Wi-Fi that is on but not connected gives false. On
    // Android only an explicit false counts as off; an undefined state passes as on.
    return OS === 'ios' ? type === 'wifi' : isWifiEnabled !== false
  },
  async currentName() {
    const { details } = await NetInfo.fetch('wifi')
    return details && 'ssid' in details && typeof details.ssid === 'string' ? details.ssid : null
  },
  accessPoints: async () => NearbyNetworks?.accessPoints() ?? [],
  isLocationOn: async () => NativeAndroid?.isGpsEnable() ?? NearbyNetworks?.isLocationOn() ?? false,
  openLocationSettings() {
    if (NativeAndroid) NativeAndroid.navigateLocationSetting()
    else Linking.sendIntent('android.settings.LOCATION_SOURCE_SETTINGS').catch(() => {})
  },
}
