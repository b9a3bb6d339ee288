/*
 * Answers the calls about devices: `deviceLists` holds the queries, `deviceCommands` the changes.
 * Queries narrow the devices to the caller's scope, filter them, cut a page and only then build
 * records in the shape that the client expects. Commands find the device through `ownDevice`,
 * throw a `Refusal` for input that breaks a rule, and write to the object that `deviceToChange`
 * returns. Even a query can alter the world, since counting a device's recipes goes through
 * `loadOf`, which stores a first load or puts a due one in force.
 */
import type { requestBasicData } from '@/services/catering'
import type * as calls from '@/services/devices'
import type { getOrgTreeDevices } from '@/services/reports'

import { needs } from '../authorisation/permissions'
import { answers, type Call, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom0, pageFrom1 } from '../frame/paging'
import { merchantOf, ownOrg, storesInScope, wayUpFrom } from '../merchants/scope'
import { deviceQuotas, updateAccount } from '../quotas/ledgers'
import { assignedTo, heldBy, loadOf } from './carried'
import { dictionaries } from './dictionaries'
import {
  cooksStoreRecipes,
  type Device,
  deviceNameOf,
  devicesInScope,
  deviceToChange,
  ownDevice,
  pictureOf,
  products,
  storeNameOf,
} from './records'

/**
 * Fields that don't apply to a device get a marker, not a count: `recipeSum` is null unless it
 * cooks store recipes, and `formalRecipeNum` is -1 unless it is a stove. Both counts leave out
 * recipes that have since gone from the library, so they can be lower than the number of ids in
 * the load.
 */
function recordOf({ world }: Caller, device: Device): calls.IotDevice {
  const { productKey, productName, productNameDesc } = products[device.model]
  const isStoreCook = cooksStoreRecipes(device)
  return {
    deviceCgid: device.cgid,
    deviceAlias: device.alias,
    deviceName: deviceNameOf(device),
    deviceId: device.model === 'pot' ? device.bleAddress : null,
    ...{ productKey, productName, productNameDesc },
    imageKey: pictureOf(device.model),
    status: device.isOnline ? 'ONLINE' : 'OFFLINE',
    deviceState: device.state,
    deviceStateExt: { allowOpt: isStoreCook },
    bindMerchantId: device.merchantId,
    bindMerchantTime: device.boundAt,
    bindStoreId: device.storeId,
    bindStoreName: storeNameOf(world, device),
    recipeSum: isStoreCook ? assignedTo(world, device).length : null,
    formalRecipeNum: device.model === 'stove' ? heldBy(world, device).length : -1,
    bleMacAddress: device.bleAddress,
    blePotMacAddress: device.potAddress,
    feederState: device.feederState,
    ...deviceQuotas(world, device),
    canUnbind: device.model !== 'stove',
    enableRecipeManageSection: isStoreCook,
  }
}

/**
 * The shorter record for `cookDevice/query`, with the online state as 1 or 0. `recipeSum` needs no
 * null here, as that query lets through only devices that cook store recipes.
 */
const cookRecordOf = ({ world }: Caller, device: Device): calls.CookDevice => ({
  cgid: device.cgid,
  deviceAlias: device.alias,
  deviceName: deviceNameOf(device),
  onlineState: device.isOnline ? 1 : 0,
  productName: products[device.model].productName,
  autoAssign: loadOf(world, device).autoAssign,
  recipeSum: assignedTo(world, device).length,
  bindStoreId: device.storeId,
})

/**
 * All conditions must hold together, and one that is left out or empty lets every device pass; an
 * empty `productKeyList` doesn't narrow the search either. Records are built after paging, so
 * recipes and quotas are worked out just for the devices on the page.
 */
function pageOfDevices(call: Call<calls.DeviceQuery>, isWanted: (device: Device) => boolean = () => true) {
  const { storeIds, deviceAlias = '', businessCategory, productKeyList, productKey, productName } = call.body
  const found = devicesInScope(call, storeIds).filter((device) => {
    const product = products[device.model]
    return (
      isWanted(device) &&
      device.alias.includes(deviceAlias) &&
      (!businessCategory || product.category === businessCategory) &&
      (!productKeyList?.length || productKeyList.includes(product.productKey)) &&
      (!productKey || product.productKey === productKey) &&
      (!productName || product.productName === productName)
    )
  })
  const page = pageFrom0(found, call.body)
  return { ...page, content: page.content.map((device) => recordOf(call, device)) }
}

