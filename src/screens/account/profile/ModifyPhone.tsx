import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

import { goBack, type ScreenProps } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { modifyPhoneNumForce } from '@/services/accounts'

import { PhoneForm } from '../forms/PhoneForm'
import { PlainFormPage } from '../forms/PlainFormPage'

declare module '@/core/navigation' {
  interface RouteParams {
    /** The phone that the account has now. */
    ModifyPhone: { mobile?: string }
  }
}

/** Gives the user's account a phone, or another one. */
export function ModifyPhone({ route }: ScreenProps<'ModifyPhone'>) {
  const navigation = useNavigation()
  const title = translate(route.params?.mobile ? '修改手机号' : '绑定手机号')
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])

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
