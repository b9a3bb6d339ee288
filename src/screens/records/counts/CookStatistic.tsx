/*
 * Shows a merchant's cooking counts, with three recent windows on top and the stores' counts in a
 * chosen date range below. The chosen organisation node is turned into store ids by
 * useStoresInScope, and both loads wait for these. The windows cover all the stores in scope,
 * while the list can be narrowed further to the one store picked in the drawer. Pressing a store
 * opens its own statistics with the same date range.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, SECONDARY_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { FilterButton } from '@/components/filters/FilterButton'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { LoadingCover } from '@/components/popups/PageLoadingView'
import { dayjs } from '@/core/dates'
import { navigate } from '@/core/navigation'
import { dateRangePicker } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { getLimitedStoreNoAddress, type StoreRow } from '@/services/authorisation'
import { getMerchantCookList, getMerchantCookStatistic, type StoreCookCount } from '@/services/cookRecords'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'
import { useStoresInScope } from '@/store/useStoresInScope'

import { Count, CountRow, RowDivider } from '../CountRow'
import { spanText } from '../shared/figures'
import { loadWindowCounts, RecentCounts, SectionTitle, useToday, type WindowCounts } from './RecentCounts'
import { StoreDrawer } from './StoreDrawer'

/**
 * `today` is not read here. It is among the arguments so that they differ on a new day, which has
 * the counts loaded anew.
 */
const loadCounts = ({ merchantId, storeIds }: { merchantId: string; storeIds: string[]; today: number }) =>
  loadWindowCounts((timeList) => getMerchantCookStatistic({ merchantId, storeIds, timeList }))

/** How many runs there were lately, and in a range at each store. */
export function CookStatistic() {
  const merchantId = useMerchantId()
  const isPersonal = useIsPersonalSpace()
  const { appTreeHandler: tree, orgTreeStatus } = useStore(({ org }) => org)
  // Held in state so that the same object lasts as long as the screen, because `hasChosen`
  // compares by identity. For a screen opened on 10 May at 14:00 the range runs from 1 May 00:00
  // to 10 May 14:00, and its end does not move on with the clock.
  const [monthSoFar] = useState(() => ({ from: dayjs().startOf('month').valueOf(), to: Date.now() }))
  const [span, setSpan] = useState(monthSoFar)
  // The empty text means that nothing is chosen, both here and for `storeId`: it gives an empty
  // list of keys below.
  const [orgKey, setOrgKey] = useState('')
  const [storeId, setStoreId] = useState('')
  // The windows are kept with the scope they were counted for. With day T and stores a and b the
  // scope is "T,a,b"; once c joins, the texts differ and the header gets undefined until counts
  // for the new scope arrive.
  const [counted, setCounted] = useState<{ scope: string; windows: WindowCounts }>()

  const inScope = useStoresInScope({ keys: orgKey ? [orgKey] : [] })
  const storeIds = inScope.data ?? []
  // The store of the drawer narrows the rows only.
  const listedIds = storeId ? storeIds.filter((id) => id === storeId) : storeIds
  // Both loads wait for a merchant and for the stores in scope. Without this, the empty `storeIds`
  // that stands in for absent data would be taken for a real scope.
  const waiting = { ready: merchantId !== '', needs: [inScope] }
  const today = useToday()
  // An answer without windows leaves the counts of the same stores and day as they are.
  const scope = [today, ...storeIds].join()
  const onData = (windows: WindowCounts | null) => windows && setCounted({ scope, windows })
  const counts = useLoad(loadCounts, { merchantId, storeIds, today }, { ...waiting, onData })
  // Takes `listedIds` and the range, unlike the counts above, which know neither the drawer's
  // store nor the range.
  const stores = useLoad(getMerchantCookList, { merchantId, storeIds: listedIds, ...span }, waiting)

  const chooseSpan = () =>
    dateRangePicker({
      // A confirmed range is a new object, so `hasChosen` turns true even when its dates equal
      // those of the month so far.
      onConfirm(begin, end) {
        setSpan({ from: begin.valueOf(), to: end.valueOf() })
        void stores.reload()
      },
    })
  // Gets the empty text when all stores are chosen. Confirming the same store again changes no
  // state, so in that case it is the explicit reloads that fetch anew.
  const applyStore = (chosen: string) => {
    setStoreId(chosen)
    void counts.reload()
    void stores.reload()
  }
  // The range goes along, so the next screen covers the same days as the row that was pressed. A
  // missing name becomes the empty text, for which that screen sets no title.
  const openStore = (store: StoreCookCount) =>
    navigate('StoreStatistic', { storeId: store.storeId, storeName: store.storeName ?? '', dateFrom: span.from, dateTo: span.to })
  // A pull loads the list in any case, but the counts only after a failure; counts that have
  // loaded are left as they are.
  const refresh = () => {
    if (counts.failed) void counts.reload()
    void stores.reload()
  }
  // `span` is compared by identity with the initial object, not by its dates.
  const hasChosen = span !== monthSoFar || Boolean(orgKey || storeId)
  // The cover is for loads that follow a choice and have no rows to show yet. During the very
  // first load the empty view shows the state instead, and when data is there the list's own
  // refresh indicator does. While covered, the empty view is left out so that the two do not
  // overlap.
  const isCovered = hasChosen && stores.loading && !stores.data

  return (
    <Page>
      <RecentCounts
        title={translate('统计概况')}
        counts={counted?.scope === scope ? counted.windows : undefined}
        // When both have failed, the list's own retry loads both.
        onRetry={counts.failed && !stores.failed ? counts.reload : undefined}
      />
      <View style={styles.stores}>
        <SectionTitle icon="clock" title={translate('日统计')} />
        <View style={styles.filters}>
          <TrackedTouchable onPress={chooseSpan} style={styles.span}>
            <Text style={styles.spanText}>{spanText(span)}</Text>
            <Icon name="caret-down" size={12} color={SLATE_COLOR} />
          </TrackedTouchable>
          {!isPersonal && <StoreFilter isActive={Boolean(storeId)} onApply={applyStore} />}
        </View>
        {!isPersonal && (
          <OrgSelectorBar
            treeHandler={tree}
            loading={orgTreeStatus === 'loading' && !tree}
            onReload={() => void dispatch({ type: 'org/getOrgMaps' })}
            value={orgKey}
            onChange={setOrgKey}
            hideLeaf
            canSelectDisabled
            allowSelectAll={tree && !tree.whole}
            allTitle={translate('全部门店')}
          />
        )}
        <List
          data={stores.data?.storeStatistic ?? []}
          keyExtractor={(store) => store.storeId}
          renderItem={({ item }) => (
            <TrackedTouchable onPress={() => openStore(item)}>
              <CountRow name={item.storeName} count={item.cookTimes ?? 0}>
                <Icon name="chevron-right" size={12} color={CHEVRON_COLOR} />
              </CountRow>
            </TrackedTouchable>
          )}
          ListHeaderComponent={
            stores.data === undefined ? null : (
              <Text style={styles.total}>
                {translate('烹饪次数: ')}
                <Count count={stores.data?.totalCookTimes ?? 0} />
              </Text>
            )
          }
          ListEmptyComponent={isCovered ? null : <EmptyView type={stores.emptyType} onReloadPress={refresh} />}
          ItemSeparatorComponent={RowDivider}
          refreshing={stores.loading && Boolean(stores.data)}
          onRefresh={refresh}
          contentContainerStyle={styles.rows}
        />
        {isCovered && <LoadingCover />}
      </View>
    </Page>
  )
}

