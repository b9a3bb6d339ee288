import { StyleSheet, View } from 'react-native'

import { Text } from './Text'
import { HINT_COLOR, TEXT_COLOR } from './theme'
import { isChinese, translate } from '@/i18n/translate'

type Props = {
  label: string
  value?: string | number | null
  /** Has room for a Chinese label of six characters. */
  isWide?: boolean
}

/** A value beside its label, which is a source text. */
export const FactLine = ({ label, value, isWide }: Props) => (
  <View style={styles.line}>
    <Text style={[styles.label, { width: isChinese() ? (isWide ? 84 : 64) : 104 }]}>{translate(label)}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 8, paddingVertical: 3 },
  label: { color: HINT_COLOR, fontSize: 13, lineHeight: 18 },
  value: { flex: 1, color: TEXT_COLOR, fontSize: 13, lineHeight: 18 },
})
