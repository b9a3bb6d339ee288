import { Fragment } from 'react'
import type { StyleProp, TextStyle } from 'react-native'

import { Text } from './Text'

type Props = { text?: string | null; keyword?: string; style?: StyleProp<TextStyle>; highLightStyle?: StyleProp<TextStyle> }

/** A text in which a keyword stands out; it belongs inside a `Text`, with whose line it flows. */
export const HighLightText = ({ text, keyword, style, highLightStyle }: Props) =>
  (keyword && text ? text.split(keyword) : [text]).map((piece, index) => (
    <Fragment key={index}>
      {index > 0 && <Text style={highLightStyle}>{keyword}</Text>}
      {style && piece ? <Text style={style}>{piece}</Text> : piece}
    </Fragment>
  ))
