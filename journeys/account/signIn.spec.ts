/*
 * Plays the ways into an account against a sandbox that answers for the servers: password, SMS
 * code and WeChat. The tests go through openLogin, which has to put its stored values in place
 * before the app starts, and those with a password go on with signIn. The sandbox is steered by
 * faults, held answers and changes to its world, usually set just before the step that meets them.
 * Afterwards the tests compare what the screen says with the requests that arrived, the stack of
 * routes or the stored tokens.
 */
import type { Page } from '@playwright/test'

import { enTranslation } from '../../src/i18n/tables/en'
import { expect, type Phone, test } from '../phone'

const verifyPath = '/util2/public/captcha/sendVerifyCode'

/**
 * The Chinese texts are themselves the keys of the English table, so Chinese needs no lookup.
 * openLogin also compares t with this very function to pick the language, so an equal copy of it
 * would count as English.
 */
const chinese = (text: string) => text

async function openLogin({ page, keep, open }: Phone, t = chinese) {
  // Kept before open(), so that the app finds both values when it starts.
  await keep({ HAS_ACCEPT_KEY: true, '@lng': t === chinese ? 'zh' : 'en' })
  await open()
  await page.getByRole('tab', { name: t('我的') }).click()
  // Hits a point near the top left corner; by default Playwright would click the middle of the
  // element.
  await page.getByRole('checkbox').click({ position: { x: 8, y: 8 } })
}

async function signIn(page: Page, account: string, t = chinese) {
  await page.getByPlaceholder(t('请输入账号')).fill(account)
  await page.getByPlaceholder(t('请输入密码')).fill('Abcd1234')
  await page.getByPlaceholder(t('请输入密码')).press('Enter')
}

/** How far the knob of the captcha goes for a whole turn, in a window of this width. */
const travel = 390 - 172

/** Draws the knob from one angle of the picture to another. */
async function turnPicture(page: Page, from: number, to: number) {
  // boundingBox() gives null for an element that isn't visible, so the slider must be on screen
  // before this is called.
  const { x, y, width, height } = (await page.getByRole('slider').boundingBox())!
  const finger = { x: x + width / 2, y: y + height / 2 }
  await page.mouse.move(finger.x, finger.y)
  await page.mouse.down()
  // The way is relative to where the knob rests now, so "from" must be its present angle. travel
  // is 218, so 0 to 180 draws 109 pixels to the right, and 180 to 60 about 73 to the left.
  await page.mouse.move(finger.x + ((to - from) / 360) * travel, finger.y, { steps: 5 })
  await page.mouse.up()
}

for (const [language, t] of [
  ['Chinese', chinese],
  ['English', (text: string) => enTranslation[text]!],
] as const) {
  test(`a phone and a password lead over the choice of a space to the app, in ${language}`, async ({ phone }) => {
    const { page, sandbox } = phone
    // An account that is never ready holds the app at the notice for as long as the test needs to
    // see it. Setting readyAt to 0 below lets it go on.
    sandbox.world.accounts[0]!.readyAt = Infinity
    await openLogin(phone, t)
    await signIn(page, '13800138000', t)
    await expect(page.getByText(t('数据初始化中'))).toBeVisible()
    sandbox.world.accounts[0]!.readyAt = 0
    // A number typed as the account travels as mobile; the next test shows a name travelling as
    // username.
    expect(sandbox.control.requests('/uaa/oauth/login')[0]?.query).toMatchObject({ mobile: '13800138000', password: 'Abcd1234' })
    await expect(page.getByText(t('商家空间'))).toBeVisible()
    await expect(page.getByText(t('个人空间'), { exact: true })).toBeVisible()
    await page.getByText('饺子铺').click()
    await expect.poll(phone.routes).toEqual(['Main'])
    expect(sandbox.control.requests('/uaa/oauth/token/bySpace')[0]?.body).toMatchObject({ spaceId: '1002', spaceType: 0 })
  })
}

