import type { PageEnvelope } from './http/businessRequest'
import { ask, askData, change, changeData } from './http/calls'

const RUNS = '/recipe-operation/runServer/toB/assets/runQuantity/merchant/app'
const DURATION = '/recipe-operation/runServer/toB/assets/runDuration/merchant/app'
const REPORTS = '/catering-report/runServer/dim/toB/runDuration/merchant/app'

type Paged = { merchantId: string; page: number; size: number }
/** `deviceId` is the device's CGID. */
export type MerchantDevice = { merchantId: string; deviceId: string }

/** A merchant's account of runs, all in whole runs. */
export type MerchantAssets = {
  unassignedRunnableQuantity?: number | null
  assignedRunnableQuantity?: number | null
  arrearRunQuantity?: number | null
}

export const getAssets = (merchantId: string) => ask<MerchantAssets | null>(`${RUNS}/getMerchantAssets`, { params: { merchantId } })

/** The balance is negative while the device owes runs. */
export type DeviceAssets = { runQuantityBalance?: number | null }

export const getDeviceAssets = (params: MerchantDevice) => askData<DeviceAssets | null>(`${RUNS}/getDeviceAssets`, { params })

/** How many runs each device may owe. */
export const getCfg = () =>
  askData<{ defaultArrearsQuota?: number | null } | null>('/recipe-operation/runServer/arrears/merchant/app/getCfg')

/** The number goes out as it was typed; the answer tells how many runs were really moved. */
export type RunMove = MerchantDevice & { operationRunQuantity: string }
type Moved = { operationRunQuantity: number } | null

export const assign2Device = (data: RunMove) => change<Moved>(`${RUNS}/assign2Device`, { data })

export const recoverFromDevice = (data: RunMove) => change<Moved>(`${RUNS}/recoverFromDevice`, { data })

/** While enabled, a device whose balance falls below the threshold is given `assignQuantityPer` runs. */
export type AutoAssignSettings = { enable?: boolean | null; runQuantityBalanceLowerThan?: number | null; assignQuantityPer?: number | null }
export type AutoAssignCfg = AutoAssignSettings & {
  runQuantityBalanceLowerThanOptional?: number[] | null
  assignQuantityPerOptional?: number[] | null
}

export const getAutoAssignCfg = (merchantId: string) =>
  askData<AutoAssignCfg | null>(`${RUNS}/getAutoAssignCfg`, { params: { merchantId } })

export const updateAutoAssignCfg = (data: AutoAssignSettings & { merchantId: string }) =>
  changeData<void>(`${RUNS}/updateAutoAssignCfg`, { data })

/** The quantity has no sign: the type tells which way the runs went. */
export type RunQuantityDetail = { operationType: number; operationTime?: number | string | null; operationRunQuantity: number }
export type RunQuantityRecord = RunQuantityDetail & {
  sourceOrderSn?: string | null
  sourceOrderGoodsName?: string | null
  sourceOrderTotalAmount?: number | string | null
  /** 1 the platform's operator, 2 the merchant. */
  operatorRole?: number | null
  operationNote?: string | null
}
/** Pages count from 0; both bounds are milliseconds and included. */
export type RunQuery = Paged & { operationTimeGE: number; operationTimeLE: number; deviceId?: string }

export const queryOperationRecord = (data: RunQuery) => ask<PageEnvelope<RunQuantityRecord>>(`${RUNS}/record/query`, { data })

export const queryOperationDetail = (data: RunQuery & { operationTypes?: string[] }) =>
  ask<PageEnvelope<RunQuantityDetail>>(`${RUNS}/record/queryDetail`, { data })

export const queryDetailForDevice = (data: RunQuery & { operationType?: string }) =>
  ask<PageEnvelope<RunQuantityDetail>>(`${RUNS}/record/queryDetailForDevice`, { data })

export const TimeUnitEnum = { YEAR: 'YEAR', MONTH: 'MONTH', DAY: 'DAY', HOUR: 'HOUR', MIN: 'MIN' } as const
export const TimeOperationTypeEnum = { All: 0, MerchantBuy: 23, MerchantAssign: 21, OperatorAdd: 11, OperatorReduce: 12 } as const
export const TimeOperationStatusEnum = { Create: 0, Confirm: 1, Success: 2, Fail: -1 } as const

