/*
 * Takes a new password once the phone has been verified, and sends it with the message id and code
 * that ModifyPasswordVerify passed as route parameters. An empty answer is success and ends in
 * finishPasswordChange. Any other answer is taken as an expired code: the boxes of the previous
 * page are cleared and the user is sent back there.
 */
import { useState } from 'react'
import { View } from 'react-native'

import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { isEmptyAnswer } from '@/services/http/flatAnswers'

import { FormHeading } from '../forms/FormHeading'
import { isValidPassword } from '../forms/newCredentials'
import { PasswordRow } from '../forms/PasswordRow'
import { PasswordRule } from '../forms/PasswordRule'
import { PlainFormPage } from '../forms/PlainFormPage'
import { useCoveredWork } from '../useCoveredWork'
import { finishPasswordChange } from './finishPasswordChange'

/** A new password for who has proved the account's phone. */
export function ModifyPasswordConfirm({ route }: ScreenProps<'ModifyPasswordConfirm'>) {
  const { messageId, smsCode, refreshHandler } = route.params
  const [newPwd, setNewPwd] = useState('')
  const work = useCoveredWork()

  function save() {
    keyboard.dismiss()
    // Needed because save is registered without a condition and also runs from the keyboard, so it
    // can be called with an empty field.
    if (!newPwd) return tipTop(translate('请先输入密码'))
    if (!isValidPassword(newPwd)) {
      return tipTop(translate('仅支持 8~20 位，至少包含 1 个大写字母、1 个小写字母和 1 个数字，可选特殊字符$@！%*#？&'))
    }
    work(async () => {
      const answer = await dispatch({ type: 'user/resetPassWordByMobile', payload: { messageId, smsCode, newPwd } })
      // Empty means success here, the opposite of compare in ModifyPasswordVerify, where an empty
      // answer is a refusal.
      if (isEmptyAnswer(answer)) return finishPasswordChange()
      tipTop(translate('验证码失效,请重新获取'))
      // Called before goBack, so that the previous page no longer shows the code that has just
      // failed.
      refreshHandler()
      goBack()
    })
  }
  useHeaderAction(translate('保存'), save)

  return (
    <PlainFormPage>
      <FormHeading title={translate('设置新密码')} />
      <View>
        <PasswordRow
          autoFocus
          autoComplete="new-password"
          maxLength={20}
          placeholder={translate('输入新密码')}
          value={newPwd}
          onChange={setNewPwd}
          onSubmitEditing={save}
        />
        <PasswordRule />
      </View>
    </PlainFormPage>
  )
}