/**
 * The set compares products by reference, which works because devices of one model share one
 * object in `products`. Ten stoves give one entry, placed where the first of them stood.
 */
const productsAmong = (devices: Device[]) =>
  [...new Set(devices.map(({ model }) => products[model]))].map(({ productKey, productName }) => ({ productKey, productName }))

const storesOf = (call: Caller) =>
  storesInScope(call).map(({ orgId, orgName, store }) => ({
    storeId: orgId,
    storeName: orgName,
    storeAddress: store?.storeAddress ?? null,
  }))

/** The runs that it has left go back to the merchant; what it owes stays owed. */
function unbind(call: Caller, cgid: string | undefined) {
  const { world } = call
  const device = deviceToChange(world, ownDevice(call, cgid))
  // Read while the device is still bound. A balance of 120 is booked to the merchant's runs as
  // 120; at 0 or below nothing is booked, so a debt isn't cancelled by unbinding.
  const left = updateAccount(world, device.merchantId).balanceOf(device.cgid)
  if (left > 0) world.ledgersOf(device.merchantId).runs.push({ type: 22, at: world.now(), quantity: left, cgid: device.cgid })
  // `indexOf` looks for the very same object, so `device` has to be the one that the list holds.
  // For a copy it would give -1, and `splice` would then remove the last device.
  world.devices.splice(world.devices.indexOf(device), 1)
  // Without this, a device bound again under the same CGID would get its old recipes back instead
  // of starting with none.
  world.deviceLoads.delete(device.cgid)
}

export const deviceLists: Handlers = {
  'GET /catering/public/basic/data/dict/find': answers<typeof requestBasicData>(
    ({ query, say }) => dictionaries[query.code]?.map(({ key, value }) => ({ key, value: say(value) })) ?? null,
  ),
  'POST /catering/iot/device/query': answers<typeof calls.getIOTDevices>((call) => pageOfDevices(call)),
  'POST /catering/gen/device/query': answers<typeof calls.getGenDevicesList>((call) => pageOfDevices(call, ({ model }) => model === 'pot')),
  'GET /catering/iot/device/get': answers<typeof calls.getDeviceDetail>((call) => {
    // A device outside the caller's scope is answered with null, like one that doesn't exist.
    const device = devicesInScope(call).find(({ cgid }) => cgid === call.query.deviceCgid)
    return device ? recordOf(call, device) : null
  }),
  'GET /recipe/iot/QXStove/getState': answers<typeof calls.getDeviceState>((call) => ({
    feederState: ownDevice(call, call.query.deviceCgid).feederState,
  })),
  'GET /catering/iot/product/query': answers<typeof calls.getProducts>((call) =>
    pageFrom0(productsAmong(devicesInScope(call)), call.query),
  ),
  'GET /device-ops/product/catalog/type/query': answers<typeof calls.getProductTypes>(({ query }) =>
    Object.values(products)
      .filter((product) => product !== products.pot && product.category === (query.businessCategory ?? product.category))
      .map(({ productKey, productName, productNameDesc, category }) => ({
        productKey,
        desc: productName,
        businessCategory: category,
        productNames: [{ productNameDesc }],
      })),
  ),
  'GET /device-ops/cookProduct/list': answers<typeof calls.获取可用设备类型>((call) =>
    productsAmong(devicesInScope(call, call.query.storeId ? [call.query.storeId] : undefined).filter(cooksStoreRecipes)),
  ),
  'POST /device-ops/cookDevice/query': answers<
    typeof calls.获取店铺设备,
    { pks?: string[]; deviceAlias?: string; bindStoreIds?: string[]; page: number; size: number }
  >((call) => {
    const { pks, deviceAlias = '', bindStoreIds } = call.body
    const found = devicesInScope(call, bindStoreIds).filter(
      (device) =>
        cooksStoreRecipes(device) && device.alias.includes(deviceAlias) && (!pks || pks.includes(products[device.model].productKey)),
    )
    // This call counts its pages from 1, the other device queries from 0.
    const page = pageFrom1(found, call.body)
    return { ...page, content: page.content.map((device) => cookRecordOf(call, device)) }
  }),
  'GET /catering/store/merchant/listByUserOrg': answers<typeof calls.getLimitedStore>(storesOf),
  'GET /catering/store/merchant/listByUserOrg4Device': answers<typeof calls.deviceStoreList>(storesOf),
  /** A store's devices count for all organisations above it too. */
  'GET /catering-report/web/merchantOrgExtra/findList': answers<typeof getOrgTreeDevices>((call) => {
    const { orgs } = merchantOf(call)
    const [byId, wayUp] = [new Map(orgs.map((org) => [org.orgId, org])), wayUpFrom(orgs)]
    // Every organisation starts at 0, so those without devices are listed too, and the `!` below
    // holds as long as the way up stays within `orgs`. Two devices in one store add 2 to the store
    // and to each organisation above it.
    const counts = new Map(orgs.map(({ orgId }) => [orgId, 0]))
    for (const { storeId } of devicesInScope(call)) {
      for (const { orgId } of wayUp(byId.get(storeId ?? ''))) counts.set(orgId, counts.get(orgId)! + 1)
    }
    return [...counts].map(([orgId, deviceNum]) => ({ orgId, deviceNum }))
  }),
}

