/*
 * Sets up the shared phone form to send the number with `modifyPhoneNumForce` and, once bound, to
 * leave and reload the user.
 */
import { useTitle } from '@/components/page/useTitle'
import { goBack, type ScreenProps } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { modifyPhoneNumForce } from '@/services/accounts'

import { PhoneForm } from '../forms/PhoneForm'
import { PlainFormPage } from '../forms/PlainFormPage'

/** Gives the user's account a phone, or another one. */
export function ModifyPhone({ route }: ScreenProps<'ModifyPhone'>) {
  // `UserInfo` passes an empty `mobile` for an account without a phone, which counts as binding
  // here.
  useTitle(translate(route.params?.mobile ? '修改手机号' : '绑定手机号'))

  function finish() {
    goBack()
    void dispatch({ type: 'user/getUser' })
  }

  return (
    <PlainFormPage>
      <PhoneForm
        buttonTitle={translate('确定')}
        bind={modifyPhoneNumForce}
        onBound={finish}
        takenMessage={translate('当前手机号已存在，请重新输入手机号')}
      />
    </PlainFormPage>
  )
}
