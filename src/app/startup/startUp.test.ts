/*
 * Runs the real start-up against a mocked server and a fake clock, once with the network down and
 * once with it working. The helpers find the open confirm dialog in `popups` and press its
 * buttons, so the tests see what a user would be asked.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'

import { restored } from '@/app/store'
import * as navigation from '@/core/navigation'
import { confirm, type DialogButton, popups } from '@/core/popup'
import { languageReady } from '@/i18n/languageChoice'
import { asIs, setLanguage } from '@/i18n/translate'
import * as appRelease from '@/services/appRelease'
import * as catering from '@/services/catering'

import { startUp } from './startUp'

const replaceRoute = jest.spyOn(navigation, 'replaceRoute')
const qiniuConfig = jest.spyOn(catering, 'qiniuConfig')
const answer = { code: 0, data: 'https://files', headers: {} }
const noNetwork = () => Promise.reject(new Error('Network Error'))

type Dialog = { message?: string; buttons: DialogButton[] }
const dialog = () => popups.open().find(({ kind }) => kind === 'Confirm')
const message = () => (dialog()?.options as Dialog | undefined)?.message
function press(title: string) {
  const { id, options } = dialog()!
  const { onPress } = (options as Dialog).buttons.find((button) => button.title === title)!
  // Mirrors how a dialog treats its buttons: it goes away after a press unless the handler returns
  // "nohide", as the one for leaving the app does.
  if (onPress!() !== 'nohide') popups.remove(id)
}

beforeAll(async () => {
  await Promise.all([restored, languageReady])
  await setLanguage('zh')
  // Comes last, so that the waits above still run on real timers.
  jest.useFakeTimers()
})
beforeEach(async () => {
  jest.clearAllMocks()
  // A consent left in storage by an earlier test would keep `ask` from being called.
  await AsyncStorage.clear()
  popups.open().forEach(({ id }) => popups.remove(id))
  jest.spyOn(appRelease, 'getAppNewVersion').mockResolvedValue({ ...answer, data: null })
})
afterAll(() => jest.useRealTimers())

test('without a network the user is asked after 1 s, then 12 attempts follow, then the user is asked again', async () => {
  qiniuConfig.mockImplementation(noNetwork)
  // Not awaited, as it settles only after the network answers; the test moves the clock itself.
  void startUp(async () => {})
  await jest.advanceTimersByTimeAsync(999)
  expect(message()).toBeUndefined()
  await jest.advanceTimersByTimeAsync(1)
  expect(message()).toBe('未开启网络或者网络权限，请开启网络后重试')

  // Forgets the calls made so far but keeps the failing answer, so that only the attempts after
  // the press are counted.
  qiniuConfig.mockClear()
  press('重试')
  // The waits between attempts are 400, 600, 800 and then 1000 ms. The twelfth attempt starts at
  // 9800 ms, within the limit of 10000, and its wait ends at 10800, when the loop stops and the
  // question appears.
  await jest.advanceTimersByTimeAsync(10_700)
  expect(message()).toBeUndefined()
  await jest.advanceTimersByTimeAsync(100)
  expect(message()).toBe('服务异常,请检查网络后重试')
  // Each attempt also dispatches a request with a payload; the filter leaves out calls that carry
  // a query.
  expect(qiniuConfig.mock.calls.filter(([query]) => !query)).toHaveLength(12)

  // Another dialog takes its place: it comes back when that is gone.
  confirm({ message: asIs('别的') })
  await jest.advanceTimersByTimeAsync(10)
  expect(message()).toBe('别的')
  popups.remove(dialog()!.id)
  await jest.advanceTimersByTimeAsync(10)
  expect(message()).toBe('服务异常,请检查网络后重试')

  // Who left the app and comes back is still asked.
  press('取消')
  await jest.advanceTimersByTimeAsync(10)
  expect(message()).toBe('服务异常,请检查网络后重试')

  qiniuConfig.mockResolvedValue(answer)
  press('重试')
  await jest.advanceTimersByTimeAsync(10)
  expect(replaceRoute).toHaveBeenCalledWith('AuthLoading', 'Main')
})

test('what was agreed to once is not asked again', async () => {
  qiniuConfig.mockResolvedValue(answer)
  const ask = jest.fn(async () => {})
  await startUp(ask)
  await startUp(ask)
  // Two starts, one question: the first stored the answer. PRE_POLICY_KEY is missing because the
  // channel here isn't "xiaomi".
  expect(ask.mock.calls).toEqual([['HAS_ACCEPT_KEY']])
})