test('a name signs in as such; who has no phone may bind one, or go on without', async ({ phone }) => {
  const { page, sandbox } = phone
  // Held so that the screen for the choice of a space stays long enough to be read; the app moves
  // on to "Main" once enterSpace() lets the answer go.
  const enterSpace = sandbox.control.holdAnswer('/uaa/oauth/token/bySpace')
  await openLogin(phone)
  await signIn(page, 'trainee')
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'PhoneBind'])
  expect(sandbox.control.requests('/uaa/oauth/login')[0]?.query).toMatchObject({ username: 'trainee' })
  await page.getByText('跳过绑定手机号').click()
  await expect(page.getByText('请选择登录空间')).toBeVisible()
  enterSpace()
  await expect.poll(phone.routes).toEqual(['Main'])
})

test('a user who was stopped reads so, and is signed out', async ({ phone }) => {
  const { page, sandbox } = phone
  // The password is accepted here; it is the reading of the user's record afterwards that is
  // refused.
  sandbox.control.refuse('/catering-auth/user/get', '停用')
  await openLogin(phone)
  await signIn(page, 'chef')
  await expect(page.getByText('curUser: 停用')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  // Going back to the login screen isn't enough: the tokens already received must be gone as well.
  expect((await phone.state()).app).toMatchObject({ accessToken: '', refreshToken: '' })
})

test('whatever was typed stays, with a clear word on why it failed', async ({ phone }) => {
  const { page, sandbox } = phone
  await openLogin(phone)
  // Blanks alone, an emoji with a space inside, and 2000 letters. Each must arrive exactly as
  // typed, so trimming or cutting in the app would fail the comparison below.
  for (const account of ['   ', '🍜 面馆', 'a'.repeat(2000)]) {
    await signIn(page, account)
    await expect(page.getByText('用户未注册')).toBeVisible()
    expect(sandbox.control.requests('/uaa/oauth/login').at(-1)?.query.username).toBe(account)
    // Without this wait the next round could take the old message for its own.
    await expect(page.getByText('用户未注册')).toBeHidden()
  }
  // No number of times is given, so the fault stays until clearFaults() below.
  sandbox.control.addFault({ path: '/uaa/oauth/login', drop: true })
  await signIn(page, 'noodle')
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  await expect(page.getByPlaceholder('请输入账号')).toHaveValue('noodle')
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('Abcd1234')

  sandbox.control.clearFaults()
  // The function that would release the answer is dropped on purpose: this login is never
  // answered.
  sandbox.control.holdAnswer('/uaa/oauth/login')
  // From here the page's timers follow the test, so the 10.5 seconds below pass without real
  // waiting.
  await page.clock.install()
  await signIn(page, 'noodle')
  await page.clock.runFor(10_500)
  await expect(page.getByText('请求超时')).toBeVisible()
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('Abcd1234')
})

test('an SMS code comes once the picture stands upright; the wait goes on everywhere, the code is for this phone only', async ({
  phone,
}) => {
  const { page, sandbox } = phone
  await openLogin(phone)
  await page.getByText('手机号登录').click()
  await page.getByPlaceholder('请输入手机号').fill('13800138009')
  await page.getByText('发送验证码').click()
  await expect(page.getByText('当前手机号未注册，请尝试另一个，或创建用户')).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  // Changing the number takes the complaint about the old one away.
  await expect(page.getByText('当前手机号未注册')).toBeHidden()
  await page.getByText('发送验证码').click()

  await expect(page.getByRole('slider')).toBeEnabled()
  // With a random angle, the wrong try below would be right now and then.
  const upright = 60
  ;[...sandbox.world.captchas.values()][0]!.angle = upright
  // 180 is 120 degrees away from upright, so this try must fail. The knob stays where it was left,
  // which is why the next turn starts from 180.
  await turnPicture(page, 0, 180)
  await expect(page.getByText('验证错误，请重新旋转图片到正确位置！')).toBeVisible()
  expect(sandbox.control.requests(verifyPath)[0]?.body).toMatchObject({ mobile: '13800138000', rotateAngle: 180 })
  expect(sandbox.control.codes()).toEqual([])

  // Held only now, after the first check was answered, so it catches the second one.
  const check = sandbox.control.holdAnswer(verifyPath)
  await turnPicture(page, 180, upright)
  // While a check runs, the knob rests.
  await turnPicture(page, upright, 0)
  check()
  await expect(page.getByText('验证成功')).toBeVisible()
  await expect(page.getByText(/^\d\ds$/)).toBeVisible()
  // The wrong try and the right one. The turn made during the check has sent nothing.
  expect(sandbox.control.requests(verifyPath)).toHaveLength(2)
  await expect(page.getByPlaceholder('请输入验证码')).toBeFocused()

  const [sent] = sandbox.control.codes()
  await page.getByPlaceholder('请输入验证码').fill(sent!.code)
  // The code went to the number ending in 000. With another number in the field the app itself
  // refuses, which the single sms_login request at the end proves.
  await page.getByPlaceholder('请输入手机号').fill('13800138001')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByText('请获取验证码')).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'SpaceSelectorPage'])
  expect(sandbox.control.requests('/uaa/oauth/sms_login')).toHaveLength(1)

  await phone.navigate('WechatBind', { socialAccountKey: 'wechat:x' })
  // Another screen shows the same wait on its own button. The pattern takes "7s" or "59s", but not
  // "60s".
  await expect(page.getByRole('button', { name: /^[1-5]?\ds$/ })).toBeVisible()
})

