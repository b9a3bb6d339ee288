/*
 * Asks for the permissions that a Bluetooth search needs and keeps the outcome as one flag. Asking
 * differs by platform: Android wants location and nearby devices, iOS Bluetooth alone. Coming back
 * to the app only reads the permissions again, without a prompt.
 */
import { useState } from 'react'

import { checkPermission, isAllowed } from '@/components/media/checkPermission'
import { openSetting } from '@/components/media/openSetting'
import { useAppStateChange } from '@/core/useAppStateChange'
import { translate } from '@/i18n/translate'
import type { PermissionStatus } from '@/platform/contracts'
import { OS } from '@/platform/device/os'
import { permissions } from '@/platform/device/permissions'

import { remind } from './reminders'

/** Before Android 12 there is no such permission: it is "unavailable" and decides nothing. */
const isRefused = (nearbyDevices: PermissionStatus) => nearbyDevices === 'denied' || nearbyDevices === 'blocked'

/**
 * Both requests are made even if the first is refused. Location must be allowed, while nearby
 * devices need only not be refused: allowed with "unavailable" gives true, allowed with "blocked"
 * gives false. When both are refused, the reminder speaks of location.
 */
async function askAndroid(): Promise<boolean> {
  const needsLocation = translate('连接电磁炉需要定位权限')
  const reason = { title: translate('请求权限'), message: needsLocation, confirm: translate('确认') }
  const location = await permissions.request('preciseLocation', reason)
  const nearbyDevices = await permissions.request('bluetooth')
  const isGranted = isAllowed(location) && !isRefused(nearbyDevices)
  if (!isGranted) {
    const message = isAllowed(location) ? translate('请允许“附近的设备”权限，以便查找和连接设备') : needsLocation
    remind(translate('启用确认'), message, { title: translate('去设置'), onPress: () => void openSetting() })
  }
  return isGranted
}

async function askIos(): Promise<boolean> {
  // Turns true only through the callback, which has to run before checkPermission settles.
  let isGranted = false
  await checkPermission({
    permission: 'bluetooth',
    requestMessage: translate('连接电磁炉需要蓝牙权限'),
    onGrande: () => (isGranted = true),
  })
  return isGranted
}

async function isGiven(): Promise<boolean> {
  const location = OS === 'ios' || isAllowed(await permissions.check('preciseLocation'))
  return location && !isRefused(await permissions.check('bluetooth'))
}

/** Whether the app may look for Bluetooth devices; false until it has asked. */
export function useDiscoverPermission() {
  const [discoverPermission, setDiscoverPermission] = useState(false)
  const getDiscoverPermission = () =>
    (OS === 'ios' ? askIos() : askAndroid()).then(setDiscoverPermission, (failure) => {
      // A failure is passed on so that the caller's chain stops before it starts Bluetooth. A
      // refusal is no failure: it resolves, with the flag at false.
      setDiscoverPermission(false)
      throw failure
    })
  // Who comes back from the phone's settings may have given it there.
  const onActive = () => void isGiven().then(setDiscoverPermission, () => {})
  // A check that fails leaves the last answer standing.
  useAppStateChange({ onActive })
  return { discoverPermission, getDiscoverPermission }
}
