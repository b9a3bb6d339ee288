/*
 * Shows the counts of one store, with the recent windows on top and two tabs below that list the
 * range by recipe and by day. Store and range come from the route and cannot be changed here. The
 * three loads form a chain of counts, recipes and days, so the state of the last one speaks for
 * the whole screen. Both tabs share one row shape and one list layout.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import { LoadingCover } from '@/components/popups/PageLoadingView'
import { dayText } from '@/core/dates'
import type { ScreenProps } from '@/core/navigation'
import { asIs, translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { getStoreCookList, getStoreCookListOfDate, getStoreCookStatistic } from '@/services/cookRecords'

import { CountRow, RowDivider } from '../CountRow'
import { spanText } from '../shared/figures'
import { LineTabs } from '../shared/TabRows'
import { loadWindowCounts, RecentCounts, useToday } from './RecentCounts'

/**
 * The keys act as the routes of TabView, as the values of LineTabs and as the switch in `rowsOf`,
 * which takes whatever is not 'recipes' for the days.
 */
const pages = [
  { key: 'recipes', label: '菜谱统计' },
  { key: 'days', label: '日统计-日期' },
]

/**
 * The request needs just the store; `today` is there to make the arguments differ from one day to
 * the next.
 */
const loadCounts = ({ storeId }: { storeId: string; today: number }) =>
  loadWindowCounts((timeList) => getStoreCookStatistic({ storeId, timeList }))

/** How many runs one store had lately, and in a range by recipe and by day. */
export function StoreStatistic({ route }: ScreenProps<'StoreStatistic'>) {
  const { storeId, storeName, dateFrom: from, dateTo: to } = route.params
  // An empty name gives undefined instead of an empty title.
  useTitle(storeName ? asIs(storeName) : undefined)
  const [index, setIndex] = useState(0)

  // Each waits for the one before it, and none follows a failure.
  const counts = useLoad(loadCounts, { storeId, today: useToday() })
  const recipes = useLoad(getStoreCookList, { storeId, from, to }, { needs: [counts] })
  const days = useLoad(getStoreCookListOfDate, { storeId, from, to }, { needs: [recipes] })

  // Brings both answers into one shape, keyed by recipe id or by date, so that a single list can
  // draw either. It gives undefined while the load has no data, which the list replaces with an
  // empty array.
  const rowsOf = (page: string) =>
    page === 'recipes'
      ? recipes.data?.map(({ recipeId, recipeName, cookTimes }) => ({ key: recipeId, name: recipeName, cookTimes }))
      : days.data?.map(({ eventDate, cookTimes }) => ({ key: eventDate, name: dayText(eventDate), cookTimes }))
  // `index` is the only state of the tabs: a press here is turned from key to index, and TabView
  // reports its changes through the same setter. The keys come from `pages`, so the lookup finds
  // one.
  const bar = (
    <View style={styles.bar}>
      <LineTabs tabs={pages} value={pages[index]!.key} onChange={(key) => setIndex(pages.findIndex((page) => page.key === key))} />
      <Text style={styles.span}>{spanText({ from, to })}</Text>
    </View>
  )
  // The empty view, its retry and the cover follow `days` on both tabs, even on the recipe tab,
  // because it ends the chain. While it loads, the cover stands in and the empty view is left out.
  return (
    <Page>
      <RecentCounts
        title={translate('门店统计概况')}
        counts={counts.data}
        // While the list has no rows, it offers the retry itself.
        onRetry={counts.failed && days.data ? counts.reload : undefined}
      />
      <TabView
        navigationState={{ index, routes: pages }}
        onIndexChange={setIndex}
        renderTabBar={() => bar}
        renderScene={({ route: page }) => (
          <List<{ key: string | number; name?: string | null; cookTimes?: number | null }>
            data={rowsOf(page.key) ?? []}
            keyExtractor={({ key }) => String(key)}
            renderItem={({ item }) => <CountRow name={item.name} count={item.cookTimes ?? 0} />}
            ItemSeparatorComponent={RowDivider}
            ListEmptyComponent={
              days.loading ? null : <EmptyView type={days.emptyType} emptyText={translate('无数据')} onReloadPress={days.reload} />
            }
            style={styles.list}
            contentContainerStyle={styles.rows}
          />
        )}
      />
      {days.loading && <LoadingCover />}
    </Page>
  )
}

/**
 * The bar wraps, so the range moves below the tabs when both do not fit on one line.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 16,
  },
  span: { color: HINT_COLOR, fontSize: 12 },
  list: { backgroundColor: '#fff' },
  rows: { paddingHorizontal: 16 },
})
