import { Image } from 'expo-image'

import type { PictureProps } from './contracts'

/** A picture of a row: quick to draw, and kept on the phone once it has come. */
export const Picture = ({ source, style, fit = 'cover', label }: PictureProps) => (
  <Image source={source} style={style} contentFit={fit} accessibilityLabel={label} accessible={Boolean(label)} />
)
