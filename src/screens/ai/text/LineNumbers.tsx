/*
 * Draws the gutter of numbers beside a text, counting rows by height and not by line breaks.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR } from '@/components/basics/theme'

import type { FontStep } from './FontCSSArr'

type Props = { textHeight: number; font: FontStep; style?: ViewStyle }

/** A number for each row that a text takes on the screen. */
export function LineNumbers({ textHeight, font, style }: Props) {
  // A height of 100 with lines of 23 gives 4.35, rounded up to 5 numbers. A negative height gives
  // none, and a line height of 0 is caught before the division.
  const count = font.lineHeight > 0 ? Math.max(0, Math.ceil(textHeight / font.lineHeight)) : 0
  return (
    <View aria-hidden style={[styles.gutter, style]}>
      {Array.from({ length: count }, (_, at) => (
        <Text key={at} style={[styles.number, font]}>
          {at + 1}
        </Text>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  gutter: { minWidth: 50, paddingRight: 12 },
  number: { color: CHEVRON_COLOR, textAlign: 'right', fontVariant: ['tabular-nums'] },
})
