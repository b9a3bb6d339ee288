import { roundTo } from '@/core/numbers'
import type { DetailField, DetailSort, DetailTab, TotalField } from '@/services/reports'

export const totalMetrics: { key: TotalField; label: string }[] = [
  { key: 'totalCookTimes', label: '烹饪次数' },
  { key: 'totalCookCopies', label: '烹饪份数' },
  { key: 'totalCookRecipeNum', label: '烹饪菜谱数' },
  { key: 'totalAllEnergyCost', label: '能耗消耗' },
  { key: 'totalSeasoningAdjustNum', label: '精度校准' },
  { key: 'totalSeasoningTestNum', label: '精度测试' },
  { key: 'totalWokUpkeepNum', label: '设备养锅' },
  { key: 'totalPipeCleanNum', label: '管道清洗' },
]

export type DetailMetric = { key: DetailField; label: string; sortLabel: string }

/** What each tab tells of a row, and can be sorted by. */
export const detailMetricConfig: Record<DetailTab, DetailMetric[]> = {
  store: [
    { key: 'cookTimes', label: '烹饪次数', sortLabel: '按烹饪次数排序' },
    { key: 'cookCopies', label: '烹饪份数', sortLabel: '按烹饪份数排序' },
    { key: 'cookRecipeNum', label: '烹饪菜谱数', sortLabel: '按烹饪菜谱数排序' },
  ],
  energy: [
    { key: 'cookDeviceNum', label: '活跃设备', sortLabel: '按活跃设备排序' },
    { key: 'cookEnergyCost', label: '烹饪能耗', sortLabel: '按烹饪能耗排序' },
    { key: 'allEnergyCost', label: '全天能耗', sortLabel: '按全天能耗排序' },
  ],
  recipe: [{ key: 'cookTimes', label: '烹饪次数', sortLabel: '按烹饪次数排序' }],
  maintain: [
    { key: 'seasoningAdjustNum', label: '精度校准次数', sortLabel: '按精度校准次数排序' },
    { key: 'seasoningTestNum', label: '精度测试次数', sortLabel: '按精度测试次数排序' },
    { key: 'wokMaintainTimes', label: '养锅次数', sortLabel: '按养锅次数排序' },
  ],
}

/** The stores that look after their machines least come first. */
export const defaultSorts: Record<DetailTab, DetailSort> = {
  store: { sortWord: 'cookTimes', direction: 'DESC' },
  energy: { sortWord: 'cookEnergyCost', direction: 'DESC' },
  recipe: { sortWord: 'cookTimes', direction: 'DESC' },
  maintain: { sortWord: 'seasoningAdjustNum', direction: 'ASC' },
}

export const supportViewMode = (tab: DetailTab) => tab === 'store' || tab === 'energy'

/** A fraction in percent with its sign. Null says that there is nothing to compare with; a missing ratio, that nothing has changed. */
export function ratioText(ratio: number | null = 0): string {
  if (ratio === null || Number.isNaN(Number(ratio))) return '-'
  return `${ratio < 0 ? '-' : '+'}${(roundTo(Math.abs(ratio), 4) * 100).toFixed(2)}%`
}
