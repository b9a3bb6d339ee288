import { EVENT_BACK_ONLINE, EventBus } from '@/core/eventBus'
import { EndedError } from '@/core/Failure'

import { mayHaveHappened, RequestFailure } from './failures'
import { isRecord } from './transport'

// A change on the servers goes out at once. What screens had asked for before it ended is old, and is asked for again; after a change
// that was refused, or whose answer was lost, so is all that they show.

/** Shows what the servers have answered. */
export type Reader = {
  /** A covered reader reads again when the user returns to it. */
  isInFront(): boolean
  /** Reads in silence what it shows. A failure leaves what is there, and the reader old. */
  reread(): unknown
  /** Keeps a record of the signed-in user, which no refusal puts in doubt. */
  isOfUser?: boolean
}

const readers = new Set<Reader>()
/** May show what a change has changed since. */
const old = new Set<Reader>()
let running = 0
let ended = 0

/** Returns the function that takes the reader out again. */
export function addReader(reader: Reader): () => void {
  readers.add(reader)
  return () => [readers, old].forEach((held) => held.delete(reader))
}

/** After a change that shows in many places, such as a store's new name: everything is read again. */
export const markAllOld = () => readers.forEach((reader) => old.add(reader))

/** After a refusal, which tells that the servers hold something else than the screens show. */
const markShownOld = () => readers.forEach((reader) => reader.isOfUser || old.add(reader))

export const isOld = (reader: Reader) => old.has(reader)

/** For a reader that lacks a part of its answer: it reads again on the next return to a screen. */
export const markOld = (reader: Reader) => void old.add(reader)

/**
 * Asks for one thing, such as a list: only the newest question counts, and is asked again when a change has ended meanwhile. An
 * older one ends as the newest does; after `stop`, and with its session, a question ends with an `EndedError`.
 */
export function newestOnly<T>(reader?: Reader) {
  let newest: { end?: Promise<T> } | undefined
  function ask(question: () => Promise<T>): Promise<T> {
    const own: typeof newest = (newest = {})
    const answered = async (): Promise<T> => {
      const before = ended
      const outcome = await question().then(
        (answer) => ({ answer }),
        (failure: unknown) => ({ failure }),
      )
      const failure = 'failure' in outcome && outcome.failure
      if (!newest || failure instanceof EndedError) throw new EndedError()
      if (newest !== own) return newest.end!
      if ('failure' in outcome) throw outcome.failure
      if (before !== ended) return answered()
      if (reader) old[running ? 'add' : 'delete'](reader)
      return outcome.answer
    }
    return (own.end = answered())
  }
  return { ask, stop: () => void (newest = undefined) }
}

/** Whether an envelope refuses what was asked for, or counts parts of it that weren't done. */
const isRefusal = (answer: unknown) => isRecord(answer) && (Boolean(answer.code) || (isRecord(answer.data) && Number(answer.data.fail) > 0))

/** Sends a change. */
export async function changing<T>(send: () => Promise<T>): Promise<T> {
  running += 1
  try {
    const answer = await send()
    if (isRefusal(answer)) markShownOld()
    return answer
  } catch (failure) {
    if (mayHaveHappened(failure)) markAllOld()
    else if (failure instanceof RequestFailure) markShownOld()
    throw failure
  } finally {
    running -= 1
    ended += 1
    // Who waits for the change goes on first, and may well read by itself.
    setTimeout(rereadOld)
  }
}

/** Asks how something stands before the user acts on it. A refusal means that the screens show something outdated. */
export async function checking<T>(ask: () => Promise<T>): Promise<T> {
  const answer = await ask()
  if (isRefusal(answer)) rereadShown()
  return answer
}

/** For whoever learns otherwise than from a change's answer that something wasn't done, such as from a task. */
export function rereadShown() {
  markShownOld()
  setTimeout(rereadOld)
}

/** Has the readers in front read again what a change has made old, the newest first: a few at a time, as what the user asks for goes first. */
export function rereadOld() {
  const due = [...old]
  const rereadDue = async () => {
    for (let reader; (reader = due.pop());) if (old.has(reader) && reader.isInFront()) await reader.reread()
  }
  for (let lanes = 3; lanes > 0; lanes--) void rereadDue()
}

/** Has one reader read again what may have changed: at once if it is in front, else when the user returns to it. */
export function readAgain(reader: Reader): unknown {
  old.add(reader)
  return reader.isInFront() && reader.reread()
}

EventBus.subscribe(EVENT_BACK_ONLINE, rereadOld)
