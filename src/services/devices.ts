import type { PageEnvelope } from './http/businessRequest'
import { ask, change } from './http/calls'

/** Kitchen devices, and those of the front of house. */
export type BusinessCategory = 'COOK_BUSINESS' | 'WEIGH_BUSINESS'

export type IotDevice = {
  deviceCgid: string
  deviceAlias?: string | null
  deviceName?: string | null
  /** The Bluetooth id of a wok, which has no connection of its own. */
  deviceId?: string | null
  productKey?: string | null
  /** The product's type; its name is `productNameDesc`. */
  productName?: string | null
  productNameDesc?: string | null
  /** On the host of device pictures. */
  imageKey?: string | null
  /** "ONLINE"; all else is offline. */
  status?: string | null
  /** A key of the dictionary "DeviceOpsSer.DeviceState"; 1 is the normal state. */
  deviceState?: number | null
  /** `allowOpt`: it may be stopped and restored. */
  deviceStateExt?: { allowOpt?: boolean | null } | null
  bindMerchantId?: string | null
  bindMerchantTime?: number | null
  bindStoreId?: string | null
  bindStoreName?: string | null
  recipeSum?: number | null
  /** Counts where `recipeSum` is missing; negative when unknown. */
  formalRecipeNum?: number | null
  bleMacAddress?: string | null
  /** Of the wok that is paired with the stove. */
  blePotMacAddress?: string | null
  /** The dispenser works in 0 single mode, 1 combination mode; -1 for a device without one. */
  feederState?: number | null
  /** Negative while it owes runs; missing where runs aren't counted. */
  runQuantityBalance?: number | null
  /** Missing where the device needs no run duration. */
  runDurationAutoAssign?: boolean | null
  runDurationEndTime?: number | null
  canUnbind?: boolean | null
  enableRecipeManageSection?: boolean | null
}

export type DeviceQuery = {
  /** From 0. */
  page: number
  size: number
  merchantId?: string
  deviceAlias?: string
  /** Empty finds nothing; absent sets no limit. */
  storeIds?: string[]
  productKeyList?: string[]
  businessCategory?: BusinessCategory
  productKey?: string
  productName?: string
}

export const getIOTDevices = (data: DeviceQuery) => ask<PageEnvelope<IotDevice> | null>('/catering/iot/device/query', { data })

export const getDeviceDetail = (params: { deviceCgid: string }) => ask<IotDevice | null>('/catering/iot/device/get', { params })

export const updateAlias = (data: Pick<IotDevice, 'productKey' | 'deviceName'> & { deviceAlias: string }) =>
  change('/catering/iot/device/alias/update', { data })

/** Moves a device to another store. */
export const bindStore = (data: { deviceCgid: string; storeId: string; bindStoreId?: string }) =>
  change('/catering/iot/merchant/iotChangeBindStore', { data })

export const unBindDevice = (data: Pick<IotDevice, 'bindStoreId' | 'deviceCgid' | 'deviceName' | 'productKey'>) =>
  change('/catering/iot/merchant/unbind', { data })

/** Deletes, although it is a GET. */
export const delDevice = (params: { deviceCgid: string }) => change('/catering/iot/device/unBindByDeviceCgid', { params })

/** Binds a stove that has just got its network. */
export const bindByDeviceCgid = (params: { deviceCgid: string; bindStoreId?: string }) =>
  change('/catering/iot/device/bindByDeviceCgid', { params })

/** 1 all cooking is allowed, 2 only cooking by hand, 3 none. */
export type ExpectedState = 1 | 2 | 3

export const stopAppAndResumeOpt = (data: { cgid: string; stateExp: ExpectedState }) =>
  change('/device-ops/merchantApp/device/stopAndResumeOpt', { data })

type Product = { productKey: string; productName?: string | null }

/** The merchant's products, as a list or as a page. Nothing calls it yet. */
export const getProducts = (params: { page: number; size: number; merchantId: string }) =>
  ask<Product[] | PageEnvelope<Product> | null>('/catering/iot/product/query', { params })

