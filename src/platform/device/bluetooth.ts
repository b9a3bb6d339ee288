import type { EventSubscription } from 'react-native'

import type { BluetoothCentral } from '../contracts'
import { nativeModule } from '../vendors/nativeModule'
import { OS } from './os'

type Manager = typeof import('react-native-ble-manager').default

// The library takes the app down when it is imported without its native half.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const manager: Manager | undefined = nativeModule('BleManager') && require('react-native-ble-manager').default

const ask = <T>(call: (present: Manager) => Promise<T>) => (manager ? call(manager) : Promise.reject(new Error('no Bluetooth')))

const stopOf = (subscription: EventSubscription | undefined) => () => subscription?.remove()

/** Left to itself Android listens for a tenth of a scan's time, and misses devices that advertise slowly. */
const LOW_LATENCY = 2

/** The library calls a peripheral connected when any app of the phone has a link to it, but only our own can be used. */
const ownLinks = new Set<string>()

export const bluetooth: BluetoothCentral = {
  start: () => ask((ble) => ble.start({ showAlert: false })),
  checkState: () => ask(async (ble) => void (await ble.checkState())),
  onState: (listener) => stopOf(manager?.onDidUpdateState(({ state }) => listener(state))),
  scan: (serviceUUIDs, seconds) =>
    ask(async (ble) => {
      // On Android a scan never settles while the adapter is off.
      if (OS === 'android' && (await ble.checkState()) !== 'on') throw new Error('Bluetooth is off')
      await ble.scan({ serviceUUIDs, seconds, allowDuplicates: false, scanMode: LOW_LATENCY })
    }),
  onScanEnd: (listener) => stopOf(manager?.onStopScan(() => listener())),
  async discovered() {
    const known = (await ask((ble) => ble.getDiscoveredPeripherals())).map(({ id, name, advertising }) => ({
      id,
      name: name || undefined,
      advertised: (OS === 'ios' ? advertising?.manufacturerRawData : advertising?.rawData)?.bytes ?? [],
    }))
    // Android also lists what is connected but was never heard in a scan, and so has no record.
    return known.filter(({ advertised }) => OS === 'ios' || advertised.length > 0)
  },
  isConnected: (id, serviceIds) => ask(async (ble) => ownLinks.has(id) && ble.isPeripheralConnected(id, serviceIds)),
  async connect(id) {
    await ask((ble) => ble.connect(id))
    ownLinks.add(id)
  },
  retrieveServices: (id) => ask((ble) => ble.retrieveServices(id)),
  requestMTU: (id, bytes) => ask((ble) => ble.requestMTU(id, bytes)),
  subscribe: (id, service, characteristic) => ask((ble) => ble.startNotification(id, service, characteristic)),
  // Unless it is given a size, the library cuts a write into pieces of 20 bytes.
  write: (id, service, characteristic, bytes) => ask((ble) => ble.writeWithoutResponse(id, service, characteristic, bytes, bytes.length)),
  onNotification: (listener) =>
    stopOf(manager?.onDidUpdateValueForCharacteristic(({ peripheral, value }) => listener(peripheral, value ?? []))),
  disconnect(id) {
    ownLinks.delete(id)
    return ask((ble) => ble.disconnect(id))
  },
  onDisconnect: (listener) => stopOf(manager?.onDisconnectPeripheral(({ peripheral }) => listener(peripheral))),
}
