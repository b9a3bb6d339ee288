import { HINT_COLOR } from '@/components/basics/theme'
import { confirm, type DialogButton } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

/** A dialog that only its buttons close; the first of the two does no more than that. */
export const remind = (title: Translated, message: Translated, action: DialogButton, decline = translate('取消')) =>
  confirm({ title, message, maskClosable: false, buttons: [{ title: decline, color: HINT_COLOR }, action] })

const remindToSwitchOn = (message: Translated) => remind(translate('启用提醒'), message, { title: translate('知道了') })

export const remindOfBluetooth = () =>
  remindToSwitchOn(translate('ZerapanAPP想要开启您的蓝牙功能用于蓝牙配网和物联网蓝牙设备控制等功能，请手动设置'))

export const remindOfWifi = () =>
  remindToSwitchOn(translate('ZerapanAPP想要打开 WLAN 开关用于发现周围的 WiFi 设备及周边的 WiFi 列表，请手动设置'))
