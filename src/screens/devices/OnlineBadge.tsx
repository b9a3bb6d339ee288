/*
 * Shows a small label, blue for online and red for offline.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BLUE_COLOR, RED_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

/**
 * The caller's style comes last and so can override even the background.
 */
export const OnlineBadge = ({ isOnline, style }: { isOnline: boolean; style?: StyleProp<TextStyle> }) => (
  <Text numberOfLines={1} style={[styles.badge, { backgroundColor: isOnline ? BLUE_COLOR : RED_COLOR }, style]}>
    {translate(isOnline ? '在线' : '离线')}
  </Text>
)

/**
 * A radius of half the line height rounds the ends; iOS clips a text's background to it only with
 * overflow hidden.
 */
const styles = StyleSheet.create({
  badge: { flexShrink: 0, paddingHorizontal: 7, borderRadius: 8, overflow: 'hidden', color: '#fff', fontSize: 10, lineHeight: 16 },
})
