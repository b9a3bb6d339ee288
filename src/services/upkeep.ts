import type { PageEnvelope } from './http/businessRequest'
import { ask } from './http/calls'

/** Pages count from 0; times are in milliseconds. */
type Paged = { merchantId: string; page: number; size: number }

/** `productName` is the product's type, `productNameDesc` its name. */
type OfDevice = { deviceAlias?: string | null; productName?: string | null; productNameDesc?: string | null }

/** A key of the list's dictionary of timings. */
export type UpkeepTiming = string | number

export type SeasoningUpkeepRecord = OfDevice & {
  recordId: string
  /** 0 calibration, 1 seasoning check, 2 pipe cleaning, 3 pipe filling, 4 precision test, 5 cleaning of the pipes for solids. */
  upkeepType?: number | null
  /** 0 ended by hand, 1 ended abnormally, 2 completed. */
  state?: number | null
  store?: string | null
  upkeepStartTime?: number | null
  upkeepEndTime?: number | null
  /** Seconds. */
  upkeepTimes?: number | null
  upkeepTiming?: UpkeepTiming | null
}

type SeasoningUpkeepQuery = Paged & {
  deviceAlias: string
  pks: string[]
  states: number[]
  upkeepTypes: number[]
  upkeepStartTime: number
  upkeepEndTime: number
  upkeepTiming?: UpkeepTiming
  stores?: string[]
}

export const getSeasoningMaintainRecord = (data: SeasoningUpkeepQuery) =>
  ask<PageEnvelope<SeasoningUpkeepRecord> | null>('/catering-report/ods/ingr/upkeep/merchantAppQuery', { data })

/** One seasoning of a job, or one shot of a precision test. */
export type UpkeepIngredient = {
  ingredientId?: string | null
  ingredientName?: string | null
  potTypeNoName?: string | null
  stoves?: { stoveCodeName?: string | null }[] | null
  /** 1 failed, 2 done, else cancelled. */
  state?: number | null
  /** Grams. */
  userFeedWeight?: number | null
  /** 1 passed, 0 failed. */
  feedTestResult?: number | null
}

export type UpkeepRecordDetail = OfDevice & {
  store?: string | null
  upkeepTiming?: UpkeepTiming | null
  /** Of a precision test: the seasoning, its slot, and the grams of one shot with their tolerance. */
  ingredientName?: string | null
  potTypeNoName?: string | null
  systemFeedWeight?: number | null
  systemFeedErrorRange?: number | null
  ingredientList?: UpkeepIngredient[] | null
}

export const getMaintainRecordDetail = (params: { id: string }) =>
  ask<UpkeepRecordDetail | null>('/catering-report/ods/ingr/upkeep/merchantAppGet', { params })

export type UpkeepRemindRecord = OfDevice & {
  recordId: string
  /** As of a seasoning record, but 4 is the seasoning of the wok. */
  upkeepType?: number | null
  state?: number | null
  store?: string | null
  taskObject?: string | null
  punishMeasuresDesc?: string | null
  remindTime?: number | null
  upkeepStartTime?: number | null
  /** Seconds. */
  timeCost?: number | null
}

type UpkeepRemindQuery = Paged & {
  deviceAlias: string
  pkList: string[]
  remindStartTime: number
  remindEndTime: number
  stateList: number[]
  upkeepTypeList: number[]
  storeList?: string[]
}

export const getMaintainRemindRecord = (data: UpkeepRemindQuery) =>
  ask<PageEnvelope<UpkeepRemindRecord> | null>('/catering-report/ods/ingredient/remind/merchantAppQuery', { data })

export type WokUpkeepRecord = OfDevice & {
  id: string
  /** Such as "quickWokWash". */
  upkeepType?: string | null
  /** 0 completed, 1 ended by hand, 2 ended abnormally. */
  state?: number | null
  storeName?: string | null
  stoveCodeName?: string | null
  upkeepTiming?: UpkeepTiming | null
  startTime?: number | null
  /** Seconds. */
  timeCost?: number | null
}

export type WokUpkeepQuery = Paged & {
  deviceAliasLike: string
  productKeys: string[]
  startTimeFrom: number
  startTimeTo: number
  states: number[]
  upkeepTypes: string[]
  upkeepTiming?: UpkeepTiming
  /** Holds null for a store's account whose store is not known. */
  storeIds?: (string | null)[]
}

export const 获取锅保养记录 = (data: WokUpkeepQuery) =>
  ask<PageEnvelope<WokUpkeepRecord> | null>('/catering-report/ods/wok/upkeep/merchantAppQuery', { data })
