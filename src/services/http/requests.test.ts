/*
 * Drives the request functions through whole calls to a sandbox server and checks what arrived
 * there, what the caller got and what the phone keeps or shows. A test usually puts a fault on a
 * path, makes a call and then reads the recorded requests, the store, the popups or the spies.
 * Tests share one store and one set of popups, so the setup before each signs in anew and clears
 * what the last one left. A fault with `times` serves that many requests; one without it stays in
 * force, which the tests with several tries rely on.
 */
import { restored, store } from '@/app/store'
import { delay } from '@/core/delay'
import * as errors from '@/core/errors'
import { EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import { EndedError } from '@/core/Failure'
import * as navigation from '@/core/navigation'
import { popups } from '@/core/popup'
import { Storage } from '@/core/storage'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage } from '@/i18n/translate'
import { secureStore } from '@/platform/device/secureStore'

import { useSandbox } from '../../../tests/useSandbox'
import { authRequest } from './authRequest'
import { businessRequest, vsRequest } from './businessRequest'
import { mayHaveHappened } from './failures'
import { signOut, startSession } from './session'
import { forceRefreshAccessToken, hasToken, setToken } from './tokens'
import { vsYunRequest } from './vsYunRequest'

const sandbox = useSandbox()
/**
 * Both spies call through: "Login" really opens and errors are really reported, while the calls
 * are counted.
 */
const navigate = jest.spyOn(navigation, 'navigate')
const reported = jest.spyOn(errors, 'reportError')

const privatePath = '/catering-auth/user/get'
const publicPath = '/catering/public/getQiniuHost'
const tokenPath = '/uaa/oauth/token'

/**
 * `lifetimeLeft` is the share of the token's life that remains. With a lifetime of 600 s, 0.4
 * leaves 240 s, less than the 300 s that `checkValid` asks for, so the next private request renews
 * first. Signing out before the new tokens are set begins another session, so an answer still on
 * its way from an earlier test can't touch them.
 */
const signIn = (lifetimeLeft = 1) => {
  const record = sandbox().control.signIn('noodle')
  signOut()
  setToken({ ...record, expiresTime: Date.now() + record.expiresIn * 1000 * lifetimeLeft })
}
/**
 * When nothing has reached the path this is undefined, in spite of the `!`, and reading its
 * headers fails the test.
 */
const last = (path: string) => sandbox().control.requests(path).at(-1)!
const shownTip = () => popups.open().find(({ kind }) => kind === 'Tip')?.options
/**
 * Turns the failure into a value to look at. A call that succeeds is rejected here, so a test
 * can't pass because the expected failure never came.
 */
const failureOf = (call: Promise<unknown>) =>
  call.then(
    () => Promise.reject(new Error('no failure')),
    (failure) => failure,
  )

// The expected texts are Chinese, so the language is set only once the saved state and the
// language choice are settled.
beforeAll(async () => {
  await Promise.all([restored, languageReady])
  await setLanguage('zh')
})
beforeEach(() => {
  popups.open().forEach(({ id }) => popups.remove(id))
  signIn()
  // Comes last, so that calls made while signing in and removing popups don't count for the test.
  jest.clearAllMocks()
})

test('private requests carry the token and the phone, public ones only what the caller gives', async () => {
  await Storage.set('单位制度', '英制')
  await businessRequest(privatePath)
  // Removed before the checks, so that a failed check doesn't leave the unit setting to later
  // tests.
  await Storage.remove('单位制度')
  expect(last(privatePath).headers).toMatchObject({
    authorization: `Bearer ${store.getState().app.accessToken}`,
    'vs-app': 'DI_RARIRI',
    'vs-position': ',',
    'vs-unitscheme': '2',
  })
  // A parameter that is null is left out of the query altogether, and without a header from the
  // caller a public path gets an empty authorization, not the user's token.
  await businessRequest(publicPath, { params: { appKey: 'user', absent: null } })
  expect(last(publicPath).headers.authorization).toBe('')
  expect(last(publicPath).query).toEqual({ appKey: 'user' })
  await businessRequest(publicPath, { headers: { Authorization: 'Basic own' } })
  expect(last(publicPath).headers.authorization).toBe('Basic own')
})

