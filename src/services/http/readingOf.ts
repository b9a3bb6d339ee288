import { newestOnly, type Reader } from './changes'

type Outcome<T> = {
  /** Shows the answer. */
  take(answer: T): void
  fail(failure: unknown): void
}

/**
 * The requests for one thing that is shown, such as a list; only the newest counts. `reread` reads the thing in silence, when a change
 * has made it old and no request is under way.
 */
export function readingOf(isInFront: Reader['isInFront'], reread: Reader['reread']) {
  let underWay: Promise<void> | undefined
  const reader: Reader = { isInFront, reread: () => underWay ?? reread() }
  const questions = newestOnly<unknown>(reader)

  function read<T>(question: () => Promise<T>, { take, fail }: Outcome<T>): Promise<void> {
    const ending = (show: () => void) => {
      if (underWay !== request) return
      underWay = undefined
      show()
    }
    const request: Promise<void> = questions.ask(question).then(
      (answer) => ending(() => take(answer as T)),
      (failure: unknown) => ending(() => fail(failure)),
    )
    return (underWay = request)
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
