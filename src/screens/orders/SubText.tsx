import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ONE_PIXEL } from '@/components/basics/theme'

type Props = {
  children: ReactNode
  sText?: string | number | null
  type?: 'sub' | 'sup'
  textStyle?: StyleProp<TextStyle>
  /** In place of the main style at half its size. */
  subTextStyle?: StyleProp<TextStyle>
  style?: StyleProp<ViewStyle>
}

/** A text with a small one behind it, low or raised. */
export function SubText({ children, sText, type = 'sub', textStyle, subTextStyle, style }: Props) {
  const fontSize = StyleSheet.flatten(textStyle)?.fontSize
  return (
    <View style={[styles.row, { alignItems: type === 'sub' ? 'flex-end' : 'flex-start' }, style]}>
      <Text style={textStyle}>{children}</Text>
      <Text style={[styles.small, subTextStyle ?? [textStyle, fontSize ? { fontSize: fontSize / 2 } : null]]}>{sText}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2 },
  small: { top: -2 * ONE_PIXEL },
})
