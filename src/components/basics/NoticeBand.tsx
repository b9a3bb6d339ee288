import { StyleSheet, View } from 'react-native'

import type { Translated } from '@/core/translated'

import { Icon } from './Icon'
import { Text } from './Text'
import { ACCENT_COLOR, ACCENT_TEXT_COLOR, ACCENT_TINT_COLOR, RED_COLOR } from './theme'

/** A band across a page that tells of a limit or warns; red where the user can't go on. */
export const NoticeBand = ({ text, isBlocking = false }: { text: Translated; isBlocking?: boolean }) => (
  <View style={[styles.band, isBlocking && styles.blocking]}>
    <Icon name={isBlocking ? 'exclamation-circle' : 'info-circle'} size={16} color={isBlocking ? RED_COLOR : ACCENT_COLOR} />
    <Text style={[styles.text, isBlocking && styles.blockingText]}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  band: { flexDirection: 'row', gap: 6, paddingVertical: 9, paddingHorizontal: 16, backgroundColor: ACCENT_TINT_COLOR },
  text: { flex: 1, color: ACCENT_TEXT_COLOR, fontSize: 12, lineHeight: 16 },
  blocking: { backgroundColor: '#FFE5E5' },
  blockingText: { color: '#D91F1F' },
})
