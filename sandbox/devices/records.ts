import type { BusinessCategory, ExpectedState } from '@/services/devices'

import { type Caller, Refusal } from '../frame/answers'
import type { World } from '../frame/world'
import { shiftsOf } from '../history/shifts'
import { membershipOf, storeIdsInScope } from '../merchants/scope'

export type Product = { productKey: string; productName: string; productNameDesc: string; category: BusinessCategory }

/** The kinds of machines. `stove` is the Bluetooth stove, `pot` the wok that is paired with one. */
export const products = {
  wok: { productKey: 'a1WokC3x9Qe', productName: '智能炒菜机', productNameDesc: '炒菜机 C3', category: 'COOK_BUSINESS' },
  range: { productKey: 'a1RngD8k2Lm', productName: '智能大锅灶', productNameDesc: '大锅灶 D80', category: 'COOK_BUSINESS' },
  stove: { productKey: 'a15y0sB3DMt', productName: '商用台式小炒炉', productNameDesc: '小炒炉 Q1', category: 'COOK_BUSINESS' },
  pot: { productKey: 'a1PotB2v7Hs', productName: '蓝牙锅', productNameDesc: '蓝牙锅 B2', category: 'COOK_BUSINESS' },
  scale: { productKey: 'a1SclW5t4Zp', productName: '智能称重台', productNameDesc: '称重台 W5', category: 'WEIGH_BUSINESS' },
} satisfies Record<string, Product>

export type Model = keyof typeof products

export type Device = {
  cgid: string
  model: Model
  /** The space that it is bound to: a merchant's, or a cook's own. An unbound device leaves the records. */
  merchantId: string
  storeId: string | null
  alias: string
  boundAt: number
  /** It has neither cooked nor had any upkeep. */
  isUnused?: boolean
  isOnline: boolean
  state: ExpectedState
  /** Its runs and its run duration are counted. */
  hasQuotas: boolean
  /** Of a stove or a pot. */
  bleAddress: string | null
  /** Of the pot that a stove is paired with. */
  potAddress: string | null
  /** 0 single mode, 1 combination mode, -1 without a dispenser. */
  feederState: -1 | 0 | 1
}

export const pictureOf = (model: Model) => `samples/devices/${model}`

/** The name under which the platform knows a device. */
export const deviceNameOf = ({ model, cgid }: Device) => `${model.toUpperCase()}-${cgid.slice(-6)}`

/** Only these carry a store's recipes. */
export const cooksStoreRecipes = ({ model }: Device) => model === 'wok' || model === 'range'

/**
 * The devices of the caller's space and scope, in the given stores when any are named. A device without a store is seen by the
 * whole space.
 */
export function devicesInScope(call: Caller, storeIds?: string[] | null): Readonly<Device>[] {
  const { spaceId, spaceType } = membershipOf(call)
  const own = call.world.devices.filter(({ merchantId }) => merchantId === spaceId)
  if (spaceType === 1) return own
  const [scope, asked] = [storeIdsInScope(call), storeIds && new Set(storeIds)]
  return own.filter(({ storeId }) => (storeId ? scope.has(storeId) && (!asked || asked.has(storeId)) : !asked))
}

export function ownDevice(call: Caller, cgid: string | undefined): Readonly<Device> {
  const device = devicesInScope(call).find((candidate) => candidate.cgid === cgid)
  if (!device) throw new Refusal(4040, '设备不存在')
  return device
}

/** The device, for whoever changes it or what it carries: what it did until now stays. */
export function deviceToChange(world: World, device: Readonly<Device>): Device {
  shiftsOf(world, device.merchantId)
  return device
}

export const storeNameOf = (world: World, { merchantId, storeId }: Pick<Device, 'merchantId' | 'storeId'>): string | null =>
  world.merchants.find((merchant) => merchant.merchantId === merchantId)?.orgs.find(({ orgId }) => orgId === storeId)?.orgName ?? null
