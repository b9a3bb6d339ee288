/*
 * Lists the runs of a merchant page by page, under a header that narrows them by store, by kind of
 * run and by dates. The three choices live here as state and are merged into one query for
 * `usePagedList`, whose result feeds both the list and the total beside the dates. Each change
 * from the header goes through `runs.asking`, which wraps the setter. A tap on a row opens the
 * detail screen with the whole task.
 */
import { useState } from 'react'

import { CountedRange } from '@/components/calendar/CountedRange'
import { rangeOrThisMonth } from '@/components/calendar/dateRange'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { ScopeHeader } from '@/screens/org/shared/ScopeHeader'
import { type CookTask, getCookTask } from '@/services/cookRecords'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'
import { type OrgScope, useStoresInScope } from '@/store/useStoresInScope'

import { CookTaskRow } from './CookTaskRow'
import { noRunFilter, RunFilterBar } from './RunFilterBar'

const openDetail = (infoData: CookTask) => navigate('CookRecordDetail', { infoData })

/** Every run of a recipe on the merchant's machines. */
export function CookRecord({ route: { params } }: ScreenProps<'CookRecord'>) {
  const merchantId = useMerchantId()
  const isPersonal = useIsPersonalSpace()
  // The route's dates are read once, for the first render; after that the range belongs to this
  // screen.
  const [range, setRange] = useState(() => rangeOrThisMonth(params?.routeStartTime, params?.routeEndTime))
  const [filter, setFilter] = useState(noRunFilter)
  const [choice, setChoice] = useState<OrgScope>({ keys: [] })
  const stores = useStoresInScope(choice)

  const [addStartTime, addEndTime] = [range.startDate.valueOf(), range.endDate.valueOf()]
  // Both ends are sent in milliseconds. `ready` holds the list back until the merchant is known,
  // and `needs` ties it to the stores.
  const query = { merchantId, addStartTime, addEndTime, ...filter, storeIds: stores.data ?? undefined }
  // New runs push the older ones onto the next page.
  const runs = usePagedList(getCookTask, query, { initPage: 0, uniqKey: 'id', ready: merchantId !== '', needs: [stores] })

  const header = (
    <>
      <ScopeHeader choice={choice} onChange={runs.asking(setChoice)} />
      <RunFilterBar filter={filter} onChange={runs.asking(setFilter)} />
      <CountedRange range={range} total={runs.total} onChange={runs.asking(setRange)} />
    </>
  )
  return (
    <Page header={header}>
      <PagedList
        rows={runs}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <CookTaskRow task={item} showsStore={!isPersonal} onPress={openDetail} />}
        emptyText={translate('暂无烹饪记录')}
        retryText={translate('数据加载失败,点击重新获取')}
        endText={translate('我是有底线的')}
      />
    </Page>
  )
}
