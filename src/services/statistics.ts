/*
 * Asks the report service for a merchant's figures on cooking, energy, consumption and upkeep.
 * Each request function pairs a typed query with a typed answer and hands both to one shared
 * helper, which adds the service's path prefix. Queries are put together from small types for the
 * time range, the sort order and the page, because the endpoints disagree on field names and on
 * where pages start. Nothing here keeps state or converts values, so callers deal with empty
 * figures themselves.
 */
import type { PageEnvelope } from './http/businessRequest'
import { ask } from './http/calls'

/**
 * `path` must begin with a slash, as it is joined directly to the prefix:
 * '/app/cook/record/recipe/query' becomes '/catering-report/app/cook/record/recipe/query'. `T` is
 * only a compile-time promise about the answer's data; nothing checks it at run time, and the data
 * may be null.
 */
const post = <T>(path: string, data: object) => ask<T | null>(`/catering-report${path}`, { data })

/** Any figure may be left empty. */
type Figures<Name extends string> = { [Field in Name]?: number | null }
type Texts<Name extends string> = { [Field in Name]?: string | null }

/** Milliseconds, or the text of a date. */
type DayValue = number | string

// Times are in milliseconds. Each endpoint has its own names for them and for the stores.
export type StatisticRangeQuery = { merchantId: string; storeIdList: string[]; eventDateStart: number; eventDateEnd: number }
export type UpkeepRangeQuery = { merchantId: string; storeIds: string[]; startTime: number; endTime: number }
type RecipeRangeQuery = { merchantId: string; storeIds: string[]; from: number; to: number }

/**
 * The direction is a literal, so every sorted query puts the largest value first; another order
 * needs a wider type here.
 */
type SortedBy<Field> = { sortWord: Field; direction: 'DESC' }
/**
 * Not interchangeable with the type below: at 20 rows a page, `page: 1` means rows 21 to 40, while
 * `pageNo: 1` means rows 1 to 20.
 */
type PagedFrom0 = { page: number; size: number }
type PagedFrom1 = { pageNo: number; pageSize: number }

/** `timeCost` is in milliseconds, `allEnergyCost` in kW·h. */
export type StaticData = Figures<
  'cookDeviceNum' | 'cookRecipeNum' | 'cookTimes' | 'successCookTimes' | 'cookSpecCopies' | 'cookTimesPerDay' | 'timeCost' | 'allEnergyCost'
>

/** "Static" stands for statistics in this name and in others. */
export const getStaticData = (query: StatisticRangeQuery) => post<StaticData>('/app/dataStatistic/staticData', query)

/**
 * The day is in `eventDateStart` here, but in `eventDate` in the other day points, so code shared
 * between charts must be told which field to read.
 */
export type CookDayPoint = { eventDateStart: DayValue } & Figures<'cookTimes' | 'successCookTimes' | 'failCookTimes' | 'timeCost'>

/** The newest day first. */
export const getStaticGraphData = (query: StatisticRangeQuery) => post<CookDayPoint[]>('/app/dataStatistic/staticGraph/cook', query)

/** Nothing calls it yet. */
export const getHomePageStatisticCookData = (query: StatisticRangeQuery) =>
  post<CookDayPoint[]>('/app/homePageStatistic/staticGraph/cook', query)

export type CopiesDayPoint = { eventDate: DayValue } & Figures<'cookSpecCopies'>

/** Its bounds travel as ISO texts. Nothing calls it yet. */
export const getCookAnalysisCookNum = (query: { merchantId: string; storeIds: string[]; from: Date; to: Date }) =>
  post<CopiesDayPoint[]>('/app/homePageStatistic/staticGraph/listRecipeCopiesPerDay', query)

export type StoreRankItem = { storeId: string } & Texts<'storeName'> & Figures<'cookTimes'>

export const getStaticGraphStoreData = (query: StatisticRangeQuery & SortedBy<'cookTimes'> & PagedFrom1) =>
  post<PageEnvelope<StoreRankItem>>('/app/dataStatistic/staticGraph/store', query)

export type StoreAnalysisRow = StoreRankItem & Figures<'activeDeviceNumOne' | 'cookRecipeNum'>

/**
 * Sorted like the store ranking above but without paging: the answer is a plain array, not a page
 * envelope.
 */
export const getStatisticAnalysisStoreData = (query: StatisticRangeQuery & SortedBy<'cookTimes'>) =>
  post<StoreAnalysisRow[]>('/app/dataStatistic/statisticAnalysis/store', query)

/** `productName` is the product's type, `productNameDesc` its name. */
export type DeviceAnalysisRow = { deviceCgid: string } & Texts<'deviceAlias' | 'productName' | 'productNameDesc' | 'storeName'> &
  Figures<'cookTimes' | 'cookTimesPerDay' | 'cookRecipeNum' | 'cookDays'>

/**
 * The query carries no sort field, so a caller that needs a certain order has to sort the rows
 * itself.
 */
export const getDeviceStatisticData = (query: StatisticRangeQuery) =>
  post<DeviceAnalysisRow[]>('/app/dataStatistic/statisticAnalysis/device', query)