export const deviceCommands: Handlers = {
  'POST /catering/iot/device/alias/update': answers<typeof calls.updateAlias>((call) => {
    const { productKey, deviceName, deviceAlias } = call.body
    // The client names the device by product and device name, not by CGID. If none matches,
    // `ownDevice` gets `undefined` and deals with it.
    const named = devicesInScope(call).find((one) => products[one.model].productKey === productKey && deviceNameOf(one) === deviceName)
    const device = ownDevice(call, named?.cgid)
    if (!device.isOnline) throw new Refusal(4090, '设备离线')
    // Blanks alone don't count as an alias, yet the length is taken, and the alias stored, with
    // its outer spaces: 35 letters and 2 spaces are refused.
    if (!deviceAlias.trim() || deviceAlias.length > 36) throw new Refusal(400, '设备别名须为1至36个字符')
    deviceToChange(call.world, device).alias = deviceAlias
  }),
  'POST /catering/iot/merchant/iotChangeBindStore': answers<typeof calls.bindStore>((call) => {
    const [device, store] = [ownDevice(call, call.body.deviceCgid), ownOrg(call, call.body.storeId)]
    if (store.orgType !== 11) throw new Refusal(400, '设备只能绑定到门店')
    // The load isn't touched. Assigned recipes that the new store may not use drop out of
    // `assignedTo`, which filters by the current store, and return if the device moves back.
    deviceToChange(call.world, device).storeId = store.orgId
  }),
  'POST /device-ops/merchantApp/device/stopAndResumeOpt': answers<typeof calls.stopAppAndResumeOpt>((call) => {
    // The permission comes first, so a caller without it is turned away before the device is
    // looked up.
    needs(call, 'rapp_my_device_stop_resume')
    const device = ownDevice(call, call.body.cgid)
    // The three states are the keys of "DeviceOpsSer.DeviceState" in the dictionaries; a new one
    // belongs in both places.
    if (!cooksStoreRecipes(device) || ![1, 2, 3].includes(call.body.stateExp)) throw new Refusal(400, '该设备不支持此操作')
    deviceToChange(call.world, device).state = call.body.stateExp
  }),
  'POST /catering/iot/merchant/unbind': answers<typeof calls.unBindDevice>((call) => {
    needs(call, 'rapp_unbind_device')
    unbind(call, call.body.deviceCgid)
  }),
  'GET /catering/iot/device/unBindByDeviceCgid': answers<typeof calls.delDevice>((call) => {
    needs(call, 'rapp_my_device_remove')
    unbind(call, call.query.deviceCgid)
  }),
  'GET /catering/gen/device/unBind': answers<typeof calls.delGenDevice>((call) => {
    // `deviceId` is the Bluetooth address that `recordOf` sends for pots, so it is matched among
    // pots only and turned into a CGID for `unbind`.
    const pot = devicesInScope(call).find(({ model, bleAddress }) => model === 'pot' && bleAddress === call.query.deviceId)
    unbind(call, pot?.cgid)
  }),
}
