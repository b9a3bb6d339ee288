import { StyleSheet } from 'react-native'

import { HINT_COLOR } from '@/components/basics/theme'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { Text } from '../basics/Text'

type Props = { list: readonly unknown[]; loading: boolean; hasError: boolean; isLast: boolean; endText?: Translated }

/** Under the rows of a paged list: whether more is on its way, failed, or could come. */
export function ListFooter({ list, loading, hasError, isLast, endText }: Props) {
  if (!list.length) return null
  const end = isLast ? (endText ?? translate('到底了')) : translate('加载更多')
  return <Text style={styles.line}>{loading ? translate('加载中...') : hasError ? translate('加载失败') : end}</Text>
}

const styles = StyleSheet.create({
  line: { height: 50, color: HINT_COLOR, fontSize: 14, lineHeight: 50, textAlign: 'center' },
})