/** In kW·h. Within one day `statTime` is a span of hours, such as "10:00-12:00". */
export type EnergyCostItem = { statTime?: DayValue | null } & Figures<'allEnergyCost' | 'cookEnergyCost' | 'manualCookEnergyCost'>

export const getEnergyCostData = (query: StatisticRangeQuery) => post<EnergyCostItem[]>('/app/costStat/store/energy/query', query)

export type ConsumptionField = 'cookCost' | 'manualCookCost'

/**
 * One type serves both rankings, so both pairs of id and name are optional and the compiler cannot
 * tell which pair a row carries.
 */
export type ConsumptionRankItem = Texts<'seasoningId' | 'seasoningName' | 'ingredientId' | 'ingredientName'> & {
  /**
   * A cost may arrive as text; convert it before adding, since '1.5' + 2 gives '1.52' and not 3.5.
   */
  [Field in ConsumptionField]?: number | string | null
}

/**
 * Swaps `storeIdList` for `storeIds` but keeps the event date names, so a plain
 * `StatisticRangeQuery` does not fit.
 */
type ConsumptionQuery = Omit<StatisticRangeQuery, 'storeIdList'> & { storeIds: string[] } & SortedBy<ConsumptionField> & PagedFrom1

/** Kind 1 ranks the seasonings, any other the ingredients. */
export const getEnergyIngredientSeasonRankList = (query: ConsumptionQuery, kind?: number) =>
  post<PageEnvelope<ConsumptionRankItem>>(`/app/${kind === 1 ? 'seasoning' : 'ingredient'}/statistic/query`, query)

export type RecipeSortField = 'cookTimes' | 'cookSpecCopies'
export type RecipeRankItem = { recipeId: string } & Texts<'recipeName'> & Figures<RecipeSortField>

/** Kind 1 ranks by runs, any other by portions. */
export const getRecipeRank = (query: RecipeRangeQuery & PagedFrom0, kind?: number) =>
  post<PageEnvelope<RecipeRankItem>>(`/app/homePageStatistic/staticGraph/${kind === 1 ? 'recipeRank' : 'recipeCopiesRank'}`, query)

export type RecipeCookRecordQuery = RecipeRangeQuery & SortedBy<RecipeSortField> & { dateType: 0 }

export const getRecipeRecord = (query: RecipeCookRecordQuery & PagedFrom0) =>
  post<PageEnvelope<RecipeRankItem>>('/app/cook/record/recipe/query', query)

export type SpecCookRecord = { specId: string } & Texts<'specName'> & Figures<RecipeSortField>

/**
 * Takes the recipe list's query with one `recipeId` and no page. Pass the same range and stores as
 * the list when its figures are shown beside these.
 */
export const getRecipeSpecRecord = (query: RecipeCookRecordQuery & { recipeId: string }) =>
  post<SpecCookRecord[]>('/app/cook/record/recipe/spec/list', query)

/**
 * The counts do not say which `type` they were asked with, so a caller that requests several must
 * keep the answers apart.
 */
export type UpkeepCounts = Figures<
  | 'seasoningAdjustNum'
  | 'seasoningTestNum'
  | 'seasoningInspectNum'
  | 'pipeCleanNum'
  | 'pipeFillNum'
  | 'wokMaintainTimes'
  | 'quickWokWashTimes'
  | 'standardWokWashTimes'
  | 'manualWokWashTimes'
>

/** `type` 0 counts all jobs, 1 those that were completed, 2 the others. */
export const getCountByTimePeriod = (query: UpkeepRangeQuery & { type: 0 | 1 | 2 }) =>
  post<UpkeepCounts>('/merchantApp/myMerchantUpkeepStatisic/countByTimePeriod', query)

export type WokWashDayPoint = { eventDate: DayValue } & Figures<'finishedCookTimes' | 'finishedWokWashTimes'>

export const queryWorkWashAnalysisData = (query: UpkeepRangeQuery) =>
  post<WokWashDayPoint[]>('/app/cook/record/wokUpkeep/wokWashTimesAnalysis/query', query)

export type WokMaintainDayPoint = { eventDate: DayValue } & Figures<'wokMaintainTimes' | 'finishedWokMaintainTimes'>

export const queryWokMainTimesAnalysisData = (query: UpkeepRangeQuery) =>
  post<WokMaintainDayPoint[]>('/app/cook/record/wokUpkeep/wokMaintainTimesAnalysis/query', query)

export type SeasoningCheckDayPoint = { eventDate: DayValue } & Figures<
  'seasoningTestSuccessNum' | 'seasoningAdjustSuccessNum' | 'seasoningInspectSuccessNum'
>

/**
 * Its path ends like that of `getCountByTimePeriod`, but it lies under another parent and answers
 * a list of days instead of one set of totals.
 */
export const getCountByTimePeriodData = (query: UpkeepRangeQuery) =>
  post<SeasoningCheckDayPoint[]>('/merchantApp/myMerchantIngrUpkeepStatisic/countByTimePeriod', query)
