import { EndedError } from '@/core/Failure'
import { dispatch } from '@/core/state'
import { aheadOfReaders } from '@/services/http/changes'
import { type Opened, opened } from '@/services/http/dataOf'
import { currentSession } from '@/services/http/session'

// Whatever reads or changes the recipe that is being edited goes through here. What runs in a turn must not wait for another turn or
// for a read, which would wait for it.

let turns = 0
let last: Promise<unknown> = Promise.resolve()
let lastSession = currentSession()

/** The newest turn; nobody waits for what was begun before the last sign-in. */
function newest(): Promise<unknown> {
  if (lastSession !== currentSession()) last = Promise.resolve()
  lastSession = currentSession()
  return last
}

/** Waits for all turns, also for those that they set off. */
export async function settled() {
  for (let seen; seen !== newest();) await (seen = last)
}

/** Runs one piece of work after the other, whatever becomes of the one before. */
export function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const session = currentSession()
  const turn = newest().then(() => {
    if (session !== currentSession()) throw new EndedError()
    return aheadOfReaders(work)
  })
  turns++
  last = turn.catch(() => {})
  return turn
}

/** Asks once all turns have ended, and again when another has come before the answer, which so never hides what was saved after it was asked for. */
export async function readRecipe<T>(ask: () => Promise<T>): Promise<T> {
  for (;;) {
    await settled()
    const asked = turns
    const answer = await ask()
    if (asked === turns) return answer
  }
}

/**
 * Sends a change in its turn; `show` puts it into the model. A change that nobody shows, or that has failed and may have happened
 * all the same, makes the model stale: the screen in front reads the recipe again before it can be used.
 */
export const changeRecipe = <T>(send: () => Promise<T>, show?: (data: Opened<T>) => void): Promise<Opened<T>> =>
  inTurn(async () => {
    let isShown = false
    try {
      const data = opened(await send())
      show?.(data)
      isShown = Boolean(show)
      return data
    } finally {
      if (!isShown) dispatch({ type: 'recipe/updateState', payload: { isStale: true } })
    }
  })