test('a foreign host gets neither the token nor facts about the user, and its 401 signs nobody out', async () => {
  // The sandbox itself, reached by an absolute address that doesn't count as the platform's host.
  // So the request is still recorded under `privatePath`, and the missing headers can be checked.
  const foreign = `http://127.0.0.1:${sandbox().ports.business}${privatePath}`
  await failureOf(businessRequest(foreign))
  const { headers } = last(privatePath)
  expect(headers.authorization).toBeUndefined()
  expect(Object.keys(headers).filter((name) => name.startsWith('vs-'))).toEqual([])
  expect(hasToken()).toBe(true)
})

test('code 0 without data is a success, which leaves the state as it was', async () => {
  const { userInfo } = store.getState().user
  sandbox().control.addFault({ path: privatePath, status: 200, body: { code: 0 } })
  await expect(vsRequest(privatePath)).resolves.toBeNull()
  await store.dispatch({ type: 'user/getUser' })
  // `toBe` compares identity: putting an equal copy in the store would fail here too.
  expect(store.getState().user.userInfo).toBe(userInfo)
})

describe('the text for the user', () => {
  // In the first row only the part up to the colon is cut off, so the text keeps its leading
  // space.
  test.each([
    ['after the first colon', { status: 500, body: { msg: 'E1: 库存不足' } }, ' 库存不足'],
    ['the message before the msg', { status: 400, body: { message: '甲', msg: '乙' } }, '甲'],
    ['of the status when the answer has none', { status: 503, body: '' }, '服务不可用!'],
    ['of a path that is not there', { status: 404, body: '' }, '服务器找不到请求路径'],
    ['of a lost connection', { drop: true }, '当前网络不可用'],
  ])('%s', async (_name, fault, text) => {
    sandbox().control.addFault({ path: privatePath, ...fault })
    const failure = await failureOf(businessRequest(privatePath))
    expect(failure).toMatchObject({ msg: text, message: text })
  })

  // The two expected texts differ only in the exclamation mark, which the business host's has and
  // the sign-in host's hasn't.
  test('of a slow answer differs between the hosts', async () => {
    sandbox().control.addFault({ path: privatePath, delay: 300 })
    sandbox().control.addFault({ path: tokenPath, delay: 300 })
    expect((await failureOf(businessRequest(privatePath, { timeout: 50 }))).msg).toBe('请求超时!')
    expect((await failureOf(authRequest(tokenPath, { method: 'POST', timeout: 50 }))).msg).toBe('请求超时')
  })

  test('of a failed sign-in whose answer says nothing', async () => {
    sandbox().control.addFault({ path: '/uaa/oauth/login', status: 500 })
    expect((await failureOf(vsYunRequest('/uaa/oauth/login', { method: 'POST' }))).msg).toBe('服务器发生错误')
  })

  test('is shown as a tip only when no caller could know it', async () => {
    // Serves once, so that it is used up before the dropped connection is set on the same path.
    // The refusal has its own text and is left to the caller; only the lost connection is tipped.
    sandbox().control.addFault({ path: privatePath, status: 500, body: { msg: '不行' }, times: 1 })
    await failureOf(businessRequest(privatePath))
    expect(shownTip()).toBeUndefined()
    sandbox().control.addFault({ path: privatePath, drop: true })
    await failureOf(businessRequest(privatePath))
    expect(shownTip()).toMatchObject({ title: '当前网络不可用' })
  })
})

