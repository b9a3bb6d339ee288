import type { PageEnvelope } from './http/businessRequest'
import { ask } from './http/calls'

const post = <T>(url: string, data: object) => ask<T | null>(url, { data })

/** One run of a recipe on a device. Times and durations are in milliseconds. */
export type CookTask = {
  id: string
  taskId: string
  merchantId: string
  deviceCgid: string
  recipeName?: string | null
  recipeVersion?: string | number | null
  specName?: string | null
  /** Grams. */
  specValue?: number | null
  /** 0 not started, 1 cooking, 2 done, 3 terminated, 4 cancelled, 5 ended by hand. */
  status?: number | null
  failReason?: string | null
  productTypeDesc?: string | null
  productNameDesc?: string | null
  storeName?: string | null
  deviceAlias?: string | null
  stoveCodeName?: string | null
  cookTime?: number | null
  timeCost?: number | null
  recipeTimeCost?: number | null
}

export type CookTaskQuery = {
  merchantId: string
  /** From 0. */
  page: number
  size: number
  addStartTime: number
  addEndTime: number
  productKeys: string[]
  statusList: number[]
  storeIds?: string[]
}

export const getCookTask = (query: CookTaskQuery) =>
  post<PageEnvelope<CookTask>>('/catering-report/ods/cook/task/toB/merchantAppQuery', query)

export type CookProcessStep = {
  startTime?: number | null
  /** Grams; missing where the step is only a message. */
  standardPortion?: number | null
  auto?: boolean | null
  /** 1 automatic, 2 manual, 3 automatic turned manual. */
  autoFlag?: number | null
  /** 1 added by hand, 2 an alert, 4 cooked again. */
  processType?: number | null
  /** 1 a seasoning. */
  ingredientType?: number | null
  processOperationMessage?: string | null
}

/** `energyCost` is in kilowatt-hours. */
export type CookTaskDetail = { specCopies?: number | null; energyCost?: number | null; cookProcess?: CookProcessStep[] | null }

export const cookRecordDetail = (task: Pick<CookTask, 'deviceCgid' | 'merchantId' | 'taskId'>) =>
  post<CookTaskDetail>('/catering-report/ods/cook/task/process/toB/merchantAppQuery', task)

/** Nothing calls it yet. */
export const getCookTaskDetail = (params: { taskId: string }) => ask('/recipe/step/getIngredientUsage', { params })

export type TimeSpan = { from: number; to: number }
type Counted<T> = T & { cookTimes?: number | null }

/** The runs in each span, which is known by its `from`. */
export const getMerchantCookStatistic = (query: { merchantId: string; timeList: TimeSpan[]; storeIds?: string[] }) =>
  post<Counted<{ from: number }>[]>('/catering-report/merchantApp/myMerchantCookStatisic/v2/countByMultiTime', query)

export const getStoreCookStatistic = (query: { storeId: string; timeList: TimeSpan[] }) =>
  post<Counted<{ from: number }>[]>('/catering-report/merchantApp/myStoreCookStatisic/countByMultiTime', query)

export type StoreCookCount = Counted<{ storeId: string; storeName?: string | null }>

export const getMerchantCookList = (query: TimeSpan & { merchantId: string; storeIds?: string[] }) =>
  post<{ storeStatistic?: StoreCookCount[] | null; totalCookTimes?: number | null }>(
    '/catering-report/merchantApp/myCookStatisic/v3/countByStore',
    query,
  )

type RecipeCookCount = Counted<{ recipeId: string; recipeName?: string | null }>

export const getStoreCookList = (query: TimeSpan & { storeId: string }) =>
  post<RecipeCookCount[]>('/catering-report/merchantApp/myCookStatistic/countByStoreRecipe', query)

type DayCookCount = Counted<{ eventDate: number }>

export const getStoreCookListOfDate = (query: TimeSpan & { storeId: string }) =>
  post<DayCookCount[]>('/catering-report/merchantApp/myCookStatistic/countByDate', query)
