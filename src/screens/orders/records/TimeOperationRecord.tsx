/*
 * Lists operations on duration packages, narrowed by month and type, with the total count above
 * the cards. Both controls go through `narrow` into one filter state, which is spread into the
 * query of `usePagedList`. Each `OperationCard` shows one operation, and a press on it opens
 * `TimeAssignDetail` with the operation's `operaId` as the task id.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { GAIN_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Fact, FactCard } from '@/components/lists/Facts'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { type Dayjs, dayjs } from '@/core/dates'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { getTimeOperateList, type TimeOperationItem } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { getStatusColor, skuText, timeOperationStatusEnumToChinese, timeOperationTypeEnumToChinese } from '../durationLabels'
import { SubText } from '../SubText'
import { signed, withUnit } from '../texts'
import { MonthControl, RecordFilters, TypeControl } from './RecordFilters'

/**
 * Turns a month into its first and last millisecond, written in UTC. For March 2026 held at UTC+8
 * that is 2026-02-28T16:00:00.000Z to 2026-03-31T15:59:59.999Z. Without an argument it takes the
 * current month.
 */
const isoBoundsOf = (month: Dayjs = dayjs()) => ({
  operationTimeGE: month.startOf('month').toISOString(),
  operationTimeLE: month.endOf('month').toISOString(),
})

export function TimeOperationRecord() {
  // Null stands for no choice of type. The cast is needed because the field would otherwise be
  // inferred as null alone and `narrow` could not set a number.
  const [filter, setFilter] = useState({ ...isoBoundsOf(), operationTypeEQ: null as number | null })
  // `uniqKey` names the same field that the list below uses as its row key, so the two belong
  // together. Pages count from 0.
  const rows = usePagedList(
    getTimeOperateList,
    { merchantId: useMerchantId(), ...filter, order: null, sort: null },
    { initPage: 0, uniqKey: 'operaId' },
  )
  // Spreads the new fields over the old filter, so that a change of month does not drop the type,
  // nor a change of type the month.
  const narrow = (fields: Partial<typeof filter>) => rows.asking(setFilter)({ ...filter, ...fields })
  // Only the first code is sent, turned from text into a number; no codes give null, which lifts
  // the restriction.
  const header = (
    <RecordFilters>
      <TypeControl type="time" onChange={(codes) => narrow({ operationTypeEQ: codes ? Number(codes[0]) : null })} />
      <MonthControl onChange={(month) => narrow(isoBoundsOf(month))} />
    </RecordFilters>
  )
  return (
    <Page header={header}>
      <CardList
        rows={rows}
        emptyText={translate('暂无操作记录')}
        keyExtractor={({ operaId }) => operaId}
        renderItem={({ item }) => <OperationCard operation={item} />}
        ListHeaderComponent={
          <SubText type="sup" sText={rows.total} style={styles.total} textStyle={styles.all} subTextStyle={styles.count}>
            {translate('全部数据')}
          </SubText>
        }
      />
    </Page>
  )
}

/**
 * The sign here follows the quantity itself, not the operation code: 3 reads "+3 份" and takes the
 * gain colour, -2 reads "-2 份" in the default colour. A missing quantity counts as 0 for the
 * colour and leaves only the unit in the text.
 */
function OperationCard({ operation }: { operation: TimeOperationItem }) {
  const { operaId, operationQty, operationStatus } = operation
  return (
    <FactCard title={translate('操作ID')} value={operaId} onPress={() => navigate('TimeAssignDetail', { taskId: operaId })}>
      <Fact label={translate('时间')} value={operation.operationTime} />
      <Fact label={translate('规格')} value={skuText(operation.sku)} />
      <Fact
        label={translate('数量')}
        value={withUnit(signed(operationQty), '份')}
        color={(operationQty ?? 0) > 0 ? GAIN_COLOR : undefined}
      />
      <Fact label={translate('类型')} value={timeOperationTypeEnumToChinese(operation.operationType)} />
      <Fact label={translate('操作账号')} value={operation.operationUsername} />
      <Fact
        label={translate('操作状态')}
        value={timeOperationStatusEnumToChinese(operationStatus)}
        color={getStatusColor(operationStatus)}
      />
      <Fact label={translate('备注信息')} value={translate(operation.operationNote ?? '')} lines={10} />
    </FactCard>
  )
}

const styles = StyleSheet.create({
  total: { marginLeft: 4 },
  all: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  count: { color: SECONDARY_COLOR, fontSize: 11 },
})
