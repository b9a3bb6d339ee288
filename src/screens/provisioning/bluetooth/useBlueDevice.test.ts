/*
 * Runs useBlueDevice, with the adapter beneath it, against a fake Bluetooth library and a fake
 * clock. The tests steer the phone's state through mockManager.tellState, let time go by with
 * pass, and read from the counted calls when the hook connects, subscribes or lets go. The counts
 * start afresh for each test, but the imported modules and whatever they remember last from one
 * test to the next.
 */
import { act, renderHook } from '@testing-library/react-native'

import { bluetooth } from '@/platform/device/bluetooth'

import { useBlueDevice } from './useBlueDevice'

// The library as far as a link needs it, under the phone's own adapter.
const mockManager = {
  start: jest.fn(async () => {}),
  checkState: async () => mockManager.tellState({ state: 'on' }),
  tellState: (_: { state: string }) => {},
  // checkState answers through this listener and not by its result, so a state told before anyone
  // listens goes nowhere.
  onDidUpdateState(listener: (event: { state: string }) => void) {
    mockManager.tellState = listener
    return { remove() {} }
  },
  onDisconnectPeripheral: () => ({ remove() {} }),
  // As on a phone where another app holds a link to the stove.
  isPeripheralConnected: async () => true,
  connect: jest.fn(async () => {}),
  retrieveServices: async () => {},
  requestMTU: jest.fn(async () => 250),
  startNotification: jest.fn(async () => {}),
  disconnect: jest.fn(async () => {}),
  writeWithoutResponse: jest.fn(async () => {}),
}
jest.mock('@/platform/vendors/nativeModule', () => ({ nativeModule: (name: string) => (name === 'BleManager' ? {} : undefined) }))
// jest.mock is hoisted above the constants, so the proxy looks mockManager up at each access and
// not when the mock is made.
jest.mock('react-native-ble-manager', () => ({ default: new Proxy({}, { get: (_, name: keyof typeof mockManager) => mockManager[name] }) }))

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds))

async function open() {
  const onError = jest.fn()
  const screen = renderHook(() => useBlueDevice({ deviceId: 'stove', onError }))
  await pass(0)
  return { ...screen, onError }
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
})
afterEach(() => jest.useRealTimers())

test('a stove out of reach is tried every ten seconds while the adapter is on and the screen open', async () => {
  // Three refusals for three attempts: at 0 s, at 10 s, and at once when the adapter is back on.
  // None may be left over, as clearAllMocks doesn't drop queued results.
  for (let left = 3; left > 0; left--) mockManager.connect.mockRejectedValueOnce('Connection error')
  const { onError, unmount } = await open()
  await pass(19_999)
  expect(onError.mock.calls).toEqual(Array(2).fill([expect.stringMatching(/^Connection error.*10/)]))

  await act(async () => mockManager.tellState({ state: 'off' }))
  await pass(60_000)
  expect(mockManager.connect).toHaveBeenCalledTimes(2)
  await act(async () => mockManager.tellState({ state: 'on' }))
  await pass(0)
  unmount()
  await pass(60_000)
  expect(mockManager.connect).toHaveBeenCalledTimes(3)
})

test('a link that stands is taken over, watched without a write, made anew when lost, and kept on leaving', async () => {
  const earlierVisit = await open()
  earlierVisit.unmount()
  jest.clearAllMocks()
  const { result, unmount } = await open()
  await pass(6000)
  expect(result.current.connectSuccess).toBe(true)
  expect(mockManager.connect).not.toHaveBeenCalled()
  expect(mockManager.requestMTU.mock.calls).toEqual([['stove', 250]])
  // One subscription comes from connecting, the other three from heartbeats at 0, 3 and 6 seconds.
  expect(mockManager.startNotification.mock.calls).toEqual(Array(4).fill(['stove', 'F001', 'F002']))
  expect(mockManager.writeWithoutResponse).not.toHaveBeenCalled()

  mockManager.startNotification.mockRejectedValueOnce('Device is not connected')
  // The heartbeat at 9 seconds fails and disconnects; the new attempt follows without the
  // ten-second pause.
  await pass(3000)
  await pass(0)
  expect(mockManager.connect).toHaveBeenCalledTimes(1)
  unmount()
  // This one call came from the failed heartbeat, so leaving has added none.
  expect(mockManager.disconnect).toHaveBeenCalledTimes(1)
})

test('a frame of more than 20 bytes is written in one piece', async () => {
  // 21 bytes is one more than the library's default piece of 20, so the length has to go along as
  // the last argument.
  const frame = Array<number>(21).fill(0)
  await bluetooth.write('stove', 'F001', 'F003', frame)
  expect(mockManager.writeWithoutResponse.mock.calls).toEqual([['stove', 'F001', 'F003', frame, 21]])
})
