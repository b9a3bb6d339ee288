import { Failure } from '@/core/Failure'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { type Opened, opened } from '@/services/http/dataOf'
import { currentSession, stayInSession } from '@/services/http/session'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'

// Whatever reads or changes a recipe that is being edited goes through that recipe's queue. What runs in a turn must not wait for
// another turn or for a read of the same recipe, which would wait for it.

type Queue = { turns: number; last: Promise<unknown>; tests: number }
const queues = new Map<string, Queue>()

/** Nobody waits for what was begun before the last sign-in. */
function queueOf(recipeId: ServerId): Queue {
  const name = `${currentSession().begun} ${recipeId}`
  const queue = queues.get(name) ?? { turns: 0, last: Promise.resolve(), tests: 0 }
  queues.set(name, queue)
  return queue
}

/**
 * Waits for all turns, also for those that they set off, and gives their number. Fails with an `EndedError` if the session has ended
 * meanwhile.
 */
export async function settled(recipeId: ServerId) {
  const goOn = stayInSession()
  const queue = queueOf(recipeId)
  for (let seen; seen !== queue.last;) await (seen = queue.last)
  goOn()
  return queue.turns
}

/** Runs one piece of work after the other, whatever becomes of the one before. */
export function inTurn<T>(recipeId: ServerId, work: () => Promise<T>): Promise<T> {
  const queue = queueOf(recipeId)
  const turn = queue.last.then(stayInSession()).then(work)
  queue.turns++
  queue.last = turn.catch(() => {})
  return turn
}

/** Asks once all turns have ended, and again if another one has come before the answer: so an old answer never hides a newer save. */
export async function readRecipe<T>(recipeId: ServerId, ask: () => Promise<T>): Promise<T> {
  for (;;) {
    const asked = await settled(recipeId)
    const answer = await ask()
    if (asked === queueOf(recipeId).turns) return answer
  }
}

/** Marks a recipe as being tested, for one step of its test. */
export function duringTest<T>(recipeId: ServerId, step: Promise<T>): Promise<T> {
  const queue = queueOf(recipeId)
  queue.tests++
  return step.finally(() => queue.tests--)
}

/** Keeps the user out of the editor during a test, as what they change then would become formal untested. */
export function refuseDuringTest(recipeId: ServerId) {
  if (queueOf(recipeId).tests) throw new Failure(translate('测试提交中...'))
}

/**
 * Sends a change in its turn; `show` puts it into the model. A change that nobody shows, or that has failed and may have happened
 * all the same, makes the model stale: the screen in front reads the recipe again before it can be used.
 */
export const changeRecipe = <T>(recipeId: ServerId, send: () => Promise<T>, show?: (data: Opened<T>) => void): Promise<Opened<T>> =>
  inTurn(recipeId, async () => {
    let isShown = false
    try {
      const data = opened(await send())
      show?.(data)
      isShown = Boolean(show)
      return data
    } finally {
      const isHeld = isSameId(getState().recipe?.recipeData.recipeId, recipeId)
      if (!isShown && isHeld) dispatch({ type: 'recipe/updateState', payload: { isStale: true } })
    }
  })
