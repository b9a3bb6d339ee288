import type { Translated } from '@/core/translated'

import { EmptyView } from '../page/EmptyView'
import { List } from './List'
import { ListFooter } from './ListFooter'
import type { ListProps } from './ListProps'
import type { PagedRows } from './usePagedList'

type Props<T> = Omit<ListProps<T>, 'data'> & {
  rows: PagedRows<T>
  /** In place of "暂无数据". */
  emptyText?: Translated
  /** In place of "加载失败,点击重新加载". */
  retryText?: Translated
  /** In place of "到底了". */
  endText?: Translated
}

/** The rows of `usePagedList`, with what stands in their place and under them. */
export function PagedList<T>({ rows, emptyText, retryText, endText, ...props }: Props<T>) {
  const { list, loading, hasError, isLast, listBinding } = rows
  const type = loading ? 'loading' : hasError ? 'reload' : 'empty'
  return (
    <List
      {...listBinding}
      data={list}
      ListEmptyComponent={<EmptyView type={type} emptyText={emptyText} reloadText={retryText} onReloadPress={listBinding.onRefresh} />}
      ListFooterComponent={<ListFooter list={list} loading={loading} hasError={hasError} isLast={isLast} endText={endText} />}
      {...props}
    />
  )
}
