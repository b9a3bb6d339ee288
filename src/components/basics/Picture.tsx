import { Image as KeptImage } from 'expo-image'
import { Image } from 'react-native'

import { overHttps } from '@/core/pictureUrl'
import type { PictureProps } from '@/platform/contracts'

/** A picture that is quick to draw: one of the app's own shows at once, one from the network is kept on the phone. */
export function Picture({ source, style, fit = 'cover', label }: PictureProps) {
  const shared = { style, accessibilityLabel: label, accessible: Boolean(label) }
  if (typeof source === 'number') return <Image {...shared} source={source} resizeMode={fit} fadeDuration={0} />
  return <KeptImage {...shared} source={{ uri: overHttps(source.uri) }} contentFit={fit} />
}
