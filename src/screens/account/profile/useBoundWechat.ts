import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { confirm, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { getCurUserSocialAccount, unbindSocialAccountByAppId } from '@/services/accounts'

import { useWechatSocialAccount } from '../signIn/useWechatSocialAccount'

/**
 * The WeChat account bound to the user, by its name, which is missing until it is known. `change` binds one or, when asked
 * again, unbinds it; it asks for a name that failed to load.
 */
export function useBoundWechat() {
  const { data: account, loading, failed, reload } = useLoad(getCurUserSocialAccount, undefined, { tell: 'quiet' })
  const nickname = account === undefined || failed ? undefined : (account?.nickname?.trim() ?? '')
  const { bindWechatWithAuth } = useWechatSocialAccount()
  const { run, running } = useAction({ sends: true })

  const perform = (work: () => Promise<unknown>, success: string) =>
    run(async (wait) => {
      await wait(work())
      await wait(reload())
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
    if (nickname === undefined) void reload()
    else if (nickname) askToUnbind()
    else void perform(bindWechatWithAuth, '绑定成功')
  }
  return { nickname, isBusy: running || loading, change }
}
