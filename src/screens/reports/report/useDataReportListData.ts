/*
 * Loads the details behind a report tab and brings both kinds of answer, rows and energy by days,
 * into one shape. The hook also remembers the store cards, so switching to their chart and back
 * needs no new request.
 */
import { useState } from 'react'

import { type Needs, useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { type DataReportDetailRow, type DetailQuestion, type EnergyAnswer, queryDataReportDetailList } from '@/services/reports'

import { type EnergyByDays, normalizeEnergyChartData } from './charts'

type Details = { rows: DataReportDetailRow[]; energy: EnergyByDays }

const nothing: Details = { rows: [], energy: normalizeEnergyChartData() }

async function loadDetails(question: DetailQuestion): Promise<Details> {
  // Without stores there is nothing to ask, so no request is sent.
  if (!question.storeIds?.length) return nothing
  const answer = dataOf(await queryDataReportDetailList(question))
  const isByDays = question.detailTab === 'energy' && question.viewMode === 'chart'
  if (isByDays) return { ...nothing, energy: normalizeEnergyChartData(answer as EnergyAnswer | null) }
  return { ...nothing, rows: Array.isArray(answer) ? (answer as DataReportDetailRow[]) : [] }
}

/** The details of one tab and view. The store cards are kept while their chart shows, once they have come. */
export function useDataReportListData(question: DetailQuestion, { ready, needs }: Needs) {
  const { viewMode, ...ofBothViews } = question
  // Leaves out the view, so the cards survive a change of view but not one of any other part of
  // the question.
  const signature = JSON.stringify(ofBothViews)
  const isStoreCards = question.detailTab === 'store' && viewMode === 'card'
  const [cards, keepCards] = useState<{ signature: string; details: Details }>()
  // Set while rendering, which React allows because the condition no longer holds on the next
  // pass.
  if (cards && cards.signature !== signature) keepCards(undefined)
  const kept = isStoreCards && cards?.signature === signature ? cards.details : undefined

  // Kept cards make the load not ready.
  const load = useLoad(loadDetails, question, {
    ...{ ready: ready && !kept, needs },
    fallback: translate('获取明细失败'),
    onData: (details) => isStoreCards && keepCards({ signature, details }),
  })
  return { ...(kept ?? load.data ?? nothing), emptyType: kept ? 'empty' : load.emptyType, reload: load.reload } as const
}
