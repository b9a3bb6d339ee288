import { SECONDARY_COLOR } from '@/components/basics/theme'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** Asks before something is done, by the source texts. Any way out but "确认" is a no. */
export const ask = (title: string, message: string): Promise<boolean> =>
  new Promise((resolve) =>
    confirm({
      title: translate(title),
      message: translate(message),
      buttons: [
        { title: translate('取消'), color: SECONDARY_COLOR },
        { title: translate('确认'), onPress: () => resolve(true) },
      ],
      onGone: () => resolve(false),
    }),
  )
