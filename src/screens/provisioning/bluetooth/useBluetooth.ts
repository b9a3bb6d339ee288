import { useEffect, useEffectEvent, useState } from 'react'

import { bluetooth } from '@/platform/device/bluetooth'

import { useDiscoverPermission } from './useDiscoverPermission'

let started: Promise<void> | undefined

/** Starts the central, once while the app runs. */
export const StartBle = () =>
  (started ??= bluetooth.start().catch((failure) => {
    started = undefined
    throw failure
  }))

/** Asks for the permission when the screen opens, and from then on follows the adapter, whose state is "" before. */
export function useBluetooth({ onError }: { onError?: (failure: unknown) => void } = {}) {
  const { discoverPermission, getDiscoverPermission } = useDiscoverPermission()
  const [bluetoothStatus, setBluetoothStatus] = useState('')
  const [hasAsked, setAsked] = useState(false)

  const prepare = () =>
    getDiscoverPermission()
      .then(() => setAsked(true))
      .then(StartBle)
      .then(bluetooth.checkState)
      .catch((failure) => onError?.(failure))
  const open = useEffectEvent(() => void prepare())
  useEffect(() => {
    const stop = bluetooth.onState(setBluetoothStatus)
    open()
    return stop
  }, [])

  // The state that another screen has asked for arrives here too, and may come before the user's answer.
  return { bluetoothStatus: hasAsked ? bluetoothStatus : '', discoverPermission, getDiscoverPermission: prepare }
}
