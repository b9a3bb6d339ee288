import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { LINK_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { Checkbox } from '@/components/forms/Checkbox'
import { useAction } from '@/components/hooks/useAction'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { replace, type ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { type BatchAssignDevice, batchAssignTime, getAssignableProducts, queryBatchTimeAssignDeviceList } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { AssignableDevice } from './AssignableDevice'
import { DeviceFilterDrawer } from './DeviceFilterDrawer'

const NOTHING = { deviceIds: [] as string[], isAllMarked: false }

const holdsAll = (deviceIds: string[], rows: BatchAssignDevice[]) => rows.every(({ deviceId }) => deviceIds.includes(deviceId))

/** Gives one duration package to each chosen device, also to those that a filter has hidden since. */
export function SelectDevices({ route }: ScreenProps<'SelectDevices'>) {
  const { sku } = route.params
  const merchantId = useMerchantId()
  const rows = usePagedList(queryBatchTimeAssignDeviceList, { query: { merchantId }, uniqKey: 'deviceId' })
  const { list } = rows
  const [{ deviceIds, isAllMarked }, setChoice] = useState(NOTHING)
  const toggle = (deviceId: string) =>
    setChoice(({ deviceIds: before }) => {
      const next = before.includes(deviceId) ? before.filter((id) => id !== deviceId) : [...before, deviceId]
      return { deviceIds: next, isAllMarked: holdsAll(next, list) }
    })
  const toggleAll = () =>
    setChoice(holdsAll(deviceIds, list) ? NOTHING : { deviceIds: list.map(({ deviceId }) => deviceId), isAllMarked: true })

  const { run } = useAction({ cover: 'toast' })
  const assign = () =>
    run(async (wait) => {
      const task = await wait(batchAssignTime({ merchantId, deviceIds, skuQty: sku.qty, skuUnit: sku.unit }))
      setChoice(NOTHING)
      void rows.handleRefresh()
      tellSuccess(task?.taskId)
    })

  const [isFiltering, setFiltering] = useState(false)
  const navigation = useNavigation()
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <FilterButton onPress={() => setFiltering(true)} /> }), [navigation])

  const footer = (
    <>
      <TrackedTouchable accessibilityRole="checkbox" aria-checked={isAllMarked} onPress={toggleAll} style={styles.all}>
        <Checkbox checked={isAllMarked} />
        <Text style={styles.label}>{translate('全选')}</Text>
      </TrackedTouchable>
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
        key={`${rows.answered?.bindStoreIdEQ ?? ''} ${rows.answered?.productKeyEQ ?? ''}`}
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
          void rows.handleRefresh({ productKeyEQ: productKey, bindStoreIdEQ: storeId })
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

const FilterButton = ({ onPress }: { onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.filter}>
    <Text style={styles.label}>{translate('筛选')}</Text>
    <Icon name="filter" size={16} />
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  all: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: 10, paddingRight: 16 },
  label: { color: TEXT_COLOR, fontSize: 15 },
  assign: { flexShrink: 1, minWidth: 150 },
  filter: { height: 42, flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 16 },
})
