/*
 * Simulates a Bluetooth central in memory, over the devices listed in the surroundings. Scans
 * choose from that list, connecting creates an entry in `links`, and a write passes through the
 * device's `answer`, whose reply returns later as a notification. `start` has to come first: until
 * then scans and connections are rejected and no state is told. Switching the radio drops the
 * links before the new state is told.
 */
import { record } from '../browser/phoneRecord.web'
import { isSwitchedOn, onSwitch, turnSwitch } from '../browser/phoneSwitches.web'
import { advertisingRecordOf, type PlayedDevice, playedDevices } from '../browser/surroundings.web'
import type { BluetoothCentral } from '../contracts'

function channel<Values extends unknown[]>() {
  const listeners = new Set<(...values: Values) => void>()
  return {
    // Goes through a copy, so a listener may add or remove listeners while it is being called.
    tell: (...values: Values) => [...listeners].forEach((listener) => listener(...values)),
    listen(listener: (...values: Values) => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}

const [states, scanEnds] = [channel<[state: string]>(), channel<[]>()]
const [notifications, drops] = [channel<[id: string, bytes: number[]]>(), channel<[id: string]>()]

const USUAL_MTU = 23
const WRITE_HEADER = 3

const links = new Map<string, { device: PlayedDevice; mtu: number; isSubscribed: boolean }>()
let isStarted = false
let found: PlayedDevice[] = []
let scanTimer: ReturnType<typeof setTimeout> | undefined

const tellState = () => states.tell(isSwitchedOn('bluetooth') ? 'on' : 'off')

function dropLink(id: string) {
  // `delete` is true only for an existing link, so a second drop of the same id tells nobody.
  if (links.delete(id)) drops.tell(id)
}

onSwitch((name) => {
  if (name !== 'bluetooth' || !isStarted) return
  for (const id of [...links.keys()]) dropLink(id)
  tellState()
})

function needRadio() {
  if (!isStarted || !isSwitchedOn('bluetooth')) throw new Error('Bluetooth is off')
}

function linkTo(id: string) {
  const link = links.get(id)
  if (!link) throw new Error('Device is not connected')
  return link
}

export const bluetooth: BluetoothCentral = {
  start: async () => void (isStarted = true),
  checkState: async () => void (isStarted && tellState()),
  onState: states.listen,
  async scan(serviceIds, seconds) {
    needRadio()
    record('bluetooth.scan', serviceIds, seconds)
    // Ids are compared as whole strings, upper case included: service F001 matches only
    // "0000F001-0000-1000-8000-00805F9B34FB".
    found = playedDevices.filter(({ service }) => serviceIds.includes(`0000${service}-0000-1000-8000-00805F9B34FB`))
    // A new scan takes the place of a running one, whose end is then never told.
    clearTimeout(scanTimer)
    scanTimer = setTimeout(scanEnds.tell, seconds * 1000)
  },
  onScanEnd: scanEnds.listen,
  discovered: async () => found.map((device) => ({ id: device.address, name: device.name, advertised: advertisingRecordOf(device) })),
  isConnected: async (id) => links.has(id),
  async connect(id) {
    await new Promise((resolve) => setTimeout(resolve, 200))
    // Checked after the wait, so that switching off in the meantime makes the connection fail.
    needRadio()
    const device = playedDevices.find(({ address }) => address === id)
    if (!device) throw new Error('Connection error')
    links.set(id, { device, mtu: USUAL_MTU, isSubscribed: false })
    record('bluetooth.connect', id)
  },
  retrieveServices: async (id) => [linkTo(id).device.service],
  requestMTU: async (id, bytes) => (linkTo(id).mtu = bytes),
  async subscribe(id, service, characteristic) {
    if (service !== linkTo(id).device.service || characteristic !== 'F002') throw new Error('Characteristic not found')
    linkTo(id).isSubscribed = true
  },
  async write(id, service, characteristic, bytes) {
    const link = linkTo(id)
    if (service !== link.device.service || characteristic !== 'F003') throw new Error('Characteristic not found')
    record('bluetooth.write', id, bytes)
    // What exceeds the MTU is lost. At 23 only 20 bytes arrive: a join frame with a 6-byte name
    // and an 8-byte password has 21, so the firmware finds it incomplete and stays silent until a
    // larger MTU is requested.
    const answer = link.device.answer?.(bytes.slice(0, link.mtu - WRITE_HEADER))
    // Looked up again when the answer is due: after a reconnection the id has a new link object,
    // and an answer meant for the old one is discarded.
    if (answer) setTimeout(() => links.get(id) === link && link.isSubscribed && notifications.tell(id, answer.bytes), answer.after)
  },
  onNotification: notifications.listen,
  disconnect: async (id) => dropLink(id),
  onDisconnect: drops.listen,
}

/** What a test can do to the radio, once a screen has used it. */
const phoneRadio = { turnSwitch, dropLink, notify: notifications.tell }

declare global {
  var radio: typeof phoneRadio | undefined
}

globalThis.radio = phoneRadio
