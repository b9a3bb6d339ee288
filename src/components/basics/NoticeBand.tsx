import { StyleSheet, View } from 'react-native'

import { Icon } from './Icon'
import { Text } from './Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR } from './theme'

/** A band across a page that tells of a limit or warns. */
export const NoticeBand = ({ text }: { text: string }) => (
  <View style={styles.band}>
    <Icon name="info-circle" size={16} color={ACCENT_COLOR} />
    <Text style={styles.text}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  band: { flexDirection: 'row', gap: 6, paddingVertical: 9, paddingHorizontal: 16, backgroundColor: ACCENT_TINT_COLOR },
  text: { flex: 1, color: '#C2400C', fontSize: 12, lineHeight: 16 },
})
