import type { Piece } from '../writing/ColouredPieces'

const quantity = (units: string) => `\\d+(?:\\.\\d+)?\\s?(?:${units})`

/** Weights, heat, times and what the pot does. */
const RULES = [
  { color: '#3377F6', pattern: quantity('千克|克|kg|g') },
  { color: '#FD7400', pattern: quantity('℃|度|w|千瓦|瓦|kw') },
  { color: '#A341FF', pattern: quantity('秒|s|分钟|min|分') },
  { color: '#3CBCA3', pattern: '(?:静止|低速|中速|高速)(?:转锅|搅拌)|(?:直立|高斜|中斜|低斜|出菜)位' },
]
const ANY_RULE = new RegExp(RULES.map(({ pattern }) => `(${pattern})`).join('|'), 'g')

/** Colours the quantities of a text. A comma right behind one takes its colour when the next one is of the same kind. */
export function formatStyledText(text: string): Piece[] {
  const pieces: Piece[] = []
  let end = 0
  for (const match of text.matchAll(ANY_RULE)) {
    const { color } = RULES[match.slice(1).findIndex(Boolean)]!
    for (const between of text
      .slice(end, match.index)
      .split(/([、,，。．.]+)/)
      .filter(Boolean)) {
      const continuesList = /^[、,，]+$/.test(between) && pieces.at(-1)?.color === color
      pieces.push(continuesList ? { text: between, color } : { text: between })
    }
    pieces.push({ text: match[0], color })
    end = match.index + match[0].length
  }
  return end < text.length ? [...pieces, { text: text.slice(end) }] : pieces
}
