/*
 * Shows one ranking as a paged list of bars, under tabs that switch to another ranking. The route
 * may give the period, the merchant, the stores and the first ranking; a missing period, merchant
 * or store list falls back to this month, the user's own merchant and the stores in scope.
 * Together they form the question that the paged list loads by.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { thisMonth } from '@/components/calendar/dateRange'
import { PagedList } from '@/components/lists/PagedList'
import type { Paging } from '@/components/lists/readPages'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { RankBar } from '@/screens/records/shared/RankBar'
import { barScale, loadRanking, type Ranking, rankingOfCodes } from '@/screens/records/shared/rankings'
import { RankingTabs } from '@/screens/records/shared/RankingTabs'
import { ofStores, type StatisticScope } from '@/screens/records/shared/statisticScope'
import { useRanking } from '@/screens/records/shared/useRanking'
import { useMerchantId } from '@/store/useMerchantId'
import { useStoresInScope } from '@/store/useStoresInScope'

const loadRanks = ofStores(({ ranking, page, size, ...scope }: StatisticScope & Paging & { ranking: Ranking }) =>
  loadRanking(ranking, scope, { page, size }),
)

/** The whole of a ranking whose top ten the data center shows. */
export function DataRankList({ route }: ScreenProps<'DataRankList'>) {
  useTitle(translate('排行数据'))
  const { startTime, endTime, storeIds, merchantId, modalTabD, currentTabD } = route.params ?? {}
  // Worked out once per mount, so the fallback period stays the same on every render, even past
  // the end of the month.
  const [month] = useState(thisMonth)
  const ownMerchantId = useMerchantId()
  const all = useStoresInScope({ keys: [] })
  // Stores from the route replace just the data. An empty list counts as given too, since an empty
  // array is truthy.
  const stores = storeIds ? { ...all, data: storeIds } : all
  const [ranking, setRanking] = useRanking(rankingOfCodes(modalTabD, currentTabD))

  const question = {
    merchantId: merchantId ?? ownMerchantId,
    storeIds: stores.data ?? null,
    from: startTime ?? month.startDate.valueOf(),
    to: endTime ?? month.endDate.valueOf(),
    ranking,
  }
  const rows = usePagedList(loadRanks, question, { uniqKey: 'key', ready: question.merchantId !== '', needs: [stores] })
  // The first row sets the scale for the bars of later pages as well, so they stay comparable
  // while scrolling.
  const scale = barScale(rows.list[0]?.value)
  return (
    <Page background="#fff">
      <RankingTabs ranking={ranking} onChange={rows.asking(setRanking)} />
      <PagedList
        rows={rows}
        keyExtractor={({ key }) => key}
        renderItem={({ item }) => <RankBar name={item.name} value={item.value} scale={scale} />}
        emptyText={translate('暂无排名')}
        contentContainerStyle={styles.list}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  list: { paddingTop: 10, paddingHorizontal: 16 },
})
