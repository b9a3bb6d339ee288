/** In px. */
export type FontStep = { fontSize: number; lineHeight: number }

/**
 * Runs from small to large, since the font buttons move by one index.
 */
export const FontCSSArr: FontStep[] = [
  { fontSize: 10, lineHeight: 12 },
  { fontSize: 13, lineHeight: 16 },
  { fontSize: 16, lineHeight: 23 },
  { fontSize: 18, lineHeight: 28 },
  { fontSize: 24, lineHeight: 34 },
  { fontSize: 32, lineHeight: 44 },
  { fontSize: 48, lineHeight: 68 },
]

/**
 * An index into FontCSSArr, here 16 on 23.
 */
export const USUAL_FONT_STEP = 2
