import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { permissions } from '@/platform/device/permissions'

/** Opens the app's page in the phone's settings, where blocked permissions can be given. */
export const openSetting = (): Promise<void> => permissions.openSettings().catch(() => void tip(translate('打开设置页面失败，请手动打开')))
