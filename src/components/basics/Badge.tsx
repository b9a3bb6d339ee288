/*
 * Draws a number on a red pill, with "99+" standing for 100 and up. For a count of zero or less
 * the expression is `false`, which React draws as nothing.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'

import { Text } from './Text'
import { RED_COLOR } from './theme'

/** How many things wait; nothing when none does. */
export const Badge = ({ count, style }: { count: number; style?: StyleProp<TextStyle> }) =>
  count > 0 && <Text style={[styles.badge, style]}>{count > 99 ? '99+' : count}</Text>

const styles = StyleSheet.create({
  badge: {
    minWidth: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: RED_COLOR,
    color: '#fff',
    fontSize: 11,
    lineHeight: 18,
    textAlign: 'center',
  },
})
