import { useEffect, useEffectEvent } from 'react'

import type { DateRange } from '@/components/calendar/dateRange'
import { type Loaded, type Need, useLoad } from '@/components/hooks/useLoad'
import type { Opened } from '@/services/http/dataOf'
import type { StatisticRangeQuery, UpkeepRangeQuery } from '@/services/statistics'
import { useMerchantId } from '@/store/useMerchantId'

/** What a figure tells of: some stores of a merchant, or without limit, between two moments in milliseconds. */
export type StatisticScope = { merchantId: string; storeIds: string[] | null; from: number; to: number }

export function useStatisticScope({ startDate, endDate }: DateRange, stores: Need<string[] | null>): Need<StatisticScope> {
  const merchantId = useMerchantId()
  const { data: storeIds } = stores
  const isKnown = merchantId !== '' && storeIds !== undefined
  return { ...stores, data: isKnown ? { merchantId, storeIds, from: startDate.valueOf(), to: endDate.valueOf() } : undefined }
}

export const rangeQuery = ({ merchantId, storeIds, from, to }: StatisticScope): StatisticRangeQuery => ({
  merchantId,
  storeIdList: storeIds ?? [],
  eventDateStart: from,
  eventDateEnd: to,
})

export const upkeepQuery = ({ merchantId, storeIds, from, to }: StatisticScope): UpkeepRangeQuery => ({
  merchantId,
  storeIds: storeIds ?? [],
  startTime: from,
  endTime: to,
})

/** A service that isn't asked where a scope has no stores, as there is nothing to tell of. */
export const ofStores =
  <S extends { storeIds: string[] | null }, T>(service: (scope: S) => Promise<T>) =>
  async (scope: S): Promise<T | undefined> =>
    scope.storeIds?.length === 0 ? undefined : service(scope)

/** What a service answers for a scope. Each change of `refreshTrigger` asks again, and keeps what is there meanwhile. */
export function useStatistic<S extends StatisticScope, T>(
  service: (scope: S) => Promise<T>,
  scope: Need<S>,
  refreshTrigger = 0,
): Loaded<Opened<T | undefined>> {
  // It is asked only once the scope is there.
  const load = useLoad(ofStores(service), scope.data as S, { needs: [scope] })
  const refresh = useEffectEvent(load.reload)
  useEffect(() => {
    if (refreshTrigger) void refresh()
  }, [refreshTrigger])
  return load
}
