/*
 * Resets a forgotten password through the account's phone: an SMS code is sent first, then the
 * code and the new password go to the server in one request. Sending asks the server whether the
 * phone is known and leaves the rest to imageVerificationCode, which reports a message id back.
 * That id is stored with the phone it belongs to, and the reset stops when the field holds another
 * number by then. Wrong fields are marked together, and success leaves the page.
 */
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { goBack } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { forgetPasswordOperate } from '@/services/accounts'
import { CaptchaRefusal, getRobotCheckImg } from '@/services/codes'
import type { RequestFailure } from '@/services/http/failures'

import { imageVerificationCode } from '../codes/imageVerificationCode'
import { SendCodeButton } from '../codes/SendCodeButton'
import { useSecondsLeft } from '../codes/useSecondsLeft'
import { FormHeading } from '../forms/FormHeading'
import { FormPage } from '../forms/FormPage'
import { InputRow, RowInput } from '../forms/InputRow'
import { isPhone, isValidPassword } from '../forms/newCredentials'
import { PasswordRow } from '../forms/PasswordRow'
import { useCoveredWork } from '../useCoveredWork'

/** A new password for who can't sign in, but holds the account's phone. */
export function ForgetPassword() {
  const [mobile, setMobile] = useState('')
  const [smsCode, setSmsCode] = useState('')
  const [newPwd, setNewPwd] = useState('')
  const [confirmation, setConfirmation] = useState('')
  // Phone and id are set in one step, so a number edited afterwards no longer fits the id. An
  // empty messageId means that no code has been sent yet.
  const [sent, setSent] = useState({ phone: '', messageId: '' })
  const [secondsLeft, wait] = useSecondsLeft()
  // True means wrong. Only reset sets these marks, so one stays while its field is being
  // corrected, until a later reset checks the fields again.
  const [wrong, setWrong] = useState({ phone: false, code: false, newPassword: false, rePassword: false })
  const phoneField = useRef<TextInput>(null)
  const codeField = useRef<TextInput>(null)
  const work = useCoveredWork()

  function sendCode() {
    // During the countdown a press sends nothing and only closes the keyboard.
    if (secondsLeft) return keyboard.dismiss()
    if (!isPhone(mobile)) {
      tipTop(translate('请输入有效的手机号码'))
      return phoneField.current?.focus()
    }
    work(async () => {
      keyboard.dismiss()
      // Asked before the captcha, so that nobody solves one for a phone without an account.
      const refusal = await findRefusal(mobile)
      if (refusal) return void tipTop(refusal)
      imageVerificationCode({
        phone: mobile,
        // Here mobile is still the number from the moment of the press, even if the field has
        // changed since. The countdown starts only now, so a captcha that was given up costs no
        // waiting time.
        checkCode(messageId) {
          setSent({ phone: mobile, messageId })
          wait(60)
        },
      })
    })
  }

  function reset() {
    // A code proves only the phone that it went to.
    if (!sent.messageId || sent.phone !== mobile.trim()) return tipTop(translate('请获取验证码'))
    // All four checks run before anything returns. With the code "12345" and a confirmation that
    // differs, both fields are marked after a single press.
    const found = {
      phone: !isPhone(mobile),
      code: !/^\d{6}$/.test(smsCode),
      newPassword: !isValidPassword(newPwd),
      rePassword: confirmation !== newPwd,
    }
    // Also set when nothing is wrong, which clears the marks of an earlier try.
    setWrong(found)
    if (Object.values(found).includes(true)) return
    work(async () => {
      keyboard.dismiss()
      // A rejection skips the tip and goBack, so the user stays on the form with what was typed.
      await forgetPasswordOperate({ messageId: sent.messageId, mobile, newPwd, smsCode })
      tipTop(translate('操作成功'))
      goBack()
    })
  }

  // Serves two titles of the button: with 42 seconds left it is joined with "(42)", and after the
  // countdown it stands alone if a code has been sent.
  const again = translate('重新获取')
  return (
    <FormPage>
      <FormHeading title={translate('忘记密码')} hint={translate('如账号未绑定手机号码，请联系企业管理员绑定手机号！')} />
      <View style={styles.fields}>
        <InputRow error={wrong.phone && translate('请输入有效的手机号码')}>
          <RowInput
            ref={phoneField}
            autoComplete="tel-national"
            inputMode="tel"
            placeholder={translate('账号绑定的手机号码')}
            nextField={codeField}
            value={mobile}
            onChange={setMobile}
          />
        </InputRow>
        <InputRow error={wrong.code && translate('请输入6位数字验证码')}>
          <RowInput
            ref={codeField}
            autoComplete="one-time-code"
            inputMode="numeric"
            placeholder={translate('验证码')}
            value={smsCode}
            onChange={setSmsCode}
          />
          <SendCodeButton
            title={secondsLeft ? joinPieces(again, `(${secondsLeft})`) : sent.messageId ? again : translate('获取验证码')}
            isWaiting={secondsLeft > 0}
            onPress={sendCode}
          />
        </InputRow>
        <PasswordRow
          error={wrong.newPassword && translate('密码需8-20位，包含大小写字母和数字')}
          autoComplete="new-password"
          placeholder={translate('新密码')}
          value={newPwd}
          onChange={setNewPwd}
        />
        <Text style={styles.rule}>{translate('密码仅支持8~20位，至少包含1个大写字母、1个小写字母和一个数字，可选特殊字符$@!%*#?&')}</Text>
        <PasswordRow
          error={wrong.rePassword && translate('两次输入的密码不一致')}
          autoComplete="new-password"
          placeholder={translate('确认密码')}
          value={confirmation}
          onChange={setConfirmation}
        />
      </View>
      <Button type="pill" title={translate('重置密码')} disabled={!mobile || !smsCode || !newPwd || !confirmation} onPress={reset} />
    </FormPage>
  )
}

/** The server's word that nobody has this phone. Whatever else goes wrong here, the captcha itself tells. */
async function findRefusal(mobile: string): Promise<Translated | undefined> {
  // The catch turns a rejection into a plain value, so a refusal is read through vsCode and vsMsg
  // whether the request resolved or failed.
  const { vsCode, vsMsg } = await getRobotCheckImg({ mobile, checkUser: true }).catch((failure: RequestFailure) => failure)
  // Any other outcome gives undefined, and sendCode goes on to the captcha.
  return vsCode === CaptchaRefusal.UnknownUser ? vsMsg : undefined
}

const styles = StyleSheet.create({
  fields: { gap: 12 },
  rule: { marginTop: -4, paddingHorizontal: 16, color: SECONDARY_COLOR, fontSize: 12, lineHeight: 18 },
})
