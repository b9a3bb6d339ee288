/*
 * Drives registration, phone binding, password changes and account deletion through the app's
 * screens, with the sandbox in the part of the server. A test prepares accounts and faults in the
 * sandbox, acts on the page by visible texts, then compares the route stack, the app's state and
 * what the sandbox recorded or now holds. A fault stays until it is cleared or its `times` are
 * used up, so the order of adding, clearing and pressing matters. SMS codes are read from the
 * sandbox, which works only once the app has had one sent.
 */
import { expect, type Phone, test } from '../phone'

/** The picture of the captcha stands upright from the start: touching the knob is enough. */
async function passCaptcha({ page, sandbox }: Phone) {
  const knob = page.getByRole('slider')
  await expect(knob).toBeEnabled()
  // Only captchas that are already in the world are turned, so this has to come after the wait for
  // the knob. At an angle of 0, a press and release without movement is the right answer.
  sandbox.world.captchas.forEach((captcha) => (captcha.angle = 0))
  await knob.hover()
  await page.mouse.down()
  await page.mouse.up()
  // Callers read the SMS code or look at the countdown next; waiting for the knob to go keeps them
  // from doing so too early.
  await expect(knob).toBeHidden()
}

/**
 * Takes the newest code, whatever number it went to. Before the first one is sent, `at(-1)` is
 * undefined and this throws.
 */
const lastCode = ({ sandbox }: Phone) => sandbox.control.codes().at(-1)!.code

/**
 * The key is kept before the app opens, so that the start already finds it. Login is laid beneath
 * the wanted route, which is why a finished password reset ends on Main and Login.
 */
async function openSignedOut(phone: Phone, route: string, params?: object) {
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await phone.open()
  await expect.poll(phone.routes).toEqual(['Main'])
  await phone.navigate('Login')
  await phone.navigate(route, params)
}

test('a new user registers; names and phones that somebody has are turned down before', async ({ phone }) => {
  const { page, sandbox } = phone
  const registrations = () => sandbox.control.requests('/catering/public/user/app/register')
  // Without `exact` a placeholder would also match as a part of a longer one.
  const field = (placeholder: string) => page.getByPlaceholder(placeholder, { exact: true })
  const register = page.getByRole('button', { name: '注册完成并登录' })
  // This has to happen before the name is typed, as the sandbox looks it up when the field is
  // left.
  sandbox.world.accounts[1]!.username = 'noodle_east'
  await openSignedOut(phone, 'Register')

  // Eight characters are long enough; what breaks the rule is that none of them is a letter.
  await field('请输入您的账号').fill('12345678')
  await expect(page.getByText('仅支持 8~16 位大小写字母数字和下划线，且必须包含字母')).toBeVisible()
  await page
    .getByRole('checkbox')
    .last()
    .click({ position: { x: 8, y: 8 } })
  // Enter in the last field submits like the button does, and the faulty form is stopped before a
  // request.
  await field('验证码').press('Enter')
  await expect(page.getByText('请按规则填写')).toBeVisible()
  await field('请输入您的账号').fill('noodle_east')
  // Leaving the name field sets off the check of the name.
  await field('请设置密码').click()
  await expect(page.getByText('当前账号已存在，请重新输入账号或用账号密码登录')).toBeVisible()
  // The dialog has to survive Escape: the next step presses a button in it.
  await page.keyboard.press('Escape')
  await page.getByText('重新输入账号', { exact: true }).click()
  await expect(field('请输入您的账号')).toBeFocused()
  // Typed blindly into whatever has the focus. That `noodle_west` alone arrives in the request
  // below shows that the refused name was emptied.
  await page.keyboard.type('noodle_west')

  // Spaces at both ends and an emoji show that a password is neither trimmed nor filtered: the
  // request must carry it unchanged. The complaint about unequal passwords appears because the
  // second field is still empty.
  await field('请设置密码').fill(' 🍜 ')
  await expect(page.getByText('2次密码输入不一致，请确认密码')).toBeVisible()
  await field('确认密码').fill(' 🍜 ')
  await field('姓名').fill('小面 🍜')
  await field('请输入您的手机号').fill('13800138000')
  await page.getByText('发送验证码').click()
  await page.getByText('重新输入手机号', { exact: true }).click()
  await expect(field('请输入您的手机号')).toBeFocused()
  await page.keyboard.type('13900139000')
  await page.getByText('发送验证码').click()
  await passCaptcha(phone)
  await expect(field('验证码')).toBeFocused()
  await page.keyboard.type(lastCode(phone))

  // A code counts only for the number it was sent to. With ...001 in the field the form asks for a
  // new code; back at ...000 the old one is good again.
  await field('请输入您的手机号').fill('13900139001')
  await register.click()
  await expect(page.getByText('请获取验证码')).toBeVisible()
  await field('请输入您的手机号').fill('13900139000')
  expect(registrations()).toHaveLength(0)

  // The request gets no answer, and the same filled form must then succeed without a new code.
  sandbox.control.addFault({ path: '/catering/public/user/app/register', drop: true })
  await register.click()
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  sandbox.control.clearFaults()
  await register.click()
  await expect.poll(phone.routes).toEqual(['SpaceSelectorPage'])
  // The last request is the one that succeeded, after the dropped attempt.
  expect(registrations().at(-1)!.body).toEqual({
    userName: 'noodle_west',
    password: ' 🍜 ',
    passwordConfirm: ' 🍜 ',
    nickName: '小面 🍜',
    mobile: '13900139000',
    smsCode: lastCode(phone),
    messageId: sandbox.control.codes().at(-1)!.messageId,
  })
})

