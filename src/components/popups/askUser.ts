import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { HINT_COLOR } from '../basics/theme'

/** Asks a question with "取消" and "确认". The answer comes however the dialog goes; only "确认" is a yes. */
export const askUser = (title: string, message: string, yes = translate('确认')) =>
  new Promise<boolean>((resolve) =>
    confirm({
      title,
      message,
      buttons: [
        { title: translate('取消'), color: HINT_COLOR },
        { title: yes, onPress: () => resolve(true) },
      ],
      onGone: () => resolve(false),
    }),
  )
