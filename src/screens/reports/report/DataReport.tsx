/*
 * Shows one report: its totals, then details by tab, as cards or as a chart, for stores that the
 * user can change. DataReport holds the choices, and turns the chosen scope into store ids. With
 * the merchant and the period from the route, these form the `report` that the totals, the details
 * and the export share, so the three tell of the same stores and dates. ReportBody lays out the
 * results and keeps nothing but the scroll state.
 */
import { type ReactElement, useRef, useState } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { List } from '@/components/lists/List'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { navigate, type ScreenProps } from '@/core/navigation'
import { getState } from '@/core/state'
import { asIs, translate } from '@/i18n/translate'
import { PageOrgTop } from '@/screens/org/shared/PageOrgTop'
import { type DetailTab, queryDataReportDetail, type ViewMode } from '@/services/reports'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'
import { useStoresInScope } from '@/store/useStoresInScope'

import { buildReportExportFileName } from '../export/exportTarget'
import { toPeriodName } from '../periods'
import { DataReportListStickyHeader } from './DataReportListStickyHeader'
import { DetailChart } from './DetailChart'
import { defaultSorts, detailMetricConfig } from './metrics'
import { initialScope } from './reportScope'
import { ReportTotals } from './ReportTotals'
import { StoreCard } from './StoreCard'
import { useDataReportListData } from './useDataReportListData'

/** One weekly or monthly report, for any choice of stores. */
export function DataReport({ route }: ScreenProps<'DataReport'>) {
  const { reportId, reportType, startDate, endDate, displayTime, ...given } = route.params ?? {}
  const merchantId = useMerchantId()
  const tree = useStore(({ org }) => org.appTreeHandler)
  // The initial scope is worked out once per mount, so later changes to the org state don't undo
  // what the user has chosen.
  const [scope, setScope] = useState(() => initialScope(given, getState().org!))
  const [detailTab, setDetailTab] = useState<DetailTab>('store')
  // Each tab keeps its own mode, and one without an entry shows cards: switching `store` to its
  // chart leaves `energy` as it was.
  const [viewModes, setViewModes] = useState<Partial<Record<DetailTab, ViewMode>>>({})
  const [sorts, setSorts] = useState(defaultSorts)

  const viewMode = viewModes[detailTab] ?? 'card'
  const stores = useStoresInScope(scope)
  const storeIds = stores.data ?? []
  const report = { merchantId, storeIds, reportType, startDate, endDate }
  // Both loads name `stores` as a need, because `storeIds` is also an empty list while the stores
  // aren't known yet. The details ask for a report type on top of this; the totals don't.
  const waiting = { ready: Boolean(merchantId && reportId), needs: [stores] }
  const totals = useLoad(queryDataReportDetail, report, { ...waiting, fallback: translate('获取报告失败') })
  useLoadingToast(totals.loading, translate('加载中...'))
  const details = useDataReportListData(
    { ...report, ...sorts[detailTab], detailTab, viewMode },
    { ...waiting, ready: waiting.ready && Boolean(reportType) },
  )

  const reportTitle = toPeriodName(reportType)
  // The file name is built from the title and the period, for example "月数据报告(2025/03月)". An empty
  // display time falls back to a general word, as a missing one does.
  const handleExport = () => {
    const periodText = displayTime || translate('数据报告')
    const fileName = buildReportExportFileName(`${reportTitle}(${periodText})`)
    navigate('ReportExport', { ...report, reportId, fileName, periodText, reportTitle })
  }
  // The reloads are asked for on every confirmation, also when the same stores are chosen again
  // and the question stays the same. `stores` is the picked list here, not the load result of that
  // name outside.
  const chooseScope = (keys: string[], stores: string[]) => {
    setScope({ keys, stores })
    void totals.reload()
    void details.reload()
  }

  // The menu waits for the store ids because the export takes them along. Without keys in the
  // scope, the picker gets an empty store list and, instead, the keys of the tree's entries that
  // have `accountAuth`.
  const header = (
    <View style={styles.header}>
      <CustomHeader title={reportTitle} subtitle={displayTime && asIs(displayTime)} height={44}>
        {stores.data && <ReportMoreMenu onExport={handleExport} />}
      </CustomHeader>
      <PageOrgTop
        keys={scope.keys}
        stores={scope.keys.length ? storeIds : []}
        modalKeys={scope.keys.length ? undefined : tree?.dataSource.flatMap(({ key, accountAuth }) => (accountAuth ? [key] : []))}
        treeHandler={tree}
        门店子账号={false}
        onConfirm={chooseScope}
      />
    </View>
  )
  // ReportBody can show this element twice, in the scrolled content and pinned above it. Tab, mode
  // and sort live up here, so both places agree.
  const detailHeader = (
    <DataReportListStickyHeader
      detailTab={detailTab}
      viewMode={viewMode}
      sort={sorts[detailTab]}
      onChangeTab={setDetailTab}
      onToggleViewMode={() => setViewModes({ ...viewModes, [detailTab]: viewMode === 'card' ? 'chart' : 'card' })}
      onApplySort={(sort) => setSorts({ ...sorts, [detailTab]: sort })}
    />
  )
  // The key makes a new ReportBody for each tab and mode. Without it, the pinned state of a
  // scrolled list would carry over to a new one that starts at its top.
  return (
    <Page header={header}>
      <ReportBody
        key={`${detailTab}/${viewMode}`}
        totals={
          <ReportTotals totals={totals.data} isMonthly={reportType === 'month'} onRetry={totals.failed ? totals.reload : undefined} />
        }
        detailHeader={detailHeader}
        {...{ detailTab, viewMode, details }}
      />
    </Page>
  )
}

