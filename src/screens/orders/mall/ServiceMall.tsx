/*
 * Shows the goods on sale in three tabs that differ only in the goods types they ask the server
 * for. The base info is loaded once above the tabs and handed to each of them, while a tab keeps
 * its own paged list, typed quantities and selected pack. Tabs that sell by runs put a card with
 * the base info over the list. The rows below are duration cards or pack groups, depending on
 * packageType.
 */
import { useState } from 'react'

import { useOnReturn } from '@/components/hooks/useIsInFront'
import { type Loaded, useLoad } from '@/components/hooks/useLoad'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { renderTabBar } from '@/components/page/renderTabBar'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import {
  getGoodsBaseInfo,
  getRunServerGoodsList,
  type GoodsBaseInfo,
  GoodsType,
  type RunPack,
  type RunServerGoods,
} from '@/services/orders'

import { CardList } from '../CardList'
import { DurationCard, PackGroupCard, PerRunCard } from './GoodsCards'

/**
 * The titles are kept in Chinese and go through translate on render, not when the module loads.
 */
const tabs = [
  { key: 'all', title: '全部', goodsTypes: [GoodsType.ByRuns, GoodsType.ByDuration] },
  { key: 'time', title: '按时长计费', goodsTypes: [GoodsType.ByDuration] },
  { key: 'count', title: '按次数计费', goodsTypes: [GoodsType.ByRuns] },
]

export function ServiceMall() {
  const [index, setIndex] = useState(0)
  const base = useLoad(getGoodsBaseInfo, undefined, { onReturn: true, tell: 'top', fallback: translate('获取数据失败') })
  return (
    <Page>
      <TabView
        navigationState={{ index, routes: tabs.map((tab) => ({ ...tab, title: translate(tab.title) })) }}
        onIndexChange={setIndex}
        renderTabBar={renderTabBar}
        renderScene={({ route }) => <GoodsTab goodsTypes={route.goodsTypes} base={base} />}
      />
    </Page>
  )
}

function GoodsTab({ goodsTypes, base }: { goodsTypes: number[]; base: Loaded<GoodsBaseInfo | null> }) {
  const rows = usePagedList(getRunServerGoodsList, { goodsTypes }, { uniqKey: 'goodsId' })
  useOnReturn(rows.listBinding.onRefresh)
  // Holds the typed text by goodsId, so an emptied field can stay empty; only goods without an
  // entry show "1".
  const [quantities, setQuantities] = useState<Record<string, string>>({})
  // One selection for the whole tab: choosing a pack in one group replaces the choice made in
  // another.
  const [selectedPkg, setSelectedPkg] = useState<RunPack>()
  const sellsRuns = goodsTypes.includes(GoodsType.ByRuns)

  const renderItem = ({ item }: { item: RunServerGoods }) =>
    item.packageType === 0 ? (
      <DurationCard
        goods={item}
        times={quantities[item.goodsId] ?? '1'}
        onChange={(times) => setQuantities({ ...quantities, [item.goodsId]: times })}
      />
    ) : (
      <PackGroupCard group={item} selectedPkg={selectedPkg} onSelect={setSelectedPkg} />
    )
  // A failed load comes first. Otherwise tabs with the per-run card get no text, since that card
  // already fills the page, and only the duration tab says that there is nothing on offer.
  const emptyText = rows.hasError ? translate('数据加载失败,点击重新获取') : sellsRuns ? '' : translate('暂无套餐')

  return (
    <CardList
      rows={rows}
      refreshing={false}
      keyExtractor={({ goodsId }) => goodsId}
      renderItem={renderItem}
      ListHeaderComponent={sellsRuns ? <PerRunCard base={base} /> : null}
      ListEmptyComponent={
        <EmptyView type={rows.loading ? 'loading' : 'reload'} reloadText={emptyText} onReloadPress={rows.listBinding.onRefresh} />
      }
    />
  )
}
