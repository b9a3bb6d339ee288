import { EndedError } from '@/core/Failure'
import { translate } from '@/i18n/translate'
import { mayHaveHappened, RequestFailure } from '@/services/http/failures'
import { currentSession } from '@/services/http/session'

import { askUser } from '../popups/askUser'

/** What was sent and may have happened, though nobody has heard so. */
const open = new Set<string>()

/**
 * Sends what no screen can show once it has happened, such as food that was dispensed. As long as nobody knows how the last try
 * of the same thing went, the user is asked first, also on another visit to the screen. A no ends the action in silence.
 */
export async function askBeforeRepeat<T>(what: string, send: () => Promise<T>): Promise<T> {
  const name = `${currentSession().begun} ${what}`
  const wasOpen = open.has(name)
  if (wasOpen && !(await askUser(translate('提示'), translate('上次操作没有收到结果，可能已经成功。要再操作一次吗？'))))
    throw new EndedError()
  open.add(name)
  try {
    const answer = await send()
    open.delete(name)
    return answer
  } catch (failure) {
    // Any other failure has kept it from being sent.
    const isKnown = failure instanceof RequestFailure ? !mayHaveHappened(failure) : !wasOpen
    if (isKnown) open.delete(name)
    throw failure
  }
}
