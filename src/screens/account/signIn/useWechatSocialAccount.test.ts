/*
 * Runs the hook with a mocked WeChat and the sandbox's answers, through refusal, silence, the
 * return to the app and the end of the screen. What WeChat says is set in each test through
 * identify, and the app state listeners are called by hand to play leaving and coming back.
 */
import { act, renderHook } from '@testing-library/react-native'
import { AppState } from 'react-native'

import { delay } from '@/core/delay'
import { EndedError } from '@/core/Failure'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage } from '@/i18n/translate'
import type { WeChatIdentity } from '@/platform/contracts'
import { wechat } from '@/platform/vendors/wechat'

import { useSandbox } from '../../../../tests/useSandbox'
import { useWechatSocialAccount } from './useWechatSocialAccount'

const sandbox = useSandbox()
const path = '/uaa/public/wechat/getLoginKey'
const isInstalled = jest.spyOn(wechat, 'isInstalled')
const identify = jest.spyOn(wechat, 'identify')
const listen = jest.mocked(AppState.addEventListener)

/** The user leaves for WeChat and comes back. */
const comeBack = () =>
  act(() => (['background', 'active'] as const).forEach((state) => listen.mock.calls.forEach(([, tell]) => tell(state))))
/**
 * The sandbox turns this code into the key 'wechat:陈大厨', which the tests below expect.
 */
const agree = (state: string): WeChatIdentity => ({ errCode: 0, code: '陈大厨.1', state })
const refused = expect.objectContaining({ message: '微信授权失败' })

beforeAll(async () => {
  await languageReady
  await setLanguage('zh')
  // Counting starts with "state 1", so the 'state 0' in the table below belongs to no request of
  // the hook.
  let count = 0
  globalThis.expo.uuidv4 = () => `state ${++count}`
})
beforeEach(() => {
  // Drops the listeners of earlier tests, so that comeBack tells just those registered since.
  listen.mockClear()
  isInstalled.mockResolvedValue(true)
})

test.each<[string, (state: string) => WeChatIdentity]>([
  ['refuses', (state) => ({ errCode: -4, state })],
  ['gives no code', (state) => ({ errCode: 0, state })],
  ['answers somebody else', () => agree('state 0')],
])('WeChat %s: no key is asked for', async (_name, answer) => {
  identify.mockImplementation(async (state) => answer(state))
  const { result } = renderHook(useWechatSocialAccount)
  await expect(result.current.authorizeWechat()).rejects.toEqual(refused)
  // The answer is judged before the key is requested, so nothing may have reached the server.
  expect(sandbox().control.requests(path)).toEqual([])
})

test('WeChat may leave out for whom its answer is', async () => {
  identify.mockResolvedValue({ errCode: 0, code: '陈大厨.1' })
  const { result } = renderHook(useWechatSocialAccount)
  await expect(result.current.authorizeWechat()).resolves.toMatchObject({ socialAccountKey: 'wechat:陈大厨' })
})

test('without WeChat nobody is asked', async () => {
  isInstalled.mockResolvedValue(false)
  // Forgets the calls of earlier tests, which the check at the end would count too.
  identify.mockClear()
  const { result } = renderHook(useWechatSocialAccount)
  await expect(result.current.authorizeWechat()).rejects.toEqual(refused)
  expect(identify).not.toHaveBeenCalled()
})

test('an answer may come up to 800 ms after the user; later WeChat counts as silent', async () => {
  const { result } = renderHook(useWechatSocialAccount)
  identify.mockImplementation((state) => delay(300).then(() => agree(state)))
  // The key is held back on top of WeChat's 300 ms. Together that exceeds 800 ms, yet the request
  // succeeds, as the wait covers WeChat's own answer and not the server's.
  sandbox().control.addFault({ path, late: 700 })
  const answered = result.current.authorizeWechat()
  // Lets the request get as far as WeChat before the user comes back.
  await delay(0)
  comeBack()
  await expect(answered).resolves.toEqual({ socialAccountKey: 'wechat:陈大厨', exist: true })

  // A promise that never settles leaves the timer as the only way out.
  identify.mockReturnValue(new Promise(() => {}))
  const silent = result.current.authorizeWechat()
  const start = Date.now()
  comeBack()
  await expect(silent).rejects.toEqual(refused)
  // The 10 ms below 800 leave room for a timer that fires slightly early by the clock.
  expect(Date.now() - start).toBeGreaterThanOrEqual(790)
})

test('who has left the screen is told nothing', async () => {
  identify.mockReturnValue(new Promise(() => {}))
  const { result, unmount } = renderHook(useWechatSocialAccount)
  const given = result.current.authorizeWechat()
  unmount()
  await expect(given).rejects.toBeInstanceOf(EndedError)
})