const ReportMoreMenu = ({ onExport }: { onExport: () => void }) => (
  <PopoverProvider
    accessibilityLabel={translate('更多')}
    buttons={[{ title: translate('导出数据'), customIcon: <Icon name="download" size={16} />, onPress: onExport }]}
    hitSlop={0}
    style={styles.more}
  >
    <IconFont name="more" size={22} />
  </PopoverProvider>
)

type BodyProps = {
  totals: ReactElement
  detailHeader: ReactElement
  detailTab: DetailTab
  viewMode: ViewMode
  details: ReturnType<typeof useDataReportListData>
}

/** What scrolls: the totals, then the details under a header that stays in view. */
function ReportBody({ totals, detailHeader, detailTab, viewMode, details: { rows, energy, emptyType, reload } }: BodyProps) {
  const [isPinned, setPinned] = useState(false)
  // Until the totals are laid out no offset can reach Infinity, so the header isn't pinned too
  // early. A ref is enough, as the height is read on scroll and not drawn.
  const totalsHeight = useRef(Infinity)
  // With totals 300 high, the header is pinned from offset 300 on, just where its scrolled place
  // meets the top edge, and let go below that.
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setPinned(nativeEvent.contentOffset.y >= totalsHeight.current)

  // The totals are measured without the header: it follows them directly, so their height is its
  // own offset.
  const top = (
    <>
      <View onLayout={({ nativeEvent }) => (totalsHeight.current = nativeEvent.layout.height)}>{totals}</View>
      {detailHeader}
    </>
  )
  const empty = <EmptyView type={emptyType} onReloadPress={reload} style={styles.empty} />
  // Just the cards use these metrics. The `recipe` tab takes the scroll view in card mode too, and
  // so never reaches them.
  const metrics = detailMetricConfig[detailTab]
  // Charts hold lists of their own, which couldn't scroll inside another list.
  const page =
    viewMode === 'chart' || detailTab === 'recipe' ? (
      <ScrollView onScroll={onScroll} scrollEventThrottle={16}>
        {top}
        {rows.length || energy.dayEnergyList.length ? <DetailChart detailTab={detailTab} rows={rows} energy={energy} /> : empty}
      </ScrollView>
    ) : (
      <List
        data={rows}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item }) => <StoreCard row={item} metrics={metrics} />}
        ListHeaderComponent={top}
        ListEmptyComponent={empty}
        onScroll={onScroll}
        contentContainerStyle={styles.cards}
      />
    )
  // The pinned header is a second one laid over the content. The scrolled one stays in place, so
  // the content doesn't jump when pinning begins or ends.
  return (
    <>
      {page}
      {isPinned && <View style={styles.pinned}>{detailHeader}</View>}
    </>
  )
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  more: { justifyContent: 'center', paddingHorizontal: 16 },
  cards: { paddingBottom: 12 },
  empty: { minHeight: 260 },
  pinned: { position: 'absolute', top: 0, left: 0, right: 0 },
})
