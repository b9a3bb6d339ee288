import { type ComponentProps, useEffect, useRef } from 'react'

import type { ListHandle } from '@/components/lists/ListProps'
import { PagedList } from '@/components/lists/PagedList'
import { translate } from '@/i18n/translate'

type Props<T> = ComponentProps<typeof PagedList<T>> & { rows: { answered?: object } }

/** A paged list in the words of the devices' screens; of recipes, unless `emptyText` says otherwise. */
export function DeviceList<T>(props: Props<T>) {
  const list = useRef<ListHandle>(null)
  const answered = JSON.stringify(props.rows.answered)
  // The rows of another search or filter are read from their top.
  useEffect(() => void list.current?.scrollToOffset({ offset: 0, animated: false }), [answered])
  return (
    <PagedList
      ref={list}
      emptyText={translate('暂无菜谱')}
      retryText={translate('数据加载失败,点击重新获取')}
      endText={translate('我是有底线的')}
      {...props}
    />
  )
}
