import { confirm, tip, tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { PermissionName, PermissionStatus } from '@/platform/contracts'
import { permissions } from '@/platform/device/permissions'

import { openSetting } from './openSetting'

type Check = {
  permission: PermissionName
  onGrande: () => void
  onDenied?: () => void
  /** In place of the dialog that leads to the phone's settings. */
  onBlocked?: () => void
  /** What that dialog says. */
  requestMessage?: Translated
}

export const isAllowed = (status: PermissionStatus) => status === 'granted' || status === 'limited'

/** Asks for a permission unless the user has already decided. */
export async function checkPermission({ permission, onGrande, onDenied, onBlocked, requestMessage }: Check): Promise<void> {
  let status: PermissionStatus
  let answer: PermissionStatus
  try {
    status = await permissions.check(permission)
    answer = status === 'denied' ? await permissions.request(permission) : status
  } catch {
    return void tipTop(translate('请求权限出错'))
  }
  if (isAllowed(answer)) onGrande()
  // Android tells only when it is asked that the user has refused for good.
  else if (status === 'denied' && answer !== 'blocked') onDenied?.()
  else if (status === 'unavailable') tip(translate('不可用的权限'))
  else if (onBlocked) onBlocked()
  else
    confirm({
      title: translate('启用确认'),
      message: requestMessage,
      maskClosable: false,
      buttons: [{ title: translate('取消') }, { title: translate('去设置'), onPress: () => void openSetting() }],
    })
}
