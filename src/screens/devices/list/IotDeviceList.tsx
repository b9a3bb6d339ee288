/*
 * Shows the searchable, paged list of devices under a head with search, the button for adding, the
 * record shortcuts, the tabs of both kinds and the filter button. The kind and the product filter
 * belong to the parent and come in as props, while the search text is kept here; together they
 * form the question that `useDevices` asks. Opening a row leaves the device in the `runAccredit`
 * model and its index in `Storage`, where the detail and the returning list pick them up.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon } from '@/components/basics/Icon'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, BORDER2_COLOR, DIVIDER_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { IconButton } from '@/components/buttons/IconButton'
import { FilterButton } from '@/components/filters/FilterButton'
import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { UnderlinedTab } from '@/components/page/UnderlinedTab'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { Storage } from '@/core/storage'
import { translate } from '@/i18n/translate'
import type { BusinessCategory, IotDevice } from '@/services/devices'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { stateTextOf } from '../deviceFacts'
import { DeviceList } from '../DeviceList'
import { DeviceRow } from './DeviceRow'
import { EntryGrid } from './EntryGrid'
import { useDevices } from './useDevices'

type Props = {
  kind: BusinessCategory
  /** The first load of the product types has ended. */
  initDevice: boolean
  /**
   * Empty means no filter: the query then leaves the keys out, and the filter button isn't active.
   */
  productKeyList: string[]
  handleChangeType: (kind: BusinessCategory) => void
  onClickFilter: () => void
}

export function IotDeviceList({ kind, initDevice, productKeyList, handleChangeType, onClickFilter }: Props) {
  const isPersonal = useIsPersonalSpace()
  const isInFront = useIsInFront()
  const [search, setSearch] = useState('')
  // Nothing is asked before the product types have loaded or failed, nor while the screen is
  // behind another one.
  const { rows, counts, deviceStateList } = useDevices({ kind, search, productKeyList, isReady: initDevice && isInFront })

  const searchBar = useRef<SearchBarHandle>(null)
  const submit = (typed: string) => {
    // Blank input becomes '', other input keeps its spaces: '  ' gives '', but ' ab ' stays ' ab
    // '.
    const text = typed.trim() && typed
    // Otherwise the box would still hold the blanks although the list is no longer searched.
    if (!text) searchBar.current?.setTextBox('')
    rows.asking(setSearch)(text)
  }

  const open = (device: IotDevice, index: number) => {
    // The detail doesn't know the chosen tab, so the kind travels with the device as `isFront`.
    const currentDevice = { ...device, isFront: kind === 'WEIGH_BUSINESS' }
    // Must come before `navigate`: the route `DeviceDetail` takes no parameters, and its device is
    // read from this model.
    dispatch({ type: 'runAccredit/updateState', payload: { currentDevice, deviceStateList } })
    // On return `useDevices` takes this index once and refreshes the balance of that row. A failed
    // write costs only that refresh, so it is neither awaited nor reported.
    Storage.set('leaveIndex', index).catch(() => {})
    navigate('DeviceDetail')
  }
  const renderItem = ({ item, index }: { item: IotDevice; index: number }) => (
    <DeviceRow device={item} index={index} stateText={stateTextOf(item, deviceStateList)} showsStore={!isPersonal} onPress={open} />
  )

  // The current tab's count is the total of the list itself, so search and filter change it; the
  // other tab's count ignores both. It is `undefined` until known.
  const tab = (own: BusinessCategory, title: string) => (
    <UnderlinedTab title={translate(title)} count={counts[own]} isCurrent={own === kind} onPress={() => handleChangeType(own)} />
  )
  return (
    <>
      <View style={styles.head}>
        <View style={styles.top}>
          <SearchBar
            ref={searchBar}
            hideCancel
            placeholder={translate('输入设备别名搜索')}
            onSubmitEditing={submit}
            style={styles.search}
          />
          <Authorization auth={Auth.添加设备}>
            <IconButton
              title={translate('添加设备')}
              cusIcon={<Icon name="plus" size={12} color={ACCENT_COLOR} />}
              titleColor={ACCENT_COLOR}
              onPress={() => navigate('PickProduct')}
              style={styles.add}
            />
          </Authorization>
        </View>
        <EntryGrid />
        <View style={styles.bar}>
          <View role="tablist" style={styles.kinds}>
            {tab('COOK_BUSINESS', '后厨设备（简）')}
            {!isPersonal && <View style={styles.separator} />}
            {!isPersonal && tab('WEIGH_BUSINESS', '前厅设备（简）')}
          </View>
          <FilterButton isActive={productKeyList.length > 0} onPress={onClickFilter} />
        </View>
      </View>
      <DeviceList rows={rows} renderItem={renderItem} keyExtractor={cgidOf} emptyText={translate('暂无设备')} />
    </>
  )
}

/**
 * Stands outside the component, so the list gets the same function on each render.
 */
const cgidOf = ({ deviceCgid }: IotDevice) => deviceCgid

const styles = StyleSheet.create({
  head: { backgroundColor: '#fff' },
  top: { flexDirection: 'row', gap: 8, marginHorizontal: 12, marginVertical: 4 },
  search: { flex: 1 },
  add: { maxWidth: '42%', height: 40, paddingHorizontal: 12, borderWidth: 0, borderRadius: 20, backgroundColor: ACCENT_TINT_COLOR },
  bar: { flexDirection: 'row', alignItems: 'center', borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  kinds: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 4 },
  separator: { width: 1, height: 14, backgroundColor: DIVIDER_COLOR },
})
