import { newestOnly, type Reader, type Reread } from './changes'
import { Unanswered } from './failures'

type Outcome<T> = {
  /** Shows the answer, and says whether that changed anything. */
  take(answer: T): Reread
  fail(failure: unknown): void
  /** The user didn't ask, so nothing is told of a failure that the network's return will mend. */
  isSilent?: boolean
}

/**
 * The requests for one thing that is shown, such as a list; only the newest counts. When a change may have made the thing old,
 * the request that is under way tells; without one `reread` is called, to read in silence.
 */
export function readingOf(isInFront: Reader['isInFront'], reread: Reader['reread']) {
  let underWay: Promise<Reread> | undefined
  const reader: Reader = {
    isInFront,
    async reread() {
      const found = await (underWay ?? reread())
      // A newer request may have taken its place.
      return underWay ?? found
    },
  }
  const questions = newestOnly(reader)

  function read<T>(question: () => Promise<T>, { take, fail, isSilent }: Outcome<T>): Promise<Reread> {
    const request: Promise<Reread> = questions.ask(question).then(
      (answer) => {
        underWay = undefined
        return take(answer)
      },
      (failure: unknown) => {
        if (underWay !== request) return 'same'
        underWay = undefined
        const isUnanswered = failure instanceof Unanswered
        if (!isSilent || !isUnanswered) fail(failure)
        return isUnanswered ? 'failed' : 'same'
      },
    )
    underWay = request
    return request
  }

  return {
    /** For `addReader`. */
    reader,
    read,
    /** What `read` has returned and isn't answered yet; it never fails. */
    underWay: () => underWay,
    stop() {
      underWay = undefined
      questions.stop()
    },
  }
}
