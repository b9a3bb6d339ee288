/*
 * Takes a phone and an SMS code, and sends the code only after `checkMobile` has approved the
 * phone. The texts and the sender belong to the parent, while the last answer about a phone is
 * remembered here. `press` uses that answer, asks for it when needed, and then either sends or
 * reports the refusal. The parent chooses how a refusal appears: as a line in the form, through a
 * callback, or both.
 */
import { type Ref, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR } from '@/components/basics/theme'
import { useAction } from '@/components/hooks/useAction'
import { tip } from '@/core/popup'
import { joinPieces, spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { SendCodeButton } from '../codes/SendCodeButton'
import { useCodeField } from '../codes/useCodeField'
import type { SmsSender } from '../codes/useSmsSender'
import { InputRow, RowInput } from '../forms/InputRow'
import { isPhone } from '../forms/newCredentials'
import { TextLink } from '../forms/TextLink'

/**
 * Includes all that the SMS sender returns, so a parent can spread its sender into the props.
 */
type Props = SmsSender & {
  phone: string
  setPhone: (phone: string) => void
  smsCode: string
  setSmsCode: (smsCode: string) => void
  /** Whether a code may go to a well-formed phone. */
  checkMobile: (phone: string) => Promise<boolean>
  /** Tells the user of a phone that `checkMobile` turned down. */
  onTurnedDown?: () => void
  /** With it the form itself says that nobody has this phone, and offers to create a user. */
  onCreateUserPress?: () => void
  phoneField?: Ref<TextInput>
}

/** A phone and the SMS code that proves it. */
export function SmsLogin({
  phone,
  setPhone,
  smsCode,
  setSmsCode,
  checkMobile,
  onTurnedDown,
  onCreateUserPress,
  phoneField,
  send,
  counting,
  countTime,
  messageId,
}: Props) {
  // The answer is stored with the phone it was given for, so it cannot be taken for an answer
  // about another one.
  const [checked, setChecked] = useState<{ phone: string; isRight: boolean }>()
  const { run } = useAction({ cover: 'page', fallback: translate('操作失败') })
  const codeField = useCodeField(messageId)

  const mobile = phone.trim()
  // Undefined means not known. If a refused phone loses its last digit, this turns from false to
  // undefined and the red line disappears; with the digit typed back it is false again, without a
  // new request.
  const isRight = checked?.phone === mobile ? checked.isRight : undefined
  function press() {
    // An approved phone is not asked about again, for example when the code is requested a second
    // time. A refused one is, since only true stops here.
    if (isRight) return send()
    if (!isPhone(mobile)) return tip(translate('请输入有效的手机号码'))
    void run(async (wait) => {
      keyboard.dismiss()
      const answer = await wait(checkMobile(mobile))
      // `mobile` is the phone at the time of the press. If the user has edited the field
      // meanwhile, the answer does not apply to the new text.
      setChecked({ phone: mobile, isRight: answer })
      if (answer) send()
      else onTurnedDown?.()
    })
  }

  // The second piece becomes the link, so the order of the two texts matters.
  const [unknown, create] = spacePieces(translate('当前手机号未注册，请尝试另一个，或'), translate('创建用户'))
  return (
    <View style={styles.fields}>
      <InputRow>
        <RowInput
          ref={phoneField}
          autoComplete="tel-national"
          inputMode="tel"
          placeholder={translate('请输入手机号')}
          value={phone}
          onChange={setPhone}
        />
      </InputRow>
      {isRight === false && onCreateUserPress && (
        <Text accessibilityRole="alert" style={styles.unknown}>
          {unknown}
          <TextLink isUnderlined title={create!} onPress={onCreateUserPress} />
        </Text>
      )}
      <InputRow>
        <RowInput
          ref={codeField}
          autoComplete="one-time-code"
          inputMode="numeric"
          placeholder={translate('请输入验证码')}
          value={smsCode}
          onChange={setSmsCode}
        />
        <SendCodeButton
          title={counting ? joinPieces(countTime, 's') : translate('发送验证码')}
          isWaiting={counting}
          disabled={counting}
          onPress={press}
        />
      </InputRow>
    </View>
  )
}

const styles = StyleSheet.create({
  fields: { gap: 12 },
  unknown: { marginTop: -4, paddingHorizontal: 16, color: RED_COLOR, fontSize: 13, lineHeight: 20 },
})
