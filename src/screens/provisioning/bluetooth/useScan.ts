import { useEffect, useEffectEvent, useRef, useState } from 'react'

import type { Peripheral } from '@/platform/contracts'
import { bluetooth } from '@/platform/device/bluetooth'

import { 蓝牙服务 } from './gatt'
import { remindOfBluetooth } from './reminders'
import { useBluetooth } from './useBluetooth'

const SCAN_SECONDS = 10

const statesWithoutRadio = ['off', 'unsupported', 'unauthorized']

/** Looks for the platform's devices whenever the phone becomes able to. What it has found is told when a scan ends. */
export function useScan() {
  const [found, setFound] = useState<Peripheral[]>([])
  const [isOver, setOver] = useState(false)
  const { bluetoothStatus, discoverPermission, getDiscoverPermission } = useBluetooth({ onError: () => setOver(true) })

  const 主动扫描 = () =>
    bluetooth.scan([蓝牙服务], SCAN_SECONDS).then(
      () => setOver(false),
      () => setOver(true),
    )
  const scan = () => {
    if (!discoverPermission || !bluetoothStatus) return getDiscoverPermission()
    if (bluetoothStatus === 'on') return 主动扫描()
    if (bluetoothStatus === 'off') remindOfBluetooth()
  }

  const isFirstState = useRef(true)
  const onChange = useEffectEvent(() => {
    // Who has only just refused the permission is not asked again in the same breath.
    if (discoverPermission || !isFirstState.current) void scan()
    isFirstState.current = false
  })
  useEffect(() => {
    if (bluetoothStatus) onChange()
  }, [bluetoothStatus, discoverPermission])

  useEffect(() => {
    const 统计发现的设备 = async () => {
      setFound(await bluetooth.discovered().catch(() => []))
      setOver(true)
    }
    return bluetooth.onScanEnd(统计发现的设备)
  }, [])

  const isHindered = bluetoothStatus !== '' && (!discoverPermission || statesWithoutRadio.includes(bluetoothStatus))
  return { found, isScanning: !isOver && !isHindered, scan }
}
