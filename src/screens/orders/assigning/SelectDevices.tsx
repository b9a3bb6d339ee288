import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { LINK_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { FilterButton } from '@/components/filters/FilterButton'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { replace, type ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { withToggled } from '@/core/withToggled'
import { translate } from '@/i18n/translate'
import { batchAssignTime, getAssignableProducts, queryBatchTimeAssignDeviceList } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { AssignableDevice } from './AssignableDevice'
import { DeviceFilterDrawer } from './DeviceFilterDrawer'

/** Gives one duration package to each chosen device of the list. Another filter begins another choice. */
export function SelectDevices({ route }: ScreenProps<'SelectDevices'>) {
  const { sku } = route.params
  const merchantId = useMerchantId()
  const [filter, setFilter] = useState<{ productKeyEQ?: string; bindStoreIdEQ?: string }>({})
  const rows = usePagedList(queryBatchTimeAssignDeviceList, { merchantId, ...filter }, { uniqKey: 'deviceId' })
  const { asked } = rows
  const [ticked, setTicked] = useState({ asked, ids: [] as string[] })
  const listedIds = rows.list.map(({ deviceId }) => deviceId)
  const deviceIds = listedIds.filter((id) => ticked.asked === asked && ticked.ids.includes(id))
  const isAllChosen = deviceIds.length > 0 && deviceIds.length === listedIds.length
  const toggle = (deviceId: string) => setTicked((last) => ({ asked, ids: withToggled(last.asked === asked ? last.ids : [], deviceId) }))
  const toggleAll = () => setTicked({ asked, ids: isAllChosen ? [] : listedIds })

  const { run } = useAction({ cover: 'toast' })
  const assign = () =>
    run(async (wait) => {
      const send = () => batchAssignTime({ merchantId, deviceIds, skuQty: sku.qty, skuUnit: sku.unit })
      const task = await wait(askBeforeRepeat('packages', send))
      setTicked({ asked, ids: [] })
      void rows.handleRefresh()
      tellSuccess(task?.taskId)
    })

  const [isFiltering, setFiltering] = useState(false)
  const navigation = useNavigation()
  useLayoutEffect(
    () => navigation.setOptions({ headerRight: () => <FilterButton isActive={false} onPress={() => setFiltering(true)} /> }),
    [navigation],
  )

  const footer = (
    <>
      <CheckLabel label={translate('全选')} checked={isAllChosen} onPress={toggleAll} style={styles.all} />
      <Button
        type="linearGradient"
        title={translate('确定分配')}
        disabled={!deviceIds.length}
        onPress={assign}
        wrapperStyle={styles.assign}
      />
    </>
  )
  return (
    <Page footer={footer} footerStyle={styles.footer}>
      <CardList
        rows={rows}
        emptyText={translate('无可分配设备')}
        keyExtractor={({ deviceId }) => deviceId}
        renderItem={({ item }) => <AssignableDevice device={item} isChosen={deviceIds.includes(item.deviceId)} onToggle={toggle} />}
      />
      <DeviceFilterDrawer
        visible={isFiltering}
        getProductListService={getAssignableProducts}
        onHide={() => setFiltering(false)}
        onOk={({ storeId, productKey }) => {
          setFiltering(false)
          rows.asking(setFilter)({ productKeyEQ: productKey, bindStoreIdEQ: storeId })
        }}
      />
    </Page>
  )
}

const tellSuccess = (taskId?: string) =>
  confirm({
    title: translate('提示'),
    message: translate('操作成功'),
    buttons: [
      { title: translate('继续操作'), color: TEXT_COLOR },
      ...(taskId ? [{ title: translate('查看分配详情'), color: LINK_COLOR, onPress: () => replace('TimeAssignDetail', { taskId }) }] : []),
    ],
  })

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  all: { paddingLeft: 10, paddingRight: 16 },
  assign: { flexShrink: 1, minWidth: 150 },
})
