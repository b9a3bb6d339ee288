/*
 * Describes the cooking cards as plain data and fills such a list with the figures of a summary.
 * Without a summary the formatters get undefined.
 */
import type { StaticData } from '@/services/statistics'

import { hoursOf } from '../shared/figures'
import type { StatisticItem } from '../shared/StatisticGrid'

/**
 * `field` picks the figure and is dropped from the finished item, while label and tip pass through
 * untranslated.
 */
export type SummaryCard = { field: keyof StaticData; label: string; tip: string }

export const cookingCards: SummaryCard[] = [
  { field: 'cookRecipeNum', label: '烹饪菜谱', tip: '统计起止日期内有烹饪的菜谱' },
  { field: 'timeCost', label: '烹饪时长/h', tip: '统计起止日期内累计烹饪的时长' },
  { field: 'cookTimes', label: '烹饪次数', tip: '统计起止日期内烹饪次数' },
  {
    field: 'cookSpecCopies',
    label: '烹饪份数',
    tip: '统计起止日期内烹饪份数，如编辑菜谱时不填写出品份数，则无法统计份数，修改后新数据按新出品份数计算。',
  },
]

/** The duration is shown in hours, every other field as `shown` has it. */
export const filledCards = (
  cards: SummaryCard[],
  summary: StaticData | null | undefined,
  shown: (value?: number | null) => StatisticItem['num'],
): StatisticItem[] =>
  cards.map(({ field, ...card }) => ({ ...card, num: field === 'timeCost' ? hoursOf(summary?.timeCost) : shown(summary?.[field]) }))
