import { useEffect, useEffectEvent, useState } from 'react'

import { translate } from '@/i18n/translate'
import { bluetooth } from '@/platform/device/bluetooth'
import { OS } from '@/platform/device/os'

import { 短notify特征值, 短蓝牙服务, 蓝牙服务 } from './gatt'
import { useBluetooth } from './useBluetooth'

/** Seconds between two attempts to connect. */
const connectTimeout = 10
const HEARTBEAT = 3000
const MTU = 250

type Options = { deviceId?: string; serviceId?: string; onError?: (failure: unknown) => void }

const 订阅服务 = (deviceId: string) => bluetooth.subscribe(deviceId, 短蓝牙服务, 短notify特征值)

async function 连接设备并订阅状态(deviceId: string, serviceId: string) {
  if (!(await bluetooth.isConnected(deviceId, [serviceId]))) await bluetooth.connect(deviceId)
  await bluetooth.retrieveServices(deviceId)
  if (OS === 'android') await bluetooth.requestMTU(deviceId, MTU)
  await 订阅服务(deviceId)
}

/** Tries at once and then after each pause, as long as `goesOn` says so. Once it is stopped, no outcome is heard. */
function repeat(
  attempt: () => Promise<unknown>,
  pause: number,
  goesOn: { afterSuccess(): boolean; afterFailure(failure: unknown): boolean },
) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isStopped = false
  const run = async () => {
    const isDue = await attempt().then(
      () => !isStopped && goesOn.afterSuccess(),
      (failure) => !isStopped && goesOn.afterFailure(failure),
    )
    if (isDue && !isStopped) timer = setTimeout(run, pause)
  }
  void run()
  return () => {
    isStopped = true
    clearTimeout(timer)
  }
}

/** Keeps one peripheral connected and subscribed while the screen is open. Leaving the screen doesn't close the link. */
export function useBlueDevice({ deviceId = '', serviceId = 蓝牙服务, onError }: Options) {
  const { bluetoothStatus, discoverPermission, getDiscoverPermission } = useBluetooth()
  const [connectSuccess, setConnectSuccess] = useState(false)

  const 断开设备 = () =>
    bluetooth
      .disconnect(deviceId)
      .catch(() => {})
      .then(() => setConnectSuccess(false))

  const 循环连接 = useEffectEvent(() =>
    repeat(() => 连接设备并订阅状态(deviceId, serviceId), connectTimeout * 1000, {
      afterSuccess() {
        setConnectSuccess(true)
        return false
      },
      afterFailure(failure) {
        onError?.(
          (failure instanceof Error ? failure.message : String(failure)) + translate(',{{connectTimeout}}秒后重连', { connectTimeout }),
        )
        return true
      },
    }),
  )
  const isDue = bluetoothStatus === 'on' && !connectSuccess
  useEffect(() => (isDue ? 循环连接() : undefined), [isDue])

  // Nothing is written: a subscription that fails is what tells of a lost link.
  const 心跳检测 = useEffectEvent(() =>
    repeat(() => 订阅服务(deviceId), HEARTBEAT, {
      afterSuccess: () => true,
      afterFailure(failure) {
        onError?.(failure)
        void 断开设备()
        return false
      },
    }),
  )
  useEffect(() => (connectSuccess ? 心跳检测() : undefined), [connectSuccess])

  const onDrop = useEffectEvent((id: string) => void (id === deviceId && 断开设备()))
  useEffect(() => bluetooth.onDisconnect((id) => onDrop(id)), [])

  return { connectSuccess, findPermission: discoverPermission, bluetoothStatus, 断开设备, 获取发现权限: getDiscoverPermission }
}
