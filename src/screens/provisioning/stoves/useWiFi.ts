/*
 * Finds the name of the Wi-Fi network the phone has joined. Each return to the foreground starts a
 * short timer; when it fires, the location service is checked, then the permission, and then the
 * name is read. A refusal on the way marks the permission as off and shows a reminder whose button
 * offers the next step.
 */
import { useEffect, useRef, useState } from 'react'

import { useIsInFront } from '@/components/hooks/useIsInFront'
import { checkPermission } from '@/components/media/checkPermission'
import { openSetting } from '@/components/media/openSetting'
import type { Translated } from '@/core/translated'
import { useAppStateChange } from '@/core/useAppStateChange'
import { translate } from '@/i18n/translate'
import { OS } from '@/platform/device/os'
import { wifi } from '@/platform/device/wifi'

import { remind } from '../bluetooth/reminders'

/** "" before the first check. */
type Switch = '' | 'on' | 'off'

const WAIT = 1000

type State = {
  wifiStatus: Switch
  locationPermission: Switch
  /** The network that the phone has joined last. */
  joined: string
}

/** Whether names of networks can be read and one is joined: checked when the screen opens and when the app returns to it. */
export function useWiFi() {
  const [state, setState] = useState<State>({ wifiStatus: '', locationPermission: '', joined: '' })
  const isInFront = useIsInFront()
  // The system's permission dialog sends the app to the background and back.
  const isAsking = useRef(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const isOpen = useRef(true)
  // Set to true here as well, because React's Strict Mode runs the cleanup and then the effect
  // again on the same refs.
  useEffect(() => {
    isOpen.current = true
    return () => {
      isOpen.current = false
      clearTimeout(timer.current)
    }
  }, [])

  // A location service that is off ends here too, so it also counts as a missing permission. After
  // the screen has closed no reminder appears.
  const refuse = (title: Translated, action: Parameters<typeof remind>[2], decline?: Translated) => {
    setState((last) => ({ ...last, locationPermission: 'off' }))
    if (isOpen.current) remind(title, translate('获取连接wifi名称需要开启定位服务'), action, decline)
  }
  const readState = async () => {
    const name = await wifi.currentName().catch(() => null)
    // A null name keeps the last one: after "Home", a failed read leaves joined at "Home" with
    // wifiStatus "off".
    setState(({ joined }) => ({ locationPermission: 'on', wifiStatus: name ? 'on' : 'off', joined: name ?? joined }))
  }

  async function checkWiFiPermission() {
    isAsking.current = true
    await checkPermission({
      permission: 'preciseLocation',
      requestMessage: translate('请打开定位权限以获取网络信息'),
      onGrande: () => void readState(),
      onDenied: () => refuse(translate('启用确认'), { title: translate('开启'), onPress: () => void checkWiFiPermission() }),
      onBlocked: () => refuse(translate('启用确认'), { title: translate('设置'), onPress: () => void openSetting() }),
    })
    isAsking.current = false
  }

  const check = async () => {
    // iOS goes straight to the permission; elsewhere a failed check of the location service counts
    // as off.
    if (OS === 'ios' || (await wifi.isLocationOn().catch(() => false))) return checkWiFiPermission()
    refuse(translate('获取wifi名称失败'), { title: translate('去设置'), onPress: wifi.openLocationSettings }, translate('手动输入'))
  }
  const onActive = () => {
    // Dropping the pending timer makes several quick returns end in one check.
    clearTimeout(timer.current)
    if (isInFront) timer.current = setTimeout(check, WAIT)
  }
  useAppStateChange({ onActive, blockOnActiveRef: isAsking, triggerActiveOnInit: true })

  return { ...state, checkWiFiPermission }
}
