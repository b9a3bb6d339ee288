import type { ComponentProps } from 'react'

import { PagedList } from '@/components/lists/PagedList'
import { translate } from '@/i18n/translate'

type Props<T> = ComponentProps<typeof PagedList<T>>

/** A paged list in the words of the devices' screens; of recipes, unless `emptyText` says otherwise. */
export function DeviceList<T>(props: Props<T>) {
  return (
    <PagedList
      emptyText={translate('暂无菜谱')}
      retryText={translate('数据加载失败,点击重新获取')}
      endText={translate('我是有底线的')}
      {...props}
    />
  )
}
