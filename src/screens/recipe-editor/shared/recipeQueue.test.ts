/*
 * Drives the recipe queue with requests that are answered on command, so that each test sets the
 * exact order of sending and answering. The log tells what has been sent, and a mock dispatch
 * records when the open recipe is marked stale. Queues live in the module and most tests here
 * share one recipe, so a test has to let its turns end, or it would hold up the next.
 */
import { EndedError } from '@/core/Failure'
import { connectStore, type RootState } from '@/core/state'
import { Refusal, RequestFailure } from '@/services/http/failures'
import { beginSession } from '@/services/http/session'

import { changeRecipe, inTurn, readRecipe, settled } from './recipeQueue'

/** A server that holds one text, and answers when it is told to. */
function slowServer() {
  let text = 'old'
  const held: (() => void)[] = []
  const log: string[] = []
  // The reply is fixed when the request arrives: a read sent before a write still answers with the
  // old text, even if it is released later.
  const answer = (what: string) => {
    log.push(what)
    const reply = text
    return new Promise<string>((resolve) => held.push(() => resolve(reply)))
  }
  return {
    log,
    read: () => answer('read'),
    // The text changes on sending, as on a server that has done the work while its answer is still
    // on the way.
    write: (next: string) => () => {
      text = next
      return answer(next)
    },
    /** Lets the request that has waited longest be answered, and all that follows from it begin. */
    async release() {
      held.shift()!()
      // `setImmediate` fires after the pending promise callbacks, so whatever the answer sets off
      // has been sent by then.
      await new Promise(setImmediate)
    },
  }
}

const RECIPE = 'kung pao chicken'
const marks = jest.fn()
beforeEach(() => {
  marks.mockReset()
  connectStore({ getState: () => ({ recipe: { recipeData: { recipeId: RECIPE } } }) as RootState, dispatch: marks })
})
const begun = () => new Promise(setImmediate)

test('an answer that was asked for before a change never hides it', async () => {
  const server = slowServer()
  const shown = readRecipe(RECIPE, server.read)
  await begun()
  // A read takes no turn, so the change goes out at once. It raises the number of turns, which
  // makes the read discard its old answer, wait for the change and ask again.
  const changed = changeRecipe(RECIPE, server.write('new'), () => {})
  await begun()
  expect(server.log).toEqual(['read', 'new'])
  await server.release()
  expect(server.log).toEqual(['read', 'new'])
  await server.release()
  await changed
  expect(server.log).toEqual(['read', 'new', 'read'])
  await server.release()
  expect(await shown).toBe('new')
})

test('changes go out one after the other, and a read waits for them all', async () => {
  const server = slowServer()
  const changes = ['a', 'b'].map((text) => changeRecipe(RECIPE, server.write(text), () => {}))
  const shown = readRecipe(RECIPE, server.read)
  await begun()
  expect(server.log).toEqual(['a'])
  await server.release()
  expect(server.log).toEqual(['a', 'b'])
  await server.release()
  await Promise.all(changes)
  await server.release()
  expect(await shown).toBe('b')
})

const shows = () => {}

test('an answer holds what a change has set off, however soon that follows', async () => {
  // Each index serves as a recipe id, which gives every run its own queue, and as the number of
  // microtasks between the first change and the second.
  const shown = Array.from({ length: 10 }, async (_, moments) => {
    let text = 'old'
    const write = (next: string) => changeRecipe(moments, async () => (text = next), shows)
    // The text is taken first and handed over after a `setImmediate`, so the second change can
    // slip in between and must force another read.
    const read = async () => {
      const answer = text
      await begun()
      return answer
    }
    const changes = write('first').then(async () => {
      for (let moment = 0; moment < moments; moment++) await Promise.resolve()
      await write('second')
    })
    const answer = readRecipe(moments, read)
    await changes
    return answer
  })
  expect(await Promise.all(shown)).toEqual(shown.map(() => 'second'))
})

test.each([
  ['that is shown', async () => 1, shows, false],
  ['that nobody shows', async () => 1, undefined, true],
  ['that is refused', () => Promise.reject(new Refusal('')), shows, true],
  ['whose answer is lost', () => Promise.reject(new RequestFailure('')), shows, true],
])('a change %s lets the next one go on, and tells whether the recipe is to be read again', async (_, send, show, isStale) => {
  // Two of the cases reject. The error is dropped here, as the stale mark and the turn after it
  // are what counts.
  await changeRecipe(RECIPE, send, show).catch(() => {})
  expect(marks.mock.calls).toEqual(isStale ? [[{ type: 'recipe/updateState', payload: { isStale: true } }]] : [])
  expect(await inTurn(RECIPE, async () => 'next')).toBe('next')
})

test('another recipe never waits', async () => {
  const server = slowServer()
  const save = changeRecipe(RECIPE, server.write('new'), shows)
  expect(await readRecipe('noodles', async () => 'at once')).toBe('at once')
  // Nobody shows this change, yet it leaves no mark, as the store holds another recipe.
  await changeRecipe('noodles', async () => 'unseen')
  expect(marks).not.toHaveBeenCalled()
  await server.release()
  await save
})

test('what waits when the user signs out is never sent', async () => {
  const server = slowServer()
  const [first, second] = ['a', 'b'].map((text) => changeRecipe(RECIPE, server.write(text), () => {}))
  // The expectation is attached before the session ends, so the rejection has a handler when it
  // comes.
  const waiting = expect(settled(RECIPE)).rejects.toBeInstanceOf(EndedError)
  await begun()
  beginSession()
  // The session is part of a queue's name, so this read finds an empty queue although the first
  // change is still unanswered.
  expect(await readRecipe(RECIPE, async () => 'at once')).toBe('at once')
  await server.release()
  // The first change was already sent and still resolves. The second checks the session when its
  // turn comes, and fails before it sends.
  await first
  await expect(second).rejects.toBeInstanceOf(EndedError)
  await waiting
  expect(server.log).toEqual(['a'])
})
