/*
 * Lets a user whose WeChat identity has no account yet sign in by phone and SMS code or by account
 * and password, and then ties the identity to that account. The identity's key comes in with the
 * route and goes on either to the bind call or to the Register screen. The fields of both tabs
 * live in this component, so switching tabs loses no input. The order matters: the sign-in has to
 * succeed before the bind, and the bind before the space selector opens.
 */
import { useRef, useState } from 'react'
import type { TextInput } from 'react-native'

import { LINK_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { navigate, type ScreenProps } from '@/core/navigation'
import { confirm, tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { checkAccountExists, checkMobileExists } from '@/services/accounts'

import { useSmsSender } from '../codes/useSmsSender'
import { findMissing } from '../forms/findMissing'
import { FormPage } from '../forms/FormPage'
import { AcceptLogin } from './AcceptLogin'
import { credentialsOf } from './credentialsOf'
import { LoginLogo } from './LoginLogo'
import { LoginModeTab } from './LoginModeTab'
import { PasswordLogin } from './PasswordLogin'
import { SmsLogin } from './SmsLogin'
import { useWechatSocialAccount } from './useWechatSocialAccount'
import { login, smsLogin } from './waysToSignIn'
import { withToast } from './withToast'

/** Signs in to an account and binds to it the WeChat identity that has none yet. */
export function WechatBind({ route }: ScreenProps<'WechatBind'>) {
  const socialAccountKey = route.params.socialAccountKey
  // Both the index of the chosen tab and the way to sign in: 0 is phone with SMS code, anything
  // else account with password.
  const [mode, setMode] = useState(0)
  const [phone, setPhone] = useState('')
  const [smsCode, setSmsCode] = useState('')
  const [account, setAccount] = useState('')
  const [password, setPassword] = useState('')
  const [agree, setAgree] = useState(false)
  const phoneField = useRef<TextInput>(null)
  const sender = useSmsSender(phone)
  const { bindWechatBySocialAccountKey } = useWechatSocialAccount()
  const { run, running } = useAction()

  // Looks at the untrimmed text, just to enable the button. bindAndLogin trims and checks again,
  // as PasswordLogin also gets it as onSubmit, past the button.
  const isFilled = mode === 0 ? phone && smsCode : account && password
  const canBind = Boolean(isFilled) && agree && !running

  /** Nobody has this phone or account: the user registers with it, or starts over. */
  const offerRegistration = (message: string, startOver: () => void) =>
    confirm({
      title: translate('温馨提示'),
      message: translate(message),
      buttons: [
        { title: translate('前往注册'), color: SECONDARY_COLOR, onPress: () => navigate('Register', { socialAccountKey }) },
        { title: translate('重新输入'), color: LINK_COLOR, onPress: startOver },
      ],
    })

  const offerPhoneRegistration = () =>
    offerRegistration('当前手机号不存在，请前往注册用户', () => {
      setPhone('')
      setSmsCode('')
      // Focus is asked for in a later task, after the press that clears the fields; the field may
      // be gone by then, hence the "?.".
      setTimeout(() => phoneField.current?.focus())
    })

  const bindAndLogin = () =>
    run(async () => {
      keyboard.dismiss()
      if (!agree) return tipTop(translate('请勾选同意用户协议和隐私政策'))
      // Blanks around these three are dropped, while the password is sent as typed.
      const [mobile, code, name] = [phone.trim(), smsCode.trim(), account.trim()]
      // The first gap found is the one told, and a missing key comes before empty fields.
      const missing = !socialAccountKey
        ? '微信绑定信息缺失'
        : mode === 0
          ? findMissing(mobile, code, sender.messageId)
          : (!name && '账号不能为空') || (!password && '密码不能为空')
      if (missing) return tipTop(translate(missing))
      await withToast(async () => {
        // A failure of the sign-in or of the bind ends this callback and is shown by withToast, so
        // the navigation below is not reached.
        if (mode === 0) await smsLogin({ mobile, smsCode: code, messageId: sender.messageId })
        else if (!(await signInByPassword(name))) return
        await bindWechatBySocialAccountKey(socialAccountKey)
        navigate('SpaceSelectorPage')
      })
    })

  /** False when there is no such account. */
  async function signInByPassword(name: string): Promise<boolean> {
    const credentials = credentialsOf(name, password)
    const isMobile = 'mobile' in credentials
    // Asked before the login, so that an unknown name leads to the offer to register and not to a
    // failed login. "13800138000" is looked up as a mobile number, "noodle" as an account.
    const exists = await (isMobile ? checkMobileExists(name) : checkAccountExists(name))
    if (exists) await login(credentials)
    else {
      offerRegistration(isMobile ? '当前手机号不存在，请前往注册用户' : '当前账号不存在，请前往注册用户', () => {
        setAccount('')
        setPassword('')
      })
    }
    return exists
  }

  return (
    <FormPage>
      <LoginLogo />
      <LoginModeTab titles={[translate('微信绑定手机号'), translate('微信绑定账号')]} index={mode} setIndex={setMode} />
      {mode === 0 ? (
        <SmsLogin
          {...sender}
          phone={phone}
          setPhone={setPhone}
          smsCode={smsCode}
          setSmsCode={setSmsCode}
          checkMobile={checkMobileExists}
          onTurnedDown={offerPhoneRegistration}
          phoneField={phoneField}
        />
      ) : (
        <PasswordLogin account={account} setAccount={setAccount} password={password} setPassword={setPassword} onSubmit={bindAndLogin} />
      )}
      <AcceptLogin agree={agree} setAgree={setAgree} />
      <Button type="pill" title={translate('绑定并登录')} disabled={!canBind} onPress={bindAndLogin} />
    </FormPage>
  )
}
