import { StyleSheet, View } from 'react-native'

import type { Loaded } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import type { ListProps } from '@/components/lists/ListProps'
import { EmptyView } from '@/components/page/EmptyView'
import { LoadingCover } from '@/components/popups/PageLoadingView'

type Props<T> = Omit<ListProps<T>, 'data' | 'onRefresh'> & {
  load: Pick<Loaded<T[] | null | undefined>, 'data' | 'loading' | 'emptyType'>
  /** For a pull, and for a press after a failure. */
  onRefresh: () => void
}

/** A list that comes whole. Only the list is covered while it loads: another range can be chosen meanwhile. */
export function FigureList<T>({ load: { data, loading, emptyType }, ...list }: Props<T>) {
  return (
    <View style={styles.fill}>
      <List
        {...list}
        data={data ?? []}
        ListEmptyComponent={loading ? null : <EmptyView type={emptyType} onReloadPress={list.onRefresh} />}
      />
      {loading && <LoadingCover />}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