export type ProductType = {
  productKey: string
  desc?: string | null
  businessCategory?: BusinessCategory | null
  productNames?: { productNameDesc?: string | null }[] | null
}

export const getProductTypes = (params: { auth: boolean; filterToC: boolean; businessCategory?: BusinessCategory }) =>
  ask<ProductType[] | null>('/device-ops/product/catalog/type/query', { params })

export type CloudBindableProduct = Product & { productType: 'BIZ_DESKTOP_STOVE' | 'BLE_POT'; productImage?: string | null }

export const getCloudBindableProducts = (params: { sourceFrom: number }) =>
  ask<CloudBindableProduct[] | null>('/catering/gen/device/getCloudBindableProducts', { params })

/** Binds a wok; `deviceId` is its Bluetooth id. */
export const bindDevicesWithoutIOT = (
  data: Record<'bindStoreId' | 'deviceExtendInfo' | 'deviceId' | 'productName', string> & { deviceAlias?: string },
) => change('/catering/gen/device/merchantBind', { data })

/** The devices without a connection of their own. Nothing calls it yet. */
export const getGenDevicesList = (data: Pick<DeviceQuery, 'page' | 'size' | 'merchantId'>) =>
  ask<PageEnvelope<IotDevice> | null>('/catering/gen/device/query', { data })

/** Nothing calls it yet. */
export const delGenDevice = (params: { deviceId: string }) => change('/catering/gen/device/unBind', { params })

export const getDeviceState = (params: { deviceCgid: string }) =>
  ask<Pick<IotDevice, 'feederState'> | null>('/recipe/iot/QXStove/getState', { params })

/** Pairs a stove with the wok of this alias and Bluetooth id. */
export const matchPot = (data: { deviceCgid: string; name: string; address: string }) => change('/recipe/iot/QXStove/matchPot', { data })

export const unMatchPot = (data: { deviceCgid: string }) => change('/recipe/iot/QXStove/unMatchPot', { data })

/** A device that cooks a store's recipes. */
export type CookDevice = {
  cgid: string
  deviceAlias?: string | null
  deviceName?: string | null
  /** 1 online. */
  onlineState?: number | null
  productName?: string | null
  /** It gets all recipes of its store by itself. */
  autoAssign?: boolean | null
  recipeSum?: number | null
  bindStoreId?: string | null
}

export const 获取可用设备类型 = ({ storeId, merchantId }: { storeId: string; merchantId: string }) =>
  ask<Product[] | null>('/device-ops/cookProduct/list', { params: { storeId, merchantId } })

/** Pages count from 1. */
type CookDeviceQuery = {
  merchantId: string
  productKey: string
  deviceAlias: string
  storeIds?: string[]
  page: number
  size: number
}

export const 获取店铺设备 = ({ merchantId, productKey, deviceAlias, storeIds, page, size }: CookDeviceQuery) =>
  ask<PageEnvelope<CookDevice> | null>('/device-ops/cookDevice/query', {
    data: { merchantId, pks: productKey ? [productKey] : undefined, deviceAlias, bindStoreIds: storeIds, page, size },
  })

/** A store that a device can be bound to. */
export type DeviceStore = { storeId: string; storeName?: string | null; storeAddress?: string | null; bindStoreId?: string | null }

/** The stores of the user's organisations. */
export const getLimitedStore = () => ask<DeviceStore[] | null>('/catering/store/merchant/listByUserOrg')

/** Nothing calls it yet. */
export const deviceStoreList = (params: { merchantId?: string }) =>
  ask<DeviceStore[] | null>('/catering/store/merchant/listByUserOrg4Device', { params })

/** All stores of the merchant. Nothing calls it yet. */
export const getStoreList = (params: { pageno: number; pagesize: number }) =>
  ask<PageEnvelope<DeviceStore> | null>('/catering/store/merchant/query', { params })
