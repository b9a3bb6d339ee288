/*
 * Checks when answers count as old and who reads again. `held` gives requests that end only when
 * the test says so, which fixes the order in which questions and changes cross; `screen` registers
 * a reader that counts its reads and can be covered or cut off. The sets and counters in `changes`
 * live as long as the module, so every screen is taken out again after its test.
 */
import { EVENT_BACK_ONLINE, EventBus } from '@/core/eventBus'
import { EndedError } from '@/core/Failure'

import { addReader, changing, checking, newestOnly, type Reader, rereadOld } from './changes'
import { Refusal, Unanswered } from './failures'

/** A request whose answer the test gives. */
function held<T = string>() {
  // One entry for each sending, in order, so `sent[1]` is the second time that the question was
  // asked. Both functions wait for a timer, by which time the promise steps that follow have run.
  const sent: { answer(value: T): Promise<void>; fail(failure: Error): Promise<void> }[] = []
  const settled = () => new Promise<void>((resolve) => setTimeout(resolve))
  const send = jest.fn(
    () =>
      new Promise<T>((resolve, reject) => {
        sent.push({
          answer: (value) => (resolve(value), settled()),
          fail: (failure) => (reject(failure), settled()),
        })
      }),
  )
  return { send, sent }
}

/** Until whoever has to read again has been told. */
const told = () => new Promise<void>((resolve) => setTimeout(resolve, 5))
const lose = () => changing(() => Promise.reject(new Unanswered('请求超时!'))).catch(() => {})

const stops: (() => void)[] = []
// Waits first, so that a rereading still on its timer doesn't run into the next test.
afterEach(async () => {
  await told()
  stops.splice(0).forEach((stop) => stop())
})

/** A screen whose server can be out of reach. */
function screen() {
  const own = { isInFront: true, isReachable: true, reads: 0 }
  const ask = async () => {
    // Counted before the network is looked at, so failed attempts count too.
    own.reads++
    if (!own.isReachable) throw new Unanswered('当前网络不可用')
    return 'rows'
  }
  const reader: Reader = { isInFront: () => own.isInFront, reread: () => questions.ask(ask).catch(() => {}) }
  const questions = newestOnly<string>(reader)
  stops.push(addReader(reader))
  return Object.assign(own, { ask: () => questions.ask(ask) })
}

test('an answer that a change has overtaken is asked for again', async () => {
  const questions = newestOnly<string>()
  const list = held()
  const toggle = held()
  const rows = questions.ask(list.send)
  const change = changing(toggle.send)
  // The change ends while the list is still on its way. `ended` has then moved on, so the first
  // answer is thrown away and the list is sent a second time.
  await toggle.sent[0]!.answer('done')
  await change
  await list.sent[0]!.answer('before the change')
  await list.sent[1]!.answer('after it')
  expect(await rows).toBe('after it')
})

test('whoever waits for an overtaken question gets the end of the newer one, unless nobody asks any longer', async () => {
  const questions = newestOnly<string>()
  const list = held()
  const waiting = ['refused', 'answered late'].map(() => questions.ask(list.send))
  const newest = questions.ask(list.send)
  // The refusal of an older question isn't passed on: whoever waits for it gets the newest answer.
  await list.sent[0]!.fail(new Refusal('服务器繁忙'))
  await list.sent[2]!.answer('new')
  await list.sent[1]!.answer('old')
  expect(await Promise.all([...waiting, newest])).toEqual(['new', 'new', 'new'])

  const left = questions.ask(list.send)
  questions.stop()
  // Not awaited, so that the line below can take up the rejection of `left` before it happens.
  void list.sent[3]!.answer('for nobody')
  await expect(left).rejects.toBeInstanceOf(EndedError)
})

test('an answer that came while a change was under way is read again at its end', async () => {
  const own = screen()
  const toggle = held()
  const change = changing(toggle.send)
  await own.ask()
  await told()
  // The answer came while `running` was 1, which leaves the reader marked old, but nothing reads
  // again until the change ends.
  expect(own.reads).toBe(1)
  await toggle.sent[0]!.answer('done')
  await change
  await told()
  expect(own.reads).toBe(2)
})

test.each([
  ['a lost answer', () => lose(), 1],
  ['a refusal', () => changing(async () => ({ code: 7, msg: '订单已取消' })), 1],
  ['a batch that has left something out', () => changing(async () => ({ code: 0, data: { success: 1, fail: 1 } })), 1],
  ['a refused check', () => checking(async () => ({ code: 7, msg: '菜谱不存在' })), 1],
  ['a change that has gone through', () => changing(async () => ({ code: 0, data: { success: 2, fail: 0 } })), 0],
])('after %s what shows is read again unless all is as it was meant, and what is covered when the user returns', async (_, act, reads) => {
  const [shown, covered] = [screen(), Object.assign(screen(), { isInFront: false })]
  await act()
  await told()
  expect([shown.reads, covered.reads]).toEqual([reads, 0])
  covered.isInFront = true
  // Plays the user's return. The shown screen keeps its count, as a successful read has taken it
  // off the old ones.
  rereadOld()
  await told()
  expect([shown.reads, covered.reads]).toEqual([reads, reads])
})

test('what can not be read again holds up no change, and is read when the network is back', async () => {
  const own = Object.assign(screen(), { isReachable: false })
  await lose()
  await told()
  const send = jest.fn(async () => 'sent')
  const change = changing(send)
  // `changing` calls `send` before its first await, so this holds at once, with the unread screen
  // still marked old.
  expect(send).toHaveBeenCalledTimes(1)
  expect(await change).toBe('sent')
  await told()

  own.isReachable = true
  own.reads = 0
  // The first signal reads the screen and clears its mark; the second finds nothing old, so one
  // read is left.
  for (const _time of [1, 2]) {
    EventBus.publish(EVENT_BACK_ONLINE)
    await told()
  }
  expect(own.reads).toBe(1)
})
