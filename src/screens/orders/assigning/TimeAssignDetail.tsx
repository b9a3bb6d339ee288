/*
 * Shows one operation's facts in a header card, and below it a paged list with a result for each
 * device. Two separate reads feed the page, useLoad for the task and usePagedList for the results,
 * and both ask by the route's task id and the current merchant's id. Codes become labels and
 * colours through durationLabels. If either read has failed while the list is empty, a single
 * reload view stands for both.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { Fact, FactCard } from '@/components/lists/Facts'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { type AssignTimeResult, getAssignTimeTaskInfo, getBatchAssignTimeDetail } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { getStatusColor, skuText, timeOperationStatusEnumToChinese, timeOperationTypeEnumToChinese } from '../durationLabels'
import { signed } from '../texts'

/** One operation on the merchant's duration packages, and how it went for each device. */
export function TimeAssignDetail({ route }: ScreenProps<'TimeAssignDetail'>) {
  const { taskId } = route.params
  const merchantId = useMerchantId()
  const { data: task, failed, reload } = useLoad(getAssignTimeTaskInfo, { taskId, merchantId })
  // The same route id goes out under two names: taskId for the task above, merchantAssetsTaskId
  // for its results.
  const rows = usePagedList(getBatchAssignTimeDetail, { merchantId, merchantAssetsTaskId: taskId }, { initPage: 0, uniqKey: 'deviceId' })

  // Starts both reads again whichever one failed, as the reload view doesn't tell them apart.
  const retry = () => void Promise.all([reload(), rows.handleRefresh()])

  // The `task &&` guards matter while the task is loading: the label functions give their last
  // label for an unknown code, so undefined would read as '运营减少' and '失败'. The section title
  // compares the length with 0 because a bare 0 would be rendered outside a Text, which React
  // Native rejects.
  const header = (
    <View>
      <FactCard title={translate('操作ID')} value={task?.operationId}>
        <Fact label={translate('时间')} value={task?.operationTime} />
        <Fact label={translate('商家名称')} value={task?.merchantName} />
        <Fact label={translate('商家账号')} value={task?.merchantUsername} />
        <Fact label={translate('规格')} value={skuText(task?.sku)} />
        <Fact label={translate('数量')} value={task && joinPieces(signed(task.operationQty), translate('份'))} />
        <Fact label={translate('类型')} value={task && timeOperationTypeEnumToChinese(task.operationType)} />
        <Fact label={translate('操作账号')} value={task?.operationUsername} />
        <Fact label={translate('操作状态')} value={task && timeOperationStatusEnumToChinese(task.operationStatus)} />
        <Fact label={translate('备注信息')} value={translate(task?.operationNote ?? '')} lines={10} />
      </FactCard>
      {rows.list.length > 0 && <Text style={styles.section}>{translate('设备信息')}</Text>}
    </View>
  )
  // The index keeps the keys distinct where rows carry the same taskId: two rows of task 7 get
  // '7-0' and '7-1'.
  return (
    <Page>
      <CardList
        rows={rows}
        keyExtractor={(result, index) => `${result.taskId}-${index}`}
        renderItem={({ item }) => <DeviceResult result={item} />}
        ListHeaderComponent={header}
        ListEmptyComponent={failed || rows.hasError ? <EmptyView type="reload" onReloadPress={retry} /> : null}
      />
    </Page>
  )
}

/**
 * One status picks both the label and its colour: Success reads '成功' in LINK_COLOR.
 */
const DeviceResult = ({ result }: { result: AssignTimeResult }) => (
  <View style={styles.card}>
    <Text style={styles.name}>{joinPieces(translate('设备名称：'), result.deviceAlias ?? '')}</Text>
    <Fact look="inline" label={translate('设备CGID：')} value={result.deviceId} />
    <Fact look="inline" label={translate('分配数量：')} value={result.operationQty} />
    <Fact
      look="inline"
      label={translate('操作状态：')}
      value={timeOperationStatusEnumToChinese(result.operationStatus)}
      color={getStatusColor(result.operationStatus)}
    />
    <Fact look="inline" label={translate('完成时间：')} value={result.finishTime} />
    <Fact look="inline" label={translate('失败原因：')} value={result.failReason} />
  </View>
)

const styles = StyleSheet.create({
  section: { marginTop: 18, marginLeft: 16, color: SECONDARY_COLOR, fontSize: 14 },
  card: { ...CARD, gap: 3, padding: 16 },
  name: { marginBottom: 3, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
})
