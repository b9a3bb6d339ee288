import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, TEXT_COLOR, WIDTH } from '@/components/basics/theme'

const [MARGIN, PADDING] = [15, 15]

/** The room inside a box that spans the screen. */
export const BOX_CONTENT_WIDTH = WIDTH - 2 * (MARGIN + PADDING)

type Props = {
  /** A text becomes the heading; an element stands in its place. */
  title?: ReactNode
  /** Reaches from edge to edge at the top, as a strip of tabs does. */
  top?: ReactNode
  style?: StyleProp<ViewStyle>
  contentStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The white box around a block of figures. */
export const ModuleExternalBox = ({ title, top, style, contentStyle, children }: Props) => (
  <View style={[styles.box, style]}>
    {top}
    <View style={[styles.content, contentStyle]}>
      {title ? <View style={styles.head}>{typeof title === 'string' ? <BoxHeading text={title} /> : title}</View> : null}
      {children}
    </View>
  </View>
)

export const BoxHeading = ({ text }: { text: string }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {text}
  </Text>
)

const styles = StyleSheet.create({
  box: { ...CARD, marginHorizontal: MARGIN, marginBottom: 12, overflow: 'hidden' },
  content: { flexGrow: 1, flexShrink: 1, padding: PADDING },
  head: { marginBottom: 14 },
  heading: { flexShrink: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: '500' },
})
