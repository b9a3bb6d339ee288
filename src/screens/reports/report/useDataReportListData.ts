import { useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { type DataReportDetailRow, type DetailQuestion, type EnergyAnswer, queryDataReportDetailList } from '@/services/reports'

import { type EnergyByDays, normalizeEnergyChartData } from './charts'
import { supportViewMode } from './metrics'

type Details = { rows: DataReportDetailRow[]; energy: EnergyByDays }

const nothing: Details = { rows: [], energy: normalizeEnergyChartData() }

async function loadDetails({ question }: { question: DetailQuestion }): Promise<Details> {
  const answer = dataOf(await queryDataReportDetailList(question))
  const isByDays = question.detailTab === 'energy' && question.viewMode === 'chart'
  if (isByDays) return { ...nothing, energy: normalizeEnergyChartData(answer as EnergyAnswer | null) }
  return { ...nothing, rows: Array.isArray(answer) ? (answer as DataReportDetailRow[]) : [] }
}

type Options = {
  ready: boolean
  /** How often the user has confirmed a scope: the cards of stores and energy load anew even for the same stores. */
  confirmations: number
}

/** The details of one tab and view. The store cards are kept while their chart shows, once they have come. */
export function useDataReportListData(question: DetailQuestion, { ready, confirmations }: Options) {
  const { viewMode, ...ofBothViews } = question
  const signature = JSON.stringify([ofBothViews, confirmations])
  const isStoreCards = question.detailTab === 'store' && viewMode === 'card'
  const [cards, keepCards] = useState<{ signature: string; details: Details }>()
  if (cards && cards.signature !== signature) keepCards(undefined)
  const kept = isStoreCards && cards?.signature === signature ? cards.details : undefined

  const asked = { question, confirmations: supportViewMode(question.detailTab) && viewMode === 'card' ? confirmations : 0 }
  const { data, emptyType, reload } = useLoad(loadDetails, asked, {
    ready: ready && Boolean(question.storeIds?.length) && !kept,
    fallback: translate('获取明细失败'),
    onData: (details) => isStoreCards && keepCards({ signature, details }),
  })
  return { ...(kept ?? data ?? nothing), emptyType, reload }
}