test('the field that is tapped next can be typed into while the last one is checked, and afterwards', async ({ phone }) => {
  const { page, sandbox } = phone
  const field = (placeholder: string) => page.getByPlaceholder(placeholder, { exact: true })
  await openSignedOut(phone, 'Register')
  for (const [left, text, path, next] of [
    ['请输入您的账号', 'noodle_west', '/user2/cookFront/public/checkAccountExist', '请设置密码'],
    ['请输入您的手机号', '13900139000', '/user2/cookFront/public/checkMobileExist', '验证码'],
  ] as const) {
    // The check stays open until `answer()` is called, so `12` is typed while it runs and `34`
    // after it. `1234` in the field means that neither the wait nor its end took the focus away.
    const answer = sandbox.control.holdAnswer(path)
    await field(left).fill(text)
    await field(next).tap()
    // Without this wait the typing could begin before the check does.
    await expect.poll(() => sandbox.control.requests(path)).toHaveLength(1)
    await page.keyboard.type('12')
    answer()
    await expect(page.getByRole('progressbar')).toHaveCount(0)
    await page.keyboard.type('34')
    await expect(field(next)).toHaveValue('1234')
  }

  sandbox.world.accounts[1]!.username = 'noodle_east'
  await field('请输入您的账号').fill('noodle_east')
  await field('请输入您的手机号').tap()
  const startOver = page.getByText('重新输入账号', { exact: true })
  await expect(startOver).toBeVisible()
  // Only now does a phone tell the field that the dialog has closed its keyboard.
  await field('请输入您的手机号').dispatchEvent('focusout')
  await startOver.click()
  await expect(field('请输入您的账号')).toBeFocused()
  // The one request stems from the loop above. Neither the late loss of focus nor the way back to
  // the name may start another check of the phone.
  expect(sandbox.control.requests('/user2/cookFront/public/checkMobileExist')).toHaveLength(1)
})

test('a phone is bound during a sign-in, which goes on to the choice of a space', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await phone.open()
  await expect.poll(phone.routes).toEqual(['Main'])
  await phone.navigate('Login')
  // This account has no phone yet, which is what leads the sign-in to PhoneBind.
  await page.getByPlaceholder('请输入账号').fill('trainee')
  await page.getByPlaceholder('请输入密码').fill('Abcd1234')
  await page.getByRole('checkbox').click({ position: { x: 8, y: 8 } })
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'PhoneBind'])

  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  await page.getByText('发送验证码').click()
  await page.getByText('重新输入', { exact: true }).click()
  await page.getByPlaceholder('请输入手机号').fill('13900139000')
  await page.getByText('发送验证码').click()
  await passCaptcha(phone)
  await page.getByPlaceholder('请输入验证码').fill(lastCode(phone))
  // The status request fails for good here, and still the binding must reach the choice of a
  // space.
  sandbox.control.addFault({ path: '/catering/user/checkRegisterStatus', drop: true })
  await page.getByRole('button', { name: '绑定并登录' }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login', 'PhoneBind', 'SpaceSelectorPage'])
  expect(sandbox.world.accounts.find(({ username }) => username === 'trainee')?.mobile).toBe('13900139000')
  // No user is loaded at this point, as no space has been chosen.
  expect((await phone.state()).user.userInfo).toEqual({})
})