test('a successful answer comes with its headers, and what isn’t JSON only to who expects it', async () => {
  // Two times, for one call each way: `businessRequest` hands over an envelope with code 5 as it
  // is, while `vsRequest` turns it into a failure with its text.
  sandbox().control.addFault({ path: privatePath, status: 200, body: { code: 5, msg: '停用' }, times: 2 })
  expect(await businessRequest(privatePath)).toMatchObject({ code: 5, msg: '停用', headers: { 'content-type': 'application/json' } })
  await expect(vsRequest(privatePath)).rejects.toThrow('停用')
  // A page in place of JSON, such as a hotel's Wi-Fi sign-in, comes with status 200 and yet counts
  // as no network. Only a caller that asks for text gets it.
  sandbox().control.addFault({ path: privatePath, status: 200, body: '<html>酒店 Wi-Fi 登录</html>', times: 2 })
  expect(await failureOf(businessRequest(privatePath))).toMatchObject({ msg: '当前网络不可用' })
  expect(await businessRequest(privatePath, { answers: 'text' })).toContain('酒店')
  sandbox().control.addFault({ path: privatePath, status: 200, body: '', times: 2 })
  expect(await failureOf(businessRequest(privatePath))).toMatchObject({ msg: '当前网络不可用' })
  expect(await businessRequest(privatePath, { answers: 'nothing' })).toBe('')
  // Without `answers: 'nothing'` even a 204 is a failure, and it keeps its status.
  sandbox().control.addFault({ path: privatePath, status: 204 })
  expect(await failureOf(businessRequest(privatePath))).toMatchObject({ status: 204 })
})

// Not every row is an array, so Jest passes each one whole: `[50, 100]` arrives as the body and
// isn't spread over two arguments. The failure must count as one after which the request may have
// been carried out, because the server did answer with 200.
test.each([{ data: [50, 100] }, { code: null }, [50, 100], null])('an answer without a code is no success: %j', async (body) => {
  sandbox().control.addFault({ path: privatePath, status: 200, body })
  expect(mayHaveHappened(await failureOf(businessRequest(privatePath)))).toBe(true)
})

test('an aborted call is neither tipped nor reported', async () => {
  sandbox().control.addFault({ path: privatePath, delay: 200 })
  const controller = new AbortController()
  const call = failureOf(businessRequest(privatePath, { signal: controller.signal }))
  // The answer takes 200 ms, so the abort at 50 ms hits a call that is under way.
  setTimeout(() => controller.abort(), 50)
  expect(await call).toBeInstanceOf(EndedError)
  expect(shownTip()).toBeUndefined()
  expect(reported).not.toHaveBeenCalled()
})

test('a report names method, path, status, code and text, and nothing that was sent', async () => {
  sandbox().control.addFault({ path: '/user2/user/resetPasswordByMobile', status: 500, body: { code: 7, msg: '验证码错误' } })
  await failureOf(
    businessRequest('/user2/user/resetPasswordByMobile', {
      method: 'POST',
      params: { key: 'geheim' },
      data: { newPwd: 'Secret99', smsCode: '1234' },
    }),
  )
  // Comparing the whole list also proves that there was just one report. The query, the password
  // and the code from the message would show up in this string if they were taken along.
  expect(reported.mock.calls.map(([error]) => String(error))).toEqual([
    'RequestError: 验证码错误: POST /user2/user/resetPasswordByMobile 500 7',
  ])
})

