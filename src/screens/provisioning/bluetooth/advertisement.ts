import { isEqual } from '@/core/isEqual'
import type { Peripheral } from '@/platform/contracts'
import { OS } from '@/platform/device/os'

export const 集团标识 = [86, 83]
export const 小炒灶编码 = [176, 33]
/** Nothing uses it yet. */
export const 蓝牙锅编码 = [176, 17]

const MANUFACTURER_DATA = 255

export type DiscoveredStove = { id: string; name?: string; mac: string }

/** A raw advertising record is a row of structures: a length, then a type and its data. */
export function getAndroidManufacturer(record: number[] = []): number[] {
  for (let at = 0; record[at]; at += record[at]! + 1) {
    if (record[at + 1] === MANUFACTURER_DATA) return record.slice(at + 2, at + 1 + record[at]!)
  }
  return []
}

/** Nothing unless the peripheral is one of the platform's stoves. iOS hides addresses, so there the stove's own word counts. */
export function asStove({ id, name, advertised }: Peripheral, os = OS): DiscoveredStove | undefined {
  const data = os === 'ios' ? advertised : getAndroidManufacturer(advertised)
  if (!isEqual(data.slice(0, 2), 集团标识) || !isEqual(data.slice(3, 5), 小炒灶编码)) return undefined
  return { id, name, mac: os === 'ios' ? data.slice(5).map(hexOf).join(':') : id }
}

const hexOf = (byte: number) => byte.toString(16).toUpperCase().padStart(2, '0')
