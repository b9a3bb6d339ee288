/*
 * Asks for the password again by signing in with the current username, and opens `DeleteAccount`
 * when that yields a token. Failures of `verify` pass through `check`, which answers two of them
 * with a popup and leaves the others to `work`.
 */
import { useState } from 'react'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { Failure } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { confirm } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { asIs, translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { goLogin } from '@/services/http/session'
import { passwordLogin } from '@/services/oauth'
import { useStore } from '@/store/useStore'

import { PasswordRow } from '../forms/PasswordRow'
import { PlainFormPage } from '../forms/PlainFormPage'
import { useCoveredWork } from '../useCoveredWork'

/** Only who knows the password gets to the deletion of the account. */
export function SecurityCheck() {
  const username = useStore(({ user }) => user.userInfo.username) ?? ''
  const [password, setPassword] = useState('')
  const work = useCoveredWork()

  async function verify() {
    const { access_token, vsMsg } = await passwordLogin({ username, password })
    // Either sign is enough to refuse: a message, even beside a token, or a missing token. The
    // server's own words come first, as `check` tells the cases apart by them.
    if (vsMsg || !access_token) throw new Failure(vsMsg || translate('密码校验失败，请重试'))
    navigate('DeleteAccount')
  }
  const check = () =>
    work(() => {
      keyboard.dismiss()
      return verify().catch((failure: Error) => {
        // The comparison uses the translated texts and `includes`, so a message with more words
        // around them matches too. Rethrowing keeps all other failures from being swallowed.
        if (!['用户未注册', '该账号未激活'].some((text) => failure.message.includes(translate(text)))) throw failure
        offerOtherAccount(asIs(failure.message))
      })
    })
  useHeaderAction(translate('下一步'), check, !password)

  return (
    <PlainFormPage>
      <Text style={{ color: TEXT_COLOR, fontSize: 15, lineHeight: 22 }}>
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
 * With `maskClosable` off, a tap beside the popup doesn't close it, and its one button leads to
 * the sign-in.
 */
const offerOtherAccount = (message: Translated) =>
  void confirm({
    title: translate('提示'),
    message,
    maskClosable: false,
    buttons: [
      {
        title: translate('切换账号'),
        onPress: goLogin,
      },
    ],
  })
