/*
 * Replaces the password of a signed-in user who types the old one once and the new one twice. The
 * save action in the header checks the texts locally, sends the change and ends in
 * finishPasswordChange, which takes the user to the login. A refusal by the server becomes a toast
 * and leaves the form as it is. The button at the bottom leads to the way by SMS code, provided
 * that the user has a phone.
 */
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { navigate } from '@/core/navigation'
import { tipTop, toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { modifyPasswordByOldPassword } from '@/services/accounts'
import { RequestFailure } from '@/services/http/failures'
import { useStore } from '@/store/useStore'

import { isValidPassword } from '../forms/newCredentials'
import { PasswordRow } from '../forms/PasswordRow'
import { PasswordRule } from '../forms/PasswordRule'
import { PlainFormPage } from '../forms/PlainFormPage'
import { useCoveredWork } from '../useCoveredWork'
import { finishPasswordChange } from './finishPasswordChange'

/** A new password for who knows the old one. */
export function ModifyPassword() {
  const mobile = useStore(({ user }) => user.userInfo.mobile)
  const [oldPwd, setOldPwd] = useState('')
  const [newPwd, setNewPwd] = useState('')
  const [confirmation, setConfirmation] = useState('')
  const newField = useRef<TextInput>(null)
  const confirmationField = useRef<TextInput>(null)
  const work = useCoveredWork()

  function save() {
    // The first fault found is the one told, so the order matters. With "Abcd1234" as the old
    // password and twice as the new one, the second check speaks; with "abcd1234" typed twice
    // instead, the third does, for want of a capital letter.
    const fault =
      (newPwd !== confirmation && '两次输入的新密码不一致') ||
      (oldPwd === newPwd && '旧密码不能与新密码相同') ||
      (!isValidPassword(newPwd) && '输入的新密码不符合规则要求')
    if (fault) return tipTop(translate(fault))
    work(async () => {
      keyboard.dismiss()
      // A refusal may come as an answer with a vsMsg or as a rejection that asRefusal brings into
      // the same shape. The empty object covers an answer that is null or undefined, which counts
      // as success.
      const { vsMsg } = (await modifyPasswordByOldPassword({ oldPwd, newPwd }).catch(asRefusal)) || {}
      // Returning here keeps finishPasswordChange from ending the session after a refusal.
      if (vsMsg) return void toast({ type: 'failed', title: vsMsg, duration: 1 })
      finishPasswordChange()
    })
  }
  // The last argument is true for as long as one of the three fields is empty.
  useHeaderAction(translate('保存'), save, !oldPwd || !newPwd || !confirmation)

  // ModifyPasswordVerify sends its code to this same stored number and has no field for another,
  // so without one the user is told to bind a phone first.
  const verifyPhone = () => (mobile ? navigate('ModifyPasswordVerify') : void tipTop(translate('请先绑定手机号码')))
  return (
    <PlainFormPage>
      <View>
        <Text style={styles.label}>{translate('旧密码')}</Text>
        <PasswordRow nextField={newField} placeholder={translate('请输入旧密码')} value={oldPwd} onChange={setOldPwd} />
      </View>
      <View>
        <Text style={styles.label}>{translate('新密码')}</Text>
        <PasswordRow
          nextField={confirmationField}
          ref={newField}
          autoComplete="new-password"
          placeholder={translate('请输入新密码')}
          value={newPwd}
          onChange={setNewPwd}
        />
      </View>
      <View>
        <Text style={styles.label}>{translate('确认新密码')}</Text>
        <PasswordRow
          ref={confirmationField}
          autoComplete="new-password"
          placeholder={translate('请确认新密码')}
          value={confirmation}
          onChange={setConfirmation}
        />
        <PasswordRule />
      </View>
      <Button type="quiet" title={translate('获取手机验证码，重设新密码')} onPress={verifyPhone} />
    </PlainFormPage>
  )
}

/**
 * Treats an answer with an error status as a refusal, unless it has signed the user out. Without an answer the password may have changed.
 */
function asRefusal(failure: unknown) {
  // A status of 400, for example, goes on to become a message, while 401, or a failure without a
  // status, is thrown on to the caller.
  if (!(failure instanceof RequestFailure) || !failure.status || failure.status === 401) throw failure
  // The text must not be empty, since save takes an empty vsMsg for success.
  return { vsMsg: failure.vsMsg || translate('修改密码失败') }
}

const styles = StyleSheet.create({ label: { marginBottom: 6, color: TEXT_COLOR, fontSize: 14, lineHeight: 20 } })
