/*
 * Signs the user in by password, by SMS code or through WeChat, and then leads to the choice of a
 * space or to the binding of a phone. `Login` holds the fields of both tabs, the tick and the SMS
 * sender, and hands them to the forms as props. A press on the button goes through `signIn`, which
 * picks the request by tab. `WeChatEntry` runs beside it with its own busy state and needs only
 * the tick from the form.
 */
import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { showFailure } from '@/components/popups/showFailure'
import { navigate } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { checkMobileExists } from '@/services/accounts'

import { useSmsSender } from '../codes/useSmsSender'
import { findMissing } from '../forms/findMissing'
import { FormPage } from '../forms/FormPage'
import { TextLink } from '../forms/TextLink'
import { AcceptLogin } from './AcceptLogin'
import { credentialsOf } from './credentialsOf'
import { LoginLogo } from './LoginLogo'
import { LoginModeTab } from './LoginModeTab'
import { PasswordLogin } from './PasswordLogin'
import { SmsLogin } from './SmsLogin'
import { useWechatSocialAccount } from './useWechatSocialAccount'
import { login, loginByWechatSocialAccountKey, smsLogin } from './waysToSignIn'
import { withToast } from './withToast'

/** The way into the app: by password, by SMS code or by WeChat. */
export function Login() {
  // The place of the selected tab: 0 is the password, 1 the SMS code. The order of the titles
  // given to `LoginModeTab` must match.
  const [mode, setMode] = useState(0)
  const [account, setAccount] = useState('')
  const [password, setPassword] = useState('')
  const [phone, setPhone] = useState('')
  const [smsCode, setSmsCode] = useState('')
  const [agreed, setAgreed] = useState(false)
  // Kept here and not in `SmsLogin`, which is unmounted when the tab changes. The message id and
  // the countdown therefore outlast a look at the password tab, as do the typed texts.
  const sender = useSmsSender(phone)
  const { run, running } = useAction()

  // Tests the raw texts, so a phone of nothing but spaces counts as filled and lights the button.
  // `signInBySms` trims before it looks for what is missing.
  const isFilled = mode === 0 ? account && password : phone && smsCode
  const canSignIn = Boolean(isFilled) && agreed
  // Shared by the button and the password field's "done". The button is disabled until `canSignIn`
  // holds; the field's callback has to test that itself. While this runs, `running` disables the
  // WeChat entry.
  const signIn = () =>
    run(async () => {
      keyboard.dismiss()
      await (mode === 0 ? signInByPassword() : signInBySms())
    })

  const signInByPassword = () =>
    withToast(async () => {
      // The answer decides the next screen: an account with a mobile goes on to the spaces, one
      // without is first asked to bind a phone.
      const { mobile } = await login(credentialsOf(account, password))
      navigate(mobile ? 'SpaceSelectorPage' : 'PhoneBind')
    })

  function signInBySms() {
    // The trimmed values serve both the check and the request, so what was checked is what is
    // sent.
    const [mobile, code] = [phone.trim(), smsCode.trim()]
    const missing = findMissing(mobile, code, sender.messageId)
    // Stays outside `withToast`, so a missing input ends with the tip alone and no request is
    // made.
    if (missing) return tipTop(translate(missing))
    return withToast(async () => {
      await smsLogin({ mobile, smsCode: code, messageId: sender.messageId })
      navigate('SpaceSelectorPage')
    })
  }

  const register = () => navigate('Register')
  return (
    <FormPage>
      <LoginLogo />
      <LoginModeTab titles={[translate('账号密码登录'), translate('手机号登录')]} index={mode} setIndex={setMode} />
      {mode === 0 ? (
        <PasswordLogin
          account={account}
          setAccount={setAccount}
          password={password}
          setPassword={setPassword}
          onSubmit={() => canSignIn && signIn()}
        />
      ) : (
        <SmsLogin
          {...sender}
          phone={phone}
          setPhone={setPhone}
          smsCode={smsCode}
          setSmsCode={setSmsCode}
          checkMobile={checkMobileExists}
          onCreateUserPress={register}
        />
      )}
      <AcceptLogin agree={agreed} setAgree={setAgreed} />
      <Button type="pill" title={translate('登录')} disabled={!canSignIn} onPress={signIn} />
      <Text style={styles.newcomer}>
        {joinPieces(translate('还没有账户?'), ' ')}
        <TextLink title={translate('创建账户')} onPress={register} />
      </Text>
      <WeChatEntry disabled={running} agreed={agreed} />
    </FormPage>
  )
}

/**
 * A component of its own, so that its `useAction` and busy state stay apart from those of the
 * form's sign-in.
 */
function WeChatEntry({ disabled, agreed }: { disabled: boolean; agreed: boolean }) {
  const { isInFront } = useAction()
  const { authorizeWechat } = useWechatSocialAccount()
  const [isBusy, setBusy] = useState(false)

  async function enter() {
    // The entry is not dimmed without the tick, so the press itself has to check it, before the
    // button is locked.
    if (!agreed) return tipTop(translate('请勾选同意用户协议和隐私政策'))
    setBusy(true)
    // WeChat may never answer: then the button is there for another try.
    const lock = setTimeout(() => setBusy(false), 1000)
    // The second argument catches only a failed authorization, not an error from `goOn`. It stays
    // silent if the user is no longer on this screen. Since `goOn` is awaited as well, the lines
    // below run after the whole sign-in, though the timer may have released the button before
    // that.
    await authorizeWechat().then(goOn, (failure) => isInFront() && showFailure(failure))
    clearTimeout(lock)
    setBusy(false)
  }

  async function goOn({ socialAccountKey, exist }: Awaited<ReturnType<typeof authorizeWechat>>) {
    // If the user has signed in another way meanwhile, that sign-in stands.
    if (!isInFront()) return
    // WeChat has vouched for the user, but no account belongs to the key yet. The key travels on
    // as a parameter, so that the next screen can tie it to an account.
    if (!exist) return navigate('WechatBind', { socialAccountKey })
    await withToast(async () => {
      await loginByWechatSocialAccountKey(socialAccountKey)
      navigate('SpaceSelectorPage')
    })
  }

  return (
    <View style={styles.others}>
      <View style={styles.caption}>
        <View style={styles.line} />
        <Text style={styles.captionText}>{translate('第三方快捷登录')}</Text>
        <View style={styles.line} />
      </View>
      <TrackedTouchable accessibilityLabel={translate('微信')} disabled={disabled || isBusy} hitSlop={10} onPress={enter}>
        <Image source={require('@/assets/pictures/wechat.png')} style={styles.wechat} />
      </TrackedTouchable>
    </View>
  )
}

const styles = StyleSheet.create({
  newcomer: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 24, textAlign: 'center' },
  others: { alignItems: 'center', gap: 14, marginTop: 'auto', paddingTop: 8 },
  caption: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: ONE_PIXEL, backgroundColor: '#DDE1E5' },
  captionText: { flexShrink: 1, color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
  wechat: { width: 44, height: 44 },
})
