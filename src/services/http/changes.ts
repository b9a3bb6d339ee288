import { EVENT_BACK_ONLINE, EventBus } from '@/core/eventBus'
import { EndedError, Failure } from '@/core/Failure'
import { translate } from '@/i18n/translate'

import { mayHaveHappened } from './failures'

// What this app changes on the servers, and who must read again for it. An answer that was asked for before a change ended is
// old. A change whose answer was lost may have happened: what the user sees is read again before the next one goes out.

/** Shows what the servers have answered. */
export type Reader = {
  /** A covered reader reads again when the user returns to it. */
  isInFront(): boolean
  /** Reads in silence what it shows. Without a network it has "failed"; a server that refuses leaves what is there. */
  reread(): Promise<Reread>
}
export type Reread = 'same' | 'changed' | 'failed'

const readers = new Set<Reader>()
/** Took an answer while a change was under way. */
const late = new Set<Reader>()
/** May show what a lost change has changed; true once that has held up a change. */
const unsure = new Map<Reader, boolean>()
let running = 0
let ended = 0
let ahead = 0

/** Returns the function that takes the reader out again. */
export function addReader(reader: Reader): () => void {
  readers.add(reader)
  return () => [readers, late, unsure].forEach((held) => held.delete(reader))
}

/**
 * Asks for one thing, such as a list: only the newest question is answered, and asked again when a change has ended meanwhile.
 * An older one, and one after `stop`, ends with an `EndedError`.
 */
export function newestOnly(reader?: Reader) {
  let newest: object | undefined
  async function ask<T>(question: () => Promise<T>): Promise<T> {
    const own = (newest = {})
    for (;;) {
      const before = ended
      const outcome = await question().then(
        (answer) => ({ answer }),
        (failure: unknown) => ({ failure }),
      )
      if (newest !== own) throw new EndedError()
      if ('failure' in outcome) throw outcome.failure
      if (before !== ended) continue
      if (reader) {
        unsure.delete(reader)
        if (running) late.add(reader)
        else late.delete(reader)
      }
      return outcome.answer
    }
  }
  return { ask, stop: () => void (newest = undefined) }
}

/** Runs work for which readers wait. Its changes go out without waiting for them, as neither would ever end. */
export async function aheadOfReaders<T>(work: () => Promise<T>): Promise<T> {
  ahead += 1
  try {
    return await work()
  } finally {
    ahead -= 1
  }
}

/** Sends a change, once the user has seen what a lost one has done. */
export async function changing<T>(send: () => Promise<T>): Promise<T> {
  const seen = ahead ? 'same' : await rereadUnsure()
  if (seen === 'failed' && holdsUp()) throw new Failure(translate('当前网络不可用'))
  if (seen === 'changed') throw new Failure(translate('内容已更新，请核对后再试'))
  running += 1
  try {
    return await send()
  } catch (failure) {
    if (mayHaveHappened(failure)) readers.forEach((reader) => unsure.set(reader, false))
    throw failure
  } finally {
    running -= 1
    ended += 1
    // Who waits for the change goes on first, and may well read by itself.
    setTimeout(rereadOld)
  }
}

/** What can't be read again holds up one change, and no second one: the rest of the servers may well answer. */
function holdsUp(): boolean {
  const stuck = inFront(unsure.keys())
  const isNew = stuck.some((reader) => !unsure.get(reader))
  for (const reader of stuck) {
    if (isNew) unsure.set(reader, true)
    else if (unsure.delete(reader)) late.add(reader)
  }
  return isNew
}

/** Has each reader in front read again what a change has made old; a covered one calls it when the user returns. */
export function rereadOld() {
  void rereadUnsure()
  if (!running) inFront(late).forEach((reader) => late.delete(reader) && void reader.reread())
}

let rereading: Promise<Reread> | undefined

function rereadUnsure(): Promise<Reread> {
  const due = inFront(unsure.keys())
  if (!due.length && !rereading) return Promise.resolve('same')
  const reread = async (reader: Reader) => {
    const found = await reader.reread()
    if (found !== 'failed') unsure.delete(reader)
    return found
  }
  rereading ??= Promise.all(due.map(reread))
    .then((found) => (['changed', 'failed'] as const).find((way) => found.includes(way)) ?? 'same')
    .finally(() => (rereading = undefined))
  return rereading
}

const inFront = (some: Iterable<Reader>) => [...some].filter((reader) => reader.isInFront())

EventBus.subscribe(EVENT_BACK_ONLINE, rereadOld)
