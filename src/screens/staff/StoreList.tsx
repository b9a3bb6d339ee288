/*
 * Shows the merchant's stores page by page, narrowed by an organisation and a name. Unlike a
 * search in memory, each change of either filter asks the server again: the state makes a `query`,
 * its JSON text tells whether it changed, and an effect then refreshes the list. The same refresh
 * runs when another screen announces an edited store on the `EventBus`. The organisation tree
 * comes from the shared store and the regions from a load of their own, so the list doesn't wait
 * for the regions.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Authorization } from '@/components/Authorization'
import { Button } from '@/components/Button'
import { EmptyView } from '@/components/EmptyView'
import { HighLightText } from '@/components/HighLightText'
import { Icon } from '@/components/Icon'
import { List } from '@/components/List'
import { ListFooter } from '@/components/ListFooter'
import { Text } from '@/components/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL } from '@/components/theme'
import { TrackedTouchable } from '@/components/Tracked'
import { useLoad } from '@/components/useLoad'
import { usePagedList } from '@/components/usePagedList'
import { Auth } from '@/core/auth'
import { EVENT_EDIT_STORE_INFO, EventBus } from '@/core/eventBus'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { OrgSearchBar } from '@/screens/org/OrgSearchBar'
import { OrgSelectorBar } from '@/screens/org/OrgSelectorBar'
import { StoreLogo } from '@/screens/org/StoreLogo'
import { type MerchantStore, queryStoreList } from '@/services/merchants'
import { useStore } from '@/store/useStore'

import { loadRegions, regionName } from './regions'

/** The merchant's stores, of all organisations or of one. */
export function StoreList() {
  const { appTreeHandler: tree, orgTreeStatus } = useStore(({ org }) => org)
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId) ?? ''
  const { data: regions } = useLoad(loadRegions)
  const { bottom } = useSafeAreaInsets()
  // Empty means all organisations.
  const [org, setOrg] = useState('')
  const [keyword, setKeyword] = useState('')

  // Empty filters become undefined and so vanish from the JSON text below: no organisation and the
  // keyword "tea" give {"nameLike":"tea"}. A chosen organisation is sent as the ids that the tree
  // yields for it, not as its own id.
  const query = { storeIds: org ? tree?.查找所有叶子节点(org) : undefined, nameLike: keyword || undefined }
  // `sendOnInit` is off because the effect below sends the first request on mount, with the query;
  // otherwise there would be two.
  const stores = usePagedList(queryStoreList, { initParams: { merchantId }, size: 50, initPage: 0, uniqKey: 'storeId', sendOnInit: false })
  // An effect event sees the `query` of the latest render, though no effect lists it as a
  // dependency. The subscription below is made once and still refreshes with the current filters.
  // It may only be called from effects.
  const load = useEffectEvent(() => void stores.handleRefresh(query))
  // A new tree may say otherwise which stores belong to the organisation.
  const asked = JSON.stringify(query)
  // `query` is a new object on each render and as a dependency would load each time; the text
  // changes only with the content. `void` in `load` makes this effect return undefined, so React
  // sees no cleanup.
  useEffect(() => load(), [asked])
  // The result of `subscribe` is returned to React as the cleanup for when the screen goes.
  useEffect(() => EventBus.subscribe(EVENT_EDIT_STORE_INFO, () => load()), [])

  // The selector shows as loading only while there is no tree at all, so fetching it again leaves
  // the old one usable. The empty view checks for an error first, then for data, and takes neither
  // to mean loading. The footer adds the bottom inset to its own padding: an inset of 34 gives 44.
  // A new store starts under the chosen organisation, or under none when all are shown.
  return (
    <View style={styles.page}>
      <OrgSelectorBar
        treeHandler={tree}
        loading={orgTreeStatus === 'loading' && !tree}
        onReload={() => void dispatch({ type: 'org/getOrgMaps' })}
        value={org}
        onChange={setOrg}
        hideLeaf
        allowSelectAll
        allTitle={translate('全部组织')}
      />
      <View style={styles.search}>
        <OrgSearchBar placeholder={translate('输入门店名称搜索…')} keyword={keyword} onSearch={setKeyword} />
      </View>
      <List
        {...stores.listBinding}
        data={stores.list}
        keyExtractor={({ storeId }) => storeId}
        renderItem={({ item }) => <StoreRow store={item} region={regionName(regions, item)} keyword={keyword} />}
        ListEmptyComponent={
          <EmptyView
            type={stores.hasError ? 'reload' : stores.data ? 'empty' : 'loading'}
            emptyText={translate('无门店')}
            onReloadPress={() => void stores.handleRefresh()}
          />
        }
        ListFooterComponent={<ListFooter {...stores} />}
      />
      <Authorization auth={Auth.门店管理添加门店}>
        <View style={[styles.footer, { paddingBottom: 10 + bottom }]}>
          <Button
            type="linearGradient"
            title={translate('添加门店')}
            onPress={() => navigate('StoreEdit', { parentOrgId: org || undefined })}
          />
        </View>
      </Authorization>
    </View>
  )
}

/**
 * Region and address are joined by a space after empty ones are dropped, so the region "North"
 * without an address gives "North" and no trailing space.
 */
const StoreRow = ({ store, region, keyword }: { store: MerchantStore; region: string; keyword: string }) => (
  <TrackedTouchable onPress={() => navigate('StoreDetail', { storeId: store.storeId })} style={styles.row}>
    <StoreLogo logo={store.storeLogo} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.name}>
        <HighLightText text={store.storeName} keyword={keyword} highLightStyle={styles.keyword} />
      </Text>
      <Text numberOfLines={1} style={styles.address}>
        {[region, store.storeAddress].filter(Boolean).join(' ')}
      </Text>
    </View>
    <Icon name="chevron-right" size={14} color="#A9B4C0" />
  </TrackedTouchable>
)

/**
 * The texts of a row take 20 + 4 + 16 = 40 of its fixed height of 68, which is why each is held to
 * one line.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  search: { paddingVertical: 8, paddingHorizontal: 16 },
  row: {
    flexDirection: 'row',
    height: 68,
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  texts: { flex: 1, gap: 4 },
  name: { color: '#2C2F34', fontSize: 15, lineHeight: 20 },
  keyword: { color: ACCENT_COLOR },
  address: { color: '#7B8794', fontSize: 12, lineHeight: 16 },
  footer: { paddingTop: 10, paddingHorizontal: 16, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
})
