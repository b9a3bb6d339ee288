/*
 * Binds stoves and pots to a merchant and pairs a stove with a pot. Both binding calls look the
 * device up among those of all merchants and then go through `claim`, which refuses, keeps or
 * creates it. A pairing is stored on the stove alone, as `potAddress`; the two pairing calls get
 * their stove from `ownStove`.
 */
import type * as calls from '@/services/devices'

import { needs } from '../authorisation/permissions'
import { type Device, devicesInScope, deviceToChange, ownDevice, pictureOf, products } from '../devices/records'
import { sampleDevices } from '../devices/samples'
import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import type { World } from '../frame/world'
import { membershipOf, storeIdsInScope } from '../merchants/scope'
import { factoryStoves } from './records'

/** The caller's own device stays as it is; nobody takes another's. */
function claim(call: Caller, known: Device | undefined, fresh: Pick<Device, 'cgid' | 'model' | 'alias' | 'bleAddress'>): Device {
  needs(call, 'rapp_my_device_add')
  const { world } = call
  const merchantId = membershipOf(call).spaceId
  if (known && known.merchantId !== merchantId) throw new Refusal(4091, '设备已被其他商户绑定')
  if (known) return deviceToChange(world, known)
  const device = deviceToChange(world, {
    ...fresh,
    merchantId,
    storeId: null,
    boundAt: world.now(),
    isOnline: true,
    state: 1,
    hasQuotas: false,
    potAddress: null,
    feederState: fresh.model === 'stove' ? 1 : -1,
  })
  // The object in the list is also the one returned, so a `storeId` that the caller sets
  // afterwards reaches the stored device.
  world.devices.push(device)
  return device
}

/** What a stove's firmware says, also once the stove has been deleted. */
const addressOf = (world: World, cgid: string) =>
  factoryStoves[cgid] ?? sampleDevices(world).find((device) => device.cgid === cgid && device.model === 'stove')?.bleAddress

/**
 * The kind is checked before the connection, so a pot gets 400 even when it is offline. The result
 * is read-only; whoever writes to it goes through `deviceToChange` first.
 */
export function ownStove(call: Caller, cgid: string): Readonly<Device> {
  const device = ownDevice(call, cgid)
  if (device.model !== 'stove') throw new Refusal(400, '该设备不支持此操作')
  if (!device.isOnline) throw new Refusal(4090, '设备离线')
  return device
}

/**
 * `as const` keeps the models as literals, which lets them index `products`.
 */
const bindable = [
  ['stove', 'BIZ_DESKTOP_STOVE'],
  ['pot', 'BLE_POT'],
] as const

export const binding: Handlers = {
  'GET /catering/gen/device/getCloudBindableProducts': answers<typeof calls.getCloudBindableProducts>(({ say }) =>
    bindable.map(([model, productType]) => {
      const { productKey, productName } = products[model]
      return {
        productType,
        productKey,
        productName: model === 'stove' ? say('商用台式电磁灶') : productName,
        productImage: pictureOf(model),
      }
    }),
  ),
  'GET /catering/iot/device/bindByDeviceCgid': answers<typeof calls.bindByDeviceCgid>((call) => {
    const { deviceCgid: cgid, bindStoreId } = call.query
    const known = call.world.devices.find((device) => device.cgid === cgid)
    // A stove already in the records gives its own address. Otherwise the factory list and then
    // the samples are asked, and a CGID found nowhere doesn't exist.
    const bleAddress = known?.bleAddress ?? addressOf(call.world, cgid)
    if (!bleAddress) throw new Refusal(4040, '设备不存在')
    if (bindStoreId && !storeIdsInScope(call).has(bindStoreId)) throw new Refusal(400, '设备只能绑定到门店')
    // The alias ends in the last six digits of the address: `C4:7F:51:0B:00:01` gives `0B0001`. A
    // stove that is already the caller's keeps its old alias.
    const stove = claim(call, known, { cgid, model: 'stove', alias: `小炒炉 ${bleAddress.replaceAll(':', '').slice(-6)}`, bleAddress })
    // Holds for a known stove too: binding it again without a store takes it out of the one it was
    // in.
    stove.storeId = bindStoreId ?? null
  }),
  'POST /catering/gen/device/merchantBind': answers<typeof calls.bindDevicesWithoutIOT>((call) => {
    const { deviceId, deviceAlias, productName } = call.body
    if (productName !== products.pot.productName || !deviceId) throw new Refusal(4040, '产品不存在')
    const known = call.world.devices.find(({ bleAddress }) => bleAddress === deviceId)
    // Unlike a stove, a pot can't be bound twice by its own merchant. A pot of another merchant
    // passes here and is refused in `claim`.
    if (known?.merchantId === membershipOf(call).spaceId) throw new Refusal(4092, '设备已添加')
    claim(call, known, { cgid: `CG${deviceId.replaceAll(':', '')}`, model: 'pot', alias: deviceAlias ?? productName, bleAddress: deviceId })
  }),
  'POST /recipe/iot/QXStove/matchPot': answers<typeof calls.matchPot>((call) => {
    const { deviceCgid, address } = call.body
    const stove = ownStove(call, deviceCgid)
    if (!devicesInScope(call).some(({ model, bleAddress }) => model === 'pot' && bleAddress === address))
      throw new Refusal(4040, '设备不存在')
    if (stove.potAddress) throw new Refusal(4093, '请先解除配对')
    // A pot carries no sign of its pairing, so the stoves of all merchants are searched for its
    // address.
    if (call.world.devices.some(({ potAddress }) => potAddress === address)) throw new Refusal(4093, '该蓝牙锅已与其他设备配对')
    deviceToChange(call.world, stove).potAddress = address
  }),
  'POST /recipe/iot/QXStove/unMatchPot': answers<typeof calls.unMatchPot>((call) => {
    // Unpairing a stove that has no pot changes nothing and is no error, but the stove must be
    // online.
    deviceToChange(call.world, ownStove(call, call.body.deviceCgid)).potAddress = null
  }),
}
