/*
 * Feeds event-stream text to `eventReader` in awkward pieces and checks which messages come out,
 * above all where a line end is cut in two.
 */
import { eventReader } from './eventReader'

test.each<[string, string[], string[]]>([
  ['an event cut inside its line comes once', ['da', 'ta: 热', '锅\n', '\ndata: 放油\n\n'], ['热锅', '放油']],
  ['data lines are joined, and only one blank is dropped', ['data:一\r', '\ndata:  二\r\n\r\n'], ['一\n 二']],
  ['"[DONE]" ends nothing', [': ping\n\nid: 1\ndata: [DONE]\n\ndata: 盐\n\n'], ['盐']],
  ['an event that is left open is dropped', ['data: 盐\n\ndata: 糖\n'], ['盐']],
  ['a lone CR at the very end closes a line', ['data: 盐\r\r'], ['盐']],
  ['lone CRs close an event though nothing whole follows', ['data: 盐\r', '\r', ': ping'], ['盐']],
  ['a CR and its LF are one line end, however they come', ['data: 盐\r', '\n', 'data: 糖\r', '\n\r', '\n'], ['盐\n糖']],
])('%s', (_, pieces, expected) => {
  const messages: string[] = []
  const reader = eventReader((data) => messages.push(data))
  // Each call gets the whole text so far, not just the new piece, so the reader must remember how
  // far it has come.
  pieces.forEach((_piece, at) => reader.read(pieces.slice(0, at + 1).join('')))
  reader.end(pieces.join(''))
  expect(messages).toEqual(expected)
})