test('WeChat signs in whom it knows; anybody else binds an account to it first', async ({ phone }) => {
  const { page, sandbox } = phone
  await openLogin(phone)
  const asWeChatUser = async (name: string) => {
    await page.getByRole('button', { name: '微信' }).click()
    await page.getByLabel('以此昵称登录').fill(name)
    await page.getByRole('button', { name: '允许' }).click()
  }
  await asWeChatUser('小林')
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'WechatBind'])
  await page.getByText('微信绑定账号').click()
  // The login screen lies below with the same fields, so last() picks those of the screen on top.
  await page
    .getByRole('checkbox')
    .last()
    .click({ position: { x: 8, y: 8 } })
  await page.getByPlaceholder('请输入账号').last().fill('nobody')
  await page.getByPlaceholder('请输入密码').last().press('Enter')
  await expect(page.getByText('密码不能为空')).toBeVisible()
  await page.getByPlaceholder('请输入密码').last().fill('Abcd1234')
  await page.getByRole('button', { name: '绑定并登录' }).click()
  await expect(page.getByText('当前账号不存在，请前往注册用户')).toBeVisible()
  await page.getByText('重新输入').click()
  await page.getByPlaceholder('请输入账号').last().fill('noodle')
  await page.getByPlaceholder('请输入密码').last().fill('Abcd1234')
  await page.getByRole('button', { name: '绑定并登录' }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'WechatBind', 'SpaceSelectorPage'])
  expect(sandbox.world.wechatUsers.get('wechat:小林')).toBe('u1')

  // The app is opened afresh, but the sandbox has kept the binding, so the same name now gets past
  // "WechatBind".
  await openLogin(phone)
  await asWeChatUser('小林')
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'SpaceSelectorPage'])
})

test('who refuses WeChat, or comes back without an answer, reads that it failed', async ({ phone }) => {
  const { page } = phone
  await openLogin(phone)
  const failure = page.getByText('微信授权失败')
  await page.getByRole('button', { name: '微信' }).click()
  await page.getByRole('button', { name: '拒绝' }).click()
  await expect(failure).toBeVisible()
  // The message has to go first, or the second failure below could be proved by the first one's
  // text.
  await expect(failure).toBeHidden()
  await page.getByRole('button', { name: '微信' }).click()
  await page.keyboard.press('Escape')
  await expect(failure).toBeVisible()
  expect(await phone.routes()).toEqual(['Main', 'Login'])
})

test('who signs in another way while WeChat is slow stays that user', async ({ phone }) => {
  const { page, sandbox } = phone
  const path = '/uaa/public/wechat/getLoginKey'
  const answer = sandbox.control.holdAnswer(path)
  // Keeps the password user on the space screen, so that the stack of routes stands still while
  // WeChat's answer is out.
  sandbox.world.accounts[0]!.readyAt = Infinity
  await openLogin(phone)
  await page.getByRole('button', { name: '微信' }).click()
  // Begun before the answer can come, so that it can't be missed, and awaited only after answer().
  const late = page.waitForResponse(`**${path}*`)
  await page.getByRole('button', { name: '允许' }).click()
  await signIn(page, 'noodle')
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'SpaceSelectorPage'])
  const { accessToken } = (await phone.state()).app
  answer()
  await late
  // Nothing visible marks that a late answer was ignored, so it gets half a second in which it
  // could replace the token.
  await page.waitForTimeout(500)
  expect((await phone.state()).app.accessToken).toBe(accessToken)
})