export type TimeUnit = keyof typeof TimeUnitEnum
/** A kind of duration package: the time that one of them gives to one device. */
export type Sku = { qty: number; unit: TimeUnit }
type SkuFields = { skuQty: number; skuUnit: TimeUnit }
type HeldPackages = { sku?: { qty?: number | null; unit?: TimeUnit | null } | null; balance?: number | null }

export const getDistributableTimePkgList = (merchantId: string) =>
  askData<{ detail?: HeldPackages[] | null } | null>(`${DURATION}/getMerchantAssets`, { params: { merchantId } })

/** Gives one package to one device. */
export const assignTime = (data: MerchantDevice & SkuFields) => changeData<void>(`${DURATION}/assign2Device`, { data })

/** Starts a task that gives one package to each device. */
export const batchAssignTime = (data: { merchantId: string; deviceIds: string[] } & SkuFields) =>
  changeData<{ taskId: string } | null>(`${DURATION}/batchAssign2Device`, { data })

export const openTimeAutoAssign = (data: MerchantDevice) => changeData<void>(`${DURATION}/openAutoAssign`, { data })

export const closeTimeAutoAssign = (data: MerchantDevice) => changeData<void>(`${DURATION}/closeAutoAssign`, { data })

type AssignableProduct = { productKey: string; productName?: string | null }

export const getAssignableProducts = (data: Paged) =>
  askData<AssignableProduct[] | { content?: AssignableProduct[] | null } | null>(`${DURATION}/queryDeviceType4BatchAssign`, { data })

export type BatchAssignDevice = {
  deviceId: string
  deviceAlias?: string | null
  productName?: string | null
  bindStoreName?: string | null
  bindMerchantTime?: number | null
  status?: string | null
  runQuantityBalance?: number | null
  /** Local time, "YYYY-MM-DD HH:mm:ss". */
  runDurationEndTime?: string | null
}

/** Pages count from 1; an empty filter means all. */
export const queryBatchTimeAssignDeviceList = (data: Paged & { productKeyEQ?: string; bindStoreIdEQ?: string }) =>
  ask<PageEnvelope<BatchAssignDevice>>(`${DURATION}/queryDevice4BatchAssign`, { data })

type TimeOperation = {
  operationTime?: string | null
  sku?: Sku | null
  /** Positive for an income. */
  operationQty?: number | null
  operationType?: number | null
  operationUsername?: string | null
  operationStatus?: number | null
  operationNote?: string | null
}
export type TimeOperationItem = TimeOperation & { operaId: string }
export type AssignTimeTask = TimeOperation & { operationId: string; merchantName?: string | null; merchantUsername?: string | null }
export type AssignTimeResult = {
  taskId: string
  deviceId: string
  deviceAlias?: string | null
  operationQty?: number | null
  operationStatus?: number | null
  finishTime?: string | null
  failReason?: string | null
}

export const getAssignTimeTaskInfo = (params: { taskId: string; merchantId: string }) =>
  askData<AssignTimeTask | null>(`${DURATION}/getMerchantAssetsTask`, { params })

/** Pages count from 0. */
export const getBatchAssignTimeDetail = (data: Paged & { merchantAssetsTaskId: string }) =>
  ask<PageEnvelope<AssignTimeResult>>('/catering/runServer/toB/assets/runDuration/merchant/app/query4MerchantAssetsAssignDetail', { data })

/** Pages count from 0; the bounds are ISO 8601 texts. */
export const getTimeOperateList = (
  data: Paged & { operationTimeGE: string; operationTimeLE: string; operationTypeEQ: number | null; order: null; sort: null },
) => ask<PageEnvelope<TimeOperationItem>>(`${DURATION}/queryMerchantAssetsTask`, { data })

/** Counted in packages. */
type DurationSums = { incomeAccum?: number | null; expendAccum?: number | null; balanceAccum?: number | null }

export const getMerchantAssetsSumReport = (merchantId: string) =>
  askData<DurationSums | null>(`${REPORTS}/getMerchantAssetsSumReport`, { data: { merchantId } })

export type TimeReportItem = {
  sku?: Sku | null
  income?: number | null
  expend?: number | null
  balance?: number | null
  balanceAccum?: number | null
}

/** A plain list, though it is asked for like a page; `month` counts from 1. */
export const getTimeReportList = (data: Paged & { year: number; month: number }) =>
  askData<TimeReportItem[] | null>(`${REPORTS}/getMerchantAssertsMonthReport`, { data })
