import type { StyleProp, TextStyle } from 'react-native'

import { iconFontGlyphs, iconGlyphs } from '@/assets/fonts/glyphs'
import { TEXT_COLOR } from '@/components/basics/theme'

import { Text } from './Text'

type GlyphProps<N> = { name: N; size?: number; color?: string; style?: StyleProp<TextStyle> }

const drawGlyph = (code: number, { size = 24, color = TEXT_COLOR, style }: GlyphProps<unknown>) => (
  <Text
    aria-hidden
    style={[{ width: size, height: size, color, fontFamily: 'iconfont', fontSize: size, lineHeight: size, textAlign: 'center' }, style]}
  >
    {String.fromCharCode(code)}
  </Text>
)

/** A glyph of the app's own set. */
export const IconFont = (props: GlyphProps<keyof typeof iconFontGlyphs>) => drawGlyph(iconFontGlyphs[props.name], props)

/** A glyph of the general set: arrows, ticks, crosses and the like. */
export const Icon = (props: GlyphProps<keyof typeof iconGlyphs>) => drawGlyph(iconGlyphs[props.name], props)
