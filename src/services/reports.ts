import { ask } from './http/calls'

export type OrgDeviceCount = { orgId: string; deviceNum: number }

export const getOrgTreeDevices = () => ask<OrgDeviceCount[] | null>('/catering-report/web/merchantOrgExtra/findList')

export type ReportType = 'week' | 'month'

export const dateTypeOf = (reportType?: string) => (reportType === 'week' ? 1 : reportType === 'month' ? 2 : 0)

/** The server knows a report by its kind, its first and last moment, and its stores. */
export type Report = { merchantId: string; storeIds?: string[]; reportType?: ReportType; startDate?: number; endDate?: number }

export type ReportQuery = { dateType: number; from?: number; merchantId: string; storeIds: string[]; to?: number }

const queryOf = ({ merchantId, storeIds = [], reportType, startDate, endDate }: Report): ReportQuery => ({
  dateType: dateTypeOf(reportType),
  from: startDate,
  merchantId,
  storeIds,
  to: endDate,
})

/** "Seq" compares with the period before, "Yoy" with that of a year ago: a fraction, or null with nothing to compare. */
type Figures<Field extends string, Against extends string> = Partial<Record<Field | `${Field}${Against}Comparison`, number | null>>

export type TotalField =
  | 'totalCookTimes'
  | 'totalCookCopies'
  | 'totalCookRecipeNum'
  | 'totalAllEnergyCost'
  | 'totalSeasoningAdjustNum'
  | 'totalSeasoningTestNum'
  | 'totalWokUpkeepNum'
  | 'totalPipeCleanNum'

export type DataReportDetail = Figures<TotalField, 'Seq' | 'Yoy'>

export const queryDataReportDetail = (report: Report) =>
  ask<DataReportDetail | null>('/catering-report/app/dataReport/get', { data: queryOf(report) })

export type DetailTab = 'store' | 'energy' | 'recipe' | 'maintain'
export type ViewMode = 'card' | 'chart'

export type DetailField =
  | 'cookTimes'
  | 'cookCopies'
  | 'cookRecipeNum'
  | 'cookDeviceNum'
  | 'cookEnergyCost'
  | 'allEnergyCost'
  | 'seasoningAdjustNum'
  | 'seasoningTestNum'
  | 'wokMaintainTimes'

export type DetailSort = { sortWord: DetailField; direction: 'DESC' | 'ASC' }

/** A store or a recipe, with the figures of one tab. */
export type DataReportDetailRow = Figures<DetailField, 'Seq'> & {
  id?: string | number | null
  name?: string | null
  storeName?: string | null
  recipeName?: string | null
}

/** In kW·h. */
export type DayEnergy = { eventDate?: string | number | null; allEnergy?: number | null; cookEnergy?: number | null }

/** The days come under any of three names, or as a bare list. */
export type EnergyAnswer =
  DayEnergy[] | ({ aveEnergy?: number | null } & Partial<Record<'dayEnergyList' | 'content' | 'list', DayEnergy[] | null>>)

export type DetailQuestion = Report & DetailSort & { detailTab: DetailTab; viewMode: ViewMode }

const listPaths = { store: 'queryStore', energy: 'queryStoreEnergy', recipe: 'queryRecipe', maintain: 'queryStoreUpkeep' }

/** The list comes whole. Only the energy chart is answered with days. */
export function queryDataReportDetailList({ detailTab, viewMode, sortWord, direction, ...report }: DetailQuestion) {
  const path = detailTab === 'energy' && viewMode === 'chart' ? 'queryEnergy' : listPaths[detailTab]
  return ask<DataReportDetailRow[] | EnergyAnswer | null>(`/catering-report/app/dataReport/${path}`, {
    data: { ...queryOf(report), direction, sort: sortWord },
  })
}
