/*
 * Writes the pieces of a text as one line, with a bar between them and the kind before each
 * coloured one, so that both the cuts and the colours are compared.
 */
import { formatStyledText } from './formatStyledText'

const kinds: Record<string, string> = { '#3377F6': 'weight', '#FD7400': 'heat', '#A341FF': 'time', '#3CBCA3': 'pot' }

test.each([
  ['热锅至180度，放油80克', '热锅至|heat 180度|，|放油|weight 80克'],
  ['盐5克，糖3.5 g。好，了', '盐|weight 5克|weight ，|糖|weight 3.5 g|。好，了'],
  ['5克。3克左右、1千克', 'weight 5克|。|weight 3克|左右|、|weight 1千克'],
  ['10kw中速搅拌5分钟', 'heat 10kw|pot 中速搅拌|time 5分钟'],
  ['3  g 5KG', '3  g 5KG'],
])('%s', (text, expected) => {
  const pieces = formatStyledText(text).map((piece) => (piece.color ? `${kinds[piece.color]} ${piece.text}` : piece.text))
  expect(pieces.join('|')).toBe(expected)
})
