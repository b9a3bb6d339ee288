export type PhoneSwitch = 'bluetooth' | 'wifi' | 'location'

/** All are on unless this key says otherwise, which a test can set before the start. */
const key = 'phone:switches'
const kept = (): Partial<Record<PhoneSwitch, boolean>> => JSON.parse(localStorage.getItem(key) ?? '{}')
const listeners = new Set<(name: PhoneSwitch) => void>()

export const isSwitchedOn = (name: PhoneSwitch) => kept()[name] ?? true

export function turnSwitch(name: PhoneSwitch, isOn: boolean) {
  if (isOn === isSwitchedOn(name)) return
  localStorage.setItem(key, JSON.stringify({ ...kept(), [name]: isOn }))
  listeners.forEach((listener) => listener(name))
}

export const onSwitch = (listener: (name: PhoneSwitch) => void) => void listeners.add(listener)
