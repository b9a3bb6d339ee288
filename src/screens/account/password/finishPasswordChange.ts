import { toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { goLogin } from '@/services/http/session'

/** Tells that the password is changed; the user signs in anew with it. */
export function finishPasswordChange() {
  goLogin()
  toast({ type: 'success', title: translate('修改密码成功'), duration: 1 })
}
