import { createParser } from 'eventsource-parser'

/** Reads server-sent events out of an answer that grows. An event that no blank line has closed is never delivered. */
export function eventReader(onMessage: (data: string) => void) {
  const parser = createParser({ onEvent: ({ data }) => data !== '[DONE]' && onMessage(data) })
  let fedLength = 0

  function read(answerSoFar: string) {
    const tail = answerSoFar.slice(fedLength)
    fedLength += tail.length
    if (tail) parser.feed(tail)
  }

  function end(answer: string) {
    read(answer)
    // The parser would wait for the line feed that may follow.
    if (answer.endsWith('\r')) parser.feed('\n')
  }
  return { read, end }
}
