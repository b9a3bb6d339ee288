import { getLanguage } from './translate'

/** Where two pieces of a line meet, these languages want a blank, but not after an opening or before a closing mark. */
const marks: Record<string, { opening: string; closing: string }> = {
  de: { opening: '„‚(（[【《{', closing: '“‘)）]】》}' },
  it: { opening: '“‘«(（[【《{', closing: '”’»)）]】》}' },
}
const tight = { after: '/¥￥$€', before: '/,，.;:!?°℃%' }

/** The pieces of one line, each with the blank in front that the current language wants there. */
export function spacePieces(...pieces: (string | number)[]): string[] {
  const rules = marks[getLanguage()]
  let last = ''
  return pieces.map((piece) => {
    const text = String(piece)
    const next = text[0]
    if (next === undefined) return text
    const apart =
      rules !== undefined &&
      last.trim() !== '' &&
      next.trim() !== '' &&
      !(rules.opening + tight.after).includes(last) &&
      !(rules.closing + tight.before).includes(next)
    last = text.slice(-1)
    return apart ? ` ${text}` : text
  })
}

/** Puts texts and values together into one line, as the current language writes it. */
export const joinPieces = (...pieces: (string | number)[]): string => spacePieces(...pieces).join('')
