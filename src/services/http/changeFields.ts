import { stayInSession } from './session'

let last: Promise<unknown> = Promise.resolve()

/**
 * Changes some fields of a record whose endpoint takes all of it: the rest is read just before. One such change waits for the
 * one before it, as each would else bring back what the other has changed.
 */
export function changeFields<R, A>(read: () => Promise<R>, changed: Partial<R>, save: (record: R) => Promise<A>): Promise<A> {
  const goOn = stayInSession()
  const turn = last.then(async () => {
    goOn()
    const record = await read()
    goOn()
    return save({ ...record, ...changed })
  })
  last = turn.catch(() => {})
  return turn
}
