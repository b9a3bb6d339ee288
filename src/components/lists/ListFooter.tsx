import { StyleSheet } from 'react-native'

import { translate } from '@/i18n/translate'

import { Text } from '../basics/Text'

type Props = { list: readonly unknown[]; loading: boolean; hasError: boolean; isLast: boolean }

/** Under the rows of a paged list: whether more is on its way, failed, or could come. */
export function ListFooter({ list, loading, hasError, isLast }: Props) {
  if (!list.length) return null
  const text = (loading && '加载中...') || (hasError && '加载失败') || (isLast && '到底了') || '加载更多'
  return <Text style={styles.line}>{translate(text)}</Text>
}

const styles = StyleSheet.create({
  line: { height: 50, color: '#7B8794', fontSize: 14, lineHeight: 50, textAlign: 'center' },
})
