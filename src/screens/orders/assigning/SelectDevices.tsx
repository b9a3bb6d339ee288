/*
 * Lets the user tick devices in a filtered, paged list and assigns the package from the route to
 * them in one request. The list and the ticks are kept by two hooks that work on the same rows,
 * identified by device id. A filter chosen in the drawer becomes part of the list's query. After
 * an assignment the ticks are cleared, the list is refreshed and a dialog offers the details.
 */
import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, LINK_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { FilterButton } from '@/components/filters/FilterButton'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { usePagedList } from '@/components/lists/usePagedList'
import { useTicks } from '@/components/lists/useTicks'
import { Page } from '@/components/page/Page'
import { replace, type ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { batchAssignTime, getAssignableProducts, queryBatchTimeAssignDeviceList } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { AssignableDevice } from './AssignableDevice'
import { DeviceFilterDrawer } from './DeviceFilterDrawer'

/** Gives one duration package to each chosen device. */
export function SelectDevices({ route }: ScreenProps<'SelectDevices'>) {
  const { sku } = route.params
  const merchantId = useMerchantId()
  // Spread into the list's query. After a reset both fields are empty texts rather than absent.
  const [filter, setFilter] = useState<{ productKeyEQ?: string; bindStoreIdEQ?: string }>({})
  const rows = usePagedList(queryBatchTimeAssignDeviceList, { merchantId, ...filter }, { uniqKey: 'deviceId' })
  // `whole` names the merchant alone, without the filter that the list's own query carries.
  const { picked, isTicked, isAsking, toggle, tickShown, clear, act } = useTicks(rows, {
    idOf: ({ deviceId }) => deviceId,
    service: queryBatchTimeAssignDeviceList,
    whole: { merchantId },
  })
  // The length check is needed because `every` is true for an empty list, which would show the box
  // as ticked with nothing there.
  const isAllChosen = rows.list.length > 0 && rows.list.every(isTicked)

  const { run } = useAction({ cover: 'toast' })
  // Works on the devices that `act` passes in, not on `picked` from this render.
  const assign = (devices: typeof picked) =>
    run(async (wait) => {
      const deviceIds = devices.map(({ deviceId }) => deviceId)
      // One quantity and unit from the package go out for the whole batch, so each device gets the
      // same.
      const send = () => batchAssignTime({ merchantId, deviceIds, skuQty: sku.qty, skuUnit: sku.unit })
      const task = await wait(askBeforeRepeat('packages', send))
      // Reached only when the request went through; after a failure the ticks stay, and the user
      // can try again with the same devices.
      clear()
      // Not awaited, so the dialog appears without waiting for the list.
      void rows.handleRefresh()
      tellSuccess(task?.taskId)
    })

  const [isFiltering, setFiltering] = useState(false)
  const navigation = useNavigation()
  // A layout effect puts the button into the header before the screen is painted. `navigation` is
  // enough as a dependency, since a state setter stays the same between renders.
  useLayoutEffect(
    () => navigation.setOptions({ headerRight: () => <FilterButton isActive={false} onPress={() => setFiltering(true)} /> }),
    [navigation],
  )

  // The box shows whether all loaded rows are ticked. Pressing it then clears the ticks, otherwise
  // it ticks the rows shown: with 20 loaded and 19 ticked it still ticks.
  const footer = (
    <>
      <View style={styles.choice}>
        {picked.length > 0 && (
          <Text style={styles.count}>
            {translate('已选')} <Text style={styles.number}>{picked.length}</Text>
          </Text>
        )}
        <CheckLabel label={translate('全选')} checked={isAllChosen} hitSlop={10} onPress={isAllChosen ? clear : tickShown} />
      </View>
      <Button
        type="linearGradient"
        title={translate('确定分配')}
        disabled={!picked.length || isAsking}
        onPress={() => act(assign)}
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
        renderItem={({ item }) => <AssignableDevice device={item} isChosen={isTicked(item)} onToggle={toggle} />}
      />
      <DeviceFilterDrawer
        visible={isFiltering}
        getProductListService={getAssignableProducts}
        onHide={() => setFiltering(false)}
        onOk={({ storeId, productKey }) => {
          // Also runs on the drawer's reset, which reports through the same callback, so both ways
          // close it.
          setFiltering(false)
          rows.asking(setFilter)({ productKeyEQ: productKey, bindStoreIdEQ: storeId })
        }}
      />
    </Page>
  )
}

/**
 * Without a task id there is nothing to look up, and only the button for going on is offered.
 * `replace` puts the details in this screen's place, so going back from them does not return to
 * the selection.
 */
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
  choice: { justifyContent: 'center', gap: 4, paddingLeft: 10, paddingRight: 16 },
  count: { color: SECONDARY_COLOR, fontSize: 13 },
  number: { color: ACCENT_COLOR, fontWeight: 'bold' },
  assign: { flexShrink: 1, minWidth: 150 },
})
