type Bundled = { uri: string; width: number; height: number }

const chosen = new Map<Bundled, Bundled>()

/** A phone picks the size of a bundled picture that fits its screen; a browser is always given the smallest. */
export function forThisScreen(picture: Bundled): Bundled {
  const scale = Math.min(3, Math.ceil(devicePixelRatio))
  if (scale < 2) return picture
  if (!chosen.has(picture)) chosen.set(picture, { ...picture, uri: picture.uri.replace(/\.png$/, `@${scale}x.png`) })
  return chosen.get(picture)!
}