/** The stores are asked for when the drawer is first wanted. */
function StoreFilter({ isActive, onApply }: { isActive: boolean; onApply: (storeId: string) => void }) {
  // Undefined means not yet asked. An empty array is an answer too and is truthy, so a merchant
  // without stores is not asked about again.
  const [stores, setStores] = useState<StoreRow[]>()
  const [isOpen, setOpen] = useState(false)
  const { run } = useAction({ cover: 'page' })
  // Opens at once when the stores are known. Otherwise they are fetched first, and the drawer
  // opens only if `run` gives a truthy result, so it stays shut when that is not so and the next
  // press asks again.
  const open = async () => {
    if (stores || (await run(async (wait) => setStores((await wait(getLimitedStoreNoAddress())) ?? [])))) setOpen(true)
  }
  // Closes the drawer before passing the choice on. Cancelling closes it as well, but leaves the
  // applied store untouched.
  const apply = (storeId: string) => {
    setOpen(false)
    onApply(storeId)
  }
  return (
    <>
      <FilterButton isActive={isActive} onPress={open} />
      <StoreDrawer show={isOpen} stores={stores ?? []} onOk={apply} onCancel={() => setOpen(false)} />
    </>
  )
}

const styles = StyleSheet.create({
  stores: { flex: 1, marginTop: 10, backgroundColor: '#fff' },
  filters: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingLeft: 16, paddingRight: 4 },
  span: { flexDirection: 'row', height: 44, alignItems: 'center', gap: 6 },
  spanText: { color: TEXT_COLOR, fontSize: 14, fontWeight: '500' },
  rows: { paddingHorizontal: 16 },
  total: { paddingVertical: 8, color: SECONDARY_COLOR, fontSize: 13, textAlign: 'right' },
})
