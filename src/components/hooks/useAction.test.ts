/*
 * Runs `useAction` without a navigation context, so the screen counts as in front for as long as
 * the hook is mounted, and unmounting stands for leaving it. What the user is told is read from
 * the open popups, which outlive a test, so the tip is closed after each one.
 */
import { act, renderHook } from '@testing-library/react-native'

import { Failure, SignedOut } from '@/core/Failure'
import { hidePopup, popups } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { useAction } from './useAction'

const tips = () => popups.open().map(({ options }) => (options as { title?: string }).title)
const envelope = (code: number, msg: string | null) => ({ code, msg, data: 'saved', headers: {} })

afterEach(() => hidePopup('Tip'))

test.each([
  ['a refusal', async () => envelope(7, '设备离线'), '设备离线'],
  ['a refusal without a text', async () => envelope(7, null), '保存失败'],
  ['a failure', () => Promise.reject(new Failure('请求超时!')), '请求超时!'],
  ['a fault of the program', () => Promise.reject(new TypeError('x is undefined')), '保存失败'],
])('%s ends the action and is told', async (_name, save, told) => {
  const { result } = renderHook(() => useAction({ fallback: translate('保存失败') }))
  const goOn = jest.fn()
  // `goOn` gets its value through `wait`, which throws on a refusal, so no call shows that the
  // action stopped there.
  await act(() => result.current.run(async (wait) => goOn(await wait(save()))))
  expect([goOn.mock.calls, tips(), result.current.running]).toEqual([[], [told], false])
})

test('a second press waits for nothing, and a screen that was left does not go on', async () => {
  const { result, unmount } = renderHook(() => useAction())
  let answer = (_: object) => {}
  const save = jest.fn(() => new Promise((resolve) => (answer = resolve)))
  const goOn = jest.fn()
  const press = () => act(async () => void result.current.run(async (wait) => goOn(await wait(save()))))
  await press()
  // The first run still waits, so this press returns before `save`, and `answer` still settles the
  // first promise.
  await press()
  await act(async () => answer(envelope(0, '')))
  expect([save.mock.calls.length, goOn.mock.calls]).toEqual([1, [['saved']]])

  // The first run has ended, so this press does send. Its answer comes after the unmount, and
  // `wait` throws instead of giving it to `goOn`.
  await press()
  unmount()
  await act(async () => answer(envelope(0, '')))
  expect(goOn).toHaveBeenCalledTimes(1)
})

test.each([
  [new Failure('设备离线'), false, []],
  [new Failure('设备离线'), true, ['设备离线']],
  [new SignedOut('登录信息已过期'), false, ['登录信息已过期']],
])('of a screen that was left only what it sent, and a sign-out, is told: %s, %s', async (failure, sends, told) => {
  // With `sends` a toast is asked for, yet a tip is expected: `run` swaps the telling once the
  // screen is left.
  const { result, unmount } = renderHook(() => useAction({ sends, tell: sends ? 'toast' : 'tip' }))
  const { run } = result.current
  unmount()
  await run(() => Promise.reject(failure))
  expect(popups.open()).toMatchObject(told.map((title) => ({ kind: 'Tip', options: { title } })))
})
