import { useState } from 'react'

import { checkPermission, isAllowed } from '@/components/media/checkPermission'
import { translate } from '@/i18n/translate'
import { OS } from '@/platform/device/os'
import { permissions } from '@/platform/device/permissions'

async function askAndroid(): Promise<boolean> {
  const reason = { title: translate('请求权限'), message: translate('连接电磁炉需要定位权限'), confirm: translate('确认') }
  const location = await permissions.request('preciseLocation', reason)
  // Before Android 12 there is no such permission, so its answer decides nothing.
  await permissions.request('bluetooth')
  return isAllowed(location)
}

async function askIos(): Promise<boolean> {
  let isGranted = false
  await checkPermission({
    permission: 'bluetooth',
    requestMessage: translate('连接电磁炉需要蓝牙权限'),
    onGrande: () => (isGranted = true),
  })
  return isGranted
}

/** Whether the app may look for Bluetooth devices; false until it has asked. */
export function useDiscoverPermission() {
  const [discoverPermission, setDiscoverPermission] = useState(false)
  const getDiscoverPermission = () =>
    (OS === 'ios' ? askIos() : askAndroid()).then(setDiscoverPermission, (failure) => {
      setDiscoverPermission(false)
      throw failure
    })
  return { discoverPermission, getDiscoverPermission }
}
