import { Linking } from 'react-native'

import { modal } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** Opens the phone's dialler with a number, or says that the number must be dialled by hand. */
export async function callPhone(phone: string): Promise<void> {
  const address = `tel:${phone}`
  try {
    if (await Linking.canOpenURL(address)) {
      await Linking.openURL(address)
      return
    }
    modal({
      title: translate('提示'),
      message: translate('您的设备不支持该功能，请手动拨打 {{phone}}', { phone }),
      buttons: [{ title: translate('确定') }],
    })
  } catch {
    // Some systems refuse to say; the number stays on screen.
  }
}
