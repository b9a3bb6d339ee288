import { createParser } from 'eventsource-parser'

/** Reads server-sent events out of an answer that grows. An event that no blank line has closed is never delivered. */
export function eventReader(onMessage: (data: string) => void) {
  const parser = createParser({ onEvent: ({ data }) => data !== '[DONE]' && onMessage(data) })
  let fedLength = 0

  function read(answerSoFar: string) {
    // The parser would hold a line back at its CR, in case a LF follows. A LF that does follow has been fed with it.
    const isFed = answerSoFar[fedLength - 1] === '\r' && answerSoFar[fedLength] === '\n'
    const tail = answerSoFar.slice(isFed ? fedLength + 1 : fedLength)
    fedLength = answerSoFar.length
    if (tail) parser.feed(tail.replace(/\r\n?/g, '\n'))
  }
  return { read, end: read }
}