describe('tokens', () => {
  test('five requests past half of the lifetime share one refresh and go out with the new token', async () => {
    // Below half of the lifetime, so all five find the token due for renewal at the same moment
    // and wait for the one `renewal` of the session.
    signIn(0.4)
    // `announceToken` catches what a subscriber throws. Otherwise the renewal would fail after the
    // new tokens were set, and the five requests with it.
    const announced = jest.fn(() => {
      throw new Error('a subscriber that fails')
    })
    const stop = EventBus.subscribe(EVENT_REFRESORG, announced)
    await Promise.all(Array.from({ length: 5 }, () => businessRequest(privatePath)))
    stop()
    expect(sandbox().control.requests(tokenPath)).toHaveLength(1)
    expect(announced).toHaveBeenCalledTimes(1)
    const bearers = sandbox()
      .control.requests(privatePath)
      .map(({ headers }) => headers.authorization)
    expect(bearers).toEqual(Array(5).fill(`Bearer ${store.getState().app.accessToken}`))
  })

  // The last column counts how often "Login" opens. Where it is 1, the refresh token is taken as
  // no longer valid and the tokens are gone; where it is 0, the server was out of reach or busy,
  // and the tokens stay for a later try. A 500 belongs to the first kind, 429 and 503 to the
  // second.
  test.each([
    ['a refused refresh', { status: 401, body: { vsMsg: '登录已失效' } }, '登录信息已过期', 1],
    ['a refresh without a token', { status: 200, body: { vsCode: 0 } }, '登录信息已过期', 1],
    ['a refresh that takes too long', { delay: 10_500 }, '请求超时', 0],
    ['a refresh that finds no network', { drop: true }, '当前网络不可用', 0],
    ['a refresh while the server restarts', { status: 503 }, '服务不可用!', 0],
    ['a refresh that the server is too busy for', { status: 429 }, '服务器发生错误', 0],
    ['a refresh that the server fails at', { status: 500 }, '登录信息已过期', 1],
  ])('%s', async (_name, fault, text, logins) => {
    signIn(0.4)
    sandbox().control.addFault({ path: tokenPath, ...fault })
    // Two calls at once share the failed refresh: both fail with the same text, yet "Login" opens
    // once at most.
    const failures = await Promise.all([failureOf(businessRequest(privatePath)), failureOf(businessRequest(privatePath))])
    expect(failures.map(({ msg }) => msg)).toEqual([text, text])
    expect(navigate.mock.calls.filter(([target]) => target === 'Login')).toHaveLength(logins)
    expect(hasToken()).toBe(!logins)
    expect(sandbox().control.requests(privatePath)).toEqual([])

    // With the server well again, kept tokens are renewed and the request succeeds, while a
    // signed-out phone still fails for want of a refresh token.
    sandbox().control.clearFaults()
    const next = await businessRequest(privatePath).catch(({ msg }) => msg)
    expect(next).toEqual(logins ? '登录信息已过期' : expect.objectContaining({ code: 0 }))
  })

  describe('on a phone whose clock is behind, so that a token which has run out seems good', () => {
    beforeEach(() => {
      const { world } = sandbox()
      // The server gives out a token that has already run out, and the phone is then told that it
      // has 600 s left. So `checkValid` passes it and only a 401 reveals the truth. The lifetime
      // is put back last, so that renewed tokens do serve.
      world.tokenLifetime = -1
      signIn()
      setToken({ expiresIn: 600, expiresTime: Date.now() + 600_000 })
      world.tokenLifetime = 600
    })

    test('requests that are refused share one refresh and go out again, and so does one that is refused later', async () => {
      const old = store.getState().app.accessToken
      // One of the three gets its 401 only after 300 ms, when the others have renewed the token.
      // `sendAsUser` sees that the stored token is no longer the one it sent and takes the stored
      // one, without a second refresh.
      sandbox().control.addFault({ path: privatePath, delay: 300, status: 401, times: 1 })
      await Promise.all(Array.from({ length: 3 }, () => businessRequest(privatePath)))
      expect(sandbox().control.requests(tokenPath)).toHaveLength(1)
      const bearers = sandbox()
        .control.requests(privatePath)
        .map(({ headers }) => headers.authorization)
      expect(bearers).toEqual([old, store.getState().app.accessToken].flatMap((token) => Array(3).fill(`Bearer ${token}`)))
    })

    // The numbers are the tries on the private path and the times "Login" opens. Only the first
    // row reaches a second try; in the others the refresh fails before it.
    test.each([
      ['the second try is refused too', { path: privatePath, status: 401 }, '登录信息已过期', 2, 1],
      ['the refresh is refused', { path: tokenPath, status: 401 }, '登录信息已过期', 1, 1],
      ['the refresh gets no answer', { path: tokenPath, drop: true }, '当前网络不可用', 1, 0],
      ['the server is too busy for a refresh', { path: tokenPath, status: 429 }, '服务器发生错误', 1, 0],
    ])('%s', async (_name, fault, text, tries, logins) => {
      sandbox().control.addFault(fault)
      expect((await failureOf(businessRequest(privatePath))).msg).toBe(text)
      expect(sandbox().control.requests(privatePath)).toHaveLength(tries)
      expect(navigate.mock.calls.filter(([target]) => target === 'Login')).toHaveLength(logins)
      expect(hasToken()).toBe(!logins)
    })

    test('nothing goes out again after a sign-out', async () => {
      const renew = sandbox().control.holdAnswer(tokenPath)
      const call = failureOf(businessRequest(privatePath))
      // Waits until the refresh has reached the server, so that the sign-out falls between the
      // request and its held answer.
      while (!sandbox().control.requests(tokenPath).length) await delay(10)
      signOut()
      renew()
      expect(await call).toBeInstanceOf(EndedError)
      expect(sandbox().control.requests(privatePath)).toHaveLength(1)
    })
  })

  test('a refresh that answers after the sign-out changes nothing, now and after a restart', async () => {
    signIn(0.4)
    // The late answer holds a full set of tokens, so taking it over would show both in the store
    // and in the secure store that the next start reads.
    const notice = { vsCode: 7, vsMsg: '系统维护', access_token: 'late', refresh_token: 'late', expires_in: 600 }
    sandbox().control.addFault({ path: tokenPath, delay: 200, status: 200, body: notice })
    const call = failureOf(businessRequest(privatePath))
    await new Promise((resolve) => setTimeout(resolve, 50))
    signOut()
    expect(await call).toBeInstanceOf(EndedError)
    expect(hasToken()).toBe(false)
    expect(navigate).not.toHaveBeenCalled()
    expect(await secureStore.read('tokens')).toBeNull()
  })

  test('an answer to an earlier sign-in is dropped, also a refusal', async () => {
    // Each fault serves one of the two private calls: one gets its normal answer late, the other a
    // late 401. The public call gets a 401 as well. All three arrive after the second user has
    // signed in at about 50 ms, and none may sign that user out.
    sandbox().control.addFault({ path: privatePath, delay: 150, times: 1 })
    sandbox().control.addFault({ path: privatePath, delay: 150, status: 401, times: 1 })
    sandbox().control.addFault({ path: publicPath, delay: 150, status: 401, times: 1 })
    const calls = [failureOf(businessRequest(privatePath)), failureOf(businessRequest(privatePath))]
    const openCall = failureOf(businessRequest(publicPath))
    await new Promise((resolve) => setTimeout(resolve, 50))
    const { accessToken, refreshToken, expiresIn } = sandbox().control.signIn('chef')
    startSession({ access_token: accessToken, refresh_token: refreshToken, expires_in: expiresIn })
    for (const failure of await Promise.all(calls)) expect(failure).toBeInstanceOf(EndedError)
    await openCall
    expect(hasToken()).toBe(true)
  })

  test('without a refresh token nothing is sent and "Login" opens', async () => {
    signOut()
    expect((await failureOf(businessRequest(privatePath))).msg).toBe('登录信息已过期')
    // `heldRefreshToken` fails before anything is sent, neither a refresh nor the request itself.
    expect(sandbox().control.requests(privatePath)).toEqual([])
    expect(navigate).toHaveBeenCalledWith('Login')
    await expect(forceRefreshAccessToken()).rejects.toThrow('登录信息已过期')
  })

  test('a refused password signs nobody out', async () => {
    sandbox().control.addFault({ path: '/uaa/oauth/login', status: 401, body: { vsCode: 4001, vsMsg: '密码错误' } })
    // With `signsIn` a 401 speaks of the password and not of the stored tokens, so the server's
    // own text and code reach the caller and the tokens stay.
    const failure = await failureOf(vsYunRequest('/uaa/oauth/login', { method: 'POST', signsIn: true }))
    expect(failure).toMatchObject({ message: '密码错误', vsCode: 4001, status: 401 })
    expect(hasToken()).toBe(true)
  })
})
