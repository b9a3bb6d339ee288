/*
 * Lists the cooking devices of the stores in scope, narrowed by a name search and a product type.
 * Both choices are state here and part of the paged question, so a change of either asks for the
 * list anew. A row opens the recipes of its device, after the device has been put into the
 * `runAccredit` model for the screens that follow. Rows may also report their sync setting, which
 * is written back into the loaded list.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { PAGE_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { SearchBar } from '@/components/forms/SearchBar'
import { useRight } from '@/components/hooks/useRight'
import { usePagedList } from '@/components/lists/usePagedList'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { type CookDevice, 获取店铺设备 } from '@/services/devices'
import { useMerchantId } from '@/store/useMerchantId'
import { useStoresInScope } from '@/store/useStoresInScope'

import { CookDeviceRow } from '../cookDevices/CookDeviceRow'
import { DeviceSelector, type TypeChoice } from '../cookDevices/DeviceSelector'
import { CountedTitle } from '../CountedTitle'
import { DeviceList } from '../DeviceList'
import { useOwnStoreId } from './useOwnStoreId'

type Props = {
  /** It is the current one of the inner tabs. */
  isFocus: boolean
  /** The screen that holds them is in front. */
  isFocused: boolean
}

/** The inner tab "设备菜谱": the devices that carry store recipes. */
export function DeviceRecipeManager({ isFocus, isFocused }: Props) {
  const [deviceAlias, setDeviceAlias] = useState('')
  // Holds text and value together: the button shows `text`, while only `value` goes into the
  // question.
  const [type, setType] = useState<TypeChoice>({ text: translate('全部类型'), value: '' })
  const stores = useStoresInScope()
  // Loads only while this inner tab is current and its screen in front, and after the stores are
  // known. `useMerchantId` is a hook called within the arguments, so this call must not move
  // behind a condition.
  const rows = usePagedList(
    获取店铺设备,
    { productKey: type.value, deviceAlias, merchantId: useMerchantId(), storeIds: stores.data ?? undefined },
    { uniqKey: 'cgid', ready: isFocus && isFocused, needs: [stores] },
  )
  const search = rows.asking(setDeviceAlias)

  // Limits the selector to the account's own store; it is '' for accounts that aren't a store's
  // own.
  const ownStoreId = useOwnStoreId()
  const [isChoosing, setChoosing] = useState(false)
  // The selector closes at once and doesn't wait for the new list.
  const chooseType = (choice: TypeChoice) => {
    setChoosing(false)
    rows.asking(setType)(choice)
  }

  // Read once here and handed to the rows, so they needn't each ask for the right.
  const maySync = useRight(Auth.同步店铺菜谱)
  const { handleUpdateList } = rows
  // The row is found again by `cgid`, not by index, because the list may have changed by the time
  // the setting is read. Only that row is copied; the others keep their identity.
  const renderItem = ({ item }: { item: CookDevice }) => (
    <CookDeviceRow
      device={item}
      maySync={maySync}
      onPress={() => openRecipes(item)}
      onSyncRead={(autoAssign) => handleUpdateList((list) => list.map((row) => (row.cgid === item.cgid ? { ...row, autoAssign } : row)))}
    />
  )

  return (
    <View style={styles.page}>
      <SearchBar placeholder={translate('输入设备名称搜索…')} onSubmitEditing={search} onCancel={() => search('')} style={styles.search} />
      <View style={styles.head}>
        <CountedTitle title={translate('设备列表')} total={rows.total} />
        <TrackedTouchable track={{ eventName: '选择设备' }} hitSlop={8} onPress={() => setChoosing(true)} style={styles.type}>
          <Text numberOfLines={1} style={styles.typeText}>
            {type.text}
          </Text>
          <Icon name="caret-down" size={12} color={SECONDARY_COLOR} />
        </TrackedTouchable>
      </View>
      <DeviceList
        rows={rows}
        renderItem={renderItem}
        keyExtractor={({ cgid }) => cgid}
        emptyText={translate('无设备')}
        ListFooterComponent={null}
        contentContainerStyle={styles.list}
      />
      <DeviceSelector visible={isChoosing} value={type} 店铺={ownStoreId} onCancel={() => setChoosing(false)} onConfirm={chooseType} />
    </View>
  )
}

/**
 * Cooking devices name their id `cgid`, while the device screens read `deviceCgid`, so the model
 * gets both. The store goes along as a route parameter, since `DeviceRecipe` loads that store's
 * recipe groups with it.
 */
function openRecipes(device: CookDevice) {
  dispatch({ type: 'runAccredit/updateState', payload: { currentDevice: { ...device, deviceCgid: device.cgid } } })
  navigate('DeviceRecipe', { cgid: device.cgid, storeId: device.bindStoreId })
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  search: { paddingVertical: 8, paddingHorizontal: 12, backgroundColor: '#fff' },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  type: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4, paddingTop: 10, paddingRight: 16 },
  typeText: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 13 },
  list: { paddingBottom: 10 },
})
