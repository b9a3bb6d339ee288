import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { bluetooth } from '@/platform/device/bluetooth'

import { decode, encode, HEAD, READ_DEVICE_ID, SET_WIFI, 修改序号 } from '../bluetooth/frames'
import { 短write特征值, 短蓝牙服务 } from '../bluetooth/gatt'
import { useBlueDevice } from '../bluetooth/useBlueDevice'

type SetupView = 'write' | 'setting' | 'fail' | 'success'

const PATIENCE = 60_000
const REPLY_ITEMS = 4

/** The talk with a new stove: it tells its CGID, is given a network, and says whether it has joined it. */
export function useStoveSetup(bleId: string) {
  const { connectSuccess, bluetoothStatus } = useBlueDevice({ deviceId: bleId })
  const [view, setView] = useState<SetupView>('write')
  const [deviceCgid, setDeviceCgid] = useState('')
  const messageId = useRef(0)

  /** A request that can't be written counts as one that the stove leaves unanswered. */
  const request = (funCode: number, content: string[]) =>
    void bluetooth
      .retrieveServices(bleId)
      .then(() => encode({ funCode, messageId: messageId.current, content, verificationMode: 0 }))
      .then((frame) => bluetooth.write(bleId, 短蓝牙服务, 短write特征值, frame))
      .catch(() => {})

  const 获取cgid = () => request(READ_DEVICE_ID, [])
  const askForId = useEffectEvent(获取cgid)
  useEffect(() => {
    if (connectSuccess && !deviceCgid) askForId()
  }, [connectSuccess, deviceCgid])

  useEffect(
    () =>
      bluetooth.onNotification((id, bytes) => {
        if (id !== bleId) return
        const { head, funCode, content } = decode(bytes, REPLY_ITEMS)
        if (head === HEAD && funCode === READ_DEVICE_ID) setDeviceCgid(content.data[0] ?? '')
        // However late it comes: the stove is in the network, or not, whatever the screen has said meanwhile.
        if (head === HEAD && funCode === SET_WIFI) setView(content.success === 0 ? 'success' : 'fail')
        messageId.current = 修改序号(messageId.current)
      }),
    [bleId],
  )

  const isWaiting = view === 'setting'
  if (isWaiting && (bluetoothStatus === 'off' || !connectSuccess)) setView('fail')
  useEffect(() => {
    if (!isWaiting) return
    const timer = setTimeout(() => setView('fail'), PATIENCE)
    return () => clearTimeout(timer)
  }, [isWaiting])

  const sendNetwork = (name: string, password: string) => {
    setView('setting')
    request(SET_WIFI, [name, password])
  }
  return { view, connectSuccess, deviceCgid, 获取cgid, sendNetwork, backToForm: () => setView('write') }
}
