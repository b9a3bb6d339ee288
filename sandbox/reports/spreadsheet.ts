/*
 * Builds the Excel workbook of a report from the figures in ./figures. The first sheet holds the
 * title, the organisations and the totals with their two comparisons; one sheet for each entry of
 * lists follows. Labels pass through call.say, so the workbook follows the language of the call.
 */
import writeExcelFile from 'write-excel-file/node'

import type { DetailField, ReportQuery, TotalField } from '@/services/reports'

import type { Call } from '../frame/answers'
import { energyRows, type Listing, recipeRows, storeRows, totalsOf, upkeepRows } from './figures'

export type ExportParam = ReportQuery & { orgs: string; title: string }

const totalLabels: Record<TotalField, string> = {
  totalCookTimes: '烹饪次数',
  totalCookCopies: '烹饪份数',
  totalCookRecipeNum: '烹饪菜谱数',
  totalAllEnergyCost: '能耗消耗',
  totalSeasoningAdjustNum: '精度校准',
  totalSeasoningTestNum: '精度测试',
  totalWokUpkeepNum: '设备养锅',
  totalPipeCleanNum: '管道清洗',
}

/**
 * The keys of columns pick the fields of a row and their order, and the values become the
 * headings, so both stay aligned.
 */
const lists: [sheet: string, rowsOf: Listing, columns: Partial<Record<DetailField, string>>][] = [
  ['门店明细', storeRows, { cookTimes: '烹饪次数', cookCopies: '烹饪份数', cookRecipeNum: '烹饪菜谱数' }],
  ['能耗明细', energyRows, { cookDeviceNum: '活跃设备', cookEnergyCost: '烹饪能耗', allEnergyCost: '全天能耗' }],
  ['菜谱明细', recipeRows, { cookTimes: '烹饪次数' }],
  ['保养明细', upkeepRows, { seasoningAdjustNum: '精度校准次数', seasoningTestNum: '精度测试次数', wokMaintainTimes: '养锅次数' }],
]

/**
 * Zero is a real ratio and shows as 0.00%, while null or undefined becomes a dash. The cell keeps
 * the fraction: 0.125 is displayed as 12.50%.
 */
const percent = (ratio?: number | null) => (typeof ratio === 'number' ? { value: ratio, format: '0.00%' } : '-')
/**
 * One name column and three for figures; a list with more columns needs more widths.
 */
const widths = [28, 18, 18, 18].map((width) => ({ width }))

/** A sheet of totals, and one for each list. */
export function spreadsheetOf(call: Call, param: ExportParam): Promise<Buffer> {
  const heading = (labels: string[]) => labels.map((label) => ({ value: call.say(label), fontWeight: 'bold' as const }))
  const totals = totalsOf(call, param)
  // The order of totalLabels is the order of the rows.
  const totalRows = (Object.keys(totalLabels) as TotalField[]).map((field) => [
    call.say(totalLabels[field]),
    totals[field],
    percent(totals[`${field}SeqComparison`]),
    percent(totals[`${field}YoyComparison`]),
  ])
  const listSheets = lists.map(([sheet, rowsOf, columns]) => {
    const fields = Object.keys(columns) as DetailField[]
    // Store rows have a storeName and recipe rows a recipeName, so either kind fills the first
    // column.
    const rows = rowsOf(call, param).map((row) => [row.storeName ?? row.recipeName, ...fields.map((field) => row[field])])
    return { sheet: call.say(sheet), columns: widths, data: [heading(['名称', ...Object.values(columns)]), ...rows] }
  })
  const overview = [heading([param.title]), [param.orgs], heading(['名称', '合计', '环比', '同比']), ...totalRows]
  return writeExcelFile([{ sheet: call.say('合计'), columns: widths, data: overview }, ...listSheets]).toBuffer()
}
