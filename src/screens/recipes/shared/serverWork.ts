import { type Opened, opened } from '@/services/http/dataOf'
import { currentSession, type Session } from '@/services/http/session'
import type { ServerId } from '@/services/recipes/ServerId'
import { getProgress, type MerchantTask } from '@/services/tasks'

import { isTaskCompleted } from './taskProgress'

/** Long work that the server was asked for, by the call and its body. */
type ServerWork<A> = { session: Session; call: unknown; asked: string; answer: Promise<A>; unfollow?: () => void }

let underWay: ServerWork<unknown>[] = []

/** Has the server begin long work. What it was asked for already in this session, and hasn't ended, is not begun twice. */
export function beginWork<B, A>(
  call: (body: B) => Promise<A>,
  body: B,
  send: (asked: string) => Promise<A> = () => call(body),
): ServerWork<Opened<A>> {
  const session = currentSession()
  // The same choice in another order is the same work.
  const asked = JSON.stringify(body, (_, value) => (Array.isArray(value) ? [...value].sort() : value))
  underWay = underWay.filter((work) => work.session === session)
  const known = underWay.find((work) => work.call === call && work.asked === asked)
  if (known) return known as ServerWork<Opened<A>>
  const work = { session, call, asked, answer: send(asked).then(opened) }
  underWay.push(work)
  work.answer.catch(() => endWork(work))
  return work
}

/** From now on the same can be begun anew. */
export const endWork = (ended: object) => void (underWay = underWay.filter((work) => work !== ended))

const LONGEST_PAUSE = 60_000

type Watcher = { onRead: (task: MerchantTask) => void; onFailure: (failure: unknown) => void }

/**
 * Reads a task at once, and then `every` so many milliseconds until it has ended, whatever screen is in front. After a read
 * that fails it goes on, more and more rarely. Gives the way to stop; the end of the session stops it too.
 */
export function followTask(taskId: ServerId, every: number, { onRead, onFailure }: Watcher): () => void {
  const session = currentSession()
  let isOver = false
  let timer: ReturnType<typeof setTimeout>

  const read = async (pause = every) => {
    if (session !== currentSession()) return
    const task = await getProgress(taskId)
      .then(opened)
      .catch((failure) => {
        if (!isOver && pause === every) onFailure(failure)
      })
    if (isOver) return
    if (task !== undefined) onRead(task ?? {})
    const next = task === undefined ? Math.min(pause * 2, LONGEST_PAUSE) : every
    if (!isTaskCompleted(task?.taskState)) timer = setTimeout(read, next, next)
  }
  void read()
  return () => {
    isOver = true
    clearTimeout(timer)
  }
}
