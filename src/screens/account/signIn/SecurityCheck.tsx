/*
 * Asks for the password of the signed-in user and opens the deletion of the account only if the
 * server accepts it. The header button and the keyboard's "done" both lead to `check`, which signs
 * in once more with the stored user name. Two known refusals end in a dialog that offers another
 * account; other failures are thrown on to `work`.
 */
import { useState } from 'react'

import { Text } from '@/components/basics/Text'
import { navigate, resetRoot } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { signOut } from '@/services/http/goLogin'
import { passwordLogin } from '@/services/oauth'
import { useStore } from '@/store/useStore'

import { PasswordRow } from '../forms/PasswordRow'
import { PlainFormPage } from '../forms/PlainFormPage'
import { useCoveredWork } from '../spaces/useCoveredWork'
import { useHeaderAction } from '@/components/page/useHeaderAction'

/** Only who knows the password gets to the deletion of the account. */
export function SecurityCheck() {
  const username = useStore(({ user }) => user.userInfo.username) ?? ''
  const [password, setPassword] = useState('')
  const work = useCoveredWork()

  // Neither way in calls this with an empty password: the header action is disabled then, and the
  // field tests it first.
  const check = () =>
    work(async () => {
      keyboard.dismiss()
      try {
        // The token only proves that the password was right; it is not kept here.
        const { access_token, vsMsg } = await passwordLogin({ username, password })
        // A refusal can come as an ordinary answer with a message. Thrown inside the `try`, it
        // meets the same test as a failed request.
        if (vsMsg || !access_token) throw new Error(vsMsg || translate('密码校验失败，请重试'))
        navigate('DeleteAccount')
      } catch (failure) {
        const { message } = failure as Error
        // Looks for the translated texts anywhere in the message, so a longer sentence that
        // contains one also counts. Rethrowing hands the rest to `work`.
        if (!['用户未注册', '该账号未激活'].some((text) => message.includes(translate(text)))) throw failure
        offerOtherAccount(message)
      }
    })
  useHeaderAction(translate('下一步'), check, !password)

  return (
    <PlainFormPage>
      <Text style={{ color: '#2C2F34', fontSize: 15, lineHeight: 22 }}>
        {translate('输为了保障您的账户安全，请校验身份，验证成功后才能注销账号。')}
      </Text>
      <PasswordRow
        autoFocus
        placeholder={translate('请输入登录密码…')}
        value={password}
        onChange={setPassword}
        onSubmitEditing={() => password && check()}
      />
    </PlainFormPage>
  )
}

/**
 * The only button signs out and makes `Login` the sole route, so that going back cannot return to
 * the former account's screens.
 */
const offerOtherAccount = (message: string) =>
  void confirm({
    title: translate('提示'),
    message,
    maskClosable: false,
    buttons: [
      {
        title: translate('切换账号'),
        onPress() {
          signOut()
          resetRoot({ index: 0, routes: [{ name: 'Login' }] })
        },
      },
    ],
  })
