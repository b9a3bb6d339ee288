/*
 * Runs the sign-in functions against the sandbox and checks which failure is told, when tokens are
 * held and which of two competing sign-ins wins. The SMS cases go the whole way: a picture is
 * fetched and turned, a message sent, and its code read from the sandbox's control. Each test
 * starts signed out, as held tokens would change how signInBy judges a race.
 */
import { restored } from '@/app/store'
import { EndedError } from '@/core/Failure'
import * as navigation from '@/core/navigation'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage } from '@/i18n/translate'
import { checkAccountExists, checkMobileExists, checkRegisterStatus, forgetPasswordOperate } from '@/services/accounts'
import { CaptchaRefusal, getRobotCheckImg, sendImgVerifyCode } from '@/services/codes'
import { signOut } from '@/services/http/session'
import { getToken, hasToken } from '@/services/http/tokens'
import { getWechatLoginKey } from '@/services/oauth'
import { getSpaceList } from '@/services/spaces'

import { useSandbox } from '../../../../tests/useSandbox'
import { login, loginByWechatSocialAccountKey, register, smsLogin } from './waysToSignIn'

const sandbox = useSandbox()
const navigate = jest.spyOn(navigation, 'navigate')
/**
 * Turns a rejection into a value to inspect. A call that succeeds rejects here, so a missing
 * failure cannot pass unnoticed.
 */
const failureOf = (call: Promise<unknown>) =>
  call.then(
    () => Promise.reject(new Error('no failure')),
    (failure) => failure,
  )

/** Turns the picture upright and reads the SMS. */
async function getCode(mobile: string) {
  const { captchaId } = await getRobotCheckImg({ mobile })
  // An answer 4 off the right angle is still accepted, while the test below shows that one 180 off
  // is refused.
  const { messageId } = await sendImgVerifyCode({ mobile, captchaId: captchaId!, rotateAngle: sandbox().control.captchaAngle()! + 4 })
  return { mobile, messageId: messageId!, smsCode: sandbox().control.codes(mobile).at(-1)!.code }
}

beforeAll(async () => {
  await Promise.all([restored, languageReady])
  // The expected messages are Chinese, so the language is fixed once the stored choice has been
  // loaded.
  await setLanguage('zh')
})
beforeEach(() => {
  // Signing out comes before the mocks are cleared, so that a navigation it may cause is not
  // counted in the test.
  signOut()
  jest.clearAllMocks()
})

test.each([
  ['wrong password', { username: 'noodle', password: 'abcd1234' }, '账号或密码错误'],
  ['unknown phone', { mobile: '13900000000', password: 'Abcd1234' }, '用户未注册'],
])('a %s tells so, and signs nobody in or out', async (_name, credentials, text) => {
  expect((await failureOf(login(credentials))).message).toBe(text)
  expect(hasToken()).toBe(false)
  expect(navigate).not.toHaveBeenCalled()
})

test('the end of an old session stops no sign-in; of two the faster one counts', async () => {
  const path = '/uaa/oauth/login'
  // The delay keeps the login open while signOut ends the old session. No token is held when the
  // answer comes, so the sign-in goes through.
  sandbox().control.addFault({ path, delay: 100, times: 1 })
  const first = login({ username: 'noodle', password: 'Abcd1234' })
  signOut()
  await first
  expect(hasToken()).toBe(true)

  signOut()
  sandbox().control.addFault({ path, delay: 100, times: 1 })
  const slow = failureOf(login({ username: 'noodle', password: 'Abcd1234' }))
  // Gives the slow login time to use up the single delay, so that the next one is answered at
  // once.
  await new Promise((resolve) => setTimeout(resolve, 30))
  const { access_token } = await login({ username: 'chef', password: 'Abcd1234' })
  // The slow answer arrives after about 100 ms, finds another session with a token, and gives way
  // without touching it.
  expect(await slow).toBeInstanceOf(EndedError)
  expect(getToken().accessToken).toBe(access_token)
})

test('a code is sent once the picture stands upright, and signs in only the phone that it was sent to', async () => {
  const mobile = '13800138000'
  const { captchaId, picUrl } = await getRobotCheckImg({ mobile })
  const picture = await fetch(picUrl!)
  expect(picture.headers.get('content-type')).toBe('image/png')
  const wrong = { mobile, captchaId: captchaId!, rotateAngle: (sandbox().control.captchaAngle()! + 180) % 360 }
  expect(await failureOf(sendImgVerifyCode(wrong))).toMatchObject({ vsCode: CaptchaRefusal.WrongAngle, message: '图片验证错误，请重试' })
  // The refused picture must not have led to an SMS.
  expect(sandbox().control.codes()).toEqual([])

  const code = await getCode(mobile)
  expect((await failureOf(smsLogin({ ...code, mobile: '13800138001' }))).message).toBe('验证码错误')
  await smsLogin(code)
  expect(hasToken()).toBe(true)

  // With a negative lifetime the code sent above has already expired.
  sandbox().world.codeLifetime = -1
  expect((await failureOf(smsLogin(code))).message).toBe('验证码已过期，请重新获取')
})

test('a new account, also from WeChat, is signed in, and ready some seconds later with a space of its own', async () => {
  // In seconds: the account is not ready right after registering, but is after the 300 ms waited
  // below.
  sandbox().world.setupTime = 0.3
  const { socialAccountKey, exist } = await getWechatLoginKey('小林.1')
  expect(exist).toBe(false)
  const code = await getCode('13700000001')
  const form = { ...code, userName: 'lin_cook', password: 'Abcd1234', passwordConfirm: 'Abcd1234', nickName: '小林', socialAccountKey }
  await register(form)
  expect(await checkRegisterStatus()).toBe(false)
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(await checkRegisterStatus()).toBe(true)
  const { merchantSpaces, personalSpaces } = await getSpaceList()
  expect([merchantSpaces, personalSpaces]).toMatchObject([[], [{ label: '小林的空间' }]])

  // The lookup ignores blanks around the name.
  expect([await checkAccountExists(' lin_cook '), await checkMobileExists('13700000001')]).toEqual([true, true])
  expect((await failureOf(register(form))).message).toBe('账号已存在')
  // Registering with the key has bound it, so the key alone now signs in to the new account.
  expect((await loginByWechatSocialAccountKey(socialAccountKey)).mobile).toBe('13700000001')
})

test('a forgotten password is set anew by an empty answer; any other refuses', async () => {
  const code = await getCode('13800138000')
  await forgetPasswordOperate({ ...code, newPwd: 'Efgh5678' })
  // The login with the new password proves that the change took effect.
  await login({ username: 'noodle', password: 'Efgh5678' })
  expect((await failureOf(forgetPasswordOperate({ ...code, smsCode: 'x', newPwd: 'Ijkl9012' }))).message).toBe('验证码错误')
})
