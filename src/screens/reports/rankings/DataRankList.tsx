import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { thisMonth } from '@/components/calendar/dateRange'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { RankBar } from '@/screens/records/shared/RankBar'
import { barScale, loadRanking, type Ranking, rankingOfCodes } from '@/screens/records/shared/rankings'
import { RankingTabs } from '@/screens/records/shared/RankingTabs'
import type { StatisticScope } from '@/screens/records/shared/statisticScope'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

/** The whole of a ranking whose top ten the data center shows. */
export function DataRankList({ route }: ScreenProps<'DataRankList'>) {
  useTitle(translate('排行数据'))
  const { startTime, endTime, storeIds, merchantId, modalTabD, currentTabD } = route.params ?? {}
  const [month] = useState(thisMonth)
  const ownMerchantId = useMerchantId()
  const allStoreIds = useStore(({ org }) => org.allStoreIds)
  // Each press on a tab, also on the current one, begins the list anew.
  const [{ ranking, presses }, setChoice] = useState({ ranking: rankingOfCodes(modalTabD, currentTabD), presses: 0 })

  const scope = {
    merchantId: merchantId ?? ownMerchantId,
    storeIds: storeIds ?? allStoreIds,
    from: startTime ?? month.startDate.valueOf(),
    to: endTime ?? month.endDate.valueOf(),
  }
  return (
    <Page background="#fff">
      <RankingTabs ranking={ranking} onChange={(next) => setChoice({ ranking: next, presses: presses + 1 })} />
      <Ranks key={presses} ranking={ranking} scope={scope} />
    </Page>
  )
}

function Ranks({ ranking, scope }: { ranking: Ranking; scope: StatisticScope }) {
  const rows = usePagedList(
    ({ page, size, ...asked }: StatisticScope & { page: number; size: number }) => loadRanking(ranking, asked, { page, size }),
    scope,
    { uniqKey: 'key' },
  )
  const scale = barScale(rows.list[0]?.value)
  return (
    <PagedList
      rows={rows}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => <RankBar name={item.name} value={item.value} scale={scale} />}
      emptyText={translate('暂无排名')}
      contentContainerStyle={styles.list}
    />
  )
}

const styles = StyleSheet.create({
  list: { paddingTop: 10, paddingHorizontal: 16 },
})
