/*
 * Shows the merchant's run operations as cards, narrowed by month only. The month control replaces
 * the bounds, which are spread into the query of `usePagedList`, and each row that comes back
 * becomes a `RecordCard`. The card works out the sign and colour of the quantity from the
 * operation code and puts '--' in place of most missing order facts.
 */
import { useState } from 'react'

import { GAIN_COLOR } from '@/components/basics/theme'
import { Fact, FactCard } from '@/components/lists/Facts'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { i18nProxy, translate } from '@/i18n/translate'
import { queryOperationRecord, type RunQuantityRecord } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { timeText, withUnit } from '../texts'
import { boundsOf, MonthControl, RecordFilters } from './RecordFilters'

/**
 * Codes that show as '+'; any other code shows as '-', so a new kind of gain must be added here.
 */
const GAINS = [11, 13, 22, 23]
/**
 * Object keys are strings at run time, hence the `String()` around `operatorRole` at the lookup. A
 * role without an entry yields undefined.
 */
const roles: Record<string, string> = i18nProxy({ 1: '运营', 2: '商家' })

export function RunAccreditOperateRecords() {
  const [bounds, setBounds] = useState(() => boundsOf())
  // Pages count from 0 and hold five records each.
  const rows = usePagedList(queryOperationRecord, { merchantId: useMerchantId(), ...bounds }, { initPage: 0, size: 5 })
  const header = (
    <RecordFilters>
      <MonthControl onChange={(month) => rows.asking(setBounds)(boundsOf(month))} />
    </RecordFilters>
  )
  return (
    <Page header={header}>
      <CardList
        rows={rows}
        emptyText={translate('暂无操作记录')}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item }) => <RecordCard record={item} />}
      />
    </Page>
  )
}

function RecordCard({ record }: { record: RunQuantityRecord }) {
  const isGain = GAINS.includes(record.operationType)
  // The sign comes from the code alone and the quantity is appended as it stands: code 21 with 5
  // runs reads "-5 次" in Chinese, code 23 reads "+5 次".
  const runs = (isGain ? '+' : '-') + withUnit(record.operationRunQuantity, '次')
  return (
    <FactCard title={translate('操作时间')} value={timeText(record.operationTime)}>
      <Fact label={translate('订单编号')} value={record.sourceOrderSn || '--'} lines={1} />
      <Fact label={translate('商品名称')} value={record.sourceOrderGoodsName || '--'} lines={10} />
      <Fact label={translate('数量')} value={runs} color={isGain ? GAIN_COLOR : undefined} />
      <Fact label={translate('金额')} value={record.sourceOrderTotalAmount || '--'} />
      <Fact label={translate('操作方')} value={roles[String(record.operatorRole)]} />
      <Fact label={translate('备注信息')} value={record.operationNote || '--'} lines={10} />
    </FactCard>
  )
}
