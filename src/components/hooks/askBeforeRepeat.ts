import { EndedError } from '@/core/Failure'
import { getState } from '@/core/state'
import { Storage } from '@/core/storage'
import { translate } from '@/i18n/translate'
import { mayHaveHappened, RequestFailure } from '@/services/http/failures'
import { stayInSession } from '@/services/http/session'

import { askUser } from '../popups/askUser'

const KEY = 'mayHaveHappened'
const DAY = 86_400_000

/** What was sent and may have happened, though nobody has heard so, and when. */
const open = new Map<string, number>()

/** The phone's copy, for the next start: read once, then written after each change. What can't be stored counts until the app ends. */
let copied = Storage.get<[string, number][]>(KEY, [])
  .then((kept) => kept.forEach(([name, sentAt]) => open.set(name, sentAt)))
  .catch(() => {})
const copy = () => (copied = copied.then(() => Storage.set(KEY, [...open])).catch(() => {}))

export const askToRepeat = () => askUser(translate('提示'), translate('上次操作没有收到结果，可能已经成功。要再操作一次吗？'))

/**
 * Sends what no screen can show once it has happened, such as food that was dispensed. As long as nobody knows how the last try
 * of the same thing went, the user is asked first, for a day, also after a restart. A no ends the action in silence.
 */
export async function askBeforeRepeat<T>(what: string, send: () => Promise<T>): Promise<T> {
  const stay = stayInSession()
  const { user } = getState()
  const name = [user?.userInfo.userUid, user?.chefInfo.merchantId, what].join(' ')
  await copied
  open.forEach((sentAt, old) => Date.now() - sentAt >= DAY && open.delete(old))
  const wasOpen = open.has(name)
  if (wasOpen && !(await askToRepeat())) throw new EndedError()
  open.set(name, Date.now())
  await copy()
  try {
    stay()
    const answer = await send()
    open.delete(name)
    return answer
  } catch (failure) {
    // Whoever signs out hears no answer, so an `EndedError` leaves open what happened. Any other failure that isn't a request's came before
    // the sending.
    const isKnown = failure instanceof RequestFailure ? !mayHaveHappened(failure) : !wasOpen && !(failure instanceof EndedError)
    if (isKnown) open.delete(name)
    throw failure
  } finally {
    void copy()
  }
}
