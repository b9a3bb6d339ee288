import { useEffect, useEffectEvent, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { confirm, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { getCurUserSocialAccount, unbindSocialAccountByAppId } from '@/services/accounts'

import { useWechatSocialAccount } from '../signIn/useWechatSocialAccount'

/** The WeChat account bound to the user, by its name; `change` binds one or, when asked again, unbinds it. */
export function useBoundWechat() {
  const [nickname, setNickname] = useState('')
  const { bindWechatWithAuth } = useWechatSocialAccount()
  const { run, running } = useAction()

  const load = () =>
    getCurUserSocialAccount().then(
      (account) => setNickname(account?.nickname?.trim() ?? ''),
      () => setNickname(''),
    )
  const open = useEffectEvent(load)
  useEffect(() => void open(), [])

  const perform = (work: () => Promise<unknown>, success: string) =>
    run(async (wait) => {
      await wait(work())
      await wait(load())
      tip(translate(success))
    })

  const askToUnbind = () =>
    void confirm({
      title: translate('确认解绑'),
      message: translate('解绑微信后，将无法继续使用微信登录该Zerapan账号。'),
      buttons: [{ title: translate('取消') }, { title: translate('确认'), onPress: () => perform(unbindSocialAccountByAppId, '解绑成功') }],
    })

  function change() {
    if (running) return
    if (nickname) askToUnbind()
    else void perform(bindWechatWithAuth, '绑定成功')
  }
  return { nickname, isChanging: running, change }
}
