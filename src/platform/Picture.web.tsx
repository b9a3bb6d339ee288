import type { CSSProperties } from 'react'
import { StyleSheet } from 'react-native'

import type { PictureProps } from './contracts'

/** React Native for Web draws each of its pictures three times and measures it; the browser's own needs none of that. */
export function Picture({ source, style, fit = 'cover', label = '' }: PictureProps) {
  // Bundled pictures are addresses here as well.
  const { uri } = source as { uri: string }
  return (
    <img
      key={uri}
      src={uri}
      alt={label}
      draggable={false}
      decoding="async"
      // A picture that doesn't come leaves its place empty.
      onError={({ currentTarget }) => (currentTarget.style.visibility = 'hidden')}
      style={{ flexShrink: 0, objectFit: fit, ...(StyleSheet.flatten(style) as CSSProperties) }}
    />
  )
}