test('who forgot the password sets a new one with the phone that the code went to', async ({ phone }) => {
  const { page, sandbox } = phone
  await openSignedOut(phone, 'ForgetPassword')
  const mobile = page.getByPlaceholder('账号绑定的手机号码')
  const reset = page.getByRole('button', { name: '重置密码' })
  // A number without an account is turned down before any captcha; the next one belongs to the
  // first account, whose password is checked at the end.
  await mobile.fill('13900139000')
  await page.getByText('获取验证码').click()
  await expect(page.getByText('该手机号未绑定账号')).toBeVisible()
  await mobile.fill('13800138000')
  await page.getByText('获取验证码').click()
  await passCaptcha(phone)
  await expect(page.getByText(/重新获取\s?\(\d\d\)/)).toBeVisible()

  // Three faults at once: five digits instead of six, a password without a capital, and a
  // repetition that differs from it. The form has to show all three after one press.
  await page.getByPlaceholder('验证码', { exact: true }).fill('12345')
  await page.getByPlaceholder('新密码').fill('abcd1234')
  await page.getByPlaceholder('确认密码').fill('Abcd1234')
  // The changed number is complained of first, before the other faults are looked at; restoring it
  // brings those up.
  await mobile.fill('13800138001')
  await reset.click()
  await expect(page.getByText('请获取验证码')).toBeVisible()
  await mobile.fill('13800138000')
  await reset.click()
  for (const fault of ['请输入6位数字验证码', '密码需8-20位，包含大小写字母和数字', '两次输入的密码不一致']) {
    await expect(page.getByText(fault)).toBeVisible()
  }
  await page.getByPlaceholder('验证码', { exact: true }).fill(lastCode(phone))
  await page.getByPlaceholder('新密码').fill('Noodles1')
  await page.getByPlaceholder('确认密码').fill('Noodles1')
  await reset.click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  expect(sandbox.world.accounts[0]!.password).toBe('Noodles1')
})

