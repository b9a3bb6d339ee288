import { openURL } from '@/core/links'
import { modal } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** Opens the phone's dialler with a number, or says that the number must be dialled by hand. */
export const callPhone = (phone: string): Promise<void> =>
  openURL(`tel:${phone}`, () => {
    modal({
      title: translate('提示'),
      message: translate('您的设备不支持该功能，请手动拨打 {{phone}}', { phone }),
      buttons: [{ title: translate('确定') }],
    })
  })
