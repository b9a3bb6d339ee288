import type { ViewStyle } from 'react-native'

import { PagedList } from '@/components/lists/PagedList'
import { translate } from '@/i18n/translate'

/** The paged lists of orders, goods and quotas: cards, with their own words for the end and for a failure. */
export const CardList = <T,>(props: Parameters<typeof PagedList<T>>[0]) => (
  <PagedList
    endText={translate('我是有底线的')}
    retryText={translate('数据加载失败,点击重新获取')}
    contentContainerStyle={cardsStyle}
    {...props}
  />
)

export const cardsStyle: ViewStyle = { gap: 10, padding: 12 }
