import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'

import { Text } from './Text'
import { ACCENT_TEXT_COLOR, PAGE_COLOR, SECONDARY_COLOR } from './theme'

type Props = { text: string; look?: 'rank' | 'kind'; style?: StyleProp<TextStyle> }

/** A word on the rank of an account or of a role, or, in grey, on the kind of a machine. */
export const Tag = ({ text, look = 'rank', style }: Props) => (
  <Text numberOfLines={1} style={[styles.tag, styles[look], style]}>
    {text}
  </Text>
)

const styles = StyleSheet.create({
  tag: { maxWidth: '100%', borderRadius: 4, overflow: 'hidden', lineHeight: 20 },
  rank: { paddingHorizontal: 8, backgroundColor: '#FFE6DB', color: ACCENT_TEXT_COLOR, fontSize: 12 },
  kind: { flexShrink: 1, paddingHorizontal: 6, backgroundColor: PAGE_COLOR, color: SECONDARY_COLOR, fontSize: 11 },
})
