/*
 * Sends an SMS code to the user's stored phone and has the server compare the typed digits as soon
 * as there are six. A match opens ModifyPasswordConfirm with the message id and the code. Both
 * requests run through the same work hook, and a countdown decides whether the send link or the
 * remaining seconds are shown. The compared ref blocks a repeated check of the same digits, and is
 * emptied when such a check makes sense again: on return, after a new message and after a failed
 * request.
 */
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { useOnReturn } from '@/components/hooks/useIsInFront'
import { Failure } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { RequestFailure } from '@/services/http/failures'
import { isEmptyAnswer } from '@/services/http/flatAnswers'
import { useStore } from '@/store/useStore'

import { CodeBoxes } from '../codes/CodeBoxes'
import { useSecondsLeft } from '../codes/useSecondsLeft'
import { FormHeading } from '../forms/FormHeading'
import { PlainFormPage } from '../forms/PlainFormPage'
import { useCoveredWork } from '../useCoveredWork'

/** The refusal of a code because the last one was sent a moment ago. */
const TOO_EARLY = 4005

/** Proves the account's phone, for who wants a new password and doesn't know the old one. */
export function ModifyPasswordVerify() {
  const mobile = useStore(({ user }) => user.userInfo.mobile) ?? ''
  const [smsCode, setSmsCode] = useState('')
  const [messageId, setMessageId] = useState('')
  const [secondsLeft, wait] = useSecondsLeft()
  /** The code that was compared last, so that it isn't compared twice in a row. */
  const compared = useRef('')
  const codeField = useRef<TextInput>(null)
  const work = useCoveredWork()

  // Coming back from ModifyPasswordConfirm, the user may type the same code again; without this,
  // enter would pass over it.
  useOnReturn(() => void (compared.current = ''))

  async function askForCode() {
    const answer = await dispatch({ type: 'user/sendVerifyCode', payload: { appPrefix: 'orderApp', mobile } })
    // An answer without a message id is a refusal as well. Thrown with its vsCode, it reaches the
    // catch in send just as a rejected request does.
    if (!answer.messageId) throw new RequestFailure(answer.vsMsg ?? '', { vsCode: answer.vsCode })
    // The digits refused for the last message may be right for this one.
    compared.current = ''
    setMessageId(answer.messageId)
    wait(60)
  }
  // Starts the countdown even when the server refuses a code as too early. A msg of "wait 35
  // seconds" splits into words of which the second is "35", so the wait is 35; a second word that
  // is missing, zero or no number gives 60.
  const send = () =>
    work(() =>
      askForCode().catch((failure: RequestFailure) => {
        // The seconds are the second word.
        if (failure.vsCode === TOO_EARLY) wait(Number(failure.msg.split(' ')[1]) || 60)
        // Thrown on, since setting the countdown doesn't make the sending a success.
        throw failure
      }),
    )

  function enter(text: string) {
    // Drops everything but digits and keeps the first six: "12 34-567" becomes "123456".
    const digits = text.replace(/\D/g, '').slice(0, 6)
    setSmsCode(digits)
    // The digits are passed as an argument, because smsCode in this closure still holds the text
    // from before the change.
    if (digits.length === 6 && digits !== compared.current) work(() => compare(digits).catch(offerAnotherTry))
  }

  async function compare(userVerifyCode: string) {
    keyboard.dismiss()
    // Noted before the request starts, so that another change event with the same digits doesn't
    // send them a second time.
    compared.current = userVerifyCode
    const answer = await dispatch({ type: 'user/compareVerifyCode', payload: { messageId, userVerifyCode } })
    // Only an answer with content and without a vsMsg counts as a match.
    if (isEmptyAnswer(answer) || answer.vsMsg) throw new Failure(translate('验证码错误'))
    navigate('ModifyPasswordConfirm', { messageId, smsCode: userVerifyCode, refreshHandler: () => setSmsCode('') })
  }

  function offerAnotherTry(failure: unknown) {
    // A failed request doesn't settle whether the code was right, so the same digits may be sent
    // again.
    if (failure instanceof RequestFailure) compared.current = ''
    codeField.current?.focus()
    throw failure
  }

  return (
    <PlainFormPage>
      <FormHeading title={translate('请先验证手机号')} hint={translate('短信验证码将发送至您的手机')} />
      <Text style={styles.phone}>{`+${mobile}`}</Text>
      <View>
        <View style={styles.line}>
          <Text style={styles.label}>{translate('短信验证码')}</Text>
          {secondsLeft > 0 ? (
            <Text style={[styles.send, styles.wait]}>{translate('{{lastTime}}秒后可重试', { lastTime: secondsLeft })}</Text>
          ) : (
            <TrackedTouchable {...keyboard.keepOpen} onPress={send} style={styles.sendButton}>
              <Text style={styles.send}>{translate(messageId ? '重新发送' : '立即发送')}</Text>
            </TrackedTouchable>
          )}
        </View>
        <CodeBoxes ref={codeField} code={smsCode} onChange={enter} />
      </View>
      <Button type="quiet" title={translate('输入旧密码，重设新密码')} onPress={() => navigate('ModifyPassword')} />
    </PlainFormPage>
  )
}

const styles = StyleSheet.create({
  phone: { color: TEXT_COLOR, fontSize: 20, lineHeight: 28, fontWeight: '600' },
  line: { flexDirection: 'row', minHeight: 44, alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 14, lineHeight: 20 },
  sendButton: { minHeight: 44, justifyContent: 'center' },
  send: { color: ACCENT_COLOR, fontSize: 14, lineHeight: 20, fontWeight: '500' },
  wait: { flexShrink: 1, color: HINT_COLOR, fontVariant: ['tabular-nums'], textAlign: 'right' },
})