test('the old password opens the way to a new one, and the user signs in anew', async ({ phone }) => {
  const { page, sandbox } = phone
  const path = '/user2/user/password'
  await phone.openSignedIn('noodle')
  await phone.navigate('ModifyPassword')
  // Fills all three fields anew on each call, so an attempt doesn't depend on what the last one
  // left behind.
  const save = async (old: string, next: string) => {
    await page.getByPlaceholder('请输入旧密码').fill(old)
    await page.getByPlaceholder('请输入新密码').fill(next)
    await page.getByPlaceholder('请确认新密码').fill(next)
    await page.getByText('保存', { exact: true }).click()
  }
  await save('Abcd1234', 'Abcd1234')
  await expect(page.getByText('旧密码不能与新密码相同')).toBeVisible()
  await save('Abcd1234', 'abcd1234')
  await expect(page.getByText('输入的新密码不符合规则要求')).toBeVisible()
  // Both refusals so far came from the app itself. The wrong old password below is the first that
  // the server judges.
  expect(sandbox.control.requests(path)).toHaveLength(0)
  await save('Abcd12345', 'Noodles1')
  await expect(page.getByText('旧密码错误')).toBeVisible()
  sandbox.control.addFault({ path, drop: true })
  await save('Abcd1234', 'Noodles1')
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  // `count()` looks once without waiting: the network message is already there, and the general
  // failure must not stand beside it.
  expect(await page.getByText('修改密码失败').count()).toBe(0)
  sandbox.control.clearFaults()
  // An answer with status 500 gives the general message instead. `times: 1` lets the following
  // save through.
  sandbox.control.addFault({ path, status: 500, times: 1 })
  await save('Abcd1234', 'Noodles1')
  await expect(page.getByText('修改密码失败')).toBeVisible()
  await save('Abcd1234', 'Noodles1')
  await expect(page.getByText('修改密码成功')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  expect((await phone.state()).app).toMatchObject({ accessToken: '', refreshToken: '' })
})

test('an SMS code does the same; a check that got no answer can be repeated', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  await phone.navigate('ModifyPasswordVerify')
  await page.getByText('立即发送').click()
  await expect(page.getByText(/^\d\d秒后可重试$/)).toBeVisible()
  const code = page.getByRole('textbox', { name: '短信验证码' })
  sandbox.control.addFault({ path: '/util2/public/compareVerifyCode', drop: true })
  // The letter is dropped and the seventh digit cut off, which leaves the six of the code. Being
  // full, the field starts the check without a button.
  await code.fill(`a${lastCode(phone)}7`)
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  sandbox.control.clearFaults()
  await expect(code).toBeFocused()
  // Wherever the boxes are touched, the last digit goes.
  await code.locator('..').getByText(lastCode(phone)[0]!).first().tap({ force: true })
  // Removing and retyping one digit makes the field full a second time, which repeats the check.
  // It would not end in the right code if anything but the six digits had been kept.
  await page.keyboard.press('Backspace')
  await code.pressSequentially(lastCode(phone).slice(-1))
  await expect.poll(phone.routes).toEqual(['Main', 'ModifyPasswordVerify', 'ModifyPasswordConfirm'])

  const resetPath = '/user2/user/resetPasswordByMobile'
  // The first save fails once; the second must work without verifying a new code.
  sandbox.control.addFault({ path: resetPath, times: 1, status: 500 })
  await page.getByPlaceholder('输入新密码').fill('Noodles1')
  await page.getByText('保存', { exact: true }).click()
  await expect(page.getByRole('alert')).toBeVisible()
  await page.getByText('保存', { exact: true }).click()
  await expect.poll(phone.routes).toEqual(['Main', 'Login'])
  expect(sandbox.world.accounts[0]!.password).toBe('Noodles1')
})

test('with the account goes everything that the phone knew of it', async ({ phone }) => {
  const { page, sandbox } = phone
  await phone.openSignedIn('noodle')
  // Loads something into the state first, or the empty lists at the end would prove nothing.
  await phone.dispatch({ type: 'org/getOrgMaps' })
  expect((await phone.state()).org.allStoreIds).not.toEqual([])
  const tokens = (await phone.state()).app.accessToken
  await phone.navigate('SecurityCheck')
  const password = page.getByPlaceholder('请输入登录密码…')
  await password.fill('abcd1234')
  await page.getByText('下一步').click()
  await expect(page.getByText('账号或密码错误')).toBeVisible()
  await password.fill('Abcd1234')
  await page.getByText('下一步').click()
  await expect.poll(phone.routes).toEqual(['Main', 'SecurityCheck', 'DeleteAccount'])
  // Checking the password must leave the session as it was, without new tokens.
  expect((await phone.state()).app.accessToken).toBe(tokens)

  await phone.dispatch({ type: 'login/storeList' })
  // Set by hand so that the reset to false can be seen.
  await phone.dispatch({ type: 'app/updateState', payload: { unread: true, reportUnread: true } })
  const destroy = page.getByRole('button', { name: '确定注销账号' })
  await destroy.click()
  await expect(page.getByText('请勾选同意按钮')).toBeVisible()
  await page.getByRole('checkbox').click()
  await destroy.click()
  // Only the first confirmation is refused. The dialog has to stay open after it, because the
  // second pass of the loop presses the same button.
  sandbox.control.refuse('/catering/user/account/delete', '账号有未完成的订单', 1)
  for (const outcome of ['账号有未完成的订单', '注销账号成功']) {
    await page.getByText('确定', { exact: true }).click()
    await expect(page.getByText(outcome)).toBeVisible()
  }
  expect(sandbox.world.accounts.some(({ username }) => username === 'noodle')).toBe(false)
  await expect.poll(phone.routes).toEqual(['Main'])
  const { app, user, org } = await phone.state()
  expect(app).toMatchObject({
    accessToken: '',
    refreshToken: '',
    userKey: '',
    authList: [],
    storeList: [],
    unread: false,
    reportUnread: false,
  })
  expect([user.userInfo, org.allStoreIds, org.orgTreeStatus]).toEqual([{}, [], 'idle'])
})
