import { useEffect, useEffectEvent, useRef } from 'react'

import type { DateRange } from '@/components/calendar/dateRange'
import { useLoad } from '@/components/hooks/useLoad'
import type { StatisticRangeQuery, UpkeepRangeQuery } from '@/services/statistics'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

/** What a figure tells of: some stores of a merchant between two moments, in milliseconds. */
export type StatisticScope = { merchantId: string; storeIds: string[]; from: number; to: number }

export function useStatisticScope({ startDate, endDate }: DateRange, storeIds: string[]): StatisticScope {
  return { merchantId: useMerchantId(), storeIds, from: startDate.valueOf(), to: endDate.valueOf() }
}

/** The stores of the organisation that the main top bar names; none in a personal space. */
export const useTopBarStores = () => useStore(({ org }) => (org.appTreeSelectedKeys.length ? org.appTreeSelectedStores : org.allStoreIds))

export const hasStores = ({ merchantId, storeIds }: StatisticScope) => Boolean(merchantId) && storeIds.length > 0

export const rangeQuery = ({ merchantId, storeIds, from, to }: StatisticScope): StatisticRangeQuery => ({
  merchantId,
  storeIdList: storeIds,
  eventDateStart: from,
  eventDateEnd: to,
})

export const upkeepQuery = ({ merchantId, storeIds, from, to }: StatisticScope): UpkeepRangeQuery => ({
  merchantId,
  storeIds,
  startTime: from,
  endTime: to,
})

/** What a service answers for a scope that has stores. Each change of `refreshTrigger` asks again, and keeps what is there meanwhile. */
export function useStatistic<S extends StatisticScope, T>(
  service: (scope: S) => Promise<T>,
  scope: S,
  refreshTrigger?: number,
  ready = hasStores(scope),
) {
  const load = useLoad(service, scope, { ready })
  const lastTrigger = useRef(refreshTrigger)
  const refresh = useEffectEvent(() => void (ready && load.reload()))
  useEffect(() => {
    if (lastTrigger.current !== refreshTrigger) refresh()
    lastTrigger.current = refreshTrigger
  }, [refreshTrigger])
  return load
}
