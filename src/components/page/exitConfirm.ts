import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { LINK_COLOR, RED_COLOR } from '../basics/theme'

/** Asks what to do with unsaved changes before an editor is left. */
export const exitConfirm = (onLeave: () => unknown, onSaveAndLeave: () => unknown) =>
  confirm({
    title: translate('退出确认'),
    message: translate('你有操作暂未保存，是否进行保存并退出？'),
    buttons: [
      { title: translate('直接退出'), color: RED_COLOR, onPress: onLeave },
      { title: translate('保存并退出'), color: LINK_COLOR, onPress: onSaveAndLeave },
    ],
  })
