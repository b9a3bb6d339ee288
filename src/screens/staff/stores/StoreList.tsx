/*
 * Lists the merchant's stores page by page, narrowed by an organisation and by a part of the name.
 * Both filters are local state from which the query is built on each render; their setters are
 * passed through stores.asking, so the paged list has a part in each change of filter. A row opens
 * StoreDetail, and the footer opens StoreEdit for a new store.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { HighLightText } from '@/components/basics/HighLightText'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { OrgSearchBar } from '@/components/forms/OrgSearchBar'
import { useLoad } from '@/components/hooks/useLoad'
import { useNews } from '@/components/hooks/useNews'
import { useRight } from '@/components/hooks/useRight'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { EVENT_EDIT_STORE_INFO } from '@/core/eventBus'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { StoreListRow } from '@/screens/org/shared/StoreListRow'
import { queryStoreList } from '@/services/merchants'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { loadRegions, regionName } from './regions'

/** The merchant's stores, of all organisations or of one. */
export function StoreList() {
  // During a reload the old tree is still usable, so the selector shows itself as loading only
  // while there is no tree at all.
  const { appTreeHandler: tree, orgTreeStatus } = useStore(({ org }) => org)
  const merchantId = useMerchantId()
  // The list doesn't wait for these. Until they arrive, a store in China shows its storeAddress
  // alone; the empty region is filtered out, so no stray space stands before it.
  const { data: regions } = useLoad(loadRegions)
  const mayAdd = useRight(Auth.门店管理添加门店)
  // Empty stands for all organisations. One that is picked is also proposed as the parent of a
  // store added from here.
  const [org, setOrg] = useState('')
  const [keyword, setKeyword] = useState('')

  // The organisation is sent as the ids of the leaves below it. With none picked, storeIds is
  // undefined and doesn't narrow the query, and an empty keyword is likewise left undefined.
  const query = { merchantId, storeIds: org ? tree?.查找所有叶子节点(org) : undefined, nameLike: keyword || undefined }
  const stores = usePagedList(queryStoreList, query, { size: 50, initPage: 0, uniqKey: 'storeId' })
  // tellOfStores publishes this after a store is saved or deleted, so the list is fresh when the
  // user comes back to it.
  useNews(EVENT_EDIT_STORE_INFO, () => void stores.handleRefresh())

  return (
    <Page
      background="#fff"
      footer={
        mayAdd && (
          <Button
            type="linearGradient"
            title={translate('添加门店')}
            onPress={() => navigate('StoreEdit', { parentOrgId: org || undefined })}
          />
        )
      }
    >
      <OrgSelectorBar
        treeHandler={tree}
        loading={orgTreeStatus === 'loading' && !tree}
        onReload={() => void dispatch({ type: 'org/getOrgMaps' })}
        value={org}
        onChange={stores.asking(setOrg)}
        canSelectDisabled
        hideLeaf
        allowSelectAll
        allTitle={translate('全部组织')}
      />
      <View style={styles.search}>
        <OrgSearchBar placeholder={translate('输入门店名称搜索…')} keyword={keyword} onSearch={stores.asking(setKeyword)} />
      </View>
      <PagedList
        rows={stores}
        emptyText={translate('无门店')}
        keyExtractor={({ storeId }) => storeId}
        renderItem={({ item }) => (
          <StoreListRow
            logo={item.storeLogo}
            name={<HighLightText text={item.storeName} keyword={keyword} highLightStyle={styles.keyword} />}
            address={[regionName(regions, item), item.storeAddress].filter(Boolean).join(' ')}
            onPress={() => navigate('StoreDetail', { storeId: item.storeId })}
          />
        )}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  search: { paddingVertical: 8, paddingHorizontal: 16 },
  keyword: { color: ACCENT_COLOR },
})
