import { EVENT_BACK_ONLINE, EventBus } from '@/core/eventBus'
import { EndedError } from '@/core/Failure'

import { addReader, changing, newestOnly, type Reader, type Reread } from './changes'
import { Refusal, Unanswered } from './failures'

/** A request whose answer the test gives. */
function held<T = string>() {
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

const stops: (() => void)[] = []
afterEach(async () => {
  await told()
  stops.splice(0).forEach((stop) => stop())
})
function reader(found: Reread = 'same', isInFront = true) {
  const own = { reread: jest.fn(async () => found), isInFront: () => isInFront } satisfies Reader
  stops.push(addReader(own))
  return own
}

test('an answer that a change has overtaken is asked for again; of two questions only the newer is answered', async () => {
  const questions = newestOnly()
  const list = held()
  const toggle = held()
  const rows = questions.ask(list.send)
  const change = changing(toggle.send)
  await Promise.resolve()
  await toggle.sent[0]!.answer('done')
  await change
  await list.sent[0]!.answer('before the change')
  await list.sent[1]!.answer('after it')
  expect(await rows).toBe('after it')

  const older = questions.ask(list.send).catch((failure) => failure)
  const newer = questions.ask(list.send)
  await list.sent[3]!.answer('new')
  await list.sent[2]!.answer('old')
  expect([await older, await newer]).toEqual([expect.any(EndedError), 'new'])
})

test('an answer that came while a change was under way is read again at its end', async () => {
  const own = reader()
  const toggle = held()
  const change = changing(toggle.send)
  await Promise.resolve()
  await newestOnly(own).ask(async () => 'perhaps old')
  expect(own.reread).not.toHaveBeenCalled()
  await toggle.sent[0]!.answer('done')
  await change
  await told()
  expect(own.reread).toHaveBeenCalledTimes(1)
})

test.each([
  ['a lost answer', new Unanswered('请求超时!'), 1],
  ['a refusal', new Refusal('设备离线'), 0],
])('after %s the change is told, and what shows is read again where it may have happened', async (_name, failure, reads) => {
  const [shown, covered] = [reader(), reader('same', false)]
  await expect(changing(() => Promise.reject(failure))).rejects.toBe(failure)
  await told()
  expect([shown.reread.mock.calls.length, covered.reread.mock.calls.length]).toEqual([reads, 0])
})

test('the next change waits until the user has seen what a lost one has done', async () => {
  const own = reader('failed')
  const send = jest.fn(async () => 'sent')
  const lost = () => Promise.reject(new Unanswered('当前网络不可用'))
  await changing(lost).catch(() => {})
  await expect(changing(send)).rejects.toThrow('当前网络不可用')

  own.reread.mockResolvedValueOnce('changed')
  await expect(changing(send)).rejects.toThrow('内容已更新，请核对后再试')
  expect(send).not.toHaveBeenCalled()

  own.reread.mockResolvedValue('same')
  EventBus.publish(EVENT_BACK_ONLINE)
  await told()
  own.reread.mockClear()
  expect([await changing(send), own.reread.mock.calls.length]).toEqual(['sent', 0])
})

test('what can never be read again holds up one change, and is tried again after the next', async () => {
  const own = reader('failed')
  await changing(() => Promise.reject(new Unanswered('请求超时!'))).catch(() => {})
  await told()
  await expect(changing(async () => 'sent')).rejects.toThrow('当前网络不可用')
  expect(await changing(async () => 'sent')).toBe('sent')
  own.reread.mockClear()
  await told()
  expect(own.reread).toHaveBeenCalledTimes(1)
})
