import { act } from '@testing-library/react-native'

import { EndedError, Failure } from '@/core/Failure'
import { type DialogButton, popups } from '@/core/popup'
import { Refusal, Unanswered } from '@/services/http/failures'

import { askBeforeRepeat } from './askBeforeRepeat'

const lost = new Unanswered('请求超时!')
const refused = new Refusal('设备离线')
const unsent = new Failure('请输入出品量')

const question = () => popups.open().find(({ kind }) => kind === 'Confirm')
const answer = (button: 0 | 1) => {
  const { id, options } = question()!
  void (options as { buttons: DialogButton[] }).buttons[button]!.onPress?.()
  popups.remove(id)
}
const settled = () => act(async () => new Promise((resolve) => setTimeout(resolve)))

test.each([
  ['a lost answer', [lost], true],
  ['a refusal', [refused], false],
  ['a success', [undefined], false],
  ['a lost answer and a try that was never sent', [lost, unsent], true],
  ['a lost answer and a refusal', [lost, refused], false],
  ['a try that was never sent', [unsent], false],
])('after %s the next try asks first: %#', async (what, outcomes, isAsked) => {
  for (const failure of outcomes) {
    const attempt = askBeforeRepeat(what, () => (failure ? Promise.reject(failure) : Promise.resolve())).catch(() => {})
    if (question()) answer(1)
    await attempt
  }
  const send = jest.fn(async () => 'done')
  const next = askBeforeRepeat(what, send).catch((failure: unknown) => failure)
  await settled()
  expect([Boolean(question()), send.mock.calls.length]).toEqual(isAsked ? [true, 0] : [false, 1])
  if (!isAsked) return

  answer(0)
  expect(await next).toBeInstanceOf(EndedError)
  const again = askBeforeRepeat(what, send)
  answer(1)
  expect([await again, send.mock.calls.length]).toEqual(['done', 1])
})
