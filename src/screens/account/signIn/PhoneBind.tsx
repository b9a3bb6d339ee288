import { SECONDARY_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { isLogin } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { modifyPhoneNum } from '@/services/accounts'

import { FormHeading } from '../forms/FormHeading'
import { FormPage } from '../forms/FormPage'
import { PhoneForm } from '../forms/PhoneForm'

/** Asks who has signed in without a phone to bind one. */
export function PhoneBind() {
  const goOn = () => navigate('SpaceSelectorPage')

  async function finish() {
    // During a sign-in the user's data comes with the choice of a space.
    if (isLogin()) await dispatch({ type: 'user/getUser' })
    goOn()
  }

  return (
    <FormPage hasBack={false}>
      <FormHeading title={translate('绑定手机号')} hint={translate('为了账号安全，需要绑定手机号')} />
      <PhoneForm
        buttonTitle={translate('绑定并登录')}
        bind={modifyPhoneNum}
        onBound={finish}
        takenMessage={translate('当前手机号已存在，请重新输入手机号或跳过绑定手机号')}
        otherChoices={[{ title: translate('跳过绑定'), color: SECONDARY_COLOR, onPress: goOn }]}
      />
      <Button type="quiet" title={translate('跳过绑定手机号')} onPress={goOn} />
    </FormPage>
  )
}
