/*
 * Renders a text in coloured pieces next to a gutter of row numbers. The text is laid out first,
 * its measured height goes into state, and LineNumbers derives the count from it, so wrapped rows
 * are counted too. An empty text gets no numbers.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'

import { ColouredPieces } from '../writing/ColouredPieces'
import type { FontStep } from './FontCSSArr'
import { LineNumbers } from './LineNumbers'
import { type ColourRule, segmentsOf } from './segmentsOf'

type Props = { text: string; textStyle?: Partial<FontStep>; rules?: ColourRule[] }

/** A text to read, with what the rules match in colour and with its rows numbered. */
export function ColorText({ text, textStyle: { fontSize, lineHeight } = {}, rules = [] }: Props) {
  const [textHeight, setTextHeight] = useState(0)
  // Without a line height it is 1.25 times the font size, so 16 gives 20; with neither, 14 on 18.
  // The gutter must share this font to stay level with the rows.
  const font = { fontSize: fontSize ?? 14, lineHeight: lineHeight ?? (fontSize ? fontSize * 1.25 : 18) }
  // Rules are applied line by line, so a match can't span a break. "\r\n" is tried first and
  // counts as one break.
  const pieces = text.split(/\r\n|\r|\n/).flatMap((line, at) => [{ text: at ? '\n' : '' }, ...segmentsOf(line, rules)])
  return (
    <ScrollView bounces={false} overScrollMode="never" automaticallyAdjustKeyboardInsets contentContainerStyle={styles.columns}>
      <LineNumbers textHeight={text ? textHeight : 0} font={font} />
      <Text onLayout={({ nativeEvent }) => setTextHeight(Math.floor(nativeEvent.layout.height))} style={[styles.text, font]}>
        <ColouredPieces pieces={pieces} />
      </Text>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', alignItems: 'flex-start', paddingVertical: 12, paddingRight: 16 },
  text: { flex: 1, color: TEXT_COLOR },
})
