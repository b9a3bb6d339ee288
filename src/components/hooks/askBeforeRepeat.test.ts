/*
 * Checks when `askBeforeRepeat` puts its question, by playing out earlier tries and looking for an
 * open dialog at the next one. The helpers stand in for the user and for the passing of time. What
 * is remembered lives in the module and outlasts a test, so the cases use names of their own or
 * leave nothing behind that matters to the next.
 */
import { act } from '@testing-library/react-native'

import { EndedError, Failure } from '@/core/Failure'
import { type DialogButton, popups } from '@/core/popup'
import { connectStore, type RootState } from '@/core/state'
import { Storage } from '@/core/storage'
import { Refusal, Unanswered } from '@/services/http/failures'

import { askBeforeRepeat } from './askBeforeRepeat'

/**
 * The three kinds of failure: sent with an unknown end, sent and refused, and failed before
 * sending.
 */
const lost = new Unanswered('请求超时!')
const refused = new Refusal('设备离线')
const unsent = new Failure('请输入出品量')

const question = () => popups.open().find(({ kind }) => kind === 'Confirm')
/**
 * Button 0 declines and button 1 agrees to repeat. The dialog is removed by hand, so that the next
 * look doesn't find it again.
 */
const answer = (button: 0 | 1) => {
  const { id, options } = question()!
  void (options as { buttons: DialogButton[] }).buttons[button]!.onPress?.()
  popups.remove(id)
}
/**
 * The question comes only after the storage has been read, so the promises need a turn before
 * anyone looks for it.
 */
const settled = () => act(async () => new Promise((resolve) => setTimeout(resolve)))

// Each row holds a name, the outcomes of the earlier tries and whether the next try asks. The name
// is also what is sent, which keeps the rows apart.
test.each([
  ['a lost answer', [lost], true],
  ['a refusal', [refused], false],
  ['a success', [undefined], false],
  ['a lost answer and a try that was never sent', [lost, unsent], true],
  ['a lost answer and a refusal', [lost, refused], false],
  ['a try that was never sent', [unsent], false],
  ['a sign-out before the answer', [new EndedError()], true],
])('after %s the next try asks first: %#', async (what, outcomes, isAsked) => {
  for (const failure of outcomes) {
    const attempt = askBeforeRepeat(what, () => (failure ? Promise.reject(failure) : Promise.resolve())).catch(() => {})
    await settled()
    // A second try after a lost answer is asked about as well, and has to be allowed before its
    // own outcome can count.
    if (question()) answer(1)
    await attempt
  }
  const send = jest.fn(async () => 'done')
  const next = askBeforeRepeat(what, send).catch((failure: unknown) => failure)
  await settled()
  expect([Boolean(question()), send.mock.calls.length]).toEqual(isAsked ? [true, 0] : [false, 1])
  if (!isAsked) return

  // Declining sends nothing and leaves the matter open, so the same thing is asked about again;
  // one call of `send` in the end proves both.
  answer(0)
  expect(await next).toBeInstanceOf(EndedError)
  const again = askBeforeRepeat(what, send)
  await settled()
  answer(1)
  expect([await again, send.mock.calls.length]).toEqual(['done', 1])
})

describe('what may have happened', () => {
  // Read by the store at each call, so a test changes user or space by assigning them.
  let [userUid, merchantId] = ['', '']
  const lose = () => askBeforeRepeat('drop', () => Promise.reject(lost)).catch(() => {})
  // Looks without changing the outcome: a declined question keeps the entry and its time, and a
  // try that fails before sending is forgotten when nothing was open.
  const isAsked = async () => {
    const next = askBeforeRepeat('drop', () => Promise.reject(unsent)).catch(() => {})
    await settled()
    const asks = Boolean(question())
    if (asks) answer(0)
    await next
    return asks
  }
  beforeAll(() =>
    connectStore({ getState: () => ({ user: { userInfo: { userUid }, chefInfo: { merchantId } } }) as RootState, dispatch: jest.fn() }),
  )
  afterEach(() => jest.restoreAllMocks())

  test('is asked about for a day, and only who has sent it, in the same space', async () => {
    const start = Date.now()
    const asked = async (user: string, space: string, after = 0) => {
      ;[userUid, merchantId] = [user, space]
      jest.spyOn(Date, 'now').mockReturnValue(start + after)
      return isAsked()
    }
    ;[userUid, merchantId] = ['chef', 'noodles']
    await lose()
    expect([await asked('chef', 'tea'), await asked('cook', 'noodles'), await asked('chef', 'noodles')]).toEqual([false, false, true])
    // A day is 86,400,000 ms, so the entry still counts after 86,000,000 and has lapsed after
    // 87,000,000.
    expect([await asked('chef', 'noodles', 86_000_000), await asked('chef', 'noodles', 87_000_000)]).toEqual([true, false])
  })

  test('lies in the storage before it is sent, two at once both, and is remembered without one', async () => {
    // Serves as the `send` below, so it returns what the storage holds at the moment of sending.
    const kept = async () => JSON.stringify(await Storage.get('mayHaveHappened'))
    const sent = await Promise.all(['salt', 'sugar'].map((what) => askBeforeRepeat(what, kept)))
    expect(sent).toEqual([expect.stringContaining('salt'), expect.stringMatching(/salt.*sugar/)])
    await settled()
    expect(await kept()).not.toMatch(/salt|sugar/)

    // With writing broken, only the entry in memory can bring up the question.
    jest.spyOn(Storage, 'set').mockRejectedValue(new Error('disk is full'))
    await lose()
    expect(await isAsked()).toBe(true)
  })
})
