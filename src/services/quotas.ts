import { businessRequest, type PageEnvelope, vsRequest } from './http/businessRequest'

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

export const getAssets = (merchantId: string) =>
  businessRequest<MerchantAssets | null>(`${RUNS}/getMerchantAssets`, { params: { merchantId } })

/** The balance is negative while the device owes runs. */
export type DeviceAssets = { runQuantityBalance?: number | null }

export const getDeviceAssets = (params: MerchantDevice) => vsRequest<DeviceAssets | null>(`${RUNS}/getDeviceAssets`, { params })

/** How many runs each device may owe. */
export const getCfg = () =>
  vsRequest<{ defaultArrearsQuota?: number | null } | null>('/recipe-operation/runServer/arrears/merchant/app/getCfg')

/** The number goes out as it was typed; the answer tells how many runs were really moved. */
export type RunMove = MerchantDevice & { operationRunQuantity: string }
type Moved = { operationRunQuantity: number } | null

export const assign2Device = (data: RunMove) => businessRequest<Moved>(`${RUNS}/assign2Device`, { method: 'POST', data })

export const recoverFromDevice = (data: RunMove) => businessRequest<Moved>(`${RUNS}/recoverFromDevice`, { method: 'POST', data })

/** While enabled, a device whose balance falls below the threshold is given `assignQuantityPer` runs. */
export type AutoAssignSettings = { enable?: boolean | null; runQuantityBalanceLowerThan?: number | null; assignQuantityPer?: number | null }
export type AutoAssignCfg = AutoAssignSettings & {
  runQuantityBalanceLowerThanOptional?: number[] | null
  assignQuantityPerOptional?: number[] | null
}

export const getAutoAssignCfg = (merchantId: string) =>
  vsRequest<AutoAssignCfg | null>(`${RUNS}/getAutoAssignCfg`, { params: { merchantId } })

export const updateAutoAssignCfg = (data: AutoAssignSettings & { merchantId: string }) =>
  vsRequest<void>(`${RUNS}/updateAutoAssignCfg`, { method: 'POST', data })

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

export const queryOperationRecord = (data: RunQuery) =>
  businessRequest<PageEnvelope<RunQuantityRecord>>(`${RUNS}/record/query`, { method: 'POST', data })

export const queryOperationDetail = (data: RunQuery & { operationTypes?: string[] }) =>
  businessRequest<PageEnvelope<RunQuantityDetail>>(`${RUNS}/record/queryDetail`, { method: 'POST', data })

export const queryDetailForDevice = (data: RunQuery & { operationType?: string }) =>
  businessRequest<PageEnvelope<RunQuantityDetail>>(`${RUNS}/record/queryDetailForDevice`, { method: 'POST', data })

export const TimeUnitEnum = { YEAR: 'YEAR', MONTH: 'MONTH', DAY: 'DAY', HOUR: 'HOUR', MIN: 'MIN' } as const
export const TimeOperationTypeEnum = { All: 0, MerchantBuy: 23, MerchantAssign: 21, OperatorAdd: 11, OperatorReduce: 12 } as const
export const TimeOperationStatusEnum = { Create: 0, Confirm: 1, Success: 2, Fail: -1 } as const

export type TimeUnit = keyof typeof TimeUnitEnum
/** A kind of duration package: the time that one of them gives to one device. */
export type Sku = { qty: number; unit: TimeUnit }
type SkuFields = { skuQty: number; skuUnit: TimeUnit }
export type HeldPackages = { sku?: Sku | null; balance?: number | null }

export const getDistributableTimePkgList = (merchantId: string) =>
  vsRequest<{ detail?: HeldPackages[] | null } | null>(`${DURATION}/getMerchantAssets`, { params: { merchantId } })

/** Gives one package to one device. */
export const assignTime = (data: MerchantDevice & SkuFields) => vsRequest<void>(`${DURATION}/assign2Device`, { method: 'POST', data })

/** Starts a task that gives one package to each device. */
export const batchAssignTime = (data: { merchantId: string; deviceIds: string[] } & SkuFields) =>
  vsRequest<{ taskId: string } | null>(`${DURATION}/batchAssign2Device`, { method: 'POST', data })

export const openTimeAutoAssign = (data: MerchantDevice) => vsRequest<void>(`${DURATION}/openAutoAssign`, { method: 'POST', data })

export const closeTimeAutoAssign = (data: MerchantDevice) => vsRequest<void>(`${DURATION}/closeAutoAssign`, { method: 'POST', data })

export type AssignableProduct = { productKey: string; productName?: string | null }

export const getAssignableProducts = (data: Paged) =>
  vsRequest<AssignableProduct[] | { content?: AssignableProduct[] | null } | null>(`${DURATION}/queryDeviceType4BatchAssign`, {
    method: 'POST',
    data,
  })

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
  businessRequest<PageEnvelope<BatchAssignDevice>>(`${DURATION}/queryDevice4BatchAssign`, { method: 'POST', data })

export type TimeOperation = {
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
  vsRequest<AssignTimeTask | null>(`${DURATION}/getMerchantAssetsTask`, { params })

/** Pages count from 0. */
export const getBatchAssignTimeDetail = (data: Paged & { merchantAssetsTaskId: string }) =>
  businessRequest<PageEnvelope<AssignTimeResult>>(
    '/catering/runServer/toB/assets/runDuration/merchant/app/query4MerchantAssetsAssignDetail',
    { method: 'POST', data },
  )

/** Pages count from 0; the bounds are ISO 8601 texts. */
export const getTimeOperateList = (
  data: Paged & { operationTimeGE: string; operationTimeLE: string; operationTypeEQ: number | null; order: null; sort: null },
) => businessRequest<PageEnvelope<TimeOperationItem>>(`${DURATION}/queryMerchantAssetsTask`, { method: 'POST', data })

/** Counted in packages. */
export type DurationSums = { incomeAccum?: number | null; expendAccum?: number | null; balanceAccum?: number | null }

export const getMerchantAssetsSumReport = (merchantId: string) =>
  vsRequest<DurationSums | null>(`${REPORTS}/getMerchantAssetsSumReport`, { method: 'POST', data: { merchantId } })

export type TimeReportItem = {
  sku?: Sku | null
  income?: number | null
  expend?: number | null
  balance?: number | null
  balanceAccum?: number | null
}

/** A plain list, though it is asked for like a page; `month` counts from 1. */
export const getTimeReportList = (data: Paged & { year: number; month: number }) =>
  vsRequest<TimeReportItem[] | null>(`${REPORTS}/getMerchantAssertsMonthReport`, { method: 'POST', data })
