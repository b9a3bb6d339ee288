/*
 * Lists a merchant's income, expense and balances by package for one month. The month is state
 * here and becomes part of the question given to useLoad, so picking another month leads to
 * another request. Pulling down asks the same question again.
 */
import { useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { Fact, FactCard } from '@/components/lists/Facts'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { dayjs } from '@/core/dates'
import { translate } from '@/i18n/translate'
import { getTimeReportList } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { cardsStyle } from '../CardList'
import { skuText } from '../durationLabels'
import { MonthControl, RecordFilters } from './RecordFilters'

export function PackageDataReport() {
  // MonthControl keeps a month of its own, which also begins at the current one; onChange keeps
  // the two in step.
  const [month, setMonth] = useState(() => dayjs())
  // dayjs counts months from 0 and the request from 1, so January is sent as 0 + 1 = 1. The page
  // is fixed, so a month shows 20 rows at most if the server keeps to the size.
  const question = { size: 20, page: 1, merchantId: useMerchantId(), year: month.year(), month: month.month() + 1 }
  const { data, loading, emptyType, reload } = useLoad(getTimeReportList, question)
  // Confirming the month already shown would leave the question as it is, so that case calls
  // reload to ask again.
  const header = (
    <RecordFilters>
      <MonthControl onChange={(next) => (next.isSame(month, 'month') ? reload() : setMonth(next))} />
    </RecordFilters>
  )
  return (
    <Page header={header}>
      <List
        data={data ?? []}
        refreshing={loading}
        onRefresh={reload}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item }) => (
          <FactCard title={translate('套餐规格')} value={skuText(item.sku)}>
            <Fact label={translate('进账')} value={item.income} />
            <Fact label={translate('出账')} value={item.expend} />
            <Fact label={translate('剩余')} value={item.balance} />
            <Fact label={translate('累计剩余')} value={item.balanceAccum} />
          </FactCard>
        )}
        ListEmptyComponent={<EmptyView type={emptyType} onReloadPress={reload} />}
        contentContainerStyle={cardsStyle}
      />
    </Page>
  )
}
