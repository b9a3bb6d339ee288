/*
 * Runs a searchable, filtered list whose rows and request are supplied by the screen. One wish
 * object holds all that the user has asked for; changes to it go through refresh, which stores
 * them and reloads the rows. From the wish, the merchant and the stores in scope a query is built,
 * which usePagedList passes to load page by page. The header controls show the same wish, so what
 * they display and what is asked for stay together.
 */
import { type ReactElement, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import { CountedRange } from '@/components/calendar/CountedRange'
import { type DateRange, rangeOrThisMonth } from '@/components/calendar/dateRange'
import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { useLoadingCover } from '@/components/hooks/useLoadingToast'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { ScopeHeader } from '@/screens/org/shared/ScopeHeader'
import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'
import { useMerchantId } from '@/store/useMerchantId'
import { type OrgScope, useStoresInScope } from '@/store/useStoresInScope'

import type { PresetRange } from '../routes'
import { type Chosen, type UpkeepFilter, UpkeepFilterBar, type UpkeepFilterSelection } from './UpkeepFilterBar'

/** What a list asks for; each server has its own names for it. */
export type UpkeepQuery = UpkeepFilterSelection & {
  merchantId: string
  page: number
  size: number
  alias: string
  from: number
  to: number
  stores: string[]
}

/**
 * Row stays open, so each screen brings its own record type; idKey names the field that tells its
 * rows apart.
 */
type Props<Row> = {
  params: PresetRange
  load: (query: UpkeepQuery) => Promise<ApiEnvelope<PageEnvelope<Row> | null>>
  idKey: keyof Row
  renderRow: (row: Row) => ReactElement
  chips: UpkeepFilter[]
  sections: UpkeepFilter[]
  /** What a filter sends, without showing it, until the user touches it. */
  preset?: Chosen
  placeholder?: Translated
  /** The loading overlay shows while the first load or a search is answered. */
  coversSearch?: boolean
  emptyText?: Translated
  retryText?: Translated
}

/**
 * The isSearch flag tells a first load or a search from other reloads; it decides about the
 * loading overlay and is not part of the query.
 */
type Wish = { isSearch: boolean; alias: string; orgs: OrgScope; chosen: Chosen; range: DateRange }

/**
 * Gives each filter a list, so load can map over it or take its first item without checking for
 * undefined.
 */
const noSelection: UpkeepFilterSelection = {
  选中状态列表: [],
  选中设备类型: [],
  选中保养类型: [],
  选中任务类型: [],
  selectedUpkeepTiming: [],
}

/** The frame of the three lists of upkeep: search, stores, filters and dates above rows that come page by page. */
export function UpkeepList<Row>({ params, load, idKey, renderRow, chips, sections, preset, coversSearch = false, ...texts }: Props<Row>) {
  // The initial range comes from the route, and is computed once: later changes of params don't
  // move it.
  const [wish, setWish] = useState<Wish>(() => ({
    isSearch: true,
    alias: '',
    orgs: { keys: [] },
    chosen: {},
    range: rangeOrThisMonth(params?.routeStartTime, params?.routeEndTime),
  }))
  const refresh = (change?: Partial<Wish>) => {
    // The flag is cleared before the change is spread in, so a change that brings its own
    // isSearch, as a search does, still wins.
    setWish((last) => ({ ...last, isSearch: false, ...change }))
    void rows.handleRefresh()
  }
  const { alias, orgs, chosen, range } = wish

  const merchantId = useMerchantId()
  const stores = useStoresInScope(orgs)
  // Later spreads win. With a preset of states [1, 2], an untouched filter sends [1, 2], a choice
  // of [2] sends [2], and a filter that was reset sends [].
  const selection = { ...noSelection, ...preset, ...chosen }
  const [from, to] = [range.startDate.valueOf(), range.endDate.valueOf()]
  // Pages count from 0. The rows depend on a known merchant and on the stores in scope; the empty
  // list stands in while those stores are unknown.
  const rows = usePagedList<Row, UpkeepQuery>(
    load,
    { merchantId, alias, from, to, stores: stores.data ?? [], ...selection },
    { initPage: 0, uniqKey: idKey, ready: merchantId !== '', needs: [stores] },
  )
  useLoadingCover(coversSearch && wish.isSearch && rows.refreshing)

  const searchBar = useRef<SearchBarHandle>(null)
  // Typing " pan " searches for "pan". Blank text empties the box, and reloads only if a search
  // was active, in order to remove it.
  const search = (typed: string) => {
    if (!typed.trim()) searchBar.current?.setTextBox('')
    // An empty bar submits by itself as soon as it opens.
    if (typed.trim() || alias) refresh({ alias: typed.trim(), isSearch: true })
  }

  const { placeholder = translate('输入设备别名搜索'), emptyText, retryText } = texts
  const isFiltered = Object.values(selection).some(({ length }) => length > 0)
  const header = (
    <>
      <SearchBar ref={searchBar} hideCancel showClearIcon placeholder={placeholder} onSubmitEditing={search} style={styles.search} />
      <ScopeHeader choice={orgs} onChange={(next) => refresh({ orgs: next })} />
      <UpkeepFilterBar
        chips={chips}
        sections={sections}
        chosen={chosen}
        isActive={isFiltered}
        onChange={(next) => refresh({ chosen: next })}
      />
      <CountedRange range={range} total={rows.total} onChange={(next) => refresh({ range: next })} />
    </>
  )
  // Pulling down goes through refresh rather than straight to the rows, which clears isSearch and
  // so keeps the overlay away during a pull.
  return (
    <Page header={header}>
      <PagedList
        rows={{ ...rows, listBinding: { ...rows.listBinding, onRefresh: () => refresh() } }}
        keyExtractor={(row) => String(row[idKey])}
        renderItem={({ item }) => renderRow(item)}
        emptyText={emptyText}
        retryText={retryText}
        endText={translate('我是有底线的')}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  search: { marginHorizontal: 12, marginVertical: 4 },
})
