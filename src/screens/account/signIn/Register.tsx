/*
 * Collects the data of a new account, checks that account name and phone are still free, registers
 * and moves on to the choice of a space. The checks run when a field is left and again before the
 * step that depends on them: the phone before a code is sent, the account before registration. A
 * name or phone already taken opens a dialog through `tellExists`, which leads back or clears the
 * field. Server calls go through `work`, while simple omissions are answered at once with a tip.
 */
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { LINK_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { EyeToggle } from '@/components/forms/EyeToggle'
import { useAction } from '@/components/hooks/useAction'
import { goBack, resetRoot, type ScreenProps } from '@/core/navigation'
import { confirm, popups, tipTop } from '@/core/popup'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { checkAccountExists, checkMobileExists } from '@/services/accounts'

import { SendCodeButton } from '../codes/SendCodeButton'
import { useCodeField } from '../codes/useCodeField'
import { useSmsSender } from '../codes/useSmsSender'
import { FormHeading } from '../forms/FormHeading'
import { FormPage } from '../forms/FormPage'
import { InputRow, RowInput } from '../forms/InputRow'
import { isPhone, isValidAccount } from '../forms/newCredentials'
import { PasswordInput } from '../forms/PasswordInput'
import { useCoveredWork } from '../useCoveredWork'
import { AcceptLogin } from './AcceptLogin'
import { register } from './waysToSignIn'

/** Creates an account, and signs in with it. */
export function Register({ route }: ScreenProps<'Register'>) {
  // Optional: `Login` opens this screen without parameters. When a key is there, it goes along
  // with the registration.
  const socialAccountKey = route.params?.socialAccountKey
  const [account, setAccount] = useState('')
  // The raw text with which the user last tried to register in vain. While the field still holds
  // it, the error under it reads as a request to follow the rules; after any edit the two differ
  // and the rules themselves are shown again.
  const [refusedAccount, setRefusedAccount] = useState<string>()
  const [password, setPassword] = useState('')
  const [confirmation, setConfirmation] = useState('')
  const [name, setName] = useState('')
  const [phone, setPhone] = useState('')
  const [smsCode, setSmsCode] = useState('')
  const [agree, setAgree] = useState(false)
  const [showPassword, setShowPassword] = useState(false)
  const accountField = useRef<TextInput>(null)
  const passwordField = useRef<TextInput>(null)
  const confirmationField = useRef<TextInput>(null)
  const nameField = useRef<TextInput>(null)
  const phoneField = useRef<TextInput>(null)
  // Gets the trimmed phone, the same value that `isPhoneFree` asks about and that is registered
  // later.
  const { send, counting, countTime, messageId } = useSmsSender(phone.trim())
  const codeField = useCodeField(messageId)
  const { isInFront } = useAction()
  const work = useCoveredWork()

  // Checks and requests use these trimmed values, while the fields keep what was typed. The two
  // passwords are left as they are, since a space may belong to them.
  const [userName, nickName, mobile, code] = [account.trim(), name.trim(), phone.trim(), smsCode.trim()]
  const isAccountValid = isValidAccount(userName)
  // Two empty fields count as equal, so an untouched form shows no error under the confirmation.
  const isRepeated = password === confirmation
  // Looser than `createAccount`: a name of two spaces lights the button here, but is empty once
  // trimmed and gets a tip there.
  const canRegister = Boolean(isAccountValid && password && isRepeated && name && phone && smsCode && agree)

  /** Whether the account is free; if not, the user chooses another one or signs in with it. */
  async function isAccountFree() {
    // Runs both on leaving the field and before registration. The dialog is opened here, so
    // callers need only stop on false.
    const exists = await checkAccountExists(userName)
    if (exists) {
      tellExists('当前账号已存在，请重新输入账号或用账号密码登录', '账号密码登录', '重新输入账号', () => {
        setAccount('')
        // The timeout lets the button's handler finish before the field takes the focus.
        setTimeout(() => accountField.current?.focus())
      })
    }
    return !exists
  }

  async function isPhoneFree() {
    // Here an existing phone is the bad answer, whereas the sign-in form needs one that exists.
    const exists = await checkMobileExists(mobile)
    if (exists) {
      tellExists('当前手机号已存在，请重新输入手机号或用手机号密码登录', '手机号登录', '重新输入手机号', () => {
        setPhone('')
        // A code belongs to the phone it was sent to, so it goes together with the number.
        setSmsCode('')
        setTimeout(() => phoneField.current?.focus())
      })
    }
    return !exists
  }

  /** A field also loses the focus when the whole screen is left, and to a dialog: a phone tells of that once the dialog shows. */
  const leaveField = (isFree: () => Promise<boolean>) =>
    isInFront() && !popups.open().some(({ kind }) => kind === 'Confirm') && work(isFree, { keepsKeyboard: true })

  function sendCode() {
    // Tells an empty phone from a malformed one, and spares the server a question about either.
    if (!isPhone(mobile)) return tipTop(translate(mobile ? '请输入有效的手机号码' : '请输入手机号'))
    work(async () => {
      // The field is left now, while this action runs: leaving it later would check the phone once more.
      keyboard.dismiss()
      // A taken phone gets no code; the dialog has already told the user why.
      if (await isPhoneFree()) send()
    })
  }

  /** The keyboard's "done" comes here while the button is still dimmed too, and learns why. */
  function createAccount() {
    // The checks go from the cheapest to the server's. Each one returns, so the user hears of one
    // problem at a time.
    if (!agree) return tipTop(translate('请勾选同意用户协议和隐私政策'))
    if (!userName) return tipTop(translate('请输入您的账号'))
    if (!isAccountValid) {
      // Keeps the untrimmed text, because the error in the form compares it with `account`.
      setRefusedAccount(account)
      return accountField.current?.focus()
    }
    // The first text that applies wins, so the order matters. An empty confirmation is named
    // before the mismatch that it also causes, and an empty phone before a malformed one. The last
    // line catches a code typed in although none was requested.
    const missing =
      (!password && '请设置密码') ||
      (!confirmation && '确认密码') ||
      (!isRepeated && '2次密码输入不一致，请确认密码') ||
      (!nickName && '姓名') ||
      (!mobile && '请输入您的手机号') ||
      (!isPhone(mobile) && '请输入有效的手机号码') ||
      (!code && '验证码') ||
      (!messageId && '请获取验证码')
    if (missing) return tipTop(translate(missing))
    work(async () => {
      keyboard.dismiss()
      // Asked once more, since the check on leaving the field may not have run or may be out of
      // date.
      if (!(await isAccountFree())) return
      const proof = { mobile, smsCode: code, messageId }
      // Without a key the property is left out of the request altogether.
      const identity = socialAccountKey ? { socialAccountKey } : {}
      await register({ userName, password, passwordConfirm: confirmation, nickName, ...proof, ...identity })
      // Replaces the whole stack by one route, so going back does not lead to the filled-in form
      // of an account that now exists.
      resetRoot({ index: 0, routes: [{ name: 'SpaceSelectorPage' }] })
    })
  }

  // One toggle shown in two rows: both password fields share `showPassword` and are revealed
  // together.
  const eye = <EyeToggle showPassword={showPassword} setShowPassword={setShowPassword} />
  return (
    <FormPage>
      <FormHeading title={translate('注册Zerapan账户')} />
      <View style={styles.fields}>
        <InputRow
          isMissing={!account}
          error={
            userName !== '' &&
            !isAccountValid &&
            translate(account === refusedAccount ? '请按规则填写' : '仅支持 8~16 位大小写字母数字和下划线，且必须包含字母')
          }
        >
          <RowInput
            nextField={passwordField}
            ref={accountField}
            autoComplete="username-new"
            placeholder={translate('请输入您的账号')}
            value={account}
            onChange={setAccount}
            onBlur={() => isAccountValid && leaveField(isAccountFree)}
          />
        </InputRow>
        <InputRow isMissing={!password}>
          <PasswordInput
            nextField={confirmationField}
            ref={passwordField}
            autoComplete="new-password"
            showPassword={showPassword}
            placeholder={translate('请设置密码')}
            value={password}
            onChange={setPassword}
          />
          {password !== '' && eye}
        </InputRow>
        <InputRow isMissing={!confirmation} error={!isRepeated && translate('2次密码输入不一致，请确认密码')}>
          <PasswordInput
            nextField={nameField}
            ref={confirmationField}
            autoComplete="new-password"
            showPassword={showPassword}
            placeholder={translate('确认密码')}
            value={confirmation}
            onChange={setConfirmation}
          />
          {confirmation !== '' && eye}
        </InputRow>
        <InputRow isMissing={!name}>
          <RowInput
            nextField={phoneField}
            ref={nameField}
            autoComplete="name"
            maxLength={16}
            placeholder={translate('姓名')}
            value={name}
            onChange={setName}
          />
        </InputRow>
        <InputRow isMissing={!phone}>
          <RowInput
            ref={phoneField}
            autoComplete="tel-national"
            placeholder={translate('请输入您的手机号')}
            value={phone}
            onChange={setPhone}
            onBlur={() => mobile && leaveField(isPhoneFree)}
          />
        </InputRow>
        <InputRow isMissing={!smsCode}>
          <RowInput
            ref={codeField}
            autoComplete="one-time-code"
            inputMode="tel"
            placeholder={translate('验证码')}
            value={smsCode}
            onChange={setSmsCode}
            onSubmitEditing={createAccount}
          />
          <SendCodeButton title={counting ? joinPieces(countTime, 's') : translate('发送验证码')} isWaiting={counting} onPress={sendCode} />
        </InputRow>
      </View>
      <AcceptLogin agree={agree} setAgree={setAgree} />
      <Button type="pill" title={translate('注册完成并登录')} disabled={!canRegister} onPress={createAccount} />
    </FormPage>
  )
}

/** The answer is one of the buttons: neither a touch beside the dialog nor the back button closes it. */
function tellExists(message: string, signIn: string, startOver: string, onStartOver: () => void) {
  // Goes first, so that the keyboard is on its way out when the dialog opens.
  keyboard.dismiss()
  // The first button returns to the screen beneath by `goBack`, after the press has been handled;
  // the second leaves clearing the field to the caller.
  confirm({
    title: translate('提示'),
    message: translate(message),
    maskClosable: false,
    backCancelable: false,
    buttons: [
      { title: translate(signIn), color: SECONDARY_COLOR, onPress: () => void setTimeout(goBack) },
      { title: translate(startOver), color: LINK_COLOR, onPress: onStartOver },
    ],
  })
}

const styles = StyleSheet.create({ fields: { gap: 12 } })
