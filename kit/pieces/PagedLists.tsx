/*
 * Drives the paged list hook with a local service in place of a server. Choosing a filter changes
 * the hook's query, the service logs each request and answers one page after a delay, and the list
 * shows rows, placeholder and footer from what the hook returns. Two buttons make a page fail on
 * its next request.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { List } from '@/components/lists/List'
import { ListFooter } from '@/components/lists/ListFooter'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { delay } from '@/core/delay'
import { Failure } from '@/core/Failure'

type Query = { page: number; size: number; filter: string }
/**
 * Maps each filter name to its number of rows, covering several pages, a few rows and none. A name
 * containing "slow" also waits ten times as long.
 */
const filters = { 45: 45, 'A, slow': 30, B: 8, none: 0 }

/** The pages that fail when they are next asked for. */
const failures = new Set<number>()

async function getRows({ page, size, filter }: Query) {
  await delay(filter.includes('slow') ? 3000 : 300)
  // Deleting returns true only if the page was marked, so a mark is used up by one failure and a
  // retry succeeds. Marks go by page number, whatever the filter.
  if (failures.delete(page)) throw new Failure('当前网络不可用')
  const rows = Array.from({ length: filters[filter as keyof typeof filters] }, (_, row) => `${filter}: ${row + 1}`)
  // Pages count from 1 in the query but from 0 in the answer. With 45 rows and a size of 20, page
  // 3 gives rows 41 to 45, number 2 and last true. Without rows totalPages is 0, so page 1 is
  // already the last.
  const content = rows.slice((page - 1) * size, page * size)
  const totalPages = Math.ceil(rows.length / size)
  return {
    code: 0,
    headers: {},
    data: { content, totalElements: rows.length, totalPages, last: page >= totalPages, number: page - 1 },
  }
}

export default function PagedLists() {
  const [filter, setFilter] = useState('45')
  const [requests, setRequests] = useState<string[]>([])
  // Logs before the request starts, so failed and slow requests appear in the line as well.
  const service = (query: Query) => {
    setRequests((earlier) => [...earlier, `${query.filter}: ${query.page}`])
    return getRows(query)
  }
  const { list, loading, hasError, isLast, total, listBinding, handleRefresh, asking } = usePagedList(service, { filter })
  // Loading wins over an earlier error, so a retry shows the loading view and not the reload one.
  const placeholder = (loading && 'loading') || (hasError && 'reload') || 'empty'
  return (
    <View style={styles.page}>
      <View style={styles.filters}>
        {Object.keys(filters).map((name) => (
          <TrackedTouchable key={name} onPress={() => asking(setFilter)(name)}>
            <Text>{name}</Text>
          </TrackedTouchable>
        ))}
        {[1, 2].map((page) => (
          <TrackedTouchable key={page} onPress={() => failures.add(page)}>
            <Text>{`fail ${page}`}</Text>
          </TrackedTouchable>
        ))}
      </View>
      <Text testID="requests">{`${total} | ${requests.join(', ')}`}</Text>
      <List
        {...listBinding}
        data={list}
        keyExtractor={(row) => row}
        renderItem={({ item }) => <Text style={styles.row}>{item}</Text>}
        ListEmptyComponent={<EmptyView type={placeholder} onReloadPress={() => handleRefresh()} />}
        ListFooterComponent={<ListFooter {...{ list, loading, hasError, isLast }} />}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  filters: { flexDirection: 'row', gap: 16, padding: 12 },
  row: { height: 72, paddingHorizontal: 16, lineHeight: 72 },
})
