/*
 * Collects a phone number and an SMS code and hands them, with the id of the sent message, to the
 * caller's bind function. Both texts live here and are shared by the SMS fields, the sender hook
 * and the button. The message id comes from the sender, so a code has to be requested before
 * submit can go through. checkMobile answers false for a phone that already exists, and tellTaken
 * then offers the caller's choices and a fresh start.
 */
import { useRef, useState } from 'react'
import type { TextInput } from 'react-native'

import { LINK_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { confirm, type DialogButton, tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { checkMobileExists, type PhoneBinding } from '@/services/accounts'

import { useSmsSender } from '../codes/useSmsSender'
import { SmsLogin } from '../signIn/SmsLogin'
import { useCoveredWork } from '../useCoveredWork'

type Props = {
  buttonTitle: Translated
  bind: (binding: PhoneBinding) => Promise<void>
  onBound: () => unknown
  /** Tells that the phone belongs to an account, and what may be done beside typing another one. */
  takenMessage: Translated
  otherChoices?: DialogButton[]
}

/** Binds a free phone to the signed-in user. */
export function PhoneForm({ buttonTitle, bind, onBound, takenMessage, otherChoices = [] }: Props) {
  const [phoneNo, setPhone] = useState('')
  const [smsCode, setSmsCode] = useState('')
  const phoneField = useRef<TextInput>(null)
  const sender = useSmsSender(phoneNo)
  const work = useCoveredWork()

  function startOver() {
    setPhone('')
    setSmsCode('')
    // The timeout puts the focus off until the press handler has returned and the emptied fields
    // had a chance to render.
    setTimeout(() => phoneField.current?.focus())
  }

  const tellTaken = () =>
    void confirm({
      title: translate('提示'),
      message: takenMessage,
      buttons: [...otherChoices, { title: translate('重新输入'), color: LINK_COLOR, onPress: startOver }],
    })

  function submit() {
    const { messageId } = sender
    // The button only looks at the two texts, so digits typed without a requested code get this
    // far and stop here.
    if (!messageId) return tipTop(translate('请获取验证码'))
    work(async () => {
      keyboard.dismiss()
      // If this rejects, neither the success tip nor onBound follows.
      await bind({ messageId, smsCode: smsCode.trim(), phoneNo: phoneNo.trim() })
      tipTop(translate('操作成功'))
      await onBound()
    })
  }

  return (
    <>
      <SmsLogin
        {...sender}
        phone={phoneNo}
        setPhone={setPhone}
        smsCode={smsCode}
        setSmsCode={setSmsCode}
        checkMobile={async (mobile) => !(await checkMobileExists(mobile))}
        onTurnedDown={tellTaken}
        phoneField={phoneField}
      />
      <Button type="pill" title={buttonTitle} disabled={!phoneNo || !smsCode} onPress={submit} />
    </>
  )
}
