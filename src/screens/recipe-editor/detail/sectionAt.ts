export type SectionKey = 'recipe' | 'ingredient' | 'prepare' | 'steps'

/** A part of the page with its height; it begins where the one before it ends. */
type Extent = { key: SectionKey; height: number }

export const topOf = (key: SectionKey, extents: Extent[]): number =>
  extents
    .slice(
      0,
      extents.findIndex((extent) => extent.key === key),
    )
    .reduce((top, { height }) => top + height, 0)

/** The section that lies at a place of the page; below the last one, that. */
export const sectionAt = (place: number, extents: Extent[]): SectionKey =>
  extents.filter(({ key, height }) => height > 0 && topOf(key, extents) <= place).at(-1)?.key ?? 'recipe'
