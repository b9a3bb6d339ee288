import type { Piece } from '../writing/ColouredPieces'

export type ColourRule = { regex: RegExp; color: string }

/** One line cut by what the rules match. Of matches that overlap, the first to start wins, then the longer, then the earlier rule's. */
export function segmentsOf(line: string, rules: ColourRule[]): Piece[] {
  const matches = rules
    .flatMap(({ regex, color }) =>
      [...line.matchAll(regex.global ? regex : new RegExp(regex, `${regex.flags}g`))].map(({ 0: text, index }) => ({ text, index, color })),
    )
    .filter(({ text }) => text)
    .sort((one, other) => one.index - other.index || other.text.length - one.text.length)

  const segments: Piece[] = []
  let end = 0
  for (const { text, index, color } of matches) {
    if (index < end) continue
    segments.push({ text: line.slice(end, index) }, { text, color })
    end = index + text.length
  }
  return [...segments, { text: line.slice(end) }].filter(({ text }) => text)
}
